using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A look into a building: the camera comes near, the rest of the city steps back, and a panel tells what the building does.</summary>
public sealed class BuildingInspectController : PanelController
{
    private static readonly RecordName<ProtoPrefab> BuildingInspectDialog = new("BuildingInspectDialog");
    private static readonly RecordName<ProtoPrefab> MarkerPin = new("InspectGuitarPickBuilding");

    private const float GlideSeconds = 0.5f;
    private const float ExtraZoom = 0.15f;
    private const float SecondsToLight = 1;
    private const float SecondsToDark = 0.1f;

    private readonly TileCoordinates coord;
    private SceneObject? panel;
    private BuildingViewModel? building;
    private GuitarPick? marker;
    private SceneObject? effect;
    private BuildingSpotlight? spotlight;
    private Routine? lighting;
    private Vector3 inspectAnchor;

    // Where the player was; null when he couldn't see the building from there.
    private Vector2? viewBefore;
    private float glideEnd;

    private BuildingInspectController(TileCoordinates coord) => this.coord = coord;

    public override ToDoList.Priority Priority => ToDoList.Priority.INSPECT;

    public override RecordName<ProtoPrefab> ID => BuildingInspectDialog;

    private static GameboardModel Board => GameboardModel.Instance;

    private static GameboardCameraSystem Camera => GameboardCameraSystem.Instance;

    private static GameboardInputSystem Input => GameboardInputSystem.Instance;

    private float SecondsToGlide => Math.Max(0, glideEnd - Clock.Time);

    public static void Show(TileCoordinates coord) => ToDoList.Add(new BuildingInspectController(coord));

    /// <summary>The building may be gone, or another one looked at, before it was its turn.</summary>
    public override ToDoList.State CheckState()
    {
        if (Input.inspectCoords.Value == coord && Board.GetBuilding?.Invoke(coord) is not null)
        {
            return base.CheckState();
        }

        Input.inspectCoords.Value = null;
        return ToDoList.State.ABORT;
    }

    public override void Resume()
    {
        base.Resume();
        Frame();
    }

    public override void Cleanup()
    {
        base.Cleanup();
        if (panel is null)
        {
            return;
        }

        panel = null;
        lighting?.Stop();
        spotlight?.Dispose();
        WholeHud.Show();
        Input.inspectCoords.Value = null;
        Camera.RawFov.Changed -= OnCameraMoved;
        Camera.RawCameraPosition.Changed -= OnCameraMoved;
        Camera.Yaw.Changed -= OnCameraTurned;
        Camera.Pitch.Changed -= OnCameraTurned;
        if (viewBefore is { } view && Camera.FocusTarget == new Vector2(inspectAnchor.X, inspectAnchor.Z))
        {
            // He hasn't moved the city meanwhile: it lies again as he left it.
            Camera.LookAtMe(view, GlideSeconds);
        }

        Camera.SetCameraOffset(Vector2.Zero, GlideSeconds);
        Camera.SetExtraZoom(0, GlideSeconds, freeze: false);
        Board.OnEconomyCalculated -= OnEconomyCalculated;
        Board.RemoveAllEconomyDeltas?.Invoke(false);
        Board.RestoreAllRoads?.Invoke();
        Board.CritterSystem.OnInspect(null);
        ShowParcel(false);
        effect?.Destroy();
        GuitarPick.KillLayer(this);
    }

    /// <summary>What comes next hides parts of the HUD itself, after these have come back.</summary>
    protected override void WhenDialogIsHidden(Action? callbackWhenHidden)
    {
        base.WhenDialogIsHidden(null);
        callbackWhenHidden?.Invoke();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        panel = go;
        WholeHud.Hide();
        ShowBuilding();
        if (building is null)
        {
            Exit();
            return;
        }

        lighting = GameComponent.Instance.StartRoutine(Light());
        glideEnd = Clock.Time + GlideSeconds;
        viewBefore = CameraMoves.IsInSight(coord) ? Camera.FocusTarget : null;
        Camera.LookAtMe(new Vector2(inspectAnchor.X, inspectAnchor.Z), GlideSeconds);
        // From any nearer a tower doesn't fit.
        Camera.SetExtraZoom(Math.Min(ExtraZoom, 1 - Camera.Zoom.Value), GlideSeconds, freeze: false);
        Camera.RawFov.Changed += OnCameraMoved;
        Camera.RawCameraPosition.Changed += OnCameraMoved;
        Camera.Yaw.Changed += OnCameraTurned;
        Camera.Pitch.Changed += OnCameraTurned;
        Frame();
        Board.CritterSystem.OnInspect(coord);
        Board.OnEconomyCalculated += OnEconomyCalculated;
        ShowParcel(true);
        StatManager.TrackCount(
            "game_action", building.BuildingData?.GetZoneTrackingName(), building.BuildingData?.id, "click", "inspect", ModelRoot.Instance.CityScoreText, 1);
    }

