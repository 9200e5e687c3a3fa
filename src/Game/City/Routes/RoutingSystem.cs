namespace Spirefold;

/// <summary>
/// Finds the ways through the city. The tree of a tile is made when it is first asked for, which takes a few hundredths of a millisecond,
/// and all of them go when a road changes.
/// </summary>
public sealed class RoutingSystem(ITileGetter tiles, IProtoDatabase database)
{
    private const int WeightOfDistanceOne = 10_000;

    private readonly Dictionary<int, RouteTree> routes = [];
    private RoadMap? map;

    public static RoutingSystem Instance => ModelRoot.Instance.RoutingSystem;

    private RoadMap Map => map ??= new RoadMap(tiles, database);

    /// <summary>Good until the roads change: nobody keeps it.</summary>
    public RouteTree FindAllRoutes(int start)
    {
        if (!routes.TryGetValue(start, out var tree))
        {
            routes[start] = tree = new RouteTree(Map, start);
        }

        return tree;
    }

    public bool IsRoad(TileCoordinates tile) => Map.PlaceOf(tile) is >= 0 and var place && Map.IsRoad(place);

    public void ClearRoutes()
    {
        routes.Clear();
        map = null;
    }

    /// <summary>Whether cars can have something to do there: it is finished, and no empty land.</summary>
    public bool IsValidTarget(int tile) =>
        tiles.Get(tile) is { IsUnderConstruction: false } target && target.ZoneType(database) is not (ZoneType.EMPTY or ZoneType.HOLE);

    /// <summary>One of the targets, the nearer the likelier; null when none lies farther than one step.</summary>
    /// <param name="routes">From where they are to be reached.</param>
    /// <param name="targets">Those that can't be reached don't count.</param>
    /// <param name="random">Any number from 0 on.</param>
    /// <param name="farthest">Steps that it may be away.</param>
    public static int? SelectTarget(RouteTree routes, List<int> targets, int random, int farthest = int.MaxValue)
    {
        var total = 0;
        foreach (var target in targets)
        {
            total += WeightOf(routes, target, farthest);
        }

        if (total == 0)
        {
            return null;
        }

        var left = random % total;
        foreach (var target in targets)
        {
            left -= WeightOf(routes, target, farthest);
            if (left < 0)
            {
                return target;
            }
        }

        return null;
    }

    private static int WeightOf(RouteTree routes, int target, int farthest) =>
        routes.DistanceTo(target) is > 1 and var distance && distance <= farthest ? WeightOfDistanceOne / distance : 0;
}
