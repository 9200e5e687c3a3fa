using System.Diagnostics;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Draws the board its own way: each tile has at most one object below the view. Models only tell which tiles changed;
/// all work on objects is done once a frame.
/// </summary>
public abstract partial class GameboardView : Component
{
    /// <summary>What the planning modes light up.</summary>
    protected const int HighlightLayer = 17;

    // By road index: the bits of the sides on which a road goes on.
    private const string RoadLetters = "ECCLCILTCLITLTTX";

    // Four views share a frame of 16 ms.
    private static readonly TimeSpan Slice = TimeSpan.FromMilliseconds(4);

    private readonly HashSet<TileCoordinates> changes = [];
    private SceneObject?[] roadTilePrefabs = [];
    private bool initializeGameboard;
    private bool wasInitializeGameboard;
    private bool isBulk;
    private int toSlice;

    [Authored] public SceneObject? RoadE { get; set; }
    [Authored] public SceneObject? RoadC { get; set; }
    [Authored] public SceneObject? RoadI { get; set; }

    /// <summary>The straight piece of each quarter, in its own trees.</summary>
    [Authored] public SceneObject[] Avenues { get; set; } = [];

    [Authored] public SceneObject? RoadL { get; set; }
    [Authored] public SceneObject? RoadT { get; set; }
    [Authored] public SceneObject? RoadX { get; set; }

    /// <summary>Locked land, where no wilderness is dealt.</summary>
    [Authored] public BuildingAsset? EmptyLocked { get; set; }

    [Authored] public SceneObject? EmptyLockedSign { get; set; }
    [Authored] public SceneObject? EmptyLockedPremiumSign { get; set; }

    /// <summary>Its first colour marks parcels.</summary>
    [Authored] public SingleColorPalette? SubdivisionColor { get; set; }

    /// <summary>Stands in for the materials of all buildings with the same shader.</summary>
    [Authored] public Material? TilingMaterial { get; set; }

    /// <summary>Whether the view shows the city as it is saved, or as it is planned.</summary>
    [Authored] public GameboardModel.CellTarget Target { get; set; }

    /// <summary>Whether some tiles still wait to be drawn.</summary>
    public bool IsBusy => changes.Count > 0 || initializeGameboard;

    protected Dictionary<int, Data> Tiles { get; } = [];

    protected MultiPoolPrefab? PrefabPool { get; set; }

    protected static GameboardModel Board => GameboardModel.Instance;

    protected static BuildModeModel Plan => BuildModeModel.Instance;

    protected static IProtoDatabase Database => ModelRoot.Instance.ProtoDB!;

    protected virtual bool IgnoreRefreshLayers => Target == GameboardModel.CellTarget.BLOB;

    public SceneObject? GetRoadTemplate(int roadIndex, TileCoordinates coord) =>
        Avenues.Length > 0 && RoadLetters[roadIndex] == 'I' ? Avenues[Quarters.Find(coord) % Avenues.Length] : roadTilePrefabs[roadIndex];

    /// <summary>What stands on a tile in this view.</summary>
    public SceneObject? GetGameObject(int index) => Tiles.GetValueOrDefault(index)?.Go is { } go && go != null ? go : null;

    public BuildingViewModel? GetBuilding(int index) => GetGameObject(index)?.Get<BuildingViewModel>();

    protected sealed override void OnAwake()
    {
        roadTilePrefabs = [.. RoadLetters.Select(TemplateFor)];
        PrefabPool = ModelRoot.Instance.PrefabPool;
        Board.OnChanged += HandleGameboardChanged;
        Board.OnGameboardInitialized += HandleGameboardInitialized;
        Board.LoadingSlice += HandleLoadingSlice;
        Plan.OnChanged += HandleBuildModelChanged;
        Plan.BuildMode.Changed += HandleBuildModeChanged;
        Plan.BuildZone.Changed += HandleBuildZoneChanged;
        OnViewAwake();
    }

    protected override void OnDestroy()
    {
        Board.OnChanged -= HandleGameboardChanged;
        Board.OnGameboardInitialized -= HandleGameboardInitialized;
        Board.LoadingSlice -= HandleLoadingSlice;
        Plan.OnChanged -= HandleBuildModelChanged;
        Plan.BuildMode.Changed -= HandleBuildModeChanged;
        Plan.BuildZone.Changed -= HandleBuildZoneChanged;
    }

