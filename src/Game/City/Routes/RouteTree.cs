namespace Spirefold;

/// <summary>The way from one tile to each that can be reached from it. Three bytes for a tile of the city, since there is a tree for every building.</summary>
public sealed class RouteTree
{
    private const byte NotReached = byte.MaxValue;
    private const byte AtStart = NotReached - 1;

    private readonly RoadMap map;

    /// <summary>By which step each place was entered.</summary>
    private readonly byte[] steps;

    private readonly ushort[] distances;

    internal RouteTree(RoadMap map, int start)
    {
        this.map = map;
        steps = new byte[map.Size];
        distances = new ushort[map.Size];
        Array.Fill(steps, NotReached);
        if (map.PlaceOf(start) is >= 0 and var place && map.Exists(place))
        {
            new RouteSearch(map, steps, distances).Run(place, AtStart, NotReached);
        }
    }

    public bool Contains(int tile) => DistanceTo(tile) >= 0;

    /// <summary>Steps from the start; -1 for a tile that can't be reached.</summary>
    public int DistanceTo(int tile) => map.PlaceOf(tile) is >= 0 and var place && steps[place] != NotReached ? distances[place] : -1;

    /// <summary>Fills the list with the way to a tile that can be reached, the start and the tile itself included.</summary>
    public void Walk(int tile, List<TileCoordinates> way)
    {
        way.Clear();
        var place = map.PlaceOf(tile);
        for (; steps[place] != AtStart; place -= map.Steps[steps[place]])
        {
            way.Add(map.CoordOf(place));
        }

        way.Add(map.CoordOf(place));
        way.Reverse();
    }
}
