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

    /// <summary>Large buildings have several tiles, and not all of them lie at a road.</summary>
    protected override void SendCar()
    {
        var footprint = Footprint.Of(Building, Sim.Board.Get(Coord)?.Rotation ?? 0);
        var gates = footprint.Width * footprint.Depth;
        var first = Sim.Random(gates);
        for (var i = 0; i < gates; i++)
        {
            var gate = (first + i) % gates;
            var origin = Coord + TileCoordinates.Delta(gate / footprint.Depth, gate % footprint.Depth);
            if (ChooseTargets(Sim.Roads.FindAllRoutes(origin)))
            {
                Sim.SendCar(VehiclePurpose.SPECIAL_DELIVERY, origin, chosen, Delivery.Type, Delivery.PauseSeconds, Sim.GetCarData(Coord));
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
