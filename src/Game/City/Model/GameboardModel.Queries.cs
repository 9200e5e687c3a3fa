using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// Questions about the city. None of them changes it.
public sealed partial class GameboardModel
{
    private const float TapMargin = 0.5f;

    // Around its middle, which the road would take.
    private const int SmallMeadow = 4;

    // Where buildings of a kind that can merge stand, and what the next level costs. Made again after a change, when it is asked for.
    private List<(List<int> Tiles, int Cost)>? mergeableBuildings;

    public int GetBuildingCount() => register.Buildings.Count;

    /// <summary>Origins of the buildings of that id, as they are at any time; null when there never was one.</summary>
    public IReadOnlySet<int>? GetTilesById(string id) => register.Counts.GetValueOrDefault(id);

    public int GetExactZoneCount(string id) => GetTilesById(id)?.Count ?? 0;

    public HashSet<int> GetTilesByType(ZoneType type) => [.. BuildingsOf(type).SelectMany(b => GetTilesById(b.id) ?? new HashSet<int>())];

    public int GetZoneCount(ZoneType type, bool shouldIncludePremiumBuilding) =>
        BuildingsOf(type).Where(b => shouldIncludePremiumBuilding || !b.IsPremium()).Sum(b => GetExactZoneCount(b.id));

    /// <summary>-1: no zone has a limit.</summary>
    public int GetZoneLimit(ZoneType type) => -1;

    /// <summary>Sites of that building; with <paramref name="exclude"/>, of all others.</summary>
    public int GetInProgressBuildingCountById(string id, bool exclude) =>
        register.Constructing.Count(i => Get(i) is { Offset: TileReference.O } tile && (tile.Id == id) != exclude);

    /// <summary>All tiles of the buildings that have one of the tags.</summary>
    public HashSet<int> GetDeliveryTargets(int targetTags) =>
        [.. register.RoutingTargets.Where(t => (t.Key & targetTags) != 0).SelectMany(static t => t.Value)];

    public string GetDeliveryTargetName(int targetTags) =>
        "RoutingTag_" + string.Concat(Enum.GetValues<RoutingTag>().Where(t => ((int)t & targetTags) != 0));

    /// <summary>The origin of the first such building.</summary>
    public bool TryFindBuilding(string buildingId, out TileCoordinates coord) => TryFind(t => t.Id == buildingId, out coord);

    /// <summary>The zone types are compared bit by bit.</summary>
    public bool TryFindBuildingByZoneType(ZoneType zoneType, out TileCoordinates coord) =>
        TryFind(t => !t.IsEmpty && (t.ZoneType(protoDB) & zoneType) != 0, out coord);

    /// <summary>Brings a point of the ground onto the board.</summary>
    public void ConstrainTapCoord(ref Vector3 point)
    {
        point.X = Math.Clamp(point.X, CityDimensions.MinX - TapMargin, CityDimensions.MaxX + TapMargin);
        point.Z = Math.Clamp(point.Z, CityDimensions.MinZ - TapMargin, CityDimensions.MaxZ + TapMargin);
    }

    public bool AreCarTapsEnabled() => GrantHelper.IsFeatureUnlocked(Blob.Value, ProtoFeature.CarTaps);

    /// <summary>Whether moving trucks bring people. This game's content leaves it off.</summary>
    public bool AreCarTaxisEnabled() => protoDB.GetSetting(Settings.CarTaxisEnabled);

    public bool IsSocialEnabled() => GrantHelper.IsFeatureUnlocked(Blob.Value, ProtoFeature.Social);