    protected sealed override void OnLateUpdate()
    {
        if (initializeGameboard)
        {
            initializeGameboard = false;
            wasInitializeGameboard = true;
            Refresh(Board.All().Select(static t => new TileCoordinates(t.Key)));
        }
        else if (changes.Count > 0)
        {
            // Not in the frame that brought the city to the board: that one is long enough.
            ProcessChanges();
        }

        toSlice = 0;
        isBulk &= changes.Count > 0;
        wasInitializeGameboard &= changes.Count > 0;
        RealizeChanges(changes.Count > 0);
    }

    /// <summary>Everything that the view needs is there.</summary>
    protected virtual void OnViewAwake()
    {
    }

    /// <param name="neighborhood">How many steps away the plan changed.</param>
    protected virtual void OnBuildModelChanged(TileCoordinates coord, int neighborhood)
    {
        if (Target == GameboardModel.CellTarget.PLANNING)
        {
            changes.Add(coord);
        }
    }

    /// <summary>Makes the object of a tile, or brings it up to date.</summary>
    /// <param name="initialChange">The city is just being shown: nothing has happened on the tile.</param>
    protected abstract void Set(TileCoordinates coord, TileData cellData, bool initialChange);

    /// <summary>The frame's tiles are done.</summary>
    protected virtual void RealizeChanges(bool anyChangesLeft)
    {
    }

    protected virtual void SetLayer(SceneObject go, int layer) => GameHelper.SetLayer(go, layer);

    /// <summary>Takes the object off a tile.</summary>
    protected virtual void Clear(TileCoordinates coord)
    {
        if (Tiles.TryGetValue(coord.index, out var entry) && entry.Go is { } go)
        {
            entry.Go = null;
            if (go == null)
            {
                return;
            }

            go.Get<BuildingViewModel>()?.LeaveGameboard();
            if (PrefabPool is { } pool)
            {
                pool.Return(go);
            }
            else
            {
                go.Destroy();
            }
        }
    }

    /// <summary>Draws a tile within this frame.</summary>
    protected void Refresh(int index) => changes.Add(new TileCoordinates(index));

    /// <summary>Draws a tile within the next frames, one after the other with all that wait.</summary>
    protected void RefreshInTurn(int index)
    {
        isBulk = true;
        Refresh(index);
    }

    /// <summary>Draws these tiles within the next frames, those that the player looks at first.</summary>
    protected void Refresh(IEnumerable<TileCoordinates> tiles)
    {
        isBulk = true;
        var focus = GameboardCameraSystem.Instance.FocusPoint.Value;
        changes.UnionWith(tiles.OrderBy(t => Vector2.DistanceSquared(new(t.x, t.y), focus)));
    }

    private SceneObject? TemplateFor(char letter) => letter switch
    {
        'E' => RoadE,
        'C' => RoadC,
        'I' => RoadI,
        'L' => RoadL,
        'T' => RoadT,
        _ => RoadX,
    };

    // A whole city comes in slices that no player feels, and not faster than a loading screen asks for; all else at once.
    private void ProcessChanges()
    {
        var begin = Stopwatch.GetTimestamp();
        var left = toSlice > 0 ? toSlice : int.MaxValue;
        foreach (var coord in changes.ToArray())
        {
            changes.Remove(coord);
            ProcessChange(coord);
            if (--left == 0 || (isBulk && Stopwatch.GetElapsedTime(begin) > Slice))
            {
                break;
            }
        }
    }

    private void ProcessChange(TileCoordinates coord)
    {
        if (Plan.Get(coord) is { } cellData)
        {
            if (!Tiles.ContainsKey(coord.index))
            {
                Tiles[coord.index] = new Data();
            }

            Set(coord, cellData, wasInitializeGameboard);
            if (Target != GameboardModel.CellTarget.BLOB)
            {
                RefreshLayer(coord, cellData);
            }
        }
        else if (Tiles.ContainsKey(coord.index))
        {
            Clear(coord);
            Tiles.Remove(coord.index);
        }
    }

    private void HandleGameboardInitialized() => initializeGameboard = true;

    private void HandleGameboardChanged(TileCoordinates coord)
    {
        if (!initializeGameboard)
        {
            changes.Add(coord);
        }
    }

    private void HandleBuildModelChanged(TileCoordinates coord, int neighborhood)
    {
        if (!initializeGameboard)
        {
            OnBuildModelChanged(coord, neighborhood);
        }
    }

    private void HandleLoadingSlice(int approximateNumberOfFrames) =>
        toSlice = (changes.Count / Math.Max(1, approximateNumberOfFrames)) + 1;

    /// <summary>What a view has on a tile.</summary>
    protected sealed class Data
    {
        public SceneObject? Go { get; set; }

        /// <summary>The tile as the object shows it.</summary>
        public TileData? Tile { get; set; }

        /// <summary>The object was made for a plan.</summary>
        public bool IsPlanned { get; set; }
    }
}
