using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The mode in which one building is moved, merged, stored, or placed out of the storage. The handle that holds it does the dragging.</summary>
public sealed class MergeController : PlanningController
{
    private const float SecondsToLook = 1;
    private const float SecondsBack = 0.7f;

    // Long enough to see with whom it merges.
    private const float SecondsToMerge = 0.8f;

    private static readonly RecordName<ProtoPrefab> Dialog = new("Merge");
    private static readonly TextName ConfirmTitle = new("Dialogs", "MergeConfirmation_title");
    private static readonly TextName ConfirmBody = new("Dialogs", "MergeConfirmation_body");
    private static readonly TextName ConfirmOk = new("Dialogs", "MergeConfirmation_ok");
    private static readonly TextName ConfirmCancel = new("Dialogs", "MergeConfirmation_cancel");

    private readonly BuildingFocusData? focusData;
    private readonly HeldBuildingMarks marks;
    private MergeModeViewModel? view;
    private MergeHandleViewModel? merging;
    private bool applying;

    // Out of the tray, as soon as that is open.
    private string? offeredFirst;

    private MergeController(BuildingFocusData? focusData)
    {
        this.focusData = focusData;
        marks = new HeldBuildingMarks(ModelRoot.Instance.ProtoDB, Board, Plan, FeatureMonitoringSystem.Instance);
    }

    public override RecordName<ProtoPrefab> ID => Dialog;

    /// <summary>The building was taken up to show those that it could merge with.</summary>
    public bool ShowsPartners => focusData?.IsShown == true;

    /// <summary>Something was placed or merged.</summary>
    public bool HasChangedCity => applying;

    protected override bool Reuse => false;

    protected override IReadOnlyList<string> HiddenParts => WholeHud.BottomParts;

    protected override Transform? Buildings => UIContext.Instance.CityPlanning?.Transform;

    private static string Kingdom =>
        ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(Plan.LastTargetBuildingId ?? "")?.GetZoneTrackingName() ?? "other";

    /// <summary>Takes up the building on a tile; or, with data, offers a new one there.</summary>
    public static void ShowTileData(int tileIndex, TileData? data = null, SceneObject? vfxPrefab = null) =>
        ToDoList.Add(new MergeController(new BuildingFocusData(tileIndex, data, IsFromStorage: false, vfxPrefab)));

    /// <summary>Takes up the building on a tile, wherever the player looks, so that he sees those that it could merge with.</summary>
    public static void ShowPartners(int tileIndex) =>
        ToDoList.Add(new MergeController(new BuildingFocusData(tileIndex, Data: null, IsFromStorage: false, VfxPrefab: null) { IsShown = true }));

    /// <summary>Merges the building on a tile with the nearest of its kind, wherever the player looks, and shows both.</summary>
    /// <param name="tileIndex">Where it stands.</param>
    /// <param name="number">Two, or five that stand side by side.</param>
    public static void MergeTile(int tileIndex, int number = 2) =>
        ToDoList.Add(new MergeController(new BuildingFocusData(tileIndex, Data: null, IsFromStorage: false, VfxPrefab: null) { Merges = number }));

    /// <summary>Offers a stored building on a tile.</summary>
    public static void ShowStorageEntry(int tileIndex, BuildingStorageEntry storageEntry, SceneObject? vfxPrefab = null) =>
        ToDoList.Add(new MergeController(new BuildingFocusData(
            tileIndex, storageEntry.GenerateTileData(tileIndex), IsFromStorage: true, vfxPrefab)));

    /// <summary>Opens the tray with the stored buildings.</summary>
    public static void ShowStorage() => ToDoList.Add(new MergeController(null));

    /// <summary>Opens the tray and offers a building out of it; after that come its other copies.</summary>
    public static void ShowStored(string buildingId) => ToDoList.Add(new MergeController(null) { offeredFirst = buildingId });

    /// <summary>Shows what a building could merge with and whom it would help. The storage tray calls it for the one that is picked.</summary>
    public void SelectBuilding(string? buildingId)
    {
        ClearMarks();
        Plan.LastTargetBuildingId = buildingId;
        marks.Show(buildingId, view!.SpawnMergeCompass);
    }

    /// <summary>Shows what a stored building could merge with.</summary>
    public void ShowStoredPartners() => marks.ShowStoredPartners();

    /// <summary>Takes away what was shown about the building before.</summary>
    public void ClearMarks()
    {
        marks.Clear();
        Board.ClearMergeTargets?.Invoke();
        view?.ForgetMergeTargets();
    }

    /// <summary>What is planned will be committed: the markers of changed earnings stay for that.</summary>
    public void PrepareApply()
    {
        applying = true;
        Board.TriggerEconomyDelta?.Invoke();
    }

    /// <summary>Commits the plan, if the player can pay for it. Otherwise the mode goes on, and false is returned.</summary>
    public bool Apply()
    {
        if (Plan.BuildMode.Value != BuildModeModel.BuildModeType.STORAGE
            && Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount() < Plan.GetPlanningCost())
        {
            ShowCannotAfford();
            applying = false;
            return false;
        }

        if (Plan.GetPlanningCount(null) is > 0 and var count)
        {
            Track("apply", null, count);
        }

        ApplyAndClose();
        return true;
    }

    /// <summary>A building out of the tray goes back there. What is being committed is played to its end.</summary>
    public override bool OnBackButton()
    {
        if (MergeHandleViewModel.activeHandle is { } handle && (handle.IsCommitting || Plan.BuildMode.Value == BuildModeModel.BuildModeType.STORAGE))
        {
            handle.CancelButton();
            return true;
        }

        return base.OnBackButton();
    }

