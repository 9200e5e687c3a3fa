namespace Spirefold;

/// <summary>Sends the special car of a building to some places, and back.</summary>
/// <remarks>Offered to lessons: none of the game's has it.</remarks>
public sealed class ForceSpecialVehicle : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        if (FindPlace(1) is { } start && ProtoBuilding.Find(Database, GameboardModel.Instance.Get(start)?.Id) is { RoutingData: { } routing } building)
        {
            List<int> targets = [.. Enumerable.Range(2, Math.Max(0, ArgumentCount - 2)).Select(FindPlace).OfType<TileCoordinates>().Select(static t => t.index)];
            var car = Database.GetDataByTypeAndId<ProtoCar>(building.CarType ?? "");
            GameComponent.Instance.After(GetFloat(0), () => ModelRoot.Instance.CitySim.SendCar(
                VehiclePurpose.SPECIAL_DELIVERY, start.index, targets, routing.Type, routing.PauseSeconds, car));
        }
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
        [new ValidateFloat("delaySeconds"), new ValidateId<ProtoNamedCoordinate>("start"), new ValidateIds<ProtoNamedCoordinate>("waypoints")];
}
