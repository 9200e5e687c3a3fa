using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// What the player plans to change. It lies over the shown city: whoever reads tiles here sees the city as it would be. The plan becomes
/// one transaction, or nothing.
/// </summary>
public sealed partial class BuildModeModel : ITileGetter
{
    private const int Surroundings = 2;

    private readonly IProtoDatabase protoDB;
    private readonly ICityHost host;
    private readonly GameboardModel board;
    private readonly Dictionary<int, TileData> changes = [];

    public BuildModeModel(IProtoDatabase protoDB, ICityHost host, GameboardModel board)
    {
        this.protoDB = protoDB;
        this.host = host;
        this.board = board;
    }

    /// <summary>A tile must be drawn again, and how many steps it lies from the one that changed.</summary>
    public event Action<TileCoordinates, int>? OnChanged;

    /// <summary>After every edit of the plan.</summary>
    public event Action? TilesChanged;

    /// <summary>What stood on a tile goes; the flag says that this costs nothing.</summary>
    public event Action<TileCoordinates, bool>? Demolish;

    public event Action? OnSnapRulesChanged;

    public enum BuildModeType
    {
        NONE = 0,
        STORAGE = 1,
        ROAD = 2,
        ZONE = 3,
        ERASE = 4,
        UNDO = 5,
        MERGE = 6,
    }

    public static BuildModeModel Instance => ModelRoot.Instance.BuildModeModel;

    /// <summary>A screen of building, moving or merging is open.</summary>
    public Observable<bool> IsBuildPanel { get; } = new();

    /// <summary>The plan would change something.</summary>
    public Observable<bool> AnyPlanning { get; } = new();

    public Observable<BuildModeType> BuildMode { get; } = new();

    public Observable<ZoneType> BuildZone { get; } = new(ZoneType.HOME);

    /// <summary>The building that the player picked up last.</summary>
    public string? LastTargetBuildingId { get; set; }

    /// <summary>
    /// Over what a dragged building sticks to the tiles. All four are off at first: it follows the finger everywhere, and only the marks below it keep to
    /// the tiles.
    /// </summary>
    public bool SnapMatchingBuildingCanAfford { get; set; }

    public bool SnapMatchingBuildingCannotAfford { get; set; }

    public bool SnapNonMatchingBuilding { get; set; }

    public bool SnapEmptyPlot { get; set; }

    /// <summary>A plan that leaves both as they are is none.</summary>
    public static bool AreTilesEqual(TileData? a, TileData? b) =>
        a?.Id == b?.Id && a?.Rotation == b?.Rotation && a?.Offset == b?.Offset;

    /// <summary>For another city: the plan was for the one before.</summary>
    public void Init()
    {
        changes.Clear();
        AnyPlanning.Value = false;
    }

    public IEnumerable<KeyValuePair<int, TileData>> All() => changes.Concat(board.All().Where(t => !changes.ContainsKey(t.Key)));

    public TileData? Get(int index) => changes.TryGetValue(index, out var planned) ? planned : board.Get(index);

    public bool AnyChanges(TileCoordinates coord) => changes.ContainsKey(coord.index);

