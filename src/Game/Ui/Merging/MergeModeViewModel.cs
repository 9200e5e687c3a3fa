using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The screen of moving, merging and storing: it stands between the handle with the building, the tray and the mode's controller.</summary>
public sealed class MergeModeViewModel : ViewModelBase
{
    private readonly List<SceneObject> mergeCompasses = [];
    private readonly List<Vector3> targets = [];
    private readonly HashSet<int> mergeTargetIndices = [];

    // Partners for the next copies of a pile, and what merging two cost when the player tapped them.
    private readonly List<TileCoordinates> wanted = [];
    private int toldPrice;
    private MergeController? controller;
    private BuildingStoragePanelViewModel? storage;

    /// <summary>Template of the handle that holds a building.</summary>
    [Authored] public SceneObject? storageHandlePrefab;

    /// <summary>Template of an arrow at the edge of the screen.</summary>
    [Authored] public SceneObject? MergeCompassPrefab;

    /// <summary>On each building that comes out of a merge, and on the extra one of five.</summary>
    [Authored] public SceneObject? swoopVfxPrefab;

    [Authored] public SceneObject? swoopVfxPrefabBonus;

    /// <summary>In tiles: so near to a partner, the building in the hand is over it.</summary>
    [Authored] public float mergeSnapThreshold = 0.75f;

    /// <summary>The share of the way that a dropped building makes in a sixtieth of a second.</summary>
    [Authored] public float buildingDragPower = 0.125f;

    [Authored] public float footprintDragPower = 1;

    /// <summary>Seconds from one result to the next.</summary>
    [Authored] public float swoopOutSequenceDelay = 0.5f;

    /// <summary>Tiles of the buildings that can merge with the held one.</summary>
    public IReadOnlySet<int> MergeTargetIndices => mergeTargetIndices;

    public ProtoBuilding? LastTargetProtoData => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(Plan.LastTargetBuildingId ?? "");

    public bool CanMerge => LastTargetProtoData?.ZoneData?.Type is ZoneType.HOME or ZoneType.SHOP or ZoneType.OFFICE or ZoneType.FACTORY;

    public bool IsMergeMode => Plan.BuildMode.Value == BuildModeModel.BuildModeType.MERGE;

    /// <summary>The building in the hand has no tool of its own that ends the mode.</summary>
    public bool ShowsClose => IsMergeMode && MergeHandleViewModel.activeHandle?.canCancel.Value == false;

    public bool IsStorageMode => Plan.BuildMode.Value == BuildModeModel.BuildModeType.STORAGE;

    public bool IsMaxLevel => string.IsNullOrEmpty(LastTargetProtoData?.ConstructionData.UpgradeTo);

    /// <summary>No other one like the held building stands in the city.</summary>
    public bool NoMergeTargets => IsMergeMode && Plan.GetExactZoneCount(Plan.LastTargetBuildingId ?? "") < 1;

    /// <summary>There is a reason to tell why nothing lights up.</summary>
    public bool ShowCenterText => IsMergeMode && CanMerge && (NoMergeTargets || IsMaxLevel);

    /// <summary>The player wants to see what the building can merge with.</summary>
    public bool ShowsPartners => controller?.ShowsPartners == true;

    private static BuildModeModel Plan => BuildModeModel.Instance;

    public void Initialize(MergeController newController)
    {
        controller = newController;
        Initialize(null, null);
        Plan.BuildMode.Changed += HandleBuildModeChanged;
        SceneObject.GetBelow<MergeBarViewModel>(includeInactive: true)?.Initialize(this, null);
        NotifyAllPropertiesChanged();
    }

    /// <summary>A handle for a building at a place of the board. It still has to be told which.</summary>
    public MergeHandleViewModel? SpawnHandle(TileCoordinates place) => SpawnHandle(new Vector3(place.x + 0.5f, 0, place.y + 0.5f));

    /// <inheritdoc cref="SpawnHandle(TileCoordinates)"/>
    public MergeHandleViewModel? SpawnHandle(Vector3 position)
    {
        var handle = GameHelper.AddChild<MergeHandleViewModel>(UIContext.Instance.BuildingRoot, storageHandlePrefab);
        if (handle is not null)
        {
            handle.Transform.Position = position;
        }

        return handle;
    }

    /// <summary>A building of the board can merge with the held one.</summary>
    public void SpawnMergeCompass(int index)
    {
        if (!mergeTargetIndices.Add(index))
        {
            return;
        }

        var tile = new TileCoordinates(index);
        targets.Add(new Vector3(tile.x + 0.5f, 0, tile.y + 0.5f));
        if (mergeCompasses.Count == 0)
        {
            GameComponent.Instance.StartRoutine(PointAtTargets());
        }
    }

    /// <summary>Another building comes into the hand, or none.</summary>
    public void ForgetMergeTargets()
    {
        mergeTargetIndices.Clear();
        targets.Clear();
    }

