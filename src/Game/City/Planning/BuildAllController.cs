using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The mode in which roads are laid and taken up: a tap changes one tile, a drag that begins on a road paints on.</summary>
public sealed class BuildAllController : PlanningController
{
    private static readonly RecordName<ProtoPrefab> Dialog = new("BuildAll");
    private static readonly RecordName<ProtoSound> PlanRoad = new("PlanRoad");
    private static readonly RecordName<ProtoSound> PlanErase = new("PlanErase");
    private static readonly TextName ConfirmTitle = new("Dialogs", "ExitBuildModeConfirmationTitle");
    private static readonly TextName ConfirmBody = new("Dialogs", "ExitBuildModeConfirmationBody");
    private static readonly TextName ConfirmOk = new("MainScreen", "ExitGameConfirmButton");
    private static readonly TextName ConfirmCancel = new("MainScreen", "ExitGameCancelButton");
    private static readonly TextName NoRoadHere = new("Dialogs", "NoRoadHereFlyoff");

    private readonly RoadBrush brush = new(ModelRoot.Instance.ProtoDB, Plan, Board.Land);
    private BuildModeViewModel? view;
    private RoadArrowsViewModel? roadArrows;
    private IDisposable? cameraLock;
    private bool hadRoom;

    private BuildAllController()
    {
    }

    public override RecordName<ProtoPrefab> ID => Dialog;

    protected override IReadOnlyList<string> HiddenParts => WholeHud.OwnParts;

    public static void Show() => ToDoList.Add(new BuildAllController());

    public void Apply()
    {
        var count = Plan.GetPlanningCount(null);
        ApplyAndClose(() => Track("hud_click", "close", "apply", count));
    }

    /// <summary>Asks first, when there is something to lose.</summary>
    public override void TryClose()
    {
        if (!Plan.AnyPlanningChanges())
        {
            Leave();
            return;
        }

        Track("dialog", "show");
        ToDoList.Add(new ConfirmController(
            ConfirmTitle,
            ConfirmBody,
            new ButtonParams(ConfirmOk, () =>
            {
                Track("dialog", "confirm");
                Leave();
            }),
            new ButtonParams(ConfirmCancel, () => Track("dialog", "close"))));
    }

    public override void Exit()
    {
        StopPainting();
        var input = GameboardInputSystem.Instance;
        input.OnClick -= HandleTileClick;
        input.OnDragBegin -= HandleTileBeginDrag;
        input.OnDrag -= HandleTileDrag;
        input.OnDragEnd -= HandleTileDragEnd;
        base.Exit();
        UIRootViewModel.Instance?.ShowCityPanel();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        UIRootViewModel.Instance?.ShowHUDPanel("BuildTip");
        InitializeOrExit<BuildModeViewModel>(go, Begin);
    }

    protected override void WhenDialogIsHidden(Action? callbackWhenHidden)
    {
        StopPainting();
        base.WhenDialogIsHidden(callbackWhenHidden);
    }

    private static void Track(string counter, string phylum, string? @class = null, int value = 1) =>
        StatManager.TrackCount(counter, "road", phylum, @class, null, ModelRoot.Instance.CityScoreText, value);

    private void Begin(BuildModeViewModel viewModel)
    {
        view = viewModel;
        roadArrows = viewModel.SceneObject.GetBelow<RoadArrowsViewModel>(includeInactive: true);
        Plan.BuildMode.Value = BuildModeModel.BuildModeType.ROAD;
        viewModel.Initialize(this);
        var input = GameboardInputSystem.Instance;
        input.OnClick += HandleTileClick;
        input.OnDragBegin += HandleTileBeginDrag;
        input.OnDrag += HandleTileDrag;
        input.OnDragEnd += HandleTileDragEnd;
        Track("hud_click", "view");
    }

    private void Leave()
    {
        var count = Plan.GetPlanningCount(null);
        Close(() => Track("hud_click", "close", "cancel", count));
    }

    private void HandleTileClick(TileCoordinates coord)
    {
        if (brush.Toggle(coord) is { } isRoad)
        {
            Track("hud_click", isRoad ? "place" : "delete");
            SoundSystem.RaiseAudio(isRoad ? PlanRoad : PlanErase);
        }
        else
        {
            ShowWhyNot(coord);
        }
    }

    private void ShowWhyNot(TileCoordinates coord)
    {
        if (Board.Land.IsUnlocked(coord) && Plan.GetOrigin(coord.index) is { IsEmpty: false } obstacle)
        {
            // A meadow looks like free land.
            view!.ShowObstacle(coord, obstacle);
        }
        else
        {
            view!.ShowFlyOff(coord, NoRoadHere.Key);
        }
    }

    private void HandleTileBeginDrag(TileCoordinates coord, Vector2 pressPosition)
    {
        if (brush.TryStart(coord))
        {
            cameraLock ??= CameraLockSystem.GetHandle();
            GameboardCameraController.CanMoveWhileLockedAtEdge = true;
        }
    }

    private void HandleTileDrag(TileCoordinates coord, PointerEvent pointer)
    {
        if (cameraLock is null)
        {
            return;
        }

        for (var painted = brush.PaintTo(coord); painted > 0; painted--)
        {
            Track("hud_click", "add");
        }

        // Once, however far the hand goes on over houses.
        var hasRoom = brush.HasRoomAt(coord);
        if (hadRoom && !hasRoom)
        {
            ShowWhyNot(coord);
        }

        hadRoom = hasRoom;
        if (roadArrows is not null)
        {
            roadArrows.ToolAnchor = new Vector3(coord.x + 0.5f, 0, coord.y + 0.5f);
            roadArrows.SetState(RoadArrowsViewModel.State.ALL);
        }
    }

    private void HandleTileDragEnd(PointerEvent pointer) => StopPainting();

    private void StopPainting()
    {
        cameraLock?.Dispose();
        cameraLock = null;
        GameboardCameraController.CanMoveWhileLockedAtEdge = false;
        roadArrows?.SetState(RoadArrowsViewModel.State.NONE);
    }
}
