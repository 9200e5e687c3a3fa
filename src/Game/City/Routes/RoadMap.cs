namespace Spirefold;

/// <summary>Where the roads of a city are. Places are numbered row by row, with a border of nothing around them, so that every neighbour has a number.</summary>
internal sealed class RoadMap
{
    public const int SideCount = 4;

    // The T-junctions by their roads: entered from a house on the open side, a car doesn't go on to the junction that faces it.
    private static readonly (int Junction, int EnteredBy, int Refused)[] Refusals = [(7, 2, 13), (11, 3, 14), (13, 0, 7), (14, 1, 11)];

    private readonly Place[] places;
    private readonly int minX;
    private readonly int minY;
    private readonly int stride;

    public RoadMap(ITileGetter tiles, IProtoDatabase database)
    {
        var (low, high) = (new TileCoordinates(0, 0), new TileCoordinates(-1, -1));
        List<(TileCoordinates Coord, bool IsRoad)> found = [];
        foreach (var (index, tile) in tiles.All())
        {
            var coord = new TileCoordinates(index);
            (low, high) = found.Count == 0 ? (coord, coord) : (TileCoordinates.Min(low, coord), TileCoordinates.Max(high, coord));
            found.Add((coord, tile.ZoneType(database) == ZoneType.ROAD));
        }

        (minX, minY) = (low.x - 1, low.y - 1);
        stride = high.y - minY + 2;
        places = new Place[(high.x - minX + 2) * stride];
        foreach (var (coord, isRoad) in found)
        {
            places[PlaceOf(coord)] = isRoad ? Place.Road : Place.Lot;
        }

        Steps = [.. TileCoordinates.AllNeighbors.Select(n => (n.x * stride) + n.y)];
    }

    private enum Place : byte
    {
        Nothing,
        Lot,
        Road,
    }

    public int Size => places.Length;

    /// <summary>From a place to its neighbours: the four sides first, then the corners.</summary>
    public int[] Steps { get; }

    public int PlaceOf(int index) => PlaceOf(new TileCoordinates(index));

    /// <summary>-1 for what lies outside.</summary>
    public int PlaceOf(TileCoordinates coord)
    {
        var (x, y) = (coord.x - minX, coord.y - minY);
        return x >= 0 && y >= 0 && y < stride && (x * stride) + y < places.Length ? (x * stride) + y : -1;
    }

    public TileCoordinates CoordOf(int place) => new((place / stride) + minX, (place % stride) + minY);

    public bool Exists(int place) => places[place] != Place.Nothing;

    public bool IsRoad(int place) => places[place] == Place.Road;

    /// <summary>A bit for each side on which a road goes on: x - 1, y + 1, x + 1, y - 1, from the highest to the lowest.</summary>
    public int GetRoadIndex(int place)
    {
        var mask = 0;
        for (var side = 0; side < SideCount; side++)
        {
            mask = (mask << 1) | (IsRoad(place + Steps[side]) ? 1 : 0);
        }

        return mask;
    }

    /// <summary>Whether a car that came by that step may go on to the next piece of road.</summary>
    public bool CanContinue(int place, int enteredBy, int next)
    {
        foreach (var (junction, entry, refused) in Refusals)
        {
            if (enteredBy == entry && GetRoadIndex(place) == junction)
            {
                return GetRoadIndex(next) != refused;
            }
        }

        return true;
    }
}
