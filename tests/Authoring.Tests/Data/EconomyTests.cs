using Plugins.Game.GrantHelpers;

namespace Spirefold.Authoring;

/// <summary>Holds prices against what a city earns, from the records as the game reads them.</summary>
public sealed class EconomyTests
{
    /// <summary>What a player has who gets the first home of a level: coins an hour, as the simulated player earns them, and city score.</summary>
    private static readonly (int Level, int Income, int Score)[] Stages =
    [
        (1, 500, 80), (4, 11_000, 570), (5, 20_000, 990), (6, 26_000, 1_300), (8, 460_000, 15_000), (9, 520_000, 18_000),
    ];

    private readonly ProtoDatabase database = Load();

    [Fact]
    public void AMergeIsNeverFarAway()
    {
        foreach (var stage in Stages)
        {
            double MinutesFor(int level) => Building("HomeBasic", level).GetUpgradeCost(database).PrettyScale(ProtoCityScoreThreshold.ByScore(stage.Score, database)!.MergeCostCoefficient) / (double)stage.Income * 60;

            Assert.True(MinutesFor(1) < 2, $"With a best building of level {stage.Level}, the cheapest pair costs {MinutesFor(1):0.0} minutes.");
            Assert.True(MinutesFor(stage.Level) is > 0.5 and < 3_000, $"With a best building of level {stage.Level}, a pair of them costs {MinutesFor(stage.Level):0} minutes.");
        }
    }

    /// <summary>What players have learnt to save for. Who changes a price on purpose changes it here, too.</summary>
    [Fact]
    public void PricesAreThoseOfTheTable()
    {
        int[] pairs = [10, 52, 270, 1_400, 7_000, 36_000, 190_000, 960_000, 4_900_000];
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
    public void ABoxWithGemsHoldsMoreThanItCostsToOpenItAtOnce()
    {
        var price = database.GetDataByTypeAndId<ProtoCurrency>(PlayerBlob.CurrencyCashId)!.QuantityForTime(ProtoBuilding.Find(database, Buildings.MysteryBox)!.MysteryBox!.Timer);
        var gems = database.GetDataByTypeAndId<ProtoLootTable>(Loot.MysteryBox)!.LootItems!.Select(static i => i.Grant!).Where(static g => g.Id == PlayerBlob.CurrencyCashId);
        Assert.All(gems, g => Assert.True(g.Amount > price));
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

    /// <summary>Gems buy about as many hours in each week, though a purse holds days of work at first and four hours in the end. Who buys more pays less for each coin.</summary>
    [Theory]
    [InlineData(4, "", 11_000)]
    [InlineData(8, "", 400_000)]
    [InlineData(9, "", 650_000)]
    [InlineData(10, "", 1_800_000)]
    [InlineData(10, "Bank_1", 5_000_000)]
    [InlineData(10, "CityHall", 18_000_000)]
    [InlineData(10, "CityHall", 50_000_000)]
    public void ASackOfCoinsHoldsWhatItsGemsAreWorth(int bestHome, string treasury, int coinsPerHour)
    {
        var blob = new PlayerBlob(database, null);
        var purse = Math.Max(Building("HomeBasic", bestHome).MaxGold, ProtoBuilding.Find(database, $"Building{treasury}")?.MaxGold ?? 0);
        blob.Wallet.GetCurrency(Currencies.Coin).SetMaxAmount(purse, null);
        var sacks = StoreOffers.ChooseSizes(database.EnumerateDataByType<ProtoStoreEntry>().Where(static e => e.Section == ProtoStoreEntry.SectionType.Coins), blob, coinsPerHour).ToArray();
        var hoursForAGem = sacks.Select(s => GrantPreview.FromGrants(s.Grants, blob).Cast<GrantPreviewDirect>().Single().Quantity / (double)coinsPerHour / s.CostCurrencyAmount).ToArray();

        Assert.Equal(Store.Sacks.Count, sacks.Length);
        Assert.All(hoursForAGem, static hours => Assert.InRange(hours, 0.08, 0.25));
        Assert.Equal(hoursForAGem.Order().Distinct(), hoursForAGem);
    }

    /// <summary>From the second week on. A young city finds more in the smallest ones. Hours of the city's work for a gem, as above.</summary>
    [Theory]
    [InlineData(3_500_000)]
    [InlineData(7_000_000)]
    [InlineData(18_000_000)]
    [InlineData(36_000_000)]
    public void ACrateForGemsHoldsWhatItsGemsAreWorth(int coinsPerHour)
    {
        var blob = new PlayerBlob(database, null);
        var all = database.EnumerateDataByType<ProtoStoreEntry>().Where(static e => e.Section == ProtoStoreEntry.SectionType.LootPacks).ToArray();
        var forCoins = Array.FindAll(all, static e => e.CostCurrencyId == Currencies.Coin);

        // They come in one size, and don't hide each other at the same place.
        Array.ForEach(forCoins, static e => e.SortOrder = 1);
        var crates = StoreOffers.ChooseCrates(all, blob, coinsPerHour).ToArray();
        Assert.All(forCoins, crate => Assert.Contains(crate, crates));
        var skyline = crates.MaxBy(static e => e.CostCurrencyAmount)!;
        var forGems = crates.Where(static e => e.CostCurrencyId == Currencies.Cash).ToArray();
        Assert.Equal(Loot.CratesForGems.Count, forGems.Length);
        Assert.All(forGems, crate => Assert.InRange(StoreOffers.ScoreIn(crate, blob) / StoreOffers.ScoreIn(skyline, blob) * skyline.CostCurrencyAmount / coinsPerHour / crate.CostCurrencyAmount, 0.07, 0.25));
    }

    /// <summary>At its place there may be fewer visitors than at the two that it comes from, and it still has to pay.</summary>
    [Fact]
    public void AMergeNeverMakesACityPoorer()
    {
        foreach (var family in (string[])["HomeBasic", "Shop", "Office", "Factory", "ShopFood", "OfficeLab"])
        {
            for (var level = 1; Find(family, level + 1) is { } next; level++)
            {
                var old = Building(family, level);
                var site = ProtoBuilding.GetCake(database, old.ZoneData!.Type, 0)!;
                Assert.True(CoinsPerHour(next, 50) + CoinsPerHour(site, 60) >= CoinsPerHour(old, 50) + CoinsPerHour(old, 60), $"{next.id} earns less than two of {old.id}");
                Assert.True(next.CityScore - (2 * old.CityScore) > old.CityScore * 0.4, $"{next.id} hardly counts more than two of {old.id}");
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
