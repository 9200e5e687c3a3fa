namespace Spirefold;

/// <summary>Puts the way of an agent together, from one visit to the next.</summary>
internal sealed class RoutePlanner(RoutingSystem roads, Random random)
{
    private const int Choices = 1 << 12;

    private readonly List<TileCoordinates> leg = [];
    private readonly List<int> open = [];

    /// <summary>To each of the buildings that can be reached, and home again.</summary>
    /// <param name="route">Is filled.</param>
    /// <param name="home">Where the car starts.</param>
    /// <param name="buildings">The nearer ones probably first.</param>
    /// <param name="type">Whether the car goes into them, or stops in front.</param>
    /// <param name="pauseSeconds">At each of them; below 0 it doesn't even stop.</param>
    /// <returns>False when there is no way to any.</returns>
    public bool PlanCar(Route route, int home, List<int> buildings, RoutingType type, float pauseSeconds)
    {
        route.Clear();
        open.Clear();
        open.AddRange(buildings);
        var start = home;
        var tilesBeforeTarget = type == RoutingType.ADJACENT ? 2 : 1;
        while (RoutingSystem.SelectTarget(roads.FindAllRoutes(start), open, random.Next(Choices)) is { } target)
        {
            roads.FindAllRoutes(start).Walk(target, leg);
            start = leg[^tilesBeforeTarget].index;
            leg.RemoveRange(leg.Count - tilesBeforeTarget, tilesBeforeTarget);
            route.Tiles.AddRange(leg);
            route.Waypoints.Add(new(route.Tiles.Count, target));
            if (pauseSeconds >= 0)
            {
                route.Stops.Add(new(route.Tiles.Count, pauseSeconds));
            }

            open.Remove(target);
        }

        if (route.Waypoints.Count == 0)
        {
            return false;
        }

        var wayBack = roads.FindAllRoutes(start);
        wayBack.Walk(wayBack.Contains(home) ? home : start, leg);
        route.Tiles.AddRange(leg);
        return true;
    }
}
