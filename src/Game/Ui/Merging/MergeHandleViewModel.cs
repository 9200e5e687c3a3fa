using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Holds one building over the board while the player decides what becomes of it. A building of the city settles wherever it is dropped;
/// one that comes from elsewhere waits for the player's word, unless it was stored and is dropped on its like. Where it can't stand, it rests with its tools.
/// </summary>
/// <remarks>What a drop means is a <see cref="DropVerdict"/>, which says how to add another.</remarks>
public sealed partial class MergeHandleViewModel : ViewModelBase, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    private static readonly PerHost<MergeHandleViewModel?> Active = new(static () => null);
    private static readonly PerHost<Action?> CoinsChanged = new(static () => null);
    private static readonly PerHost<bool> Hints = new(static () => false);

    // Origins of what makes way for the building, if it comes down here.
    private readonly HashSet<int> cleared = [];
    private MergeModeViewModel view = null!;
    private ProtoBuilding building = null!;
    private DropJudge judge = null!;
    private MergeGroup group = null!;
    private LeaningBuildings leaning = null!;
    private HeldModel model = null!;
    private BuildingSwap swap = null!;
    private HeldFootprint? footprint;
    private HeldPins? pins;
    private PinSeat? formerTools;
    private bool autoApply;
    private bool isFromStorage;
    private bool followsMerge;
    private bool hasNewCoins;
    private bool snaps;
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
    public static bool ShowHints { get => Hints.Value; set => Hints.Value = value; }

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

    public Observable<int> numMergeTargets { get; } = new();

    /// <summary>There it would change what others earn.</summary>
    public Observable<bool> hasAoeBonus { get; } = new();

    /// <summary>0 for a building that doesn't come out of the storage.</summary>
    public int StoredCopies => isFromStorage ? ModelRoot.Instance.LocalPlayerInfo.Blob.BuildingStorage.GetEntryCountForBuilding(building.id) : 0;

    /// <summary>What the player has to know about the place; empty for nothing.</summary>
    public string Words => drop.Value.Say(building);

    public TileData? Data { get; private set; }

    /// <summary>The tile that it began on.</summary>
    public int Origin { get; private set; }

    /// <summary>The tile that it would be dropped on.</summary>
    public TileCoordinates TargetCoord => targetCoord ?? startCoord;

    public bool IsResting => isResting.Value;

    /// <summary>The player drags it.</summary>
    public bool IsCarried => phase == Phase.Dragged;

    public bool IsMerging => phase == Phase.Merging;

    /// <summary>What the player decided is on its way: nothing can stop it any more.</summary>
    public bool IsCommitting => phase is Phase.Committing or Phase.Merging;

    /// <summary>Closes the ground below the lifted building.</summary>
    [Authored] public SceneObject? HolePlugPrefab { get; set; }

    /// <summary>Where the buildings of a merge meet.</summary>
    [Authored] public SceneObject? MergeEffectPrefab { get; set; }

    /// <summary>Where a building is set down.</summary>
    [Authored] public SceneObject? LandingEffectPrefab { get; set; }

    /// <summary>Of the bare ground that they leave for a moment.</summary>
    [Authored] public ColorProfile? GroundCheckerColorProfile { get; set; }

    /// <summary>Template of a square on the ground.</summary>
    [Authored] public SceneObject? footprintPrefab;

    /// <summary>The squares lie below it. It keeps to the tiles while the building follows the finger.</summary>
    [Authored] public Transform? footprintAnchor;

    /// <summary>How far a building is on its way into the merge, by seconds; then how high, what it is tossed up, and its scale.</summary>
    [Authored] public Curve xzCurve = Curve.Line(0, 0, 0.4f, 1);

    [Authored] public Curve yCurve = Curve.Line(0, 0, 0.4f, 1);

    [Authored] public Curve tossCurve = Curve.Constant(0);

    [Authored] public Curve scaleCurve = Curve.Line(0, 1, 0.4f, 0);

    /// <summary>The same for what comes out of it.</summary>
    [Authored] public Curve xzCurveResult = Curve.Line(0, 0, 0.4f, 1);

    [Authored] public Curve scaleCurveResult = Curve.Line(0, 0, 0.4f, 1);

    /// <summary>What a drop would mean now.</summary>
    internal Observable<Drop> drop { get; } = new(new Drop(DropVerdict.Stands));

    /// <summary>The tile that it was taken from; null for a building that comes to the city.</summary>
    internal int? Home => autoApply ? Origin : null;

    /// <summary>Its id, when it has to come out of the storage before it merges; null for a building of the city.</summary>
    internal string? Comer => isFromStorage ? building.id : null;

    /// <summary>Where it stands when it merges. One out of the storage comes to a free lot for that, if it is over its like.</summary>
    internal int MergesFrom => Home ?? group.Origin;

    /// <summary>That lot as it is now; null for a building of the city, and when none is left.</summary>
    internal TileData? Lot { get; private set; }

    /// <summary>In coins, as the marked partners say.</summary>
    internal int PriceOfTwo => MergeTiles.GetMergeCost(Database, ModelRoot.Instance.LocalPlayerInfo.Blob, building.id, 2, Lot);

    internal SceneObject? Model => model.Shown;

    /// <summary>Shown together with the building.</summary>
    internal SceneObject? VfxPrefab { get; private set; }

    private static BuildModeModel Plan => BuildModeModel.Instance;

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static CurrencyData Coins => Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId);

    private Footprint Footprint => Footprint.Of(building, rotation);

    private HeldBuilding Held => new(building, rotation, TargetCoord, Home, CanMergeFromStorage, cleared)
    {
        GoesOnMerging = followsMerge && targetCoord is null && view.MergeTargetIndices.Count > 0,
    };

    /// <summary>The player has nothing to decide first.</summary>
    private bool MergesAtOnce => CanMerge() && !drop.Value.Verdict.Offers(DropTools.Confirm);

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
        Origin = startCoord.index;
        var fades = shouldFade || building.ZoneData?.Type is not (null or ZoneType.FROSTING) || building.AreaOfEffect is not null;
        (judge, group) = (new DropJudge(Board), new MergeGroup(Board));
        leaning = new LeaningBuildings(group);
        (model, swap) = (new HeldModel(this, building, Data, fades), new BuildingSwap(Data, startCoord));
        footprint = footprintAnchor is { } anchor && footprintPrefab is { } square ? new HeldFootprint(anchor, square, building) : null;
        motion = new HeldMotion(Transform, view, footprint);
        Active.Value = this;
        Initialize(mergeModeViewModel, null);
        GameboardCameraSystem.Instance.Kill();
    }

    /// <summary>Shown together with the building.</summary>
    public void SetVfxPrefab(SceneObject vfx) => VfxPrefab = vfx;

    /// <summary>Another copy has just been placed or merged.</summary>
    /// <param name="former">Who has used its tools finds these in the same place. Null for one that has merged.</param>
    public void Follow(PinSeat? former) => (formerTools, followsMerge) = (former, former is null);

    /// <summary>The held building is over a group of its kind that the player can pay for.</summary>
    public bool CanMerge() => group.Exists;

    /// <summary>It would change places with a building of the same measures.</summary>
    public bool CanSwap() => drop.Value.Verdict == DropVerdict.Swaps;

    /// <summary>What the tools can do now. A building of the city that has come to rest elsewhere settles there.</summary>
    public void UpdateStates()
    {
        Judge();
        canStore.Value = building.Storable && Plan.BuildMode.Value != BuildModeModel.BuildModeType.STORAGE;
        canCancel.Value = autoApply || Plan.BuildMode.Value == BuildModeModel.BuildModeType.STORAGE;
        if (!moves && phase == Phase.Free && autoApply && !CanSwap())
        {
            TryAutoConfirm();
            if (QuestHints.MergeTargets is not null && phase == Phase.Free)
            {
                // A lesson that waits for a merge has no use for it elsewhere, and lets nobody touch its tools: it goes home.
                CancelButton();
                AdvisorToast.Repeat();
                return;
            }
        }

        if (!moves && phase == Phase.Free && !autoApply && MergesAtOnce)
        {
            // It was dropped there already, and the coins for that have come.
            MergeButton();
        }

        isResting.Value = !moves && phase == Phase.Free;
    }

    /// <summary>A lesson settles the building where it is.</summary>
    public void ForceTryAutoConfirm()
    {
        targetCoord ??= Transform.ToTileCoordinates();
        TryAutoConfirm();
    }

    protected override void OnStart()
    {
        if (!model.DressFor(startCoord, rotation))
        {
            Log<MergeHandleViewModel>.Error("{0} has no model, and can't be held.", building.id);
            SceneObject.Destroy();
            view.OnCloseButton();
            return;
        }

        pins = new HeldPins(this, building, merges: autoApply || isFromStorage, formerTools);
        pins.Anchor(Footprint, model.RoofHeight);
        UIRootViewModel.Instance?.ShowHUDPanel("Nothing");
        Plan.IsBuildPanel.Changed += HandleBuildModeChanged;
        Plan.OnSnapRulesChanged += UpdateFootprints;
        Coins.Changed += HandleCoinCurrencyChange;
        GameboardInputSystem.Instance.OnClick += MergeWith;
        UpdateStates();
        SpawnFootprint();
        pins.ShowOutlook(Held, group);
        view.OnTaken();
        if (CanMergeFromStorage)
        {
            view.ShowStoredPartners();

            // The first of them merges, and the others wait for the copies after this one.
            Array.ForEach(view.TakeWanted(PriceOfTwo), MergeWith);
        }
    }

    protected override void OnDestroy()
    {
        Plan.IsBuildPanel.Changed -= HandleBuildModeChanged;
        Plan.OnSnapRulesChanged -= UpdateFootprints;
        Coins.Changed -= HandleCoinCurrencyChange;
        GameboardInputSystem.Instance.OnClick -= MergeWith;
        leaning?.Stop();
        model?.StopHovering();
        GuitarPick.Kill(SceneObject);
        HUDTween.Hide("EconomyDelta");
        base.OnDestroy();
    }

    // The mode has ended: the board shows the city again.
    private void HandleBuildModeChanged(object? sender, EventArgs? args)
    {
        if (!Plan.IsBuildPanel.Value && !IsCommitting)
        {
            SceneObject.Destroy();
        }
    }

    // While a refused change is taken back, the wallet is being filled anew: what it allows can be asked only when that is over.
    private void HandleCoinCurrencyChange(CurrencyDataEvent change) => hasNewCoins = true;

    private void CountCoins()
    {
        if (hasNewCoins)
        {
            hasNewCoins = false;
            UpdateFootprints();
            CoinsChanged.Value?.Invoke();
        }
    }

    private void Judge()
    {
        drop.Value = judge.Judge(Held, group, isCarried: phase == Phase.Dragged);
        canSwap.Value = CanSwap();
        canRotate.Value = !CanMerge();
        canConfirm.Value = drop.Value.Verdict.Offers(DropTools.Confirm);
    }

    private void SpawnFootprint()
    {
        footprint?.Spawn(Footprint);
        UpdateFootprints();
    }

    /// <summary>Shows what a drop at this place would do: on the ground, by the group that would merge, by the neighbour that would change places.</summary>
    private void UpdateFootprints()
    {
        // What the player is asked about is what will merge, though coins come in meanwhile.
        if (phase == Phase.Asking || IsCommitting)
        {
            return;
        }

        if (autoApply || isFromStorage)
        {
            UpdateGroup();
        }

        Judge();
        var (held, merges, swaps) = (Held, CanMerge(), CanSwap());
        footprint?.Show(TargetCoord, held.Footprint, IsFree, merges);
        model.ShowFaded(!held.Tiles.All(IsFree));
        swap.Preview(swaps ? TargetCoord : null);
        canAfford.Value = merges;
        snaps = merges ? Plan.SnapMatchingBuildingCanAfford
            : group.CannotAfford.Count > 0 ? Plan.SnapMatchingBuildingCannotAfford
            : swaps ? Plan.SnapNonMatchingBuilding
            : Plan.SnapEmptyPlot;
        moves = true;

        bool IsFree(int tile) => merges || swaps || judge.IsFree(held, tile);
    }

    private void UpdateGroup()
    {
        var lot = CanMergeFromStorage ? Plan.FindLotToMerge(building, TargetCoord) : null;
        Lot = lot is { } free ? Board.Get(free) : null;

        // Where the game has offered it, the player hasn't chosen anything yet.
        var isOnLike = targetCoord is { } place && Board.Get(place)?.Id == building.id;
        group.Find(Home ?? (isOnLike ? lot ?? TargetCoord : TargetCoord).index, TargetCoord, Comer);
        leaning.Change(i => i != MergesFrom && Board.Get(i)?.Id == building.id);
        numMergeTargets.Value = group.Targets.Count;
        pins?.ShowMissingCoins(group.MissingCoins);
    }
}
