namespace Spirefold;

/// <summary>
/// The free ground that roads can still come to, and the land for sale behind it. What chooses a place for the player asks here, so that no
/// building takes the last way.
/// </summary>
public sealed class RoadReach
{
    // A road to so few tiles would take as much land as it opens.
    private const int LandNotWorthARoad = 2;

    private readonly HashSet<int> roads = [];
    private readonly HashSet<int> free = [];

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
            }
        }

        extent = Measure([], left: null);
    }

    /// <summary>How many tiles of road would lead up to and onto the tile; null when it isn't free, or no road can come there.</summary>
    public int? CountSteps(int tile) => extent.Tiles.TryGetValue(tile, out var steps) ? steps : null;

    /// <summary>Whether a building there would leave a way to all land that has one now.</summary>
    /// <param name="taken">The tiles that it covers.</param>
    /// <param name="left">The tile that it moves away from; null for a new one.</param>
    public bool StaysOpen(IReadOnlyCollection<int> taken, int? left = null)
    {
        var after = Measure(taken, left);
        return extent.Parcels.IsSubsetOf(after.Parcels)
            && extent.Tiles.Keys.Count(t => !after.Tiles.ContainsKey(t) && !taken.Contains(t)) <= LandNotWorthARoad;
    }

    /// <summary>A building has moved.</summary>
    public void Move(int from, int to)
    {
        free.Add(from);
        free.Remove(to);
        extent = Measure([], left: null);
    }

    private Extent Measure(IReadOnlyCollection<int> taken, int? left)
    {
        var found = new Extent([], []);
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

        return found;
    }

    /// <param name="Tiles">Free ground, with the steps to it from the nearest road.</param>
    /// <param name="Parcels">Those that it touches.</param>
    private readonly record struct Extent(Dictionary<int, int> Tiles, HashSet<string> Parcels);
}
