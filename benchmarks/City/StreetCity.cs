/*
 * Builds a city in memory that the benchmarks share, with no game content on disk. The constructor
 * goes in a fixed order: it fills a database with its own buildings, settings and currency, makes
 * a player from it, lays the tiles by a rule on their coordinates, and only then starts the
 * systems that read them. The object is also the host that those systems are given, and its
 * commits succeed at once without doing anything. The ids chosen here are used by name in the
 * benchmarks, so renaming a home or the road breaks them.
 */
using TransactionSystem;

namespace Spirefold.Benchmarks.City;

/// <summary>A city of 60 × 60 tiles with some 900 buildings on some 1,100 tiles of road, where every home sends visitors to those around it.</summary>
internal sealed class StreetCity : ICityHost
{
    public const string Id = "city_0";

    public StreetCity()
    {
        var database = new ProtoDatabase();
        database.LoadCustom(static d =>
        {
            d.Data["BuildingEmpty"] = Make(ZoneType.EMPTY);
            d.Data["BuildingHole"] = Make(ZoneType.HOLE);
            d.Data["Road"] = Make(ZoneType.ROAD);
            // Ten levels in one chain: Home5 comes from Home4 and becomes Home6, while Home1 has
            // nothing before it and Home10 nothing after it. The drop grows with the level, so
            // Home3 gives 3 coins.
            for (var level = 1; level <= 10; level++)
            {
                var home = Make(ZoneType.HOME);
                home.ConstructionData.UpgradeFrom = level > 1 ? $"Home{level - 1}" : null;
                home.ConstructionData.UpgradeTo = level < 10 ? $"Home{level + 1}" : null;
                home.AreaOfEffect = new() { Range = 3, Items = ["CarVisit"], Amount = 8 };
                home.OutingData = new() { OutingTarget = true, LootDrops = [new() { ItemId = "Coin", Amount = level }] };
                d.Data[$"Home{level}"] = home;
            }

            d.Data["Car"] = new ProtoCar { Prefab = "Car", Length = 0.3f, Radius = 0.085f, Acceleration = 1.2f, MaxSpeed = 0.85f };
            d.Data["Hero"] = new ProtoCitizen { Type = CitizenType.HERO, Acceleration = 0.8f, MaxSpeed = 0.35f };
            // A setting is stored under its own id, with its number as text.
            foreach (var (name, value) in ((SettingName, string)[])[(Settings.MaxCars, "150"), (Settings.MaxCarBuildingCoefficient, "1"), (Settings.MaxOutingDistance, "24")])
            {
                d.Data[name.Id] = new ProtoSetting(name.Id, value);
            }

            d.Data["Coin"] = new ProtoCurrency { MaxAmount = 1_000_000, StartingFreeAmount = 1_000_000 };
            d.Data[Id] = new ProtoCity { Width = 60, Height = 60 };
            return true;
        });
        LocalBlob = new PlayerBlob(database, null);
        // The key must be the id under which the ProtoCity was added above, as City looks the
        // player's city up by it.
        LocalBlob.Deserialize("{\"Cities\":{\"" + Id + "\":{}}}", throwIfBadJson: true);
        LocalBlob.Wallet.GetCurrency("Coin");
        for (var i = 0; i < 12; i++)
        {
            LocalBlob.Citizens.Add(new CitizenData { Number = i, Id = "Hero", Name = "" });
        }

        // Only tiles that the city already has are replaced. The keys are copied first, so the
        // loop doesn't enumerate the dictionary that it writes to.
        foreach (var index in City.TileDict.Keys.ToList())
        {
            var tile = new TileCoordinates(index);
            City.TileDict[index] = new TileData(BuildingAt(tile), index);
        }

        // The systems get this object while its constructor still runs. The player, the tiles and
        // the clock are set by now, but Systems is null until this call returns.
        Systems = new CitySystems(database, this);
        Systems.GameboardModel.Start();
    }

    public CitySystems Systems { get; }

    public PlayerBlob LocalBlob { get; }

    public CityData City => LocalBlob.Cities[Id];

    public ITimeContext Time { get; } = new FixedTimeContext();

    /// <summary>What a commit costs is measured by itself.</summary>
    public Task<CommitResult> CommitAsync(Transaction transaction) =>
        Task.FromResult(new CommitResult(CommitResultType.Success, transaction, new TransactionResult(TransactionResultType.Success)));

    /// <summary>
    /// Rows repeat by four: a road, homes, an empty row, homes, so each row of homes lies beside a
    /// road. A remainder keeps the sign of its dividend in C#, hence the -2 for rows below zero.
    /// For an index from 0 up the level is 1 to 8: an odd x and an index that leaves 1 when divided
    /// by 7 give 1 + 1 + 1, Home3.
    /// </summary>
    private static string BuildingAt(TileCoordinates tile) =>
        tile.y % 4 == 0 || tile.x % 15 == 0 ? "Road" : tile.y % 4 is 2 or -2 || tile.index % 5 == 0 ? "BuildingEmpty" : $"Home{1 + (tile.x & 1) + (tile.index % 7)}";

    private static ProtoBuilding Make(ZoneType zone) => new() { Common = true, ZoneData = new() { Type = zone }, ConstructionData = new() { X = 1, Z = 1, Cost = 10 } };
}
