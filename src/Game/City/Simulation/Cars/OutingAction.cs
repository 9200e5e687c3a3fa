namespace Spirefold;

/// <summary>People from the homes around visit a building.</summary>
internal sealed class OutingAction(CitySim sim, int coord) : BuildingCarAction(sim, coord)
{
    private readonly List<int> targets = [coord];

    protected override bool HasCars => Building.OutingData.OutingTarget;

    protected override float CarsPerHour => Sim.Economy.GetVisitsPerHour(Coord);

    protected override float SecondsAfterTap => 0;

    protected override IEnumerable<int> FindPartners() => Sim.Economy.GetModifiers(Coord, CityEconomy.CarVisit) ?? [];

    protected override void SendCar()
    {
        var routes = Sim.Roads.FindAllRoutes(Coord);
        if (RoutingSystem.SelectTarget(routes, Partners, Sim.Random(int.MaxValue), Sim.MaxOutingDistance + 1) is { } home)
        {
            Sim.SendCar(VehiclePurpose.GO_ON_OUTING, home, targets, RoutingType.ENTER, 0, Sim.GetCarData(home));
        }
    }
}
