namespace Spirefold;

/// <summary>
/// What the game asks about a city many times a frame, sorted by what stands where. It follows single changes, and always holds what a
/// fresh count of all tiles would give.
/// </summary>
internal sealed class TileRegister(IProtoDatabase database, ITileGetter tiles, Predicate<TileCoordinates> isUnlocked)
{
    private static readonly RoutingTag[] Tags = Enum.GetValues<RoutingTag>();

    /// <summary>Under what each tile is filed, so that a change touches no other set.</summary>
    private readonly Dictionary<int, (string? OriginId, int Tags)> filed = [];

    private readonly HashSet<int> outingTargets = [];
    private List<int>? sortedOutingTargets;

    public HashSet<TileCoordinates> Roads { get; } = [];

    /// <summary>Holes included.</summary>
    public HashSet<TileCoordinates> Empty { get; } = [];

    /// <summary>Origins of homes, shops, offices and factories.</summary>
    public HashSet<int> Buildings { get; } = [];

    /// <summary>Origins of decorations that stand on locked land.</summary>
    public HashSet<int> LockedBuildings { get; } = [];

    public HashSet<int> Constructing { get; } = [];

    /// <summary>Origins by building id.</summary>
    public Dictionary<string, HashSet<int>> Counts { get; } = [];

    /// <summary>All tiles of the buildings that have a <see cref="RoutingTag"/>.</summary>
    public Dictionary<int, HashSet<int>> RoutingTargets { get; } = Tags.ToDictionary(static t => (int)t, static _ => new HashSet<int>());

    /// <summary>All tiles of finished buildings that people go out to, in rising order.</summary>
    public IReadOnlyList<int> OutingTargets => sortedOutingTargets ??= [.. outingTargets.Order()];

    public void Clear()
    {
        filed.Clear();
        Roads.Clear();
        Empty.Clear();
        Buildings.Clear();
        LockedBuildings.Clear();
        Constructing.Clear();
        outingTargets.Clear();
        sortedOutingTargets = null;
        foreach (var set in Counts.Values.Concat(RoutingTargets.Values))
        {
            set.Clear();
        }
    }

    /// <summary>Files a tile as it is now; one that is gone leaves every set. Tells whether something filled an empty place.</summary>
    public bool File(TileCoordinates coord)
    {
        var tile = tiles.Get(coord.index);
        var building = tile is null ? null : ProtoBuilding.Find(database, tile.Id);
        var zone = tile?.ZoneType(database);
        var isOrigin = tile?.Offset == TileReference.O;
        Put(Roads, coord, zone == ZoneType.ROAD);
        Put(Buildings, coord.index, isOrigin && zone is not (ZoneType.EMPTY or ZoneType.HOLE or ZoneType.ROAD or ZoneType.FROSTING));
        Put(LockedBuildings, coord.index, isOrigin && zone == ZoneType.FROSTING && !isUnlocked(coord));
        Put(Constructing, coord.index, tile?.IsUnderConstruction == true);
        FileUnder(coord.index, isOrigin ? tile!.Id : null, building?.MyTags ?? 0);
        FileOuting(coord.index);
        return Put(Empty, coord, zone is ZoneType.EMPTY or ZoneType.HOLE) && zone is not (null or ZoneType.EMPTY or ZoneType.HOLE);
    }

    /// <summary>Whether people go to a tile depends on its building's origin too.</summary>
    public void FileOuting(int index)
    {
        var isTarget = tiles.Get(index) is { } tile
            && ProtoBuilding.Find(database, tile.Id)!.OutingData.OutingTarget
            && tiles.GetOrigin(index) is { IsUnderConstruction: false };
        if (Put(outingTargets, index, isTarget))
        {
            sortedOutingTargets = null;
        }
    }

    /// <summary>Land that was bought has no locked decorations any more.</summary>
    public void RefreshLockedBuildings() => LockedBuildings.RemoveWhere(i => isUnlocked(new TileCoordinates(i)));

    private static bool Put<T>(HashSet<T> set, T item, bool belongs) => belongs ? set.Add(item) : set.Remove(item);

    private void FileUnder(int index, string? originId, int tags)
    {
        var before = filed.GetValueOrDefault(index);
        if (before.OriginId != originId)
        {
            if (before.OriginId is not null)
            {
                Counts[before.OriginId].Remove(index);
            }

            if (originId is not null)
            {
                Counts.GetOrAdd(originId).Add(index);
            }
        }

        if (before.Tags != tags)
        {
            foreach (var tag in Tags)
            {
                Put(RoutingTargets[(int)tag], index, (tags & (int)tag) != 0);
            }
        }

        filed[index] = (originId, tags);
    }
}
