namespace Spirefold.Authoring;

/// <summary>Holds prices against what a city earns, from the records as the game reads them.</summary>
public sealed class EconomyTests
{
    /// <summary>How much of each kind a city has.</summary>
    private static readonly (string Family, float Share)[] Mixture = [("HomeBasic", 0.6f), ("Shop", 0.25f), ("Office", 0.15f)];

    /// <summary>What a player has who gets the first home of a level: buildings, merges made, visitors an hour to each building, city score.</summary>
    private static readonly (int Level, int Buildings, int Merges, int Visits, int Score)[] Stages =
    [
        (1, 7, 0, 40, 41), (4, 25, 21, 140, 400), (5, 27, 150, 140, 1_400), (6, 29, 320, 150, 2_800), (8, 37, 400, 160, 4_400), (9, 39, 540, 170, 6_100),
    ];

    private readonly ProtoDatabase database = Load();

    [Fact]
    public void AMergeIsNeverFarAway()
    {
        foreach (var stage in Stages)
        {
            // Every merge adds as much as one more building of the first level.
            var income = (stage.Buildings + stage.Merges) * stage.Visits * Mixture.Sum(m => m.Share * CoinsPerHour(Building(m.Family, 1), 1));
            double MinutesFor(int level) => Building("HomeBasic", level).GetUpgradeCost(database).PrettyScale(ProtoCityScoreThreshold.ByScore(stage.Score, database)!.MergeCostCoefficient) / income * 60;

            Assert.True(MinutesFor(1) < 2, $"With a best building of level {stage.Level}, the cheapest pair costs {MinutesFor(1):0.0} minutes.");
            Assert.True(MinutesFor(stage.Level) is > 0.5 and < 3_000, $"With a best building of level {stage.Level}, a pair of them costs {MinutesFor(stage.Level):0} minutes.");
        }
    }

    /// <summary>What players have learnt to save for. Who changes a price on purpose changes it here, too.</summary>
    [Fact]
    public void PricesAreThoseOfTheTable()
    {
        int[] pairs = [10, 45, 200, 910, 4_100, 18_000, 83_000, 370_000, 1_700_000];
        Assert.Equal(pairs, Enumerable.Range(1, pairs.Length).Select(level => Building("HomeBasic", level).GetUpgradeCost(database)));
        Assert.Equal(pairs, Enumerable.Range(1, pairs.Length).Select(level => Building("Shop", level).GetUpgradeCost(database)));
        Assert.Equal(
            [1, 1.2f, 1.4f, 1.6f, 1.9f, 2.3f, 2.7f, 3.2f, 3.7f, 4.4f, 5.2f, 6.1f, 7.2f, 8.5f, 10],
            database.EnumerateDataByType<ProtoCityScoreThreshold>().OrderBy(static t => t.Score).Select(static t => MathF.Round(t.MergeCostCoefficient, 1)));
    }

    [Fact]
    public void WaitingNeverMakesABoxDearer()
    {
        var gems = database.GetDataByTypeAndId<ProtoCurrency>(PlayerBlob.CurrencyCashId)!;
        var prices = Enumerable.Range(0, 24 * 60).Select(minutes => gems.QuantityForTime(TimeSpan.FromMinutes(minutes))).ToList();
        Assert.Equal(prices.Order(), prices);
    }

    [Fact]
    public void ThePurseHoldsThePriceOfEveryMerge()
    {
        var dearest = database.EnumerateDataByType<ProtoCityScoreThreshold>().Max(static t => t.MergeCostCoefficient);
        foreach (var building in database.EnumerateDataByType<ProtoBuilding>().Where(static b => b.ConstructionData is { UpgradeTo.Length: > 0, UpgradeXp: 0 }))
        {
            Assert.True(building.GetUpgradeCost(database) * dearest <= building.MaxGold, $"Two of {building.id} can't be paid from its purse.");
        }
    }

    [Fact]
    public void NoShareOfAPurseIsTooLargeToCount()
    {
        var purse = database.EnumerateDataByType<ProtoBuilding>().Max(static b => b.MaxGold);
        var shares = database.GetDataByType<ProtoData>().Values.SelectMany(References.GrantsOf).Where(static g => g.GrantType == ProtoGrantItemType.CurrencyPercentWallet);

        // The game multiplies by the percents before it divides.
        Assert.All(shares, share => Assert.InRange((long)purse * share.Amount, 1, int.MaxValue));
    }

    [Fact]
    public void AMergeNeverMakesACityPoorer()
    {
        foreach (var family in Mixture.Select(static m => m.Family).Append("Factory").Append("ShopFood").Append("OfficeLab"))
        {
            for (var level = 1; Find(family, level + 1) is { } next; level++)
            {
                var old = Building(family, level);
                var site = ProtoBuilding.GetCake(database, old.ZoneData!.Type, 0)!;
                Assert.True(CoinsPerHour(next, 50) + CoinsPerHour(site, 50) >= 2 * CoinsPerHour(old, 50), $"{next.id} earns less than two of {old.id}");
                Assert.True(next.CityScore + site.CityScore > 2 * old.CityScore, $"{next.id} counts less than two of {old.id}");
            }
        }
    }

    private static ProtoDatabase Load()
    {
        var database = new ProtoDatabase();
        Assert.True(database.LoadStream(new MemoryStream(GameData.Write())));
        return database;
    }

    private static float CoinsPerHour(ProtoBuilding building, float visits) =>
        (visits * Coins(building.OutingData.LootDrops)) + (building.RoutingData is { } cars ? cars.CarsPerHour * Coins(cars.LootArrive) : 0);

    private static float Coins(ProtoCityLootDrop[]? drops) => drops?.Where(static d => d.ItemId == "Coin").Sum(static d => d.Amount) ?? 0;

    private ProtoBuilding Building(string family, int level) => Find(family, level)!;

    private ProtoBuilding? Find(string family, int level) => database.GetDataByTypeAndId<ProtoBuilding>($"Building{family}_{level}");
}