    /// <summary>
    /// Where a building out of the storage, or a gift, should stand: the best free place near the focus. Where there is none, the least that stands
    /// beside a road would have to go into the storage for it. What is worth as much stays as long as there is land for another road: otherwise the player
    /// would place the two in turn.
    /// </summary>
    /// <param name="building">What to place.</param>
    /// <param name="focus">Where the player looks.</param>
    public TileCoordinates FindOpenPlacementForBuilding(ProtoBuilding? building, Vector2 focus)
    {
        var focusTile = new TileCoordinates((int)focus.X, (int)focus.Y);
        if (building is null)
        {
            return focusTile;
        }

        var (finder, reach) = (new PlacementFinder(protoDB, this, economy, building, focus, focusTile), GetRoadReach());
        var lessonPlaces = register.Empty.Where(static t => QuestHints.EnabledTiles?.Contains(t.index) == true).ToArray();
        var best = lessonPlaces.Length > 0 ? finder.FindBest(lessonPlaces, reach: null) : finder.FindBest(register.Empty, reach);
        return best.Count > 0 && (lessonPlaces.Length > 0 || finder.IsWorthAPlaceAt(best[0])) ? best[SharedRandom.Int(0, best.Count)]
            : finder.FindToClear(reach, gains: true) ?? best.Cast<TileCoordinates?>().FirstOrDefault() ?? finder.FindToClear(reach) ?? focusTile;
    }

    /// <summary>
    /// Where one more like that on a tile should stand: in the same quarter, by a road if it needs one. Null when there is no such lot, or a better one is
    /// farther off.
    /// </summary>
    public TileCoordinates? FindNextLot(ProtoBuilding building, TileCoordinates last) =>
        HasLotFor(building, last) && FindOpenPlacementForBuilding(building, new Vector2(last.x, last.y)) is var next && PlacementFinder.IsSameQuarter(next, last) ? next : null;

    /// <summary>Where the least near a tile would have to go into the storage for a building, though there may be free land farther off. What is on the tile stays.</summary>
    public TileCoordinates? FindToClear(ProtoBuilding building, TileCoordinates near) =>
        new PlacementFinder(protoDB, this, economy, building, new Vector2(near.x, near.y), near).FindToClear(GetRoadReach(), near);

    /// <summary>Whether it has a free place that has a road, or that one can come to.</summary>
    public bool HasRoomFor(ProtoBuilding building) => register.Empty.Any(Land.IsUnlocked)
        && new PlacementFinder(protoDB, this, economy, building, default, default).HasRoom(register.Empty, GetRoadReach());

    /// <summary>Whether it has a free place by a road, if it needs one, that takes no way to other land, in the same quarter as a tile or anywhere.</summary>
    public bool HasLotFor(ProtoBuilding building, TileCoordinates? near = null) => register.Empty.Any(Land.IsUnlocked)
        && new PlacementFinder(protoDB, this, economy, building, default, default)
            .HasLot(register.Empty.Where(t => near is not { } tile || PlacementFinder.IsSameQuarter(t, tile)), GetRoadReach());

    /// <summary>Whether no road could come to some other land any more, if these tiles were built on.</summary>
    public bool TakesLastWay(IReadOnlyCollection<int> tiles) => !GetRoadReach().StaysOpen(tiles);

    /// <summary>Whether there are so many lots for small buildings.</summary>
    public bool HasFreeLots(int number = 1) => FindFreeLots().Take(number).Count() == number;

    /// <summary>Lots for a small building beside a road, on land of the player that no other road needs.</summary>
    public IEnumerable<TileCoordinates> FindFreeLots()
    {
        var lots = register.Empty.Where(t => Land.IsUnlocked(t) && HasRoad(t)).ToArray();
        if (lots.Length == 0)
        {
            return [];
        }

        var reach = GetRoadReach();
        return lots.Where(t => reach.IsSpare([t.index]));
    }

    /// <summary>Free land of the player that has no road for some tiles around it, though one could come there; null when there is no such meadow.</summary>
    public TileCoordinates? FindMeadow()
    {
        var bare = register.Empty.Where(t => Land.IsUnlocked(t) && !HasRoad(t)).ToHashSet();
        var middles = bare.Where(t => TileCoordinates.AllNeighbors.Count(n => bare.Contains(t + n)) >= SmallMeadow).ToArray();
        if (middles.Length == 0)
        {
            return null;
        }

        var reach = GetRoadReach();
        return middles.Cast<TileCoordinates?>().FirstOrDefault(t => reach.CountSteps(t!.Value.index) is not null);
    }

    /// <summary>Whether a building of one tile would stand beside a road there, also at its corner.</summary>
    public bool HasRoad(TileCoordinates tile) => TileCoordinates.AllNeighbors.Any(n => register.Roads.Contains(tile + n));

