using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// On the board's camera. Takes every gesture that nothing else claims, tells the board which tile it met,
/// and moves the camera: where <see cref="GameboardCameraSystem"/> says, the scene's camera follows in the same call.
/// </summary>
public sealed class GameboardCameraController : Component,
    IPointerClickHandler, IAntiClickHandler, IHoldHandler,
    IBeginDragHandler, IDragHandler, IEndDragHandler, ITiltPeekHandler, ITwistPinchHandler, IScrollHandler, IMoveKeysHandler
{
    private static readonly PerHost<Action<TileCoordinates>?> AntiClicked = new();

    // How far the hand may pull the camera out of bounds, in tiles.
    private const float Stretch = 3;
    private const float ZoomPerScroll = 1 / 900f;
    private const float ZoomPerPixel = 0.001f;

    // The share of the way that the wheel's zoom still has to go after a second is e to the minus this.
    private const float ZoomHaste = 16;

    // In a second, as a share of the way to the camera: half of what is to be seen. The city gets going and comes to rest softly.
    private const float KeySpeed = 0.35f;
    private const float KeyHaste = 10;

    /// <summary>A share of the screen's height moved by two fingers tilts the camera by twice that share of its range.</summary>
    private const float TiltPerScreen = 2;

    private static readonly PerHost<bool> MovesWhileLockedAtEdge = new();

    private Camera cam = null!;
    private List<Camera> cameras = [];
    private GameboardCameraSettings settings = null!;
    private GameboardCameraSystem system = null!;
    private GameboardInputSystem input = null!;
    private Vector2 lastArea;
    private float startZoom = 0.5f;
    private float startYaw;
    private float startPitch;
    private Vector3 pressPoint;

    // Where the drag over the edge began, and how far out it was at the least since then.
    private (Vector2 Point, float Reach) edgePress;
    private float? zoomGoal;
    private Vector2 zoomCenter;
    private Vector2 keyPace;

    /// <summary>A press on the board turned out to be no tap. The city view listens.</summary>
    public static Action<TileCoordinates>? OnTileAntiClickCity { get => AntiClicked.Value; set => AntiClicked.Value = value; }

    /// <summary>Something held is dragged over the board: at the edge of the screen the camera goes along.</summary>
    public static bool CanMoveWhileLockedAtEdge
    {
        get => MovesWhileLockedAtEdge.Value;
        set => MovesWhileLockedAtEdge.Value = value;
    }

    /// <summary>Tiles in a sixtieth of a second, right at the edge.</summary>
    [Authored]
    public float EdgeDragScale { get; set; } = 0.25f;

    /// <summary>The share of half the screen's height in which nothing moves. What is left is the width of the rim, on all sides.</summary>
    [Authored]
    public float EdgeDragThreshold { get; set; } = 0.5f;

    private bool IsInspecting => input.inspectCoords.Value is not null;

    private static bool IsLocked => CameraLockSystem.Instance.State.Value == CameraLockSystem.LockState.LOCKED;

    public TileCoordinates ProjectScreenToGameboard(Vector2 screenPos)
    {
        var point = Ground(screenPos);
        return new TileCoordinates((int)MathF.Floor(point.X), (int)MathF.Floor(point.Z));
    }

    /// <summary>How far a point is out at the edge of the screen, and to which side: 1 where the screen ends.</summary>
    public Vector2 GetScreenEdgeMagnitude(Vector2 position)
    {
        var half = new Vector2(Screen.Width, Screen.Height) / 2;
        var rim = half.Y * (1 - EdgeDragThreshold);
        var way = position - half;
        var beyond = Vector2.Clamp((Vector2.Abs(way) - half) / rim + Vector2.One, Vector2.Zero, Vector2.One);
        return beyond * beyond * new Vector2(MathF.Sign(way.X), MathF.Sign(way.Y));
    }

    public void HandleResetZoom() =>
        system.Zoom.Value = settings.StartingZoom - (settings.FartherWhenLarge * Math.Min(1, (float)GameboardModel.Instance.Buildings.Count / GameboardCameraSettings.LargeCity));

    void IPointerClickHandler.OnPointerClick(PointerEvent data) => input.PointerClicked(ProjectScreenToGameboard(data.Position));

    void IAntiClickHandler.OnAntiClick(PointerEvent data) => OnTileAntiClickCity?.Invoke(ProjectScreenToGameboard(data.Position));

    void IHoldHandler.OnBeginHold(PointerEvent data) => input.BeginHold(ProjectScreenToGameboard(data.Position), data.Position);

    void IHoldHandler.OnPointerHeld(PointerEvent data) => input.PointerHeld();

    void IHoldHandler.OnEndHold(PointerEvent data) => input.EndHold();

    void IBeginDragHandler.OnBeginDrag(PointerEvent data) => input.BeginDrag(ProjectScreenToGameboard(data.Position), data.Position);

    void IDragHandler.OnDrag(PointerEvent data) => input.Drag(ProjectScreenToGameboard(data.Position), data);

    void IEndDragHandler.OnEndDrag(PointerEvent data) => input.DragEnd(data);

    void ITiltPeekHandler.OnBeginTiltPeek(PointerEvent data) => startPitch = system.GetPitchPercent();

    void ITiltPeekHandler.OnTiltPeek(PointerEvent data)
    {
        var moved = settings.pitchSpeed * TiltPerScreen * (data.Position.Y - data.PressPosition.Y) / Screen.Height;
        var percent = Math.Clamp(startPitch + moved, 0, 1);
        // On the way back from a limit the camera answers at once.
        startPitch = percent - moved;
        system.SetPitch(percent);
    }

    void ITiltPeekHandler.OnEndTiltPeek(PointerEvent data) => system.EndDrag();

    void ITwistPinchHandler.OnTwistPinch(PointerEvent data)
    {
        var turned = MathF.IEEERemainder(float.RadiansToDegrees(data.PressPosition.X - data.Position.X), 360);
        system.SetYaw(system.FreeYaw ? startYaw + turned : Limit(turned));
        if (!system.ZoomFrozen)
        {
            zoomGoal = null;
            system.Zoom.Value = Math.Clamp(startZoom + ((data.Position.Y - data.PressPosition.Y) * ZoomPerPixel), 0, 1);
        }
    }

    void IScrollHandler.OnScroll(Vector2 position, float amount)
    {
        if (IsLocked || system.ZoomFrozen)
        {
            return;
        }

        if (system.ExtraZoomTarget != 0 && !IsInspecting)
        {
            system.TakeOverExtraZoom();
        }

        var nearest = Math.Max(system.Zoom.Value, 1 - system.ExtraZoomTarget);
        zoomGoal = Math.Clamp((zoomGoal ?? system.Zoom.Value) + Math.Clamp(amount * ZoomPerScroll, -1, 1), 0, nearest);
        zoomCenter = position;
    }

    void IMoveKeysHandler.OnMoveKeys(Vector2 way)
    {
        // What glides elsewhere isn't held back by keys that were let go.
        keyPace = way == default && system.IsGliding ? default : Vector2.Lerp(keyPace, IsLocked ? default : way, 1 - MathF.Exp(-KeyHaste * Clock.Delta));
        if (system.DrivingFocus || keyPace.Length() < 0.01f)
        {
            return;
        }

        system.Press();
        Pan(keyPace * settings.GetDistance(system.Zoom.Value) * KeySpeed * Clock.Delta);
        system.Kill();
    }

    protected override void OnAwake()
    {
        cam = SceneObject.Get<Camera>()!;
        cameras = SceneObject.GetAllBelow<Camera>(includeInactive: true);
        settings = SceneObject.Get<GameboardCameraSettings>()!;
        system = GameboardCameraSystem.Instance;
        input = GameboardInputSystem.Instance;

        system.ClampFocusPoint = settings.ClampFocusPoint;
        system.GetPitch = settings.GetPitch;
        system.GetPitchPct = settings.GetPitchPercent;
        system.GetYaw = settings.GetYaw;
        system.GetYawPct = settings.GetYawPercent;
        system.EdgeDrag = PanAtEdge;
        system.MainCamera = cam;

        system.SetCameraFocus(default);
        Subscribe();
        HandlePitchYawChanged(null, null);
        HandleZoomChanged(null, null);
        ModelRoot.Instance!.InputSystem.CatchAllObject = SceneObject;
        lastArea = SafeArea();
    }

    protected override void OnStart()
    {
        HandleResetZoom();
        if (system.Pitch.Value == 0)
        {
            system.SetPitch(0.5f);
        }
    }

    protected override void OnUpdate()
    {
        if (SafeArea() is var area && area != lastArea)
        {
            lastArea = area;
            HandleZoomChanged(null, null);
        }

        if (zoomGoal is { } goal)
        {
            ZoomTowards(goal);
        }
    }

    protected override void OnDestroy()
    {
        system.ClampFocusPoint = null;
        system.GetPitch = null;
        system.GetPitchPct = null;
        system.GetYaw = null;
        system.GetYawPct = null;
        system.MainCamera = null;
        Unsubscribe();
    }

    private static Vector2 SafeArea()
    {
        var area = UIHelper.SafeArea();
        return new Vector2(area.Width, area.Height);
    }

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Z);

    private void Subscribe()
    {
        system.FocusPoint.Changed += HandlePlaceChanged;
        system.Offset.Changed += HandlePlaceChanged;
        system.Pitch.Changed += HandlePitchYawChanged;
        system.Yaw.Changed += HandlePitchYawChanged;
        system.ExtraPitch.Changed += HandlePitchYawChanged;
        system.ExtraYaw.Changed += HandlePitchYawChanged;
        system.Zoom.Changed += HandleZoomChanged;
        system.ExtraZoom.Changed += HandleZoomChanged;
        GameboardModel.Instance.OnGameboardInitialized += HandleResetZoom;
        input.OnClick += OnGameboardClick;
        input.OnDragBegin += HandleDragBegin;
        input.OnDrag += HandleDrag;
        input.OnDragEnd += HandleDragEnd;
    }

    private void Unsubscribe()
    {
        system.FocusPoint.Changed -= HandlePlaceChanged;
        system.Offset.Changed -= HandlePlaceChanged;
        system.Pitch.Changed -= HandlePitchYawChanged;
        system.Yaw.Changed -= HandlePitchYawChanged;
        system.ExtraPitch.Changed -= HandlePitchYawChanged;
        system.ExtraYaw.Changed -= HandlePitchYawChanged;
        system.Zoom.Changed -= HandleZoomChanged;
        system.ExtraZoom.Changed -= HandleZoomChanged;
        GameboardModel.Instance.OnGameboardInitialized -= HandleResetZoom;
        input.OnClick -= OnGameboardClick;
        input.OnDragBegin -= HandleDragBegin;
        input.OnDrag -= HandleDrag;
        input.OnDragEnd -= HandleDragEnd;
    }

    private void HandlePlaceChanged(object? sender, EventArgs? e) => CalculatePosition();

    private void HandlePitchYawChanged(object? sender, EventArgs? e)
    {
        Transform.LocalEulerAngles = new Vector3(system.Pitch.Value + system.ExtraPitch.Value, system.Yaw.Value + 45 + system.ExtraYaw.Value, 0);
        CalculatePosition();
    }

    private void HandleZoomChanged(object? sender, EventArgs? e)
    {
        var fov = settings.GetFOV(system.Zoom.Value + system.ExtraZoom.Value);
        foreach (var camera in cameras)
        {
            camera.FieldOfView = fov;
        }

        CalculatePosition();
    }

    private void CalculatePosition()
    {
        var position = CalculatePosition(system.FocusPoint.Value, system.Zoom.Value + system.ExtraZoom.Value);
        system.RawCameraPosition.Value = CalculatePosition(system.FocusTarget, system.Zoom.Value + system.ExtraZoomTarget);
        system.RawFov.Value = settings.GetFOV(system.Zoom.Value + system.ExtraZoomTarget);
        var offset = system.Offset.Value;
        if (offset.LengthSquared() > 0.000001f)
        {
            Transform.LocalPosition = position;
            var shown = Vector2.Clamp(new Vector2(0.5f) + offset, Vector2.Zero, Vector2.One);
            if (cam.ViewportRay(new Vector2(0.5f)).MeetsPlane(0, out var middle) && cam.ViewportRay(shown).MeetsPlane(0, out var other))
            {
                position -= other - middle;
            }
        }

        Transform.LocalPosition = position;
    }

    private Vector3 CalculatePosition(Vector2 focus, float zoom) =>
        new Vector3(focus.X, 0, focus.Y) - (Transform.Forward * settings.GetDistance(zoom));

    private Vector3 Ground(Vector2 screen, float height = 0) =>
        cam.ScreenRay(screen).MeetsPlane(height, out var point) ? point : new Vector3(system.FocusPoint.Value.X, height, system.FocusPoint.Value.Y);

    private void OnGameboardClick(TileCoordinates coord) => system.Kill();

    private void HandleDragBegin(TileCoordinates coord, Vector2 pressPosition)
    {
        zoomCenter = pressPosition;
        startYaw = system.Yaw.Value;
        startZoom = system.Zoom.Value;
        pressPoint = Ground(pressPosition);
        system.Press();
        if (!IsLocked)
        {
            system.Drag(system.FocusPoint.Value);
        }
    }

    private void HandleDrag(TileCoordinates coord, PointerEvent data)
    {
        zoomCenter = data.Position;
        if (!IsLocked)
        {
            if (data.Delta != default)
            {
                // A finger that barely moves may still want to tap, so the ground begins to follow gently.
                var way = data.Position - data.PressPosition;
                var grip = Math.Clamp(way.LengthSquared() / (32 * 32), 0, 1);
                var under = Ground(data.PressPosition + (way * grip), pressPoint.Y);
                system.Drag(HoldBack(system.FocusPoint.Value - Flat(under - pressPoint)));
            }
            else
            {
                system.Damp();
            }
        }

        if (CanMoveWhileLockedAtEdge)
        {
            PanAtEdge(data);
        }
    }

    private void HandleDragEnd(PointerEvent data) => system.EndDrag();

    // Out of bounds the ground gives way less and less.
    private Vector2 HoldBack(Vector2 focus)
    {
        var inside = settings.ClampFocusPoint(focus);
        var beyond = focus - inside;
        return inside + (beyond * (Stretch / (Stretch + beyond.Length())));
    }

    // What is taken up near the edge doesn't move the city until it is carried farther out.
    private void PanAtEdge(PointerEvent data)
    {
        var way = GetScreenEdgeMagnitude(data.Position);
        if (edgePress.Point != data.PressPosition)
        {
            edgePress = (data.PressPosition, GetScreenEdgeMagnitude(data.PressPosition).Length());
        }

        edgePress.Reach = MathF.Min(edgePress.Reach, way.Length());
        var edge = way == default ? default : way * (1 - (edgePress.Reach / way.Length())) * EdgeDragScale * Clock.Delta * 60;
        if (edge != default)
        {
            Pan(edge);
        }
    }

    /// <param name="way">On the screen, in tiles.</param>
    private void Pan(Vector2 way)
    {
        var right = Transform.Right;
        var forward = Vector3.Cross(right, Vector3.UnitY);
        system.Drag(settings.ClampFocusPoint(system.FocusPoint.Value + (Flat(right) * way.X) + (Flat(forward) * way.Y)));
    }

    // The ground under the pointer stays there, unless that would lead out to sea.
    private void ZoomTowards(float goal)
    {
        var share = 1 - MathF.Exp(-ZoomHaste * Clock.UnscaledDelta);
        var (from, zoom) = (system.Zoom.Value, float.Lerp(system.Zoom.Value, goal, share));
        if (MathF.Abs(zoom - goal) < 0.001f)
        {
            (zoom, zoomGoal) = (goal, null);
        }

        if (IsInspecting || system.IsGliding)
        {
            // What the player looks at stays in the middle.
            system.Zoom.Value = zoom;
            return;
        }

        var (before, isHeld) = (Ground(zoomCenter), system.DrivingFocus);
        system.Zoom.Value = zoom;
        var target = settings.ClampFocusPoint(system.FocusPoint.Value - Flat(Ground(zoomCenter) - before));
        if (zoom > from && !isHeld)
        {
            target = Vector2.Lerp(target, settings.KeepLandInView(target, goal), share);
        }

        system.Press();
        system.Drag(target);
        system.Kill();
        system.DrivingFocus = isHeld;
    }

    // Turns less and less the nearer it comes to the end of the range.
    private float Limit(float turned)
    {
        var wish = turned / (settings.maxYaw * 5);
        var start = settings.GetYawPercent(startYaw);
        var room = (wish < 0 ? -1 : 1) - start;
        var left = room == 0 ? 0 : 1 - (Math.Clamp(wish, -1, 1) / room);
        return settings.GetYaw(Math.Clamp((room * (1 - (left * left))) + start, -1, 1));
    }
}
