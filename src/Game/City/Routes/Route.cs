namespace Spirefold;

/// <summary>The tiles that an agent travels over, in order, and where it has something to do. A stop and a visit belong to a position in that order.</summary>
public sealed class Route
{
    public List<TileCoordinates> Tiles { get; } = [];

    public List<RouteWaypoint> Waypoints { get; } = [];

    public List<RouteStop> Stops { get; } = [];

    public void Clear()
    {
        Tiles.Clear();
        Waypoints.Clear();
        Stops.Clear();
    }
}

/// <param name="Position">Among the tiles of the route.</param>
/// <param name="BuildingIndex">The tile of the building that is visited.</param>
public readonly record struct RouteWaypoint(int Position, int BuildingIndex);

/// <param name="Position">Among the tiles of the route.</param>
/// <param name="PauseSeconds">How long the agent stands there.</param>
public readonly record struct RouteStop(int Position, float PauseSeconds);
