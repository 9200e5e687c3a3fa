using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The tray of stored buildings, by kinds. One that is dragged out of it, or tapped, is held over the board; after each that is placed
/// comes the next copy, as long as there is one.
/// </summary>
public sealed class BuildingStoragePanelViewModel : ViewModelBase
{
    private const string EntryScroll = "BuildingStorageEntryScroll";
    private const string CategoryPanel = "BuildingStorageCategoryPanel";
    private const string TopBar = "TopBar";
    private const float HalfDark = 0.5f;
    private const float SecondsToLook = 0.5f;

    // In canvas units: who looks at the building still sees them.
    private const float FarthestTools = 560;

    // In tiles. Of a tower its lower floors are enough.
    private const float HeightToSee = 1;

    private readonly HashSet<BuildingStorageEntry> news = [];

    // Ids of buildings. Each keeps its place as long as the tray is open, whatever comes and goes.
    private readonly List<string> order = [];
    private MergeModeViewModel mergeModeViewModel = null!;
    private StorageCategory currentCategory;
    private BuildingStorageModel[] currentCategoryItems = [];
    private BuildingStorageModel? currentSelectedItem;

    public event EventHandler<CategoryChangeEvent>? OnCategoryChange;

    public IReadOnlyList<BuildingStorageModel> GetInventory => currentCategoryItems;

    public bool IsInventoryEmpty => currentCategoryItems.Length == 0;

    /// <summary>A lesson shows how a building leaves the tray.</summary>
    public bool IsInventoryHinted => QuestHints.PlacingFromStorage;

    private static BuildingStorage Stored => ModelRoot.Instance.LocalPlayerInfo.Blob.BuildingStorage;

    private static BuildModeModel Plan => BuildModeModel.Instance;

    private static GameboardModel Board => GameboardModel.Instance;

    public void Initialize(MergeModeViewModel parent)
    {
        mergeModeViewModel = parent;
        Initialize(parent, null);
        foreach (var tab in SceneObject.GetAllBelow<BuildingStorageTabViewModel>())
        {
            tab.Initialize(this, null);
        }

        var cursor = Stored.GetEntryCount() - Stored.GetCountSinceLastSeen();
        news.UnionWith(Stored.GetEntries().OrderBy(static e => e.StoreTimeCursor).Skip(cursor));
        Stored.Changed += OnBuildingStorageChanged;
        GameboardInputSystem.Instance.OnClick += OnGameboardClick;
        Plan.BuildMode.Changed += OnBuildModeChanged;
        CheckBuildMode(Plan.BuildMode.Value);
        SelectCategory(StorageCategory.All);
        var game = ModelRoot.Instance;
        game.TransactionProcessor.CommitAsync(new SetLastSeenStorage(game.TimeContext.UtcNow)).LogExceptions();
        ClearStorageEntrySelection();
    }

    public void SelectCategory(StorageCategory newCategory)
    {
        var previous = currentCategory;
        currentCategory = newCategory;
        OnCategoryChange?.Invoke(this, new CategoryChangeEvent(previous, newCategory));
        RefreshCategoryItems();
        Track("click", null);
    }

    public void RefreshCategoryItems()
    {
        var database = ModelRoot.Instance.ProtoDB;
        var items =
            (from stored in Stored.GetEntryGroups()
             let building = database.GetDataByTypeAndId<ProtoBuilding>(stored.BuildingId ?? "")
             where building is not null
             select new BuildingStorageModel(building, stored.Entries, stored.Entries.Exists(news.Contains)) into item
             orderby item.StoreTimeCursor descending
             select item).ToArray();
        order.AddRange(items.Select(static i => i.Building.id).Except(order).ToArray());
        currentCategoryItems = [.. items.Where(i => InCategory(i.Building, currentCategory)).OrderBy(i => order.IndexOf(i.Building.id))];
        NotifyPropertyChanged(nameof(GetInventory));
        NotifyPropertyChanged(nameof(IsInventoryEmpty));
        NotifyPropertyChanged(nameof(IsInventoryHinted));
    }