    /// <summary>A building is in the hand.</summary>
    public void OnTaken() => NotifyPropertyChanged(nameof(ShowsClose));

    /// <summary>A stored building may look for its like.</summary>
    public void ShowStoredPartners() => controller?.ShowStoredPartners();

    /// <summary>A group merges. As long as its pile lasts, the other partners stay marked, and a tap on one of them is for the next copy.</summary>
    public void OnMerging(MergeHandleViewModel hand, IReadOnlyList<int> group)
    {
        var isLast = !IsStorageMode || hand.StoredCopies < 2;
        toldPrice = hand.PriceOfTwo;
        mergeTargetIndices.ExceptWith(isLast ? [.. mergeTargetIndices] : group);
        GameboardModel.Instance.ClearMergeTargets?.Invoke();
        foreach (var index in mergeTargetIndices)
        {
            GameboardModel.Instance.AddMergeTargetPick?.Invoke(index);
        }
    }

    /// <summary>The next copy goes there.</summary>
    public void Want(TileCoordinates partner)
    {
        if (mergeTargetIndices.Contains(partner.index) && !wanted.Contains(partner))
        {
            wanted.Add(partner);
        }
    }

    /// <summary>In the order in which they were tapped. Where a merge has become dearer since, the player reads that first, and taps again.</summary>
    public TileCoordinates[] TakeWanted(int price)
    {
        TileCoordinates[] taken = price > toldPrice ? [] : [.. wanted];
        wanted.Clear();
        return taken;
    }

    public void ForgetWanted() => wanted.Clear();

    /// <summary>The tray is back, with nothing in the hand.</summary>
    public void OnPutDown()
    {
        ForgetWanted();
        controller?.ClearMarks();
    }

    public void PrepareApply() => controller?.PrepareApply();

    /// <returns>False when the player can't pay for it.</returns>
    public bool OnApplyButton() => controller?.Apply() == true;

    public void OnCloseButton() => controller?.OnBackButton();

    /// <summary>A merge is over: there is nothing left to apply. The tray goes on with the next building.</summary>
    public void OnMerged(TileCoordinates place)
    {
        if (IsStorageMode)
        {
            PlacedBuildingFromStorage(place, tools: null);
        }
        else
        {
            controller?.Close();
        }
    }

    public void ConfirmMerge2(Action confirm) => controller?.ConfirmMerge2(confirm);

    /// <summary>Nothing out of the tray is held any more.</summary>
    public void ClearStorageEntrySelection()
    {
        if (storage is { IsActiveAndEnabled: true })
        {
            storage.ClearStorageEntrySelection();
        }
    }

    /// <summary>A stored building has found its place: the tray offers the next. With the last one the mode ends.</summary>
    /// <param name="coord">Its place.</param>
    /// <param name="tools">Where its tools were; null for one that has merged there.</param>
    public void PlacedBuildingFromStorage(TileCoordinates coord, PinSeat? tools)
    {
        if (IsDestroyed)
        {
            return;
        }

        if (IsStorageMode && storage is { IsActiveAndEnabled: true })
        {
            storage.PlacedBuilding(coord, tools);
        }

        if (tools is { } seat && MergeHandleViewModel.activeHandle is null)
        {
            InputSystem.Instance.EndClicks(seat);
        }

        if (!IsStorageMode || storage?.IsInventoryEmpty != false)
        {
            controller?.TryClose();
        }
    }

    protected override void OnAwake()
    {
        storage = SceneObject.GetBelow<BuildingStoragePanelViewModel>(includeInactive: true);
        if (UIContext.Instance.Storage == null)
        {
            UIContext.Instance.Storage = storage?.SceneObject;
        }
    }

    protected override void OnStart()
    {
        if (IsStorageMode && storage is { } tray)
        {
            tray.SceneObject.Active = true;
            tray.Initialize(this);
        }
    }

    protected override void OnDestroy()
    {
        Plan.BuildMode.Changed -= HandleBuildModeChanged;
        mergeCompasses.ForEach(ModelRoot.Instance.PrefabPool.Return);
        mergeCompasses.Clear();
        base.OnDestroy();
    }

    private void HandleBuildModeChanged(object? sender, EventArgs? args) => NotifyAllPropertiesChanged();

    private IEnumerator PointAtTargets()
    {
        foreach (var direction in Enum.GetValues<MergeCompassViewModel.Direction>())
        {
            if (ModelRoot.Instance.PrefabPool.Get(MergeCompassPrefab) is { } compass)
            {
                GameHelper.SetParentAndReset(compass, UIContext.Instance.CompassRoot);
                compass.Get<MergeCompassViewModel>()?.SetDirection(direction);
                mergeCompasses.Add(compass);
            }
        }

        while (this != null)
        {
            MergeCompassViewModel.BucketTargets(targets);
            yield return null;
        }
    }
}