    public bool AnyPlanningChanges()
    {
        foreach (var (index, planned) in changes)
        {
            if (!AreTilesEqual(planned, board.Get(index)))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether a planned road would have no way to those that are there.</summary>
    public bool HasLooseRoads()
    {
        var left = changes.Keys.Where(i => IsRoad(this, i) && !IsRoad(board, i)).ToHashSet();
        while (left.Count > 0)
        {
            var isJoined = false;
            var next = new Stack<int>([left.First()]);
            left.Remove(next.Peek());
            while (next.TryPop(out var index))
            {
                foreach (var neighbor in TileCoordinates.CardinalNeighborIndices.Select(step => index + step))
                {
                    isJoined |= IsRoad(board, neighbor) && IsRoad(this, neighbor);
                    if (left.Remove(neighbor))
                    {
                        next.Push(neighbor);
                    }
                }
            }

            if (!isJoined)
            {
                return true;
            }
        }

        return false;

        bool IsRoad(ITileGetter tiles, int index) => tiles.Get(index)?.ZoneType(protoDB) == ZoneType.ROAD;
    }

    /// <summary>In coins; negative when the plan gives money back.</summary>
    public int GetPlanningCost() => changes.Sum(c => ModifyCity.GetCost(protoDB, board.Get(c.Key), c.Value));

    /// <summary>Planned buildings and roads of an id, or of all.</summary>
    public int GetPlanningCount(string? id) => changes.Values.Count(t => t.Offset == TileReference.O && (id is null || t.Id == id));

    /// <summary>How many buildings of the id there will be.</summary>
    public int GetExactZoneCount(string id)
    {
        var count = board.GetExactZoneCount(id);
        foreach (var (index, planned) in changes)
        {
            var willStand = planned.Id == id && planned.Offset == TileReference.O;
            var stands = board.GetTilesById(id)?.Contains(index) == true;
            count += (willStand ? 1 : 0) - (stands ? 1 : 0);
        }

        return count;
    }

    public int GetZoneCount(ZoneType type, bool shouldIncludePremiumBuilding) =>
        board.BuildingsOf(type).Where(b => shouldIncludePremiumBuilding || !b.IsPremium()).Sum(b => GetExactZoneCount(b.id));

    /// <summary>Something is planned where something stands, or outside the city.</summary>
    public bool WouldStompTiles() =>
        changes.Any(c => c.Value.ZoneType(protoDB) != ZoneType.EMPTY && board.Get(c.Key)?.ZoneType(protoDB) != ZoneType.EMPTY);

    /// <summary>
    /// Where a stored building can stand for the moment until it merges, near its partner. The site that stays behind is mostly built there, so it leaves every way
    /// open, and has a road: where no such lot is free, a small building makes way, if possible one like that site. Null when none can.
    /// </summary>
    public TileCoordinates? FindLotToMerge(ProtoBuilding building, TileCoordinates partner)
    {
        var footprint = Footprint.Of(building, rotation: 0);
        RoadReach? reach = null;
        var free = board.Empty
            .Where(lot => footprint.TilesFrom(lot.index).All(IsFree))
            .OrderBy(Rate)
            .ThenBy(lot => (lot - partner).sqrMagnitude)
            .Select(static lot => (TileCoordinates?)lot)
            .FirstOrDefault(lot => (reach ??= board.GetRoadReach()).StaysOpen([.. footprint.TilesFrom(lot!.Value.index).Select(static t => t.Index)]));
        return !footprint.IsSingleTile || (free is { } found && HasItsRoad(found)) ? free
            : board.FindSmallest(building, partner) is { } other && (free is null || HasItsRoad(other)) ? other
            : free;

        bool HasItsRoad(TileCoordinates lot) => board.HasRoad(lot) || !CityEconomy.NeedsRoad(building);

        // Without a road it had better not be beside its like: of five, it could be one that becomes better.
        int Rate(TileCoordinates lot) => board.HasRoad(lot) ? 0
            : TileCoordinates.CardinalNeighbors.Any(step => board.Get(lot + step)?.Id == building.id) ? 2
            : 1;

        bool IsFree((int Index, TileReference Reference) tile) => board.Land.IsUnlocked(tile.Index) && board.Empty.Contains(new TileCoordinates(tile.Index));
    }

    /// <summary>For a building that is being dragged, too.</summary>
    public void SetDragSnappingRules(bool matchingBuildingCanAfford, bool matchingBuildingCannotAfford, bool nonMatchingBuilding, bool emptyPlot)
    {
        (SnapMatchingBuildingCanAfford, SnapMatchingBuildingCannotAfford) = (matchingBuildingCanAfford, matchingBuildingCannotAfford);
        (SnapNonMatchingBuilding, SnapEmptyPlot) = (nonMatchingBuilding, emptyPlot);
        OnSnapRulesChanged?.Invoke();
    }

    /// <summary>
    /// Plans a building or road with its whole footprint, whatever stands there. A negative rotation turns it to a road beside it.
    /// Where a lesson allows no building, nothing happens.
    /// </summary>
    public void Set(TileCoordinates coord, TileData tileData, bool doVfx = true)
    {
        if (!QuestHints.Allows(coord))
        {
            return;
        }

        if (tileData.Rotation < 0)
        {
            tileData.Rotation = TurnToRoad(coord);
        }

        var isFree = CostOf(EmptyTile(coord.index), tileData) < 1;
        foreach (var (index, reference) in FootprintOf(tileData).TilesFrom(coord.index))
        {
            var wasEmpty = Get(index)?.ZoneType(protoDB) is null or ZoneType.EMPTY;
            changes[index] = reference == TileReference.O ? tileData : new TileData(tileData.Id!, reference, 0);
            NotifyNeighborhoodChanged(index);
            if (!wasEmpty && doVfx)
            {
                Demolish?.Invoke(new TileCoordinates(index), isFree);
            }
        }

        FinishEdit();
    }

    /// <summary>
    /// Plans to remove what stands on a tile; what was only planned there is given up instead. With effects, bare ground is left; without,
    /// a hole in one piece, as a building leaves that is being moved.
    /// </summary>
    public void Erase(TileCoordinates coord, bool doVfx)
    {
        // Below a hole, the building that was lifted is found on the board.
        ITileGetter tiles = changes.GetValueOrDefault(coord.index)?.ZoneType(protoDB) == ZoneType.HOLE ? board : this;
        var origin = tiles.GetOriginIndex(coord.index);
        if (tiles.Get(origin) is not { } building || building.ZoneType(protoDB) == ZoneType.EMPTY)
        {
            return;
        }

        var placeholder = (doVfx ? ProtoBuilding.GetCakeEmpty(protoDB) : ProtoBuilding.GetCakeHole(protoDB))!.id;
        var isFree = CostOf(new TileData(placeholder, origin), building) < 1;
        foreach (var (index, reference) in FootprintOf(building).TilesFrom(origin))
        {
            if (!changes.Remove(index))
            {
                changes[index] = new TileData(placeholder, doVfx ? TileReference.O : reference, index);
            }

            FinishRemoval(index, doVfx, isFree);
        }

        FinishEdit();
    }

    /// <summary>Gives up what is planned for the building on a tile. One that is planned only in part stays.</summary>
    public void Revert(TileCoordinates coord, bool doVfx)
    {
        var origin = this.GetOriginIndex(coord.index);
        if (Get(origin) is not { } planned)
        {
            return;
        }

        // A hole is as large as the building that left it.
        var footprint = FootprintOf(planned.ZoneType(protoDB) == ZoneType.HOLE ? board.Get(origin) ?? planned : planned);
        if (footprint.TilesFrom(origin).Any(t => !changes.ContainsKey(t.Index)))
        {
            return;
        }

        var isFree = CostOf(board.Get(origin), planned) < 1;
        foreach (var (index, _) in footprint.TilesFrom(origin))
        {
            changes.Remove(index);
            FinishRemoval(index, doVfx, isFree);
        }

        FinishEdit();
    }

    /// <summary>Gives up the whole plan.</summary>
    public void ClearPlanning()
    {
        var planned = changes.Keys.ToArray();
        changes.Clear();
        Array.ForEach(planned, NotifyNeighborhoodChanged);
        AnyPlanning.Value = false;
    }

    private static TileData EmptyTile(int index) => new(TileData.EmptyId, index);

    private Footprint FootprintOf(TileData tile) => Footprint.Of(ProtoBuilding.Find(protoDB, tile.Id)!, tile.Rotation);

    private int CostOf(TileData? oldTile, TileData newTile) => ModifyCity.GetCost(protoDB, oldTile, newTile);

    /// <summary>One of the sides that have a road, or any where none has.</summary>
    private int TurnToRoad(TileCoordinates coord)
    {
        var roads = 0;
        for (var side = 0; side < 4; side++)
        {
            if (this.Get(coord + TileCoordinates.CardinalNeighbors[side])?.ZoneType(protoDB) == ZoneType.ROAD)
            {
                roads |= 1 << side;
            }
        }

        var first = SharedRandom.Int(0, 4);
        return Enumerable.Range(first, 4).Select(r => TileData.PickRotation(roads, r)).First(static r => r >= 0);
    }

    private void FinishRemoval(int index, bool doVfx, bool isFree)
    {
        NotifyNeighborhoodChanged(index);
        if (doVfx)
        {
            Demolish?.Invoke(new TileCoordinates(index), isFree);
        }
    }

    private void FinishEdit()
    {
        AnyPlanning.Value = AnyPlanningChanges();
        TilesChanged?.Invoke();
    }

    private void NotifyNeighborhoodChanged(int index)
    {
        if (OnChanged is not { } onChanged)
        {
            return;
        }

        var coord = new TileCoordinates(index);
        for (var dx = -Surroundings; dx <= Surroundings; dx++)
        {
            for (var dy = -Surroundings; dy <= Surroundings; dy++)
            {
                onChanged(new TileCoordinates(coord.x + dx, coord.y + dy), Math.Abs(dx) + Math.Abs(dy));
            }
        }
    }
}
