using Rules.Tests.LocalServices;
using Rules.Tests.Transactions;

namespace Spirefold.Authoring;

public sealed class OnlinePlayTests
{
    /// <summary>Whatever the game's own data makes of a rule, it makes the same of it on the device and on the server.</summary>
    [Fact]
    public async Task DeviceAndServerStayInStep()
    {
        var data = GameData.Write();
        var world = new OnlineWorld(() => Read(data));
        await world.Load();
        await world.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, world.Time.Now));
        await world.Commit(new SessionStart(world.Time.Now));
        await world.Commit(new NewCity(Land.HomeCity, world.Time.Now));
        foreach (var lesson in world.Blob.ProtoDB.GetDataByType<ProtoFTUE>().Keys)
        {
            await world.Commit(new CompleteFTUE(lesson, world.Time.Now));
        }

        var random = new Random(3);
        string[] buildings = [.. world.Blob.ProtoDB.GetDataByType<ProtoBuilding>().Keys];
        string[] common = ["BuildingHomeBasic_1", "BuildingShop_2", Buildings.Road, Buildings.MysteryBox];
        var player = new RandomPlayer(world, random, Land.HomeCity, [.. buildings, .. common.SelectMany(b => Enumerable.Repeat(b, buildings.Length / 4))]);
        for (var step = 0; step < 1500; step++)
        {
            world.Time.Now += TimeSpan.FromSeconds(random.Next(600));
            await world.Commit(player.Next());
            if (random.Next(10) == 0)
            {
                Assert.NotEqual(PushResultType.Desync, (await world.Synchronize()).GetLastPush().ResultType);

                // Prices and tasks go by the score. Neither side saves it: each counts it when it reads the game.
                Assert.Equal(world.ServerBlob.CityScore.Value, world.Blob.CityScore.Value);
            }

            // Also with transactions that the server hasn't heard of.
            if (random.Next(100) == 0)
            {
                await world.Restart();
            }
        }
    }

    /// <summary>Not even when the purse is full. All of a city's boxes, and some more.</summary>
    [Fact]
    public async Task NoMysteryBoxIsEmpty()
    {
        var data = GameData.Write();
        var world = new OnlineWorld(() => Read(data), allowCheats: true);
        world.DeviceDisk.File.WriteAllText(OnlineWorld.DeviceFolder + "/PlayerBlob.json", PlayedCity.Read(PlayedCity.Day4));
        await world.Restart();
        var coins = world.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        await world.Commit(new CheatSetCurrency(coins.CurrencyId, coins.GetMaxAmount()!.Value, 0));
        for (var i = 0; i < 30; i++)
        {
            var city = world.Blob.Cities[Land.HomeCity];
            var box = city.TileDict.Where(static t => t.Value.Id == Buildings.MysteryBox).Select(static t => (int?)t.Key).FirstOrDefault();
            if (box is null)
            {
                box = city.TileDict.First(static t => t.Value.IsEmpty).Key;
                await world.Commit(new CheatModifyTileData(Land.HomeCity, new TileCoordinates(box.Value).x, new TileCoordinates(box.Value).y, Buildings.MysteryBox, 0, null));
            }

            var before = Count();
            var open = new MysteryBoxOpen(world.Time.Now, Land.HomeCity, box.Value, Buildings.MysteryBox);
            Assert.Equal(TransactionResultType.Success, (await world.Commit(open)).ResultType);
            Assert.True(Count() > before, string.Join(", ", open.Granted.Select(static g => $"{g.Amount} {g.GrantType} {g.Id}")));
        }

        long Count() =>
            world.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount() + coins.GetAmount() + world.Blob.BuildingStorage.GetEntryCount()
            + world.Blob.Citizens.Sum(static c => 1 + c.Xp + (c.Level * 1000));
    }

    private static ProtoDatabase Read(byte[] data)
    {
        var database = new ProtoDatabase();
        return database.LoadStream(new MemoryStream(data)) ? database : throw new InvalidDataException();
    }
}
