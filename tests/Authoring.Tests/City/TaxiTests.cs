namespace Spirefold.Authoring.City;

/// <summary>Moving trucks, and the people who come with them.</summary>
public sealed class TaxiTests : IDisposable
{
    private readonly LivingCity city = LivingCity.OfBlocks(38);

    private PlayerBlob Blob => city.Device.LocalBlob;

    private IEnumerable<Car> Trucks => city.Sim.Agents.OfType<Car>().Where(static c => c.IsTaxi);

    public void Dispose() => city.Dispose();

    [Fact]
    public void PeopleOfATappedTruckMoveInNearbyAndAreSaved()
    {
        city.Run(60);
        Assert.Empty(Trucks);
        LetTrucksCome();
        Assert.InRange(Trucks.Count(), 5, 17);

        var truck = Trucks.First();
        var (fewest, most) = truck.Data.id switch
        {
            "CarMovingTruckCompact" => (1, 3),
            "CarMovingTruckOversized" => (8, 15),
            _ => (4, 6),
        };
        var before = BattlePassTaskHelper.CalculatePopulation(Blob);
        truck.OnTap();
        truck.OnTap();
        city.Run(60);
        Assert.InRange(BattlePassTaskHelper.CalculatePopulation(Blob) - before, fewest, most);
        Assert.Equal(BattlePassTaskHelper.CalculatePopulation(Blob), city.Systems.GameboardModel.Population.Value);

        using var loaded = new PlayerBlob(Blob.ProtoDB, null);
        loaded.Deserialize(Blob.SerializeAsLatestSupportedVersion(), throwIfBadJson: true);
        Assert.Equal(BattlePassTaskHelper.CalculatePopulation(Blob), BattlePassTaskHelper.CalculatePopulation(loaded));
    }

    /// <summary>The player goes on building while they are on the way.</summary>
    [Fact]
    public void WhoseHomeIsGoneMeanwhileFindsAnother()
    {
        LetTrucksCome();
        var truck = Trucks.First();
        truck.Sample(out var place, out _);
        truck.OnTap();
        city.Run(0.5f);
        var start = place.ToTileCoordinates();
        var torn = Blob.Cities[Land.HomeCity].TileDict
            .Where(t => t.Value.ZoneType(Blob.ProtoDB) == ZoneType.HOME && Math.Abs(new TileCoordinates(t.Key).x - start.x) < 8 && Math.Abs(new TileCoordinates(t.Key).y - start.y) < 8)
            .Select(static t => t.Key)
            .ToArray();
        Assert.True(city.Device.Do(new ModifyCity(city.Device.Now, Land.HomeCity, [.. torn.Select(static t => new ModifyCityAction { Coord = new(t), Data = new TileData(TileData.EmptyId, 1) })])));
        var before = BattlePassTaskHelper.CalculatePopulation(Blob);

        city.Run(120);

        Assert.True(BattlePassTaskHelper.CalculatePopulation(Blob) > before);
        Assert.All(torn, t => Assert.Equal(0, Blob.Cities[Land.HomeCity].TileDict[t].Population));
    }

    private void LetTrucksCome()
    {
        ((ProtoDatabase)Blob.ProtoDB).Data[Settings.CarTaxisEnabled.Id] = new ProtoSetting(Settings.CarTaxisEnabled.Id, "1");
        city.Run(60);
    }
}
