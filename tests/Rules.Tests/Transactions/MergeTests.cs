using Quarn.RandomNumberGeneration;
using static Rules.Tests.Transactions.CityWorld;

namespace Rules.Tests.Transactions;

/// <summary>
/// Boards are drawn: O is dragged onto D, H are homes like them, c one under construction, = a road. Afterwards 2 has risen,
/// * is the extra one that rose, and 0 is built anew.
/// </summary>
public sealed class MergeTests
{
    [Theory]
    [InlineData("pair", "OD", "02", 100, 1000)]
    [InlineData("three and four stay a pair", "ODHH", "02HH", 100, 1000)]
    [InlineData("line of five", "ODHHH", "22*00", 250, 1000)]
    [InlineData("line, dragged from afar", "O..DHHH", "0..22*0", 250, 1000)]
    [InlineData("line, dragged from afar into four", "O..DHHHH", "0..22*0H", 250, 1000)]
    [InlineData("L", "H../H../DHO", "0../*../220", 250, 1000)]
    [InlineData("T", "HDH/.H./.O.", "220/.*./.0.", 250, 1000)]
    [InlineData("block of nine", "HHH/HDH/HHO", "HHH/220/H*0", 250, 1000)]
    [InlineData("across a road", "HD=HO", "H2=H0", 100, 1000)]
    [InlineData("one under construction", "HDcHO", "H2cH0", 100, 1000)]
    [InlineData("coins for two only", "ODHHH", "02HHH", 100, 249)]
    [InlineData("no coins", "ODHHH", "ODHHH", 0, 99)]
    public void ADropMergesItsGroup(string shape, string before, string after, int cost, int coins)
    {
        var blob = CreateBlob();
        blob.Wallet.GetCurrency("Coin").DecrementAmount(1000 - coins, null);
        var (origin, drop) = Draw(blob, before);
        var (group, ordered, cannotAfford) = (new HashSet<int>(), new List<int>(), new HashSet<int>());
        MergeTiles.FindMergeTargets(blob.ProtoDB, blob, City, origin, drop, null, group, ordered, cannotAfford, ignoreWallet: false);
        Assert.True(group.SetEquals(ordered));

        // The same is told beforehand of one that has yet to come there.
        var (tiles, told) = (blob.Cities[City].TileDict, new List<int>());
        var dragged = tiles[origin.index];
        tiles[origin.index] = new TileData(TileData.EmptyId, origin.index);
        MergeTiles.FindMergeTargets(blob.ProtoDB, blob, City, origin, drop, null, [], told, [], ignoreWallet: false, "House2");
        Assert.Equal(ordered, told);
        tiles[origin.index] = dragged;
        if (ordered.Count > 0)
        {
            var merge = new MergeTiles(City, "House2", origin.index, drop.index, ordered, Now);
            Assert.Equal(TransactionResultType.Success, new TransactionWorld(blob).Run(merge).ResultType);
        }

        Assert.Equal((shape, after, coins - cost), (shape, Picture(blob, before), blob.Amount("Coin")));
    }

    /// <summary>By a road, near to homes and to where it was; not on land that is still locked.</summary>
    [Theory]
    [InlineData(true, ".2..../.0..../..=...")]
    [InlineData(false, ".2..../..0.../..=...")]
    public void ARebuiltHomeFindsABetterPlace(bool isUnlocked, string after)
    {
        const string before = "OD..../....../..=...";
        var blob = CreateRelocatingBlob(
            Setting("RB_Distance_Origin_HS", "-1"),
            Setting("RB_SameBuildingType_HS", "3"),
            Setting("RB_BlankNoRoad_HS", "-100"),
            ("land", new ProtoSubdivision { Tiles = [new() { X = -2, Z = -2 }] }));
        if (isUnlocked)
        {
            blob.Cities[City].UnlockedSubdivisions.Add("land");
        }

        var (origin, drop) = Draw(blob, before);
        Assert.Equal(TransactionResultType.Success, MergePair(blob, origin, drop));
        Assert.Equal(after, Picture(blob, before));
    }

    [Fact]
    public void AmongEqualPlacesTheOldTilesNumberDrawsOne()
    {
        var blob = CreateRelocatingBlob();
        var (origin, drop) = Draw(blob, "OD..../==H...");
        int[] places = [.. blob.Cities[City].TileDict.Where(static t => t.Value.IsEmpty && t.Key != At(2, 2)).Select(static t => t.Key), origin.index];
        Assert.Equal(TransactionResultType.Success, MergePair(blob, origin, drop));
        var drawn = places[new Xorshift1024Star((ulong)origin.index).Range(0, places.Length)];
        Assert.True(blob.Cities[City].TileDict[drawn].IsUnderConstruction);
    }