    public static bool InCategory(ProtoBuilding building, StorageCategory category)
    {
        switch (category)
        {
            case StorageCategory.All:
                return true;
            case StorageCategory.Home:
                return building.Home;
            case StorageCategory.Shop:
                return building.Shop;
            case StorageCategory.Factory:
                return building.Factory;
            case StorageCategory.Office:
                return building.Office;
            case StorageCategory.Decoration:
                return building.Decoration || building.Park;
            case StorageCategory.Special:
                return building.Special;
            default:
                Log<BuildingStoragePanelViewModel>.Error("Unhandled StorageCategory {0}", category);
                return false;
        }
    }

    /// <summary>Takes a copy into the hand.</summary>
    public SceneObject? SelectStorageEntry(BuildingStorageModel storageEntry, Vector3 targetPosition)
    {
        currentSelectedItem = storageEntry;
        HUDTween.Hide(EntryScroll);
        HUDTween.Hide(CategoryPanel);
        GlobalShaderManager.Instance?.MergeFade.Value = HalfDark;
        Track("place", storageEntry.Building.id);
        return SetupMergeHandle(storageEntry.Building, storageEntry.TileData, targetPosition, isStored: true);
    }

    /// <summary>Takes a copy into the hand at a free place near the middle of the screen, or by the nearest road that has one.</summary>
    public void OfferStorageEntry(BuildingStorageModel storageEntry) => Offer(storageEntry.Building, place => SelectStorageEntry(storageEntry, place));

    /// <summary>
    /// The copy in the hand was placed, or refused. The next one is offered near it, as long as there is a lot that needs no thought. Who has merged needs none
    /// for the next merge: he has the next copy at once, and goes on looking at what came of the last.
    /// </summary>
    /// <param name="coord">Its place.</param>
    /// <param name="tools">Where its tools were; null for one that has merged there.</param>
    public void PlacedBuilding(TileCoordinates coord, PinSeat? tools)
    {
        if (currentSelectedItem is not { Building: var building })
        {
            return;
        }

        Track("confirm", building.id);
        var left = Stored.GetEntriesForBuildingId(building.id).OrderByDescending(static e => e.StoreTimeCursor).ToArray();
        var offer = left.Length == 0 ? null : tools is null ? FindInView(building, coord) : Board.FindNextLot(building, coord);
        if (offer is not { } next)
        {
            ClearStorageEntrySelection();
            if (left.Length > 0 && tools is not null)
            {
                PlanningController.ShowNoLot();
            }

            return;
        }

        currentSelectedItem = new BuildingStorageModel(building, left, IsNew: false);
        SetupMergeHandle(building, currentSelectedItem.TileData, MiddleOf(next), isStored: true)?.Get<MergeHandleViewModel>()?.Follow(tools);
        KeepInView(next, Footprint.Of(building, currentSelectedItem.TileData!.Rotation), tools);
    }

    /// <summary>The tray comes back.</summary>
    public void ClearStorageEntrySelection()
    {
        currentSelectedItem = null;
        mergeModeViewModel.OnPutDown();
        GlobalShaderManager.Instance?.MergeFade.Value = 0;
        HUDTween.Show(EntryScroll);
        HUDTween.Show(CategoryPanel);
    }

    public void OnCloseButton()
    {
        Track("close", null);
        mergeModeViewModel.OnCloseButton();
    }

    internal void Offer(ProtoBuilding building, Func<Vector3, SceneObject?> take)
    {
        var place = MiddleOf(Board.FindOpenPlacementForBuilding(building, GameboardCameraSystem.Instance.FocusPoint.Value));
        take(place);
        LookAt(place);
    }

    /// <param name="building">What to hold.</param>
    /// <param name="tileData">Of that building.</param>
    /// <param name="targetPosition">On the ground.</param>
    /// <param name="isStored">Placing it takes a copy out of the storage.</param>
    internal SceneObject? SetupMergeHandle(ProtoBuilding building, TileData? tileData, Vector3 targetPosition, bool isStored)
    {
        if (MergeHandleViewModel.activeHandle is { } former)
        {
            Plan.ClearPlanning();
            former.SceneObject.Destroy();
        }

        (ToDoList.Controller as MergeController)?.SelectBuilding(building.id);
        Board.RemoveAllEconomyDeltas?.Invoke(true);
        if (tileData is null || mergeModeViewModel.SpawnHandle(targetPosition) is not { } handle)
        {
            return null;
        }

        handle.Initialize(mergeModeViewModel, tileData, autoApply: false, shouldFade: true, buildingOriginatesFromStorage: isStored);
        StatManager.TrackCount("game_action", building.GetZoneTrackingName(), building.id, "pickup", "storage", ModelRoot.Instance.CityScoreText, 1);
        return handle.SceneObject;
    }

