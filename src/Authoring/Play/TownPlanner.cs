namespace Spirefold.Authoring.Play;

/// <summary>Where a sensible player builds: beside a road, close to the middle, with streets two houses apart.</summary>
internal sealed class TownPlanner(IProtoDatabase database, GameboardModel board, BuildModeModel plan)
{
    private static readonly TileCoordinates Middle = new(-5, 1);

    private const int RoadsAtOnce = 4;

    public static int DistanceFromMiddle(int index) => DistanceFromMiddle(new TileCoordinates(index));

    /// <summary>The best free place for a building, and how it stands there.</summary>
    public (TileCoordinates Place, int Rotation)? FindLot(ProtoBuilding building) => board.Empty
        .Where(t => IsFree(t) && !IsStreet(t))
        .OrderBy(t => DistanceFromMiddle(t) - LikenessAround(t, building) + HarmAround(t, building))
        .ThenBy(static t => t.index)
        .SelectMany(t => Enumerable.Range(0, 4).Select(r => (Place: t, Rotation: r)))
        .Where(lot => Fits(building, lot.Place, lot.Rotation))
        .Select(static lot => ((TileCoordinates, int)?)lot)
        .FirstOrDefault();

    /// <summary>Lays the next piece of street, the nearest first. Tells whether there was room for one.</summary>
    public bool ExtendRoads()
    {
        for (var i = 0; i < RoadsAtOnce; i++)
        {
            var next = FindNextRoad(IsStreet) ?? FindNextRoad(static _ => true);
            if (next is not { } place)
            {
                break;
            }

            plan.Set(place, new TileData(Buildings.Road, place.index));
        }

        var anyRoad = plan.AnyPlanning.Value;
        plan.ApplyPlanning(null);
        return anyRoad;
    }

    /// <summary>Nobody who lives beside a factory goes out.</summary>
    public int HarmAround(TileCoordinates tile, ProtoBuilding building)
    {
        ZoneType? other = building.ZoneData?.Type switch { ZoneType.FACTORY => ZoneType.HOME, ZoneType.HOME => ZoneType.FACTORY, _ => null };
        return other is null ? 0 : 8 * TileCoordinates.AllNeighbors.Count(n => ProtoBuilding.Find(database, board.Get(tile + n)?.Id)!.ZoneData?.Type == other);
    }

    private static bool IsStreet(TileCoordinates tile) => Modulo(tile.y - 1, 3) == 0 || Modulo(tile.x + 6, 9) == 0;

    private static int Modulo(int value, int divisor) => ((value % divisor) + divisor) % divisor;

    private static int DistanceFromMiddle(TileCoordinates tile) => Math.Abs(tile.x - Middle.x) + Math.Abs(tile.y - Middle.y);

    private bool IsFree(TileCoordinates tile) => board.Land.IsUnlocked(tile) && plan.Get(tile)?.IsEmpty == true;

    private TileCoordinates? FindNextRoad(Predicate<TileCoordinates> isWanted) => board.Empty
        .Where(t => isWanted(t) && IsFree(t) && TileCoordinates.CardinalNeighbors.Any(n => IsRoad(t + n)) && LeadsSomewhere(t))
        .OrderBy(DistanceFromMiddle)
        .ThenBy(static t => t.index)
        .Select(static t => (TileCoordinates?)t)
        .FirstOrDefault();

    // A street that no house can stand beside is no use.
    private bool LeadsSomewhere(TileCoordinates tile) => TileCoordinates.AllNeighbors.Any(n => IsFree(tile + n));

    private bool IsRoad(TileCoordinates tile) => plan.Get(tile)?.ZoneType(database) == ZoneType.ROAD;

    private int LikenessAround(TileCoordinates tile, ProtoBuilding building) =>
        2 * TileCoordinates.CardinalNeighbors.Count(n => ProtoBuilding.Find(database, board.Get(tile + n)?.Id)!.ZoneData?.Type == building.ZoneData?.Type);

    private bool Fits(ProtoBuilding building, TileCoordinates place, int rotation)
    {
        var footprint = Footprint.Of(building, rotation);
        var tiles = footprint.TilesFrom(place.index).Select(static t => new TileCoordinates(t.Index)).ToArray();
        return tiles.All(t => IsFree(t) && !IsStreet(t))
            && tiles.Any(t => IsRoad(t + TileCoordinates.CardinalNeighbors[rotation]))
            && !board.TakesLastWay([.. tiles.Select(static t => t.index)]);
    }
}
