namespace Spirefold.Authoring;

/// <summary>Holds prices against what a city earns, from the records as the game reads them.</summary>
public sealed class EconomyTests
{
    /// <summary>How much of each kind a city has.</summary>
    private static readonly (string Family, float Share)[] Mixture = [("HomeBasic", 0.45f), ("Shop", 0.3f), ("Office", 0.15f), ("Factory", 0.1f)];

    /// <summary>Steps below the best building, and how many stand there.</summary>
    private static readonly (int Below, float Share)[] Ladder = [(0, 0.1f), (1, 0.2f), (2, 0.2f), (3, 0.15f), (20, 0.35f)];

    private readonly ProtoDatabase database = Load();

    [Fact]
    public void AMergeIsNeverFarAway()
    {
        for (var best = 1; best < Balance.TopLevel; best++)
        {
            var price = (double)PriceOfPair(best);
            var income = HourlyIncome(best);
            var purse = Building("HomeBasic", best).MaxGold;

            Assert.True(price / income * 60 is > 1 and < 12, $"Level {best}: a pair costs {price / income * 60:0.0} minutes");
            Assert.True(price * 2.5 < purse, $"Level {best}: the purse holds {purse}, five cost {price * 2.5}");
            Assert.True(purse / income is > 1 and < 24, $"Level {best}: the purse is full after {purse / income:0.0} hours");
        }
    }

    [Fact]
    public void AMergeNeverMakesACityPoorer()
    {
        foreach (var family in Mixture.Select(static m => m.Family).Append("ShopFood").Append("OfficeLab"))
        {
            for (var level = 1; Find(family, level + 1) is { } next; level++)
            {
                var (site, old) = (Building(family, 1), Building(family, level));
                Assert.True(CoinsPerHour(next, 50) >= (2 * CoinsPerHour(old, 50)) - CoinsPerHour(site, 50), $"{next.id} earns less than two of {old.id}");
                Assert.True(next.CityScore + site.CityScore > 2 * old.CityScore, $"{next.id} counts less than two of {old.id}");
            }
        }
    }

    [Fact]
    public void WholePursesFitIntoTheirNumber() =>
        Assert.All(database.EnumerateDataByType<ProtoBuilding>(), static b => Assert.InRange(b.MaxGold, 0, int.MaxValue / 100));

    private static ProtoDatabase Load()
    {
        var database = new ProtoDatabase();
        Assert.True(database.LoadStream(new MemoryStream(GameData.Write())));
        return database;
    }

    private double HourlyIncome(int best)
    {
        var (buildings, homes) = Balance.Stages[best - 1];
        var visits = homes * Balance.VisitsFromHome;
        return (from kind in Mixture from step in Ladder select (double)kind.Share * step.Share * CoinsPerHour(Building(kind.Family, Math.Max(1, best - step.Below)), visits)).Sum() * buildings;
    }

    private int PriceOfPair(int best)
    {
        var score = (int)(Ladder.Sum(step => step.Share * Building("HomeBasic", Math.Max(1, best - step.Below)).CityScore) * Balance.Stages[best - 1].Buildings);
        var band = ProtoCityScoreThreshold.ByScore(score, database)!;
        return Building("HomeBasic", best).GetUpgradeCost(database).PrettyScale(band.MergeCostCoefficient);
    }

    private static float CoinsPerHour(ProtoBuilding building, float visits) =>
        (visits * Coins(building.OutingData.LootDrops)) + (building.RoutingData is { } cars ? cars.CarsPerHour * Coins(cars.LootArrive) : 0);

    private static float Coins(ProtoCityLootDrop[]? drops) => drops?.Where(static d => d.ItemId == "Coin").Sum(static d => d.Amount) ?? 0;

    private ProtoBuilding Building(string family, int level) => Find(family, level)!;

    private ProtoBuilding? Find(string family, int level) => database.GetDataByTypeAndId<ProtoBuilding>($"Building{family}_{level}");
}
