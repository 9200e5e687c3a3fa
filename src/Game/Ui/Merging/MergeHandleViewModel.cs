using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Holds one building over the board while the player decides what becomes of it. A building of the city settles wherever it is dropped;
/// one that comes from elsewhere waits for the player's word, unless it was stored and is dropped on its like. Where it can't stand, it rests with its tools.
/// </summary>
public sealed partial class MergeHandleViewModel : ViewModelBase, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    private static readonly PerHost<MergeHandleViewModel?> Active = new(static () => null);
    private static readonly PerHost<Action?> CoinsChanged = new(static () => null);
    private static readonly PerHost<bool> Hints = new(static () => false);

    private static readonly TextName NoRoomHere = new("Dialogs", "NoRoomHere");
    private static readonly TextName NotYourLand = new("Dialogs", "NotYourLand");
    private static readonly TextName CoinsShort = new("Dialogs", "CoinsShort");
    private static readonly TextName NoLotSuits = new("Dialogs", "NoLotSuits");
    private static readonly TextName TakeLand = new("Dialogs", "TakeLand");
    private static readonly TextName MakeRoom = new("Dialogs", "MakeRoom");
    private static readonly TextName StoreOne = new("Dialogs", "StoreOne");
    private static readonly TextName StoreOneForLot = new("Dialogs", "StoreOneForLot");
    private static readonly TextName TakeLandOrStoreOne = new("Dialogs", "TakeLandOrStoreOne");
    private static readonly TextName TakeLandOrMakeRoom = new("Dialogs", "TakeLandOrMakeRoom");
    private static readonly TextName NoRoadHere = new("Dialogs", "NoRoadHere");
    private static readonly TextName NoRoadAnywhere = new("Dialogs", "NoRoadAnywhere");
    private static readonly TextName PlaceItFirst = new("Dialogs", "PlaceItFirst");
    private static readonly TextName NoLotToMerge = new("Dialogs", "NoLotToMerge");
    private static readonly TextName SiteIsHere = new("Dialogs", "SiteIsHere");

    private readonly MergeGroup group = new();
    private MergeModeViewModel view = null!;
    private ProtoBuilding building = null!;
    private bool autoApply;
    private bool isFromStorage;
    private bool hasNewCoins;
    private int rotation;
    private Phase phase;

    private enum Phase
    {
        /// <summary>It settles, or rests.</summary>
        Free,
        Dragged,

        /// <summary>It merges by itself in a moment.</summary>
        Called,

        /// <summary>The player is asked whether two shall merge.</summary>
        Asking,
        Committing,
        Merging,
    }

    /// <summary>The player's coins have changed while a building is held.</summary>
    public static event Action? CoinThresholdCrossed
    {
        add => CoinsChanged.Value += value;
        remove => CoinsChanged.Value -= value;
    }

    /// <summary>The one in use; null while the player holds nothing.</summary>
    public static MergeHandleViewModel? activeHandle => Active.Value is { IsDestroyed: false } handle ? handle : null;

    /// <summary>A lesson wants the next building that is lifted to say what to do with it.</summary>
    public static bool ShowHints
    {
        get => Hints.Value;
        set => Hints.Value = value;
    }

    /// <summary>It stands still and waits for a command.</summary>
    public Observable<bool> isResting { get; } = new();

    /// <summary>It is over a group of its kind, whether the player can pay for that or not.</summary>
    public Observable<bool> isHoveringAndCanMerge { get; } = new();

    public Observable<bool> notIsHoveringAndCanMerge { get; } = new(true);

    public Observable<bool> canConfirm { get; } = new(true);

    public Observable<bool> canSwap { get; } = new(true);

    public Observable<bool> canRotate { get; } = new(true);

    public Observable<bool> canAfford { get; } = new(true);

    public Observable<bool> canStore { get; } = new(true);

    public Observable<bool> canCancel { get; } = new(true);

    /// <summary>It could stand there, but no road touches the place.</summary>
    public Observable<bool> hasNoRoad { get; } = new();

    /// <summary>No road could come to the land behind it any more.</summary>
    public Observable<bool> takesLastWay { get; } = new();

    /// <summary>Something stands in its way.</summary>
    public Observable<bool> hasNoRoom { get; } = new();

    /// <summary>It comes from elsewhere, and is over one of its kind.</summary>
    public Observable<bool> isOverLike { get; } = new();

    /// <summary>What is in its way can go into the storage.</summary>
    public Observable<bool> canClear { get; } = new();

    public Observable<int> numMergeTargets { get; } = new();

    /// <summary>What the player lacks for the merge that would be made here.</summary>
    public Observable<int> missingCoins { get; } = new();

    /// <summary>There it would change what others earn.</summary>
    public Observable<bool> hasAoeBonus { get; } = new();

    /// <summary>0 for a building that doesn't come out of the storage.</summary>
    public int StoredCopies => isFromStorage ? ModelRoot.Instance.LocalPlayerInfo.Blob.BuildingStorage.GetEntryCountForBuilding(building.id) : 0;

    /// <summary>In words.</summary>
    public string RoomMissing => missingCoins.Value > 0 ? GameHelper.T2(CoinsShort, "num", GameHelper.FormatNumber(missingCoins.Value))
        : FindSite() is { } site ? GameHelper.T2(SiteIsHere, "num", GameboardHelper.GetMinutesLeft(site))
        : isOverLike.Value ? GameHelper.T(CanMergeFromStorage ? NoLotToMerge : PlaceItFirst)
        : canClear.Value ? AskToClear()
        : GameHelper.T(CanTakeLand ? TakeLand : IsOnLandForLater() ? NotYourLand : autoApply || Board.HasRoomFor(building) ? NoRoomHere : NoLotSuits);

    /// <summary>The city has no lot for it, but land that waits for the player.</summary>
    public bool CanTakeLand => hasNoRoom.Value && !autoApply && !isOverLike.Value && QuestHints.EnabledTiles is null
        && Board.Land.FindOffer() is not null && FindSite() is null && !Board.HasRoomFor(building);

    public string RoadMissing => GameHelper.T(Board.HasLotFor(building, TargetCoord) ? NoRoadHere : NoRoadAnywhere);

    public TileData? Data { get; private set; }

    /// <summary>The tile that it began on. One out of the storage, over its like, has the lot that it will take before they merge.</summary>
    public int Origin { get; private set; }

    /// <summary>The tile that it would be dropped on.</summary>
    public TileCoordinates TargetCoord => targetCoord ?? startCoord;

    public bool IsResting => isResting.Value;

    public bool IsMerging => phase == Phase.Merging;

    /// <summary>Its id, when it has to come out of the storage before it merges; null for a building of the city.</summary>
    internal string? Comer => isFromStorage ? building.id : null;

    /// <summary>What the player decided is on its way: nothing can stop it any more.</summary>
    public bool IsCommitting => phase is Phase.Committing or Phase.Merging;

    private static BuildModeModel Plan => BuildModeModel.Instance;

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static CurrencyData Coins => Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId);

    private Footprint Footprint => Footprint.Of(building, rotation);

    /// <summary>The game places it by itself before it merges, unless a lesson wants to see it placed.</summary>
    private bool CanMergeFromStorage => isFromStorage && !QuestHints.PlacingFromStorage;

    /// <param name="mergeModeViewModel">The screen that it belongs to.</param>
    /// <param name="tileData">The building.</param>
    /// <param name="autoApply">It was taken off the board, and settles wherever it is dropped. Others wait for the player's word.</param>
    /// <param name="shouldFade">It fades where it can't stand.</param>
    /// <param name="buildingOriginatesFromStorage">Placing it takes it out of the storage.</param>
    public void Initialize(MergeModeViewModel mergeModeViewModel, TileData tileData, bool autoApply, bool shouldFade, bool buildingOriginatesFromStorage)
    {
        startCoord = Transform.ToTileCoordinates();
        (view, this.autoApply, isFromStorage) = (mergeModeViewModel, autoApply, buildingOriginatesFromStorage);
        Data = autoApply ? BuildingPaint.TakeAlong(startCoord, tileData) : tileData;
        building = ProtoBuilding.Find(Database, tileData.Id)!;
        rotation = tileData.Rotation < 0 ? 1 : tileData.Rotation;
        fades = shouldFade || building.ZoneData?.Type is not (null or ZoneType.FROSTING) || building.AreaOfEffect is not null;
        Origin = startCoord.index;
        Active.Value = this;
        Initialize(mergeModeViewModel, null);
        GameboardCameraSystem.Instance.Press();
    }

    protected override void OnStart()
    {
        if (!SpawnModel(startCoord))
        {
            SceneObject.Destroy();
            view.OnCloseButton();
            return;
        }

        SpawnMarkers();
        Plan.IsBuildPanel.Changed += HandleBuildModeChanged;
        Plan.OnSnapRulesChanged += HandleSnapRulesChanged;
        Coins.Changed += HandleCoinCurrencyChange;
        GameboardInputSystem.Instance.OnClick += MergeWith;
        (rawPosition, snapPosition) = (CenterOf(startCoord), CenterOf(startCoord));
        UpdateStates();
        SpawnFootprint();
        UpdateEconomy();
        view.OnTaken();
    }

    protected override void OnDestroy()
    {
        Plan.IsBuildPanel.Changed -= HandleBuildModeChanged;
        Plan.OnSnapRulesChanged -= HandleSnapRulesChanged;
        Coins.Changed -= HandleCoinCurrencyChange;
        GameboardInputSystem.Instance.OnClick -= MergeWith;
        leaning.Stop();
        clearView.Show(0);
        GuitarPick.Kill(SceneObject);
        HUDTween.Hide("EconomyDelta");
        base.OnDestroy();
    }

    private TileData? FindSite() => Footprint.TilesFrom(TargetCoord.index).Select(static t => Board.GetOrigin(t.Index)).FirstOrDefault(static t => t?.IsUnderConstruction == true);

    private bool IsOnLandForLater() => Footprint.TilesFrom(TargetCoord.index).Any(static t =>
        !Board.Land.IsUnlocked(t.Index) && Board.Land.GetSubdivision(new TileCoordinates(t.Index)) is { LandType: not SubdivisionType.LockedFTUE });

    private static Vector3 CenterOf(TileCoordinates tile) => new(tile.x + 0.5f, 0, tile.y + 0.5f);

    private static void Track(string? kingdom, string? phylum, string action, string? family, int value) =>
        StatManager.TrackCount("game_action", kingdom, phylum, action, family, ModelRoot.Instance.CityScoreText, value);

    // The mode has ended: the board shows the city again.
    private void HandleBuildModeChanged(object? sender, EventArgs? args)
    {
        if (!Plan.IsBuildPanel.Value && !IsCommitting)
        {
            SceneObject.Destroy();
        }
    }

    private void HandleSnapRulesChanged() => UpdateFootprints(targetChanged: true);

    // While a refused change is taken back, the wallet is being filled anew: what it allows can be asked only when that is over.
    private void HandleCoinCurrencyChange(CurrencyDataEvent change) => hasNewCoins = true;

    /// <summary>One building is named: the one in the hand hides it.</summary>
    private string AskToClear() => FindObstacles() is [var only]
        ? GameHelper.T2(CanTakeLand ? TakeLandOrStoreOne : Board.HasRoomFor(building) ? StoreOne : StoreOneForLot, "name", GameHelper.NameOf(ProtoBuilding.Find(Database, Board.Get(only)!.Id)!.Name))
        : GameHelper.T(CanTakeLand ? TakeLandOrMakeRoom : MakeRoom);

    /// <summary>Origins of what stands below it.</summary>
    private int[] FindObstacles() =>
        [.. Footprint.TilesFrom(TargetCoord.index).Where(static t => !Board.Get(t.Index)!.IsEmpty).Select(static t => Board.GetOriginIndex(t.Index)).Distinct()];

    private void CountCoins()
    {
        if (hasNewCoins)
        {
            hasNewCoins = false;
            UpdateFootprints(targetChanged: true);
            CoinsChanged.Value?.Invoke();
        }
    }
}