    [Fact]
    public void AMergeReportsTheScoreThatAQuestAsksFor()
    {
        var blob = CreateBlob(
            ("before", new ProtoQuest { nextQuestId = "score" }),
            ("score", new ProtoQuest { goalType = QuestGoalType.CITY_SCORE, goalAmount = 1_000 }));
        blob.CompletedQuest.Value = "before";
        blob.ExtraCityScore.Value = 1_000;
        var (origin, drop) = Draw(blob, "OD");

        MergePair(blob, origin, drop);

        Assert.Equal("score", blob.CompletedQuest.Value);
    }

    /// <summary>That one comes to the city first, and what stood there goes. By that the score may reach the next step of prices.</summary>
    [Theory]
    [InlineData(TileData.EmptyId, 50, 200)]
    [InlineData(TileData.EmptyId, 51, 100)]
    [InlineData("Shed", 45, 200)]
    [InlineData("Shed", 46, 100)]
    public void AStoredBuildingMergesForThePriceThatWasTold(string stands, int missing, int price)
    {
        var blob = CreateBlob(
            ("Shed", new ProtoBuilding { Storable = true, CityScore = 5 }),
            ("Tower1", new ProtoBuilding { CityScore = 50, ZoneData = new() { Type = ZoneType.HOME }, ConstructionData = new() { UpgradeTo = "Tower2" } }),
            ("Tower2", new ProtoBuilding { ConstructionData = new() { UpgradeFrom = "Tower1", Cost = 100 } }),
            ("small", new ProtoCityScoreThreshold { MergeCostCoefficient = 1 }),
            ("large", new ProtoCityScoreThreshold { MergeCostCoefficient = 2, Score = 1_000 }));
        var (lot, partner) = (new TileCoordinates(0, 0), new TileCoordinates(2, 0));
        blob.Put(lot.x, lot.y, stands);
        blob.Put(partner.x, partner.y, "Tower1");
        blob.BuildingStorage.AddEntry(new BuildingStorageEntry("Tower1"));
        blob.ExtraCityScore.Value = 1_000 - missing - blob.CityScore.Value;
        var coins = blob.Wallet.GetCurrency("Coin");
        Assert.Equal(price, MergeTiles.GetMergeCost(blob.ProtoDB, blob, "Tower1", 2, blob.Tile(0, 0)));

        coins.LoadData(price - 1, 0, 1_000);
        Assert.Empty(FindGroup());
        coins.LoadData(price, 0, 1_000);
        var group = FindGroup();
        var world = new TransactionWorld(blob);
        Transaction[] steps =
        [
            .. stands == TileData.EmptyId ? [] : (Transaction[])[new StoreBuilding(City, lot.index, stands, Now)],
            new PlaceFromBuildingStorage(City, lot.index, "Tower1", 0, Now),
            new MergeTiles(City, "Tower1", lot.index, partner.index, group, Now),
        ];
        Assert.All(steps, s => Assert.Equal(TransactionResultType.Success, world.Run(s).ResultType));
        Assert.Equal(0, coins.GetAmount());

        List<int> FindGroup()
        {
            var found = new List<int>();
            MergeTiles.FindMergeTargets(blob.ProtoDB, blob, City, lot, partner, null, [], found, [], ignoreWallet: false, "Tower1");
            return found;
        }
    }

    private static PlayerBlob CreateRelocatingBlob(params (string Id, ProtoData Record)[] more)
    {
        var blob = CreateBlob([Setting("useMergeTilesHeatmap", "1"), .. more]);
        blob.CompletedFTUEs.Add("FTUEInitial7");
        return blob;
    }

    private static TransactionResultType MergePair(PlayerBlob blob, TileCoordinates origin, TileCoordinates drop) =>
        new TransactionWorld(blob).Run(new MergeTiles(City, "House2", origin.index, drop.index, [drop.index, origin.index], Now)).ResultType;

    private static (TileCoordinates Origin, TileCoordinates Drop) Draw(PlayerBlob blob, string picture)
    {
        var (origin, drop) = (TileCoordinates.zero, TileCoordinates.zero);
        foreach (var (symbol, place) in Cells(picture))
        {
            (origin, drop) = (symbol == 'O' ? place : origin, symbol == 'D' ? place : drop);
            if (symbol != '.')
            {
                var tile = blob.Put(place.x, place.y, symbol == '=' ? "Road" : "House2");
                tile.Population = 3;
                tile.ConstructionTime = symbol == 'c' ? Now : default;
            }
        }

        return (origin, drop);
    }

    private static string Picture(PlayerBlob blob, string before) => string.Join('/', before.Split('/').Select(
        (row, z) => string.Concat(row.Select((symbol, x) => blob.Tile(x - 3, z - 3) switch
        {
            { Id: "House1", IsUnderConstruction: true } => '0',
            { Id: "House3" } tile => tile.Bonus ? '*' : '2',
            { IsEmpty: true } => '.',
            _ => symbol,
        }))));

    private static IEnumerable<(char Symbol, TileCoordinates Place)> Cells(string picture) => picture.Split('/').Index()
        .SelectMany(static row => row.Item.Index().Select(cell => (cell.Item, new TileCoordinates(cell.Index - 3, row.Index - 3))));
}