    protected override void OnDestroy()
    {
        if (IsInitialized)
        {
            Stored.Changed -= OnBuildingStorageChanged;
            GameboardInputSystem.Instance.OnClick -= OnGameboardClick;
            Plan.BuildMode.Changed -= OnBuildModeChanged;
            HUDTween.Show(TopBar);
        }

        base.OnDestroy();
    }

    private static Vector3 MiddleOf(TileCoordinates tile) => new(tile.x + 0.5f, 0, tile.y + 0.5f);

    // What is taken into the hand holds the camera, so it can only be told to move after that.
    private static void LookAt(Vector3 place) => GameboardCameraSystem.Instance.LookAtMe(new Vector2(place.X, place.Z), SecondsToLook);

    /// <summary>The city stays as it lies while the place can be seen near the tools. Otherwise it comes to them.</summary>
    private static void KeepInView(TileCoordinates place, Footprint footprint, PinSeat? tools)
    {
        var camera = GameboardCameraSystem.Instance;
        if (IsInView(place, footprint, tools) && (tools is not { } seat || IsNear(FindOnCanvas(place, footprint), seat)))
        {
            camera.EndDrag();
            return;
        }

        var target = new Vector2(place.x + 0.5f, place.y + 0.5f);
        if (tools is { Ground: var ground })
        {
            target += camera.FocusPoint.Value - new Vector2(ground.X, ground.Z);
        }

        camera.LookAtMe(camera.ClampFocusPoint?.Invoke(target) ?? target, SecondsToLook);
    }

    /// <summary>The best free place, if the player sees it. Otherwise one near what he has just merged, where something else would have to make way.</summary>
    private static TileCoordinates? FindInView(ProtoBuilding building, TileCoordinates near)
    {
        var best = Board.FindOpenPlacementForBuilding(building, new Vector2(near.x, near.y));
        return Board.Get(best) is { IsEmpty: true } && IsInView(best, Footprint.Of(building, rotation: 0), tools: null) ? best : Board.FindToClear(building, near);
    }

    private static bool IsNear((Vector3 Low, Vector3 High) place, PinSeat tools) =>
        Vector3.Distance((place.Low + place.High) / 2, (tools.Low + tools.High) / 2) < FarthestTools;

    /// <summary>No edge, no card and no tools are in the way.</summary>
    private static bool IsInView(TileCoordinates place, Footprint footprint, PinSeat? tools)
    {
        var (low, high) = FindOnCanvas(place, footprint);
        return HudCard.FindRoom(low, high) == Vector3.Zero && tools?.Covers(low, high) != true;
    }

    private static (Vector3 Low, Vector3 High) FindOnCanvas(TileCoordinates place, Footprint footprint)
    {
        var corner = new Vector3(place.x, 0, place.y);
        return UIContext.Instance.FindOnCanvas(Bounds.FromCorners(corner, corner + new Vector3(footprint.Width, HeightToSee, footprint.Depth)));
    }

    private void Track(string action, string? buildingId) =>
        StatManager.TrackCount("build_menu", currentCategory.ToString(), action, buildingId, null, ModelRoot.Instance.CityScoreText, 1);

    private void OnBuildingStorageChanged(BuildingStorageChangeEvent change) => RefreshCategoryItems();

    // A tap beside a building that is being placed means nothing.
    private void OnGameboardClick(TileCoordinates tile)
    {
        if (currentSelectedItem is null)
        {
            OnCloseButton();
        }
    }

    private void OnBuildModeChanged(object? sender, EventArgs? args) => CheckBuildMode(Plan.BuildMode.Value);

    private static void CheckBuildMode(BuildModeModel.BuildModeType buildMode)
    {
        if (buildMode == BuildModeModel.BuildModeType.STORAGE)
        {
            GlobalShaderManager.Instance?.MergeFade.Value = 0;
            HUDTween.Hide(TopBar);
        }
    }

    /// <summary>The player looks at other kinds of buildings.</summary>
    public sealed class CategoryChangeEvent(StorageCategory previousCategory, StorageCategory category) : EventArgs
    {
        public StorageCategory PreviousCategory { get; } = previousCategory;

        public StorageCategory Category { get; } = category;
    }
}