    /// <summary>Whether a hero works in the building of that origin. If another one comes there, he loses his pay.</summary>
    public bool HasHeroAtWork(int origin) => CitizenActions.Any(a => a.Tile == origin);

    /// <summary>A tile is free, or what stands there can go into the storage now.</summary>
    public bool CanMakeWay(int index) =>
        Land.IsUnlocked(index)
        && Get(index) is { IsUnderConstruction: false } tile
        && (tile.IsEmpty || (ProtoBuilding.Find(protoDB, tile.Id) is { Storable: true } && !HasHeroAtWork(this.GetOriginIndex(index))));

    /// <summary>
    /// The small building that makes way for a merge, beside a road if any is: the nearest that is like the new one which the merge leaves there, so that the
    /// street looks as before. Others come after those, and last the ones that it could merge with.
    /// </summary>
    /// <param name="building">What merges.</param>
    /// <param name="partner">With the one there.</param>
    public TileCoordinates? FindSmallest(ProtoBuilding building, TileCoordinates partner)
    {
        var left = ProtoBuilding.GetCake(protoDB, building.ZoneData?.Type ?? ZoneType.EMPTY, 0)?.id;
        var group = MergeTiles.FindGroup(City.Value!, building.id, partner.index);
        return register.Buildings
            .Where(i => i != partner.index && CanMakeWay(i) && ProtoBuilding.Find(protoDB, Get(i)!.Id) is { ConstructionData: { X: 1, Z: 1 } } other
                && MergeTiles.CanMerge(protoDB, other.id) && other.Level(protoDB) == 0)
            .OrderByDescending(i => HasRoad(new TileCoordinates(i)))
            .ThenByDescending(i => Get(i)!.Id == left && !IsInFive(i))
            .ThenBy(i => Get(i)!.Id == building.id)
            .ThenBy(i => (new TileCoordinates(i) - partner).sqrMagnitude)
            .Select(static i => (TileCoordinates?)new TileCoordinates(i))
            .FirstOrDefault();

        // Four merge with the one that comes. None of them can make way for it, and beside them it could be one that becomes better.
        bool IsInFive(int index) => group.Count >= 4 && (group.Contains(index) || TileCoordinates.CardinalNeighborIndices.Any(step => group.Contains(index + step)));
    }

    public void SetMergeableBuildingIndexStale() => mergeableBuildings = null;

    /// <summary>Tiles of buildings that have a like, with the cheapest merge first, up to a price.</summary>
    public IEnumerable<int> FindMergeableBuildings(long maxMergeCost)
    {
        mergeableBuildings ??= IndexMergeableBuildings();
        return mergeableBuildings.Where(b => b.Cost < maxMergeCost).SelectMany(static b => b.Tiles);
    }

    /// <summary>For many questions about the city as it is now.</summary>
    internal RoadReach GetRoadReach() => new(protoDB, protoDB.GetDataByTypeAndId<ProtoCity>(CityProtoDataId ?? "") ?? new ProtoCity(), City.Value!);

    private List<(List<int> Tiles, int Cost)> IndexMergeableBuildings()
    {
        var tilesById = new Dictionary<string, List<int>>();
        foreach (var (index, tile) in All())
        {
            if (tile is { Offset: TileReference.O, IsUnderConstruction: false, Id: { } id })
            {
                tilesById.GetOrAdd(id).Add(index);
            }
        }

        return [.. tilesById
            .Where(t => t.Value.Count > 1 && MergeTiles.CanMerge(protoDB, t.Key))
            .Select(t => (t.Value, ProtoBuilding.Find(protoDB, t.Key)!.GetUpgradeCost(protoDB)))
            .OrderBy(static b => b.Item2)];
    }

    internal IEnumerable<ProtoBuilding> BuildingsOf(ZoneType type) =>
        protoDB.EnumerateDataByType<ProtoBuilding>().Where(b => b.ZoneData?.Type == type);

    private bool TryFind(Func<TileData, bool> matches, out TileCoordinates coord)
    {
        foreach (var (index, tile) in All())
        {
            if (matches(tile))
            {
                coord = new TileCoordinates(this.GetOriginIndex(index));
                return true;
            }
        }

        coord = default;
        return false;
    }
}