    public override void TryClose()
    {
        Track("cancel", null, 1);
        Plan.ClearPlanning();
        Close();
    }

    /// <summary>Asks whether two buildings shall merge though more of them could, later. Who says no leaves the mode, or goes back to the tray.</summary>
    public void ConfirmMerge2(Action confirmAction) => ToDoList.Add(new ConfirmController(
        ConfirmTitle, ConfirmBody, new ButtonParams(ConfirmOk, confirmAction), new ButtonParams(ConfirmCancel, () => OnBackButton())));

    public override void Exit()
    {
        Board.ClearMergeTargets?.Invoke();
        Plan.BuildMode.Changed -= OnBuildModeChanged;
        Plan.TrySwapMaterials -= marks.Refresh;
        marks.Clear();
        marks.Lighten();
        var camera = GameboardCameraSystem.Instance;
        if (ShowsPartners)
        {
            camera.TakeOverExtraZoom();
        }
        else if (merging is not null && camera.ExtraZoomTarget != 0)
        {
            // From where both could be seen, back to what came of them.
            camera.LookAtMe(new Vector2(merging.TargetCoord.x + 0.5f, merging.TargetCoord.y + 0.5f), SecondsBack);
            camera.SetExtraZoom(0, SecondsBack, freeze: false);
        }

        if (!applying)
        {
            Board.RemoveAllEconomyDeltas?.Invoke(false);
        }

        base.Exit();
        UIRootViewModel.Instance?.ShowCityPanel();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        Board.RemoveAllEconomyDeltas?.Invoke(true);
        InitializeOrExit<MergeModeViewModel>(go, Begin);
    }

    protected override void WhenDialogIsHidden(Action? callbackWhenHidden)
    {
        Plan.RestorePlanningAllMaterials?.Invoke();
        base.WhenDialogIsHidden(callbackWhenHidden);
    }

    private static void Track(string action, string? place, int value) =>
        StatManager.TrackCount("game_action", Kingdom, Plan.LastTargetBuildingId, action, place, ModelRoot.Instance.CityScoreText, value);

    private void Begin(MergeModeViewModel viewModel)
    {
        view = viewModel;
        Plan.BuildMode.Value = focusData is null ? BuildModeModel.BuildModeType.STORAGE : BuildModeModel.BuildModeType.NONE;
        Plan.BuildZone.Value = ZoneType.EMPTY;
        Plan.BuildMode.Changed += OnBuildModeChanged;
        OnBuildModeChanged(null, null);
        viewModel.Initialize(this);
        if (focusData is null)
        {
            // Then the tray is filled.
            viewModel.After(0, OfferFirst);
            return;
        }

        if (focusData.Data is { } offered)
        {
            Offer(focusData, offered);
        }
        else
        {
            Lift(focusData);
        }

        Track("pickup", "city", 1);
    }

    private void OfferFirst()
    {
        var tray = view!.SceneObject.GetBelow<BuildingStoragePanelViewModel>();
        if (tray?.GetInventory.FirstOrDefault(s => s.Building.id == offeredFirst) is { } stored)
        {
            tray.OfferStorageEntry(stored);
        }
    }

    /// <summary>A building that is not on the board yet waits on a tile for the player's word.</summary>
    private void Offer(BuildingFocusData focus, TileData building)
    {
        Plan.BuildMode.Value = BuildModeModel.BuildModeType.MERGE;
        SelectBuilding(building.Id);
        if (view!.SpawnHandle(focus.Coord) is not { } handle)
        {
            TryClose();
            return;
        }

        handle.Initialize(view!, building, autoApply: false, shouldFade: false, focus.IsFromStorage);
        if (focus.VfxPrefab is { } vfx)
        {
            handle.SetVfxPrefab(vfx);
        }

        GameboardCameraSystem.Instance.LookAtMe(new Vector2(focus.Coord.x, focus.Coord.y), SecondsToLook);
    }

    /// <summary>A building of the board leaves a hole, and the finger that holds it goes on dragging.</summary>
    private void Lift(BuildingFocusData focus)
    {
        if (Board.Get(focus.TileIndex) is not { } building || view!.SpawnHandle(focus.Coord) is not { } handle)
        {
            TryClose();
            return;
        }

        marks.MoveOrigin = focus.TileIndex;
        Plan.TrySwapMaterials += marks.Refresh;
        Plan.BuildMode.Value = BuildModeModel.BuildModeType.MERGE;
        SelectBuilding(building.Id);
        Plan.Erase(focus.Coord, doVfx: false);
        handle.Initialize(view!, building, autoApply: true, shouldFade: true, buildingOriginatesFromStorage: false);
        if (focus.Merges > 0)
        {
            merging = handle;
            CameraMoves.ShowBoth(focus.Coord, handle.FindPartner() ?? focus.Coord, leastZoom: 0, SecondsToMerge);
            handle.MergeWithNearest(focus.Merges, SecondsToMerge);
        }
        else if (focus.IsShown)
        {
            CameraMoves.ShowBoth(focus.Coord, handle.FindPartner() ?? focus.Coord, CameraMoves.ZoomToAim, SecondsToLook);
        }
        else
        {
            InputSystem.Instance.ContinueDrag(handle.SceneObject);
            InputSystem.Instance.CancelPotentialClicks();
        }
    }

    private void OnBuildModeChanged(object? sender, EventArgs? args)
    {
        if (UIContext.Instance.Storage is { } storage)
        {
            storage.Active = Plan.BuildMode.Value == BuildModeModel.BuildModeType.STORAGE;
        }
    }
}