    /// <summary>Fills panel and marker, also again after the building was turned.</summary>
    private void ShowBuilding()
    {
        building = Board.GetBuilding?.Invoke(coord) ?? (Board.Land.IsUnlocked(coord) ? null : Board.GetEmptyBuilding?.Invoke(coord));
        if (building is null || Board.Get(coord.index) is not { } tile)
        {
            building = null;
            return;
        }

        var (width, depth) = GameboardHelper.GetFootprint(tile);
        var height = building.SceneObject.GetAllBelow<BoxCollider>().Select(static c => c.Bounds.Max.Y).DefaultIfEmpty().Max();
        inspectAnchor = new Vector3(coord.x + (width / 2f), height, coord.y + (depth / 2f));
        InitializeOrExit<InspectBuildingViewModel>(panel!, viewModel => viewModel.Initialize(this, coord));
        spotlight?.Dispose();
        spotlight = new BuildingSpotlight(coord, tile, inspectAnchor);
        ShowMarker(building);
        ShowEffect();
    }

    private void ShowMarker(BuildingViewModel building)
    {
        marker?.Return();
        marker = null;
        var allowed = new List<Transform> { panel!.Transform };
        if (KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(MarkerPin)?.prefabPath) is { } template)
        {
            marker = GuitarPick.Spawn(template);
            (marker.Owner, marker.Follow) = (building.SceneObject, building.SceneObject);
            marker.FollowOffset = inspectAnchor - building.Transform.Position;
            marker.SetLayer(this);
            if (marker.Control!.GetBelow<InspectBuildingPickViewModel>(includeInactive: true) is { } view)
            {
                view.Initialize(this, coord);
                marker.isVisible = new Observable<bool>(view.ShowBackground || view.ShowLevelSlider);
            }

            allowed.Add(marker.Control.Transform);
        }

        AllowInput([.. allowed, .. Live(UIContext.Instance.CityCamera?.SceneObject)]);
    }

    private void ShowEffect()
    {
        effect?.Destroy();
        effect = AreaOfEffectHelper.ShowAoeVisualization(coord);
    }

    private void ShowParcel(bool isShown)
    {
        if (!Board.Land.IsUnlocked(coord))
        {
            Board.Land.OnInspect(coord, isShown);
        }
    }

    private IEnumerator Light()
    {
        var power = 0f;
        for (; !IsClosing; power = Math.Min(1, power + (Clock.Delta / SecondsToLight)))
        {
            spotlight?.Show(power);
            yield return null;
        }

        for (; power > 0; power -= Clock.Delta / SecondsToDark)
        {
            spotlight?.Show(power);
            yield return null;
        }

        spotlight?.Show(0);
    }

    /// <summary>Moves the view so that the building stands in the room that the panel leaves, and its roof isn't cut.</summary>
    private void Frame()
    {
        if (UIContext.Instance is not { UICamera: { } canvas, CityCamera: { } city, InspectBuildingTop: { } topMark, InspectBuildingBottom: { } bottomMark })
        {
            return;
        }

        var (top, bottom) = (canvas.WorldToViewport(topMark.Transform.Position), canvas.WorldToViewport(bottomMark.Transform.Position));
        var (place, view) = (city.Transform.Position, city.FieldOfView);
        (city.Transform.Position, city.FieldOfView) = (Camera.RawCameraPosition.Value, Camera.RawFov.Value);
        var (roof, ground) = (city.WorldToViewport(inspectAnchor), city.WorldToViewport(inspectAnchor with { Y = 0 }));
        (city.Transform.Position, city.FieldOfView) = (place, view);
        var (wanted, middle) = ((top + bottom) / 2, (roof + ground) / 2);
        Camera.SetCameraOffset(new Vector2(wanted.X - middle.X, Math.Min(top.Y - roof.Y, wanted.Y - middle.Y)), SecondsToGlide);
    }

    private void OnCameraMoved(object? sender, EventArgs? args) => Frame();

    private void OnCameraTurned(object? sender, EventArgs? args) => spotlight?.ClearView();

    private void OnEconomyCalculated()
    {
        if (building is { IsDestroyed: true })
        {
            ShowBuilding();
        }
        else
        {
            ShowEffect();
        }
    }
}
