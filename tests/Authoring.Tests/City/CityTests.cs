using Quarn.Core.QLogger;
using Spirefold.Authoring.Play;

namespace Spirefold.Authoring.City;

/// <summary>The shown city, on the game's own data.</summary>
public sealed class CityTests : IDisposable
{
    private static readonly DateTimeOffset Now = new(2026, 4, 1, 12, 0, 0, TimeSpan.Zero);

    private readonly Config logging = Config.Current;
    private readonly ProtoDatabase database = GameData.Read();
    private readonly PracticeDevice device;
    private readonly CitySystems city;
    private readonly CityEditor editor;

    public CityTests()
    {
        // A refused edit is an error to the processor, and nothing new here.
        Config.Current = new Config(Array.Empty<Config.LogConfig>());
        device = new PracticeDevice(database, Now, PlayedCity.Read(PlayedCity.Day4));
        city = new CitySystems(database, device);
        Board.Start();
        editor = new CityEditor(database, device, city, new Random(3));
    }

    private GameboardModel Board => city.GameboardModel;

    private BuildModeModel Plan => city.BuildModeModel;

    public void Dispose() => Config.Current = logging;

    [Fact]
    public void WhateverIsEditedSetsNetworksAndIncomesAreThoseOfAFreshCount()
    {
        for (var edit = 0; edit < LongRuns.Choose(seconds: 150, full: 2_000); edit++)
        {
            editor.Edit();
            var plain = new PlainCity(database, device.LocalBlob, city.FeatureMonitoringSystem);
            AssertSameSets(plain);
            city.CityEconomy.Recalculate(Board, doItLater: false);
            AssertSameEconomy(plain);
        }
    }

    /// <summary>A view draws only the tiles that it is told of. When the plan is over it must show the city as it is.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APlanThatComesToNothingLeavesNoTrace(bool isRefused)
    {
        var drawn = Board.Data!.ToDictionary(static t => t.Key, static t => t.Value);
        Plan.OnChanged += (tile, _) => Draw(tile, Plan);
        Board.OnChanged += tile => Draw(tile, Board);
        var reasons = new List<TransactionResultType>();
        Plan.OnRefused += reasons.Add;
        for (var round = 0; round < 200; round++)
        {
            editor.PlanSomething();
            if (isRefused && Plan.AnyPlanningChanges())
            {
                device.Refuses = true;
                Plan.ApplyPlanning(null);
                device.Refuses = false;
                Assert.Equal(TransactionResultType.InvalidCityModification, Assert.Single(reasons));
                reasons.Clear();
            }
            else
            {
                Plan.ClearPlanning();
            }

            Assert.Equal((false, 0, 0), (Plan.AnyPlanning.Value, Plan.GetPlanningCost(), Plan.GetPlanningCount(null)));
            Assert.All(Board.Data!, t => Assert.Same(t.Value, drawn[t.Key]));
        }

        void Draw(TileCoordinates tile, ITileGetter tiles)
        {
            if (tiles.Get(tile.index) is { } shown)
            {
                drawn[tile.index] = shown;
            }
        }
    }

    [Fact]
    public void AnotherCritterLivesOnATileAndAllElseThereStays()
    {
        var critter = database.EnumerateDataByType<ProtoCritter>().First();
        var tile = new TileCoordinates(Board.Buildings.First());
        var before = Board.Get(tile)!;
        Plan.ChangeBuildingCritter(tile, critter);
        Assert.Equal((critter.id, before.Id, before.Seed), (Board.Get(tile)!.CritterId, Board.Get(tile)!.Id, Board.Get(tile)!.Seed));

        var known = Board.Get(tile);
        Plan.ChangeBuildingCritter(tile, critter);
        Assert.Same(known, Board.Get(tile));
    }

    /// <summary>His own building, else the streets, else homes.</summary>
    [Theory]
    [InlineData(true, ZoneType.HOME, ZoneType.SHOP)]
    [InlineData(false, ZoneType.HOME, ZoneType.ROAD)]
    [InlineData(false, ZoneType.EMPTY, ZoneType.HOME)]
    public void PeopleComeFromWhereTheyBelong(bool hasBuilding, ZoneType zone, ZoneType expected)
    {
        var sim = new CitySim(database, device, city, new RoutingSystem(Board, database));
        var shop = Board.Buildings.Select(Board.Get).First(t => t!.ZoneType(database) == ZoneType.SHOP)!.Id;
        var sources = sim.SourceBuildings(new ProtoCitizen { MainBuilding = hasBuilding ? shop : null, ZoneType = zone });
        Assert.NotEmpty(sources);
        Assert.All(sources, index => Assert.Equal(expected, Board.Get(index)!.ZoneType(database)));
    }

    [Fact]
    public void TheEconomyIsCalculatedOnceAFrameAndOnlyAfterAChange()
    {
        var calculations = 0;
        city.CityEconomy.RecalculateIfNeeded();
        city.CityEconomy.Calculated += () => calculations++;

        city.CityEconomy.RecalculateIfNeeded();
        Assert.Equal(0, calculations);

        Plan.StoreBuilding(Board.Buildings.First(), null);
        Plan.StoreBuilding(Board.Buildings.First(), null);
        city.CityEconomy.RecalculateIfNeeded();
        Assert.Equal(1, calculations);
    }

    private void AssertSameSets(PlainCity plain)
    {
        Assert.Equal(plain.Where(static (_, zone) => zone == ZoneType.ROAD), Board.Roads.Select(static t => t.index).Order());
        Assert.Equal(plain.Where(static (_, zone) => zone is ZoneType.EMPTY or ZoneType.HOLE), Board.Empty.Select(static t => t.index).Order());
        Assert.Equal(plain.Where(static (t, zone) => t.Offset == TileReference.O && ProtoBuilding.CakeZones.Contains(zone)), Board.Buildings.Order());
        Assert.Equal(plain.LockedDecorations(), Board.LockedBuildings.Order());
        Assert.Equal(plain.OutingTargets(), Board.OutingTargets);
        Assert.Equal(plain.Where(static (t, _) => t.IsUnderConstruction).Length > 0, Board.AnyConstructing);
        foreach (var id in Board.Data!.Values.Where(static t => t.Offset == TileReference.O).Select(static t => t.Id!).Distinct())
        {
            Assert.Equal(plain.Where((t, _) => t.Offset == TileReference.O && t.Id == id), Board.GetTilesById(id)!.Order());
        }

        foreach (var tag in Enum.GetValues<RoutingTag>())
        {
            Assert.Equal(plain.Where((t, _) => (ProtoBuilding.Find(database, t.Id)!.MyTags & (int)tag) != 0), Board.GetDeliveryTargets((int)tag).Order());
        }
    }

    private void AssertSameEconomy(PlainCity plain)
    {
        foreach (var site in Board.Buildings.Take(10))
        {
            Assert.Equal(plain.Network(site).Order(), (city.CityEconomy.GetNetwork(site) ?? []).Order());
        }

        var income = plain.Income();
        Assert.Equal(income.Keys.Order(), city.CityEconomy.Rates.Keys.Order());
        Assert.All(income, i => Assert.InRange(city.CityEconomy.Rates[i.Key], i.Value * 0.999, i.Value * 1.001));
    }
}
