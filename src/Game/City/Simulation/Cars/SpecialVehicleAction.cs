namespace Spirefold;

/// <summary>A building sends its own car to those that it serves.</summary>
internal sealed class SpecialVehicleAction(CitySim sim, int coord) : BuildingCarAction(sim, coord)
{
    private readonly List<int> open = [];
    private readonly List<int> chosen = [];

    protected override bool HasCars => Building.RoutingData is not null;

    protected override float CarsPerHour => Sim.Economy.GetCarsPerHour(Coord);

    protected override float SecondsAfterTap => Delivery.AutoSpawnSeconds;

    private ProtoBuildingRouting Delivery => Building.RoutingData!;

    protected override IEnumerable<int> FindPartners() => Sim.Board.GetDeliveryTargets(Delivery.TargetTag);

    protected override void SendCar()
    {
        foreach (var gate in Sim.GatesOf(Coord))
        {
            if (ChooseTargets(Sim.Roads.FindAllRoutes(gate)))
            {
                Sim.SendCar(VehiclePurpose.SPECIAL_DELIVERY, gate, chosen, Delivery.Type, Delivery.PauseSeconds, Sim.GetCarData(Coord));
                return;
            }
        }
    }

    private bool ChooseTargets(RouteTree routes)
    {
        open.Clear();
        open.AddRange(Partners);
        chosen.Clear();
        var count = Delivery.MinTargets + Sim.Random(Math.Max(1, Delivery.MaxTargets - Delivery.MinTargets));
        while (chosen.Count < count && RoutingSystem.SelectTarget(routes, open, Sim.Random(int.MaxValue)) is { } target)
        {
            chosen.Add(target);
            open.Remove(target);
        }

        return chosen.Count > 0;
    }
}
