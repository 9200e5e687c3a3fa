using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A token that a guest pulls out of the panel and drops onto the building that he likes. It stays over that building.</summary>
public sealed partial class EmojiHandleViewModel : ViewModelBase, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>
    /// A pull of so many pixels, in any direction, takes the token out of the panel, or off its roof: a click leaves it there. It follows
    /// with reluctance first.
    /// </summary>
    private const float PullOut = 75;

    private const float ShadowFades = 150;

    private const float HeightOverRoof = 50;

    // In the hand and over a roof it is larger than in the panel. Dropped, it swells for a moment.
    private const float LargeScale = 1.7f;
    private const float SwollenScale = 2.5f;
    private const float Growth = 12;

    private VisitController? controller;
    private Routine? countdown;
    private State state;
    private Vector3 dragOrigin;
    private Vector3 snapTarget;
    private TileCoordinates? coord;

    public enum State
    {
        /// <summary>It lies in the panel.</summary>
        IDLE = 0,

        MOVING = 1,
        PLACED = 2,
        COOLDOWN = 3,
    }

    [Authored] public CanvasGroup? DropShadow { get; set; }

    /// <summary>The plate with the guest's name, below the token.</summary>
    [Authored] public CanvasRect? Signature { get; set; }

    public State GetState
    {
        get => state;
        private set
        {
            state = value;
            NotifyPropertyChanged();
            NotifyPropertyChanged(nameof(IsThere));
            NotifyPropertyChanged(nameof(IsSigned));

            // Over a roof it can be taken again, and carried to another one.
            SceneObject.Get<Graphic>()?.Enabled = value is State.IDLE or State.PLACED;
            mark?.Active = value == State.MOVING;
            if (value == State.IDLE)
            {
                Transform.LocalPosition = Vector3.Zero;
                ShowShadow(0);
            }
        }
    }

    public bool IsThere => state != State.COOLDOWN;

    public int GetCooldownSeconds { get; private set; }

    public string GetGuestName => GameHelper.GetValidPlayerName();

    /// <summary>A token that was given says who gave it.</summary>
    public bool IsSigned => state == State.PLACED && GetGuestName.Length > 0;

    private static UIContext Ui => UIContext.Instance;

    /// <summary>Between two likes for the same city.</summary>
    private static TimeSpan CooldownLength => TimeSpan.FromMinutes(GameboardModel.Instance.ShortLikeCooldown ? 1 : 60);

    /// <summary>The building that is liked; null until the token has been dropped.</summary>
    public TileCoordinates? GetEmojiCoord() => coord;

    public void Initialize(VisitController controller)
    {
        SceneObject.Active = true;
        Initialize(null, null);
        (this.controller, coord) = (controller, null);
        GetState = State.COOLDOWN;
        CountDown(LocalPlayerInfo.Instance.Blob.LastVisitTimes.GetValueOrDefault(controller.Neighbour));
    }

    public void OnBeginDrag(PointerEvent data) => dragOrigin = Transform.Position;

    public void OnDrag(PointerEvent data)
    {
        var way = data.Position - data.PressPosition;
        if (state is State.IDLE or State.PLACED && way.Length() > PullOut)
        {
            GetState = State.MOVING;
            GameboardCameraSystem.Instance.Press();
        }

        if (state is State.COOLDOWN or State.PLACED)
        {
            return;
        }

        if (state == State.IDLE)
        {
            var share = Math.Clamp(way.Y / PullOut, 0, 1);
            way.Y *= share * share;
        }

        var canvas = Ui.UICamera!;
        Transform.Position = dragOrigin + canvas.ScreenToWorld(new Vector3(data.PressPosition + way, 0)) - canvas.ScreenToWorld(new Vector3(data.PressPosition, 0));
        ShowShadow(MathF.Abs(way.Y) / ShadowFades);
        if (state == State.MOVING)
        {
            UpdateFootprint(data);
            GameboardCameraSystem.Instance.EdgeDrag?.Invoke(data);
        }
    }

    public void OnEndDrag(PointerEvent data)
    {
        GameboardCameraSystem.Instance.EndDrag();
        if (state != State.MOVING)
        {
            GetState = state;
            return;
        }

        controller!.NoteHeart(coord);
        if (coord is not { } tile)
        {
            GetState = State.IDLE;
            PlanningController.ShowCannotLike();
            return;
        }

        GetState = State.PLACED;
        Transform.LocalScale = new Vector3(SwollenScale);
        snapTarget = GameboardHelper.GetCenter(tile, FootprintOf(tile));
        if (GameboardModel.Instance.GetBuilding?.Invoke(tile)?.CoinAnchor is { } roof)
        {
            snapTarget.Y = roof.Position.Y;
        }

        Celebrate(tile);
        CountDown(ModelRoot.Instance.TimeContext.UtcNow);
    }

    protected override void OnLateUpdate()
    {
        var scale = state is State.MOVING or State.PLACED ? LargeScale : 1;
        if (MathF.Abs(Transform.LocalScale.X - scale) > 0.001f)
        {
            Transform.LocalScale = new Vector3(float.Lerp(Transform.LocalScale.X, scale, MathF.Min(Growth * Clock.Delta, 1)));
        }

        if (state == State.PLACED && Ui is { CityCamera: { } city, UICamera: { } canvas })
        {
            // A sign that can be tapped stays free below it.
            var place = canvas.ViewportToWorld(city.WorldToViewport(snapTarget)) with { Z = 0 } + new Vector3(0, HeightOverRoof, 0);
            var half = new Vector3(((CanvasRect)Transform).Size * LargeScale / 2, 0);
            var (low, high) = (place - half, place + half);
            if (IsSigned && Signature is { } plate)
            {
                Span<Vector3> corners = stackalloc Vector3[4];
                plate.GetWorldCorners(corners);
                low = Vector3.Min(low, place + corners[0] - Transform.Position);
                high = Vector3.Max(high, place + corners[2] - Transform.Position);
            }

            Transform.Position = place + new Vector3(0, GuitarPick.FindWayOver(low, high), 0);
        }
    }

    protected override void OnDestroy()
    {
        countdown?.Stop();
        mark?.Destroy();
        base.OnDestroy();
    }

    private void CountDown(DateTimeOffset since)
    {
        countdown?.Stop();
        countdown = GameComponent.Instance.StartRoutine(Cooldown(since));
    }

    private IEnumerator Cooldown(DateTimeOffset since)
    {
        while (this != null && CooldownLength - (ModelRoot.Instance.TimeContext.UtcNow - since) is { Ticks: >= 0 } left)
        {
            GetCooldownSeconds = (int)left.TotalSeconds;
            NotifyPropertyChanged(nameof(GetCooldownSeconds));
            yield return Engine.Wait.Seconds(1);
        }

        if (this != null)
        {
            GetState = State.IDLE;
        }
    }

    private void ShowShadow(float distance)
    {
        if (DropShadow is { } shadow)
        {
            var share = Math.Clamp(distance, 0, 1);
            shadow.Alpha = 1 - share;
            shadow.Transform.LocalScale = new Vector3(1 + (0.2f * share * share));
            shadow.Transform.LocalPosition = shadow.Transform.LocalPosition with { X = Transform.LocalPosition.X };
        }
    }
}
