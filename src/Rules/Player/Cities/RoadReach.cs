namespace Spirefold;

/// <summary>
/// The free ground that roads can still come to, and what waits for one behind it: land for sale, and buildings without a road. What chooses a
/// place for the player asks here, so that no building takes the last way.
/// </summary>
public sealed class RoadReach
{
    // A road to so few tiles would take as much land as it opens.
    private const int LandNotWorthARoad = 2;

    private readonly HashSet<int> roads = [];
    private readonly HashSet<int> free = [];

    /// <summary>Homes and places of work that have no road yet.</summary>
    private readonly HashSet<int> waiting = [];

    /// <summary>By tile; null for land that no player can buy.</summary>
    private readonly Dictionary<int, string?> lockedParcels = [];

    private Extent extent;

    public RoadReach(IProtoDatabase database, ProtoCity record, CityData city)
    {
        foreach (var parcel in record.GetLockedParcels(database, city))
        {
            foreach (var tile in parcel.Tiles.EmptyIfNull())
            {
                lockedParcels[tile.GetIndex()] = parcel.LandType == SubdivisionType.LockedFTUE ? null : parcel.id;
            }
        }

        foreach (var (index, tile) in city.TileDict.Where(t => !lockedParcels.ContainsKey(t.Key)))
        {
            switch (tile.ZoneType(database))
            {
                case ZoneType.ROAD:
                    roads.Add(index);
                    break;
                case ZoneType.EMPTY or ZoneType.HOLE:
                    free.Add(index);
                    break;
                case ZoneType.HOME or ZoneType.SHOP or ZoneType.OFFICE or ZoneType.FACTORY:
                    waiting.Add(index);
                    break;
            }
        }

        waiting.RemoveWhere(HasRoad);
        extent = Measure([], left: null);
    }

    /// <summary>How many tiles of road would lead up to and onto the tile; null when it isn't free, or no road can come there.</summary>
    public int? CountSteps(int tile) => extent.Tiles.TryGetValue(tile, out var steps) ? steps : null;

    /// <summary>Whether a street that ends or turns before the tile would lead straight on over it, to more land. There a player looks for the way.</summary>
    public bool LeadsOn(int tile) => TileCoordinates.CardinalNeighborIndices.Any(step =>
        roads.Contains(tile - step) && roads.Contains(tile - (2 * step)) && (free.Contains(tile + step) || lockedParcels.GetValueOrDefault(tile + step) is not null));

    /// <summary>
    /// Whether the game may choose the tiles for a building: each way stays open, and no street leads straight on over them to land that needs a
    /// road. Another way there may lie behind houses, where no player finds it.
    /// </summary>
    public bool IsSpare(IReadOnlyCollection<int> taken, int? left = null) => !taken.Any(OpensBareLand) && StaysOpen(taken, left);

    /// <summary>Whether a building there would leave a way to all land, and to each building without a road, that has one now.</summary>
    /// <param name="taken">The tiles that it covers.</param>
    /// <param name="left">The tile that it moves away from; null for a new one.</param>
    public bool StaysOpen(IReadOnlyCollection<int> taken, int? left = null)
    {
        var after = Measure(taken, left);
        return extent.Parcels.IsSubsetOf(after.Parcels)
            && extent.Waiting.All(b => b == left || after.Waiting.Contains(b))
            && extent.Tiles.Keys.Count(t => !after.Tiles.ContainsKey(t) && !taken.Contains(t)) <= LandNotWorthARoad;
    }

    /// <summary>A building has moved.</summary>
    public void Move(int from, int to)
    {
        free.Add(from);
        free.Remove(to);
        waiting.Remove(from);
        if (!HasRoad(to))
        {
            waiting.Add(to);
        }

        extent = Measure([], left: null);
    }

    private bool OpensBareLand(int tile) => TileCoordinates.CardinalNeighborIndices.Any(step => IsStreet(tile - step, step) && HasBareLand(tile + step, tile));

    /// <summary>Whether a road that is one tile wide comes to that end in that direction. Beside a wider one every tile would lie ahead.</summary>
    private bool IsStreet(int end, int step) => roads.Contains(end) && roads.Contains(end - step)
        && !TileCoordinates.CardinalNeighborIndices.Any(side => Math.Abs(side) != Math.Abs(step) && roads.Contains(end + side) && roads.Contains(end - step + side));

    /// <summary>Whether the land without a road that begins at a tile, and doesn't go on over the closed one, is worth a road.</summary>
    private bool HasBareLand(int from, int closed)
    {
        HashSet<int> seen = [closed];
        var next = new Queue<int>([from]);
        var found = 0;
        while (found <= LandNotWorthARoad && next.TryDequeue(out var tile))
        {
            if (free.Contains(tile) && seen.Add(tile) && !HasRoad(tile))
            {
                found++;
                foreach (var step in TileCoordinates.CardinalNeighborIndices)
                {
                    next.Enqueue(tile + step);
                }
            }
        }

        return found > LandNotWorthARoad;
    }

    private static IEnumerable<int> Around(int tile) => TileCoordinates.AllNeighbors.Select(step => (new TileCoordinates(tile) + step).index);

    // People come by a road at a corner, too.
    private bool HasRoad(int building) => Around(building).Any(roads.Contains);

    private Extent Measure(IReadOnlyCollection<int> taken, int? left)
    {
        var found = new Extent([], [], []);
        var next = new Queue<int>(roads);
        while (next.TryDequeue(out var tile))
        {
            var steps = found.Tiles.GetValueOrDefault(tile) + 1;
            foreach (var step in TileCoordinates.CardinalNeighborIndices)
            {
                var neighbor = tile + step;
                if (lockedParcels.TryGetValue(neighbor, out var parcel))
                {
                    if (parcel is not null)
                    {
                        found.Parcels.Add(parcel);
                    }
                }
                else if ((free.Contains(neighbor) || neighbor == left) && !taken.Contains(neighbor) && found.Tiles.TryAdd(neighbor, steps))
                {
                    next.Enqueue(neighbor);
                }
            }
        }

        found.Waiting.UnionWith(waiting.Where(b => Around(b).Any(found.Tiles.ContainsKey)));
        return found;
    }

    /// <param name="Tiles">Free ground, with the steps to it from the nearest road.</param>
    /// <param name="Parcels">Those that it touches.</param>
    /// <param name="Waiting">The buildings without a road that it touches.</param>
    private readonly record struct Extent(Dictionary<int, int> Tiles, HashSet<string> Parcels, HashSet<int> Waiting);
}
