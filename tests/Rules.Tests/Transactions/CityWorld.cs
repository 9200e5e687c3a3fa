/*
 * Supplies the game data, the player blob and the small helpers that the transaction cases are
 * written with. CreateBlob builds a player from Records and makes it look like a loaded game; a
 * case then lays buildings with Put and reads the outcome with Tile and Amount. At turns
 * coordinates into the key that TileDict uses, and the helpers all work on the one city named by
 * City. Many expected values in the case tables are worked out from the numbers here.
 */
using Rules.Tests.Player;
using static Rules.Tests.Player.PlayerTestData;

namespace Rules.Tests.Transactions;

/// <summary>The test world with everything that transactions are about: a merging chain of homes, special buildings, prices and projects.</summary>
internal static class CityWorld
{
    public const string City = "city_1";

    public static readonly DateTimeOffset Now = PlayerTestData.Now;

    /// <summary>
    /// The ids refer to each other, so renaming one breaks its links: House1 to House4 form the
    /// merging chain, and pond, maze and zoo belong to parks. The order of those three matters too,
    /// since progress in a schedule counts along it: finishing pond moves past the disabled maze to
    /// 2, which is zoo. The same record objects go into each call of CreateBlob, so a test should
    /// not change them.
    /// </summary>
    public static readonly (string Id, ProtoData Record)[] Records =
    [
        ("BuildingEmpty", new ProtoBuilding { Common = true, ZoneData = new() { Type = ZoneType.EMPTY } }),
        ("Road", new ProtoBuilding { Common = true, ZoneData = new() { Type = ZoneType.ROAD }, ConstructionData = new() { Cost = 5 } }),
        ("House1", Home(0, null, "House2")),
        ("House2", Home(10, "House1", "House3", new ProtoGrantEntry { GrantType = ProtoGrantItemType.BuildingOnBoard, Id = "Box", Amount = 1 })),
        ("House3", Home(100, "House2", "House4")),
        ("House4", Home(1000, "House3", null)),
        ("Villa", new ProtoBuilding { Storable = true, ZoneData = new() { Type = ZoneType.HOME }, ConstructionData = new() { X = 2, Z = 3 } }),
        ("School1", School("School2")),
        ("School2", School(null)),
        ("Box", new ProtoBuilding { MysteryBox = new() { Timer = TimeSpan.FromHours(1) }, ConstructionData = new() { UpgradeGrants = [Grant(ProtoGrantItemType.Currency, "Coin", 7)] } }),
        ("Cat", new ProtoCritter { Xp = 4 }),
        ("Coin", new ProtoCurrency { StartingFreeAmount = 1000, MaxAmount = 5000 }),
        ("Cash", new ProtoCurrency { StartingFreeAmount = 20, TimeConversion = [new() { Time = TimeSpan.FromMinutes(10), Quantity = 1 }] }),
        ("EPGreen", new ProtoCurrency { StartingFreeAmount = 130 }),
        ("parks", new ProtoProjectSchedule { Currency = "EPGreen" }),
        ("pond", new ProtoProject { ProjectScheduleId = "parks", Points = 100, RewardGrants = [Grant(ProtoGrantItemType.Currency, "Cash", 3)] }),
        ("maze", new ProtoProject { ProjectScheduleId = "parks", CityScore = 1, Disabled = true }),
        ("zoo", new ProtoProject { ProjectScheduleId = "parks", CityScore = 2000, Points = 300 }),
        ("city1_population", new ProtoPopulationMilestones { Milestones = [new(), new() { Population = 100, RewardGrants = [Grant(ProtoGrantItemType.Currency, "Cash", 2)] }] }),
        ("city_2", new ProtoCity { Width = 4, Height = 5, StartingBuildings = [Start("Road", -1, -1), Start("Villa", -1, 0)] }),
        Setting("StartingPopulationHomeStandard", "4"),
        Setting("StartingPopulationHomePremium", "9"),
        Setting("CakeConstructionBuildDelay", "0.5"),
        Setting("mystery_box_cap", "2"),
        Setting("conversion_ratio_coins_per_cash", "100"),
        .. SocialWorld.Records,
    ];

    /// <summary>
    /// Records passed in more are added after the shared ones, for a case that needs data of its
    /// own.
    /// </summary>
    public static PlayerBlob CreateBlob(params (string Id, ProtoData Record)[] more)
    {
        var blob = PlayerTestData.CreateBlob([.. Records, .. more]);
        foreach (var currency in blob.ProtoDB.GetDataByType<ProtoCurrency>().Keys)
        {
            // The result is dropped on purpose; the call is made for its effect on the wallet, so
            // that each currency has been asked for before a case starts.
            blob.Wallet.GetCurrency(currency);
        }

        // Set by hand, because no fetch takes place here that would mark the blob as loaded.
        blob.LoadState.Value = BlobLoadState.LoadedExisting;
        return blob;
    }

    public static int At(int x, int z) => TileCoordinates.Index(x, z);

    public static TileData Tile(this PlayerBlob blob, int x, int z) => blob.Cities[City].TileDict[At(x, z)];

    /// <summary>Puts a building on the board; without a record of that id, one tile of it.</summary>
    public static TileData Put(this PlayerBlob blob, int x, int z, string id, int rotation = 0)
    {
        // Only this object is returned, so a population or time that a case sets on the result
        // lands on the building's main tile.
        var tile = new TileData(id, At(x, z)) { Rotation = rotation };
        // The exclamation mark only quiets the compiler: Find may give null for an unknown id, and
        // that null goes on to Footprint.Of.
        var footprint = Footprint.Of(ProtoBuilding.Find(blob.ProtoDB, id)!, rotation);
        foreach (var (index, reference) in footprint.TilesFrom(At(x, z)))
        {
            // A villa fills six keys: the one with reference O holds the returned tile, and the
            // other five get a tile of their own that carries just the id and its reference.
            // Whatever lay there is replaced without a check.
            blob.Cities[City].TileDict[index] = reference == TileReference.O ? tile : new TileData(id, reference, 0);
        }

        return tile;
    }

    public static int Amount(this PlayerBlob blob, string currency) => blob.Wallet.GetCurrency(currency).GetAmount();

    public static (string Id, ProtoData Record) Setting(string id, string value) => (id, new ProtoSetting(id, value));

    /// <summary>
    /// The cost is what it takes to arrive at this home, not to leave it: merging two House2
    /// charges the 100 of House3. A null from or to marks the end of the chain.
    /// </summary>
    private static ProtoBuilding Home(int cost, string? from, string? to, params ProtoGrantEntry[] grants) => new()
    {
        Common = true,
        ZoneData = new() { Type = ZoneType.HOME },
        ConstructionData = new() { X = 1, Z = 1, Cost = cost, ConstructionSeconds = 30, UpgradeFrom = from, UpgradeTo = to, UpgradeGrants = grants },
    };

    /// <summary>
    /// Rises by experience from critters instead of by merging, and needs 10 of it. A null target
    /// means that there is no further level.
    /// </summary>
    private static ProtoBuilding School(string? to) => new()
    {
        Common = true, ConstructionData = new() { UpgradeTo = to, UpgradeXp = 10, UpgradeXpProgression = BuildingXPProgression.CRITTER },
    };

    private static ProtoStartingBuilding Start(string id, int x, int z) => new() { BuildingId = id, Tile = new() { X = x, Z = z } };
}
