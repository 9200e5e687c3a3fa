namespace Spirefold;

/// <summary>Says what it would mean to drop a building where it is held. It looks at the city alone, and changes nothing.</summary>
internal sealed class DropJudge(GameboardModel board)
{
    private IProtoDatabase Database => board.Blob.Value!.ProtoDB;

    // A lesson may leave only some tiles to the player.
    private static IReadOnlySet<int>? Allowed => QuestHints.EnabledTiles ?? QuestHints.MergeTargets;

    /// <summary>The first that is true. As long as the building is carried on, nobody asks for reasons, and they cost time.</summary>
    public Drop Judge(HeldBuilding held, MergeGroup group, bool isCarried) =>
        group.Exists ? FindMerge(held, group)
        : CanSwap(held) ? new(DropVerdict.Swaps)
        : IsAllowed(held) && held.Tiles.All(t => IsFree(held, t)) ? new(isCarried ? DropVerdict.Stands : FindDoubt(held))
        : isCarried ? new(DropVerdict.NoRoomHere)
        : FindReason(held, group);

    /// <summary>The tile is the player's, and nothing that stays is on it.</summary>
    public bool IsFree(HeldBuilding held, int index) =>
        board.Get(index) is { } tile
        && board.Land.IsUnlocked(index)
        && (tile.ZoneType(Database) is ZoneType.EMPTY or ZoneType.HOLE || (board.GetOriginIndex(index) is var origin && (origin == held.Home || held.Cleared.Contains(origin))));

    /// <summary>Origins of what stands below it.</summary>
    public int[] FindObstacles(HeldBuilding held) => [.. held.Tiles.Where(t => !board.Get(t)!.IsEmpty).Select(board.GetOriginIndex).Distinct()];

    /// <summary>What makes way for it?</summary>
    private Drop FindMerge(HeldBuilding held, MergeGroup group) =>
        !held.MergesFromStorage || board.Get(group.Origin) is not { IsEmpty: false } other ? new(DropVerdict.Merges)
        : new(group.RenewsOrigin ? DropVerdict.MergesAndRenews : DropVerdict.MergesAndStores, other);

    /// <summary>It would change places with a building of the same measures.</summary>
    private bool CanSwap(HeldBuilding held) =>
        held.Home is { } home
        && held.Place.index != home
        && QuestHints.MergeTargets is null
        && IsAllowed(held)
        && QuestHints.Allows(new TileCoordinates(home))
        && board.Land.IsUnlocked(held.Place)
        && board.Get(held.Place) is { Offset: TileReference.O } other
        && other.ZoneType(Database) is not (ZoneType.EMPTY or ZoneType.HOLE or ZoneType.ROAD)
        && (other.Id != held.Building.id || string.IsNullOrEmpty(held.Building.ConstructionData.UpgradeTo))
        && Footprint.Of(ProtoBuilding.Find(Database, other.Id)!, other.Rotation) == held.Footprint;

    /// <summary>It can stand there. What speaks against it?</summary>
    private DropVerdict FindDoubt(HeldBuilding held) =>
        !LacksRoad(held) ? (TakesLastWay(held) ? DropVerdict.LastWay : DropVerdict.Stands)
        : board.HasLotFor(held.Building, held.Place) ? DropVerdict.NoRoadHere
        : held.MergesFromStorage && HasPartner(held) ? DropVerdict.NoRoadButPartners
        : DropVerdict.NoRoadAnywhere;

    /// <summary>It can't stand there. Why?</summary>
    private Drop FindReason(HeldBuilding held, MergeGroup group) =>
        group.MissingCoins > 0 ? new(DropVerdict.CoinsShort, Coins: group.MissingCoins)
        : held.Tiles.Select(board.GetOrigin).FirstOrDefault(static t => t?.IsUnderConstruction == true) is { } site ? new(DropVerdict.SiteIsHere, site)
        : held.GoesOnMerging ? new(DropVerdict.MergesElsewhere)
        : held.Home is not null ? new(IsOnLandForLater(held) ? DropVerdict.NotYourLand : DropVerdict.NoRoomHere)
        : IsOverLike(held) ? new(held.MergesFromStorage ? DropVerdict.NoLotToMerge : DropVerdict.PlaceItFirst)
        : FindWayOut(held);

    /// <summary>It comes to the city. What can the player do, so that there is room for it?</summary>
    private Drop FindWayOut(HeldBuilding held)
    {
        var (isFreeToChoose, hasRoom) = (QuestHints.EnabledTiles is null, board.HasRoomFor(held.Building));
        var canTakeLand = isFreeToChoose && !hasRoom && board.Land.FindOffer() is not null;
        if (isFreeToChoose && held.Tiles.All(board.CanMakeWay))
        {
            return FindObstacles(held) is [var only]
                ? new(canTakeLand ? DropVerdict.TakeLandOrStoreOne : hasRoom ? DropVerdict.StoreOne : DropVerdict.StoreOneForLot, board.Get(only))
                : new(canTakeLand ? DropVerdict.TakeLandOrMakeRoom : DropVerdict.MakeRoom);
        }

        return new(canTakeLand ? DropVerdict.TakeLand : IsOnLandForLater(held) ? DropVerdict.NotYourLand : hasRoom ? DropVerdict.NoRoomHere : DropVerdict.NoLotSuits);
    }

    private bool LacksRoad(HeldBuilding held) =>
        CityEconomy.NeedsRoad(held.Building) && !held.Tiles.Any(t => TileCoordinates.AllNeighbors.Any(step => board.Roads.Contains(new TileCoordinates(t) + step)));

    // One of the city settles before its player could read that, and a lesson has chosen the place itself.
    private bool TakesLastWay(HeldBuilding held) => held.Home is null && QuestHints.EnabledTiles is null && board.TakesLastWay([.. held.Tiles]);

    private bool IsOverLike(HeldBuilding held) => MergeTiles.CanMerge(Database, held.Building.id) && board.Get(held.Place)?.Id == held.Building.id;

    private bool HasPartner(HeldBuilding held) =>
        MergeTiles.CanMerge(Database, held.Building.id) && board.GetTilesById(held.Building.id)?.Any(t => !board.Get(t)!.IsUnderConstruction) == true;

    private static bool IsAllowed(HeldBuilding held) => Allowed is not { } allowed || held.Tiles.All(allowed.Contains);

    private bool IsOnLandForLater(HeldBuilding held) => held.Tiles.Any(t =>
        !board.Land.IsUnlocked(t) && board.Land.GetSubdivision(new TileCoordinates(t)) is { LandType: not SubdivisionType.LockedFTUE });
}

/// <summary>A building over the board.</summary>
/// <param name="Building">What it is.</param>
/// <param name="Rotation">As the player has turned it.</param>
/// <param name="Place">Where it would be dropped.</param>
/// <param name="Home">The tile that it was taken from; null for one that comes to the city.</param>
/// <param name="MergesFromStorage">The game places it by itself before it merges.</param>
/// <param name="Cleared">Origins of what makes way for it.</param>
internal readonly record struct HeldBuilding(ProtoBuilding Building, int Rotation, TileCoordinates Place, int? Home, bool MergesFromStorage, IReadOnlySet<int> Cleared)
{
    /// <summary>The one before it has merged, others are marked for this one, and the player hasn't carried it anywhere yet.</summary>
    public bool GoesOnMerging { get; init; }

    public Footprint Footprint => Footprint.Of(Building, Rotation);

    /// <summary>All that it would cover.</summary>
    public IEnumerable<int> Tiles => Footprint.TilesFrom(Place.index).Select(static t => t.Index);
}
