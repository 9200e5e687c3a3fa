using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Points from the edge of the screen to a balloon that is out of sight.</summary>
public sealed class BalloonCompassViewModel : ViewModelBase
{
    private const string Tip = "HotAirBalloon_Tip";
    /// <summary>In tiles. Farther out over the sea the city can't be turned to it.</summary>
    private const float FarthestOut = 2;

    /// <summary>Of the screen's height. A hand that is farther from the balloon means something else.</summary>
    private const float Reach = 0.2f;

    /// <summary>Who taps so quickly isn't done with the balloon yet.</summary>
    private const float SecondsToRest = 0.5f;

    /// <summary>In tiles. What is farther away is out of the picture.</summary>
    private const float TownDistance = 5;

    // From the floor of its basket to the middle of the balloon, in tiles.
    private static readonly Vector3 Middle = new(0, 0.7f, 0);

    // Half of the marker, as far as the tip of its arrow.
    private static readonly Vector3 Extents = new(76, 76, 0);

    private HotAirBalloon? _target;
    private bool shouldShowCompass;

    private BorrowedView view = new();

    // Whom the player watches since he followed the sign, and from where.
    private (HotAirBalloon Balloon, Vector2 Place)? watch;
    private bool isWatchSeen;

    // Where he tapped it last, and until when he may do so again.
    private (Vector2 Place, double RestsFrom) hand;

    [Authored] public float DistanceFromEdgeOfScreen { get; set; }

    /// <summary>Turned towards the balloon.</summary>
    [Authored] public SceneObject? ArrowPivot { get; set; }

    public bool ShouldShowCompass { get => shouldShowCompass; private set => SetProperty(ref shouldShowCompass, value); }

    private static CritterSystem? Critters => ModelRoot.InstanceOrNull?.GameboardModel.CritterSystem;

    /// <summary>Turns to where the balloon hangs in the picture. Once the player has caught it, the city comes back, unless he has turned to something else there.</summary>
    public void OnClick()
    {
        Tooltip.Show(Transform, Vector3.Zero, null, null, Tip);
        if (_target is { } balloon && UIContext.Instance.CityCamera is { } camera)
        {
            (watch, isWatchSeen) = ((balloon, FindView(balloon, camera).Nearest), false);
            view.Renew();
        }
    }

    protected override void OnStart()
    {
        Initialize(null, null);
        Critters?.BalloonSpawned += OnBalloonSpawned;
        NotifyPropertyChanged(nameof(ShouldShowCompass));
    }

    protected override void OnLateUpdate()
    {
        Watch();
        if (_target is not { IsDestroyed: false, HasPopped: false } || UIContext.Instance is not { CityCamera: { } city, UICamera: { } canvas })
        {
            (_target, ShouldShowCompass) = (null, false);
            return;
        }

        var view = city.WorldToViewport(_target.Transform.Position);
        if (IsInPicture(view))
        {
            if (ShouldShowCompass && Tooltip.TooltipGameObject?.Get<TooltipViewModel>()?.TargetTransform == Transform)
            {
                Tooltip.Hide();
            }

            ShouldShowCompass = false;
            return;
        }

        PointAt(canvas, view);
        var (behind, nearest) = FindView(_target, city);

        // Who plans has his hands full, and reads what lies there.
        ShouldShowCompass = ToDoList.Controller is not PlanningController && Vector2.Distance(behind, nearest) < FarthestOut;
    }

    protected override void OnDestroy()
    {
        Critters?.BalloonSpawned -= OnBalloonSpawned;
        base.OnDestroy();
    }

    private static bool IsInPicture(Vector3 view) => view is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    /// <summary>Nobody is left where there are only woods. But the city never moves under a hand that means something else.</summary>
    private void Watch()
    {
        if (watch is not var (balloon, _) || UIContext.Instance?.CityCamera is not { } city)
        {
            view.Update(null);
            return;
        }

        var isSeen = !balloon.IsDestroyed && IsInPicture(city.WorldToViewport(balloon.Transform.Position));
        var isGone = balloon.IsDestroyed || (isWatchSeen && !isSeen && !balloon.HasPopped);
        if (isGone && !IsTownNear())
        {
            watch = null;
            view.Update(null);
            return;
        }

        if (isGone || (isWatchSeen && !IsHandAt(balloon, city)))
        {
            (watch, view) = (null, new BorrowedView());
            return;
        }

        isWatchSeen |= isSeen;
        watch = balloon.HasPopped && Clock.Game >= hand.RestsFrom ? null : watch;
        view.Update(watch?.Place);
    }

    private static bool IsTownNear()
    {
        var focus = GameboardCameraSystem.Instance.FocusPoint.Value;
        return GameboardModel.Instance.Roads.Any(r => Vector2.Distance(new Vector2(r.x, r.y), focus) < TownDistance);
    }

    /// <summary>Taps go to the balloon. Once it has burst, the hand is still where it was tapped last.</summary>
    private bool IsHandAt(HotAirBalloon balloon, Camera city)
    {
        var point = city.WorldToScreen(balloon.Transform.Position + Middle);
        var target = balloon.HasPopped ? hand.Place : new Vector2(point.X, point.Y);
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began)
            {
                if (!IsNear(touch.Position, target))
                {
                    return false;
                }

                hand = (touch.Position, Clock.Game + SecondsToRest);
            }
        }

        return !balloon.HasPopped || (ToDoList.Controller is null && IsNear(Input.PointerPosition, hand.Place));
    }

    private static bool IsNear(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < Reach * Screen.Height;

    private void OnBalloonSpawned(Critter critter) => _target = critter as HotAirBalloon;

    /// <summary>The ground behind the balloon, and the nearest place to it that the city can be turned to.</summary>
    private static (Vector2 Behind, Vector2 Nearest) FindView(HotAirBalloon balloon, Camera camera)
    {
        var (place, way) = (balloon.Transform.Position, camera.Transform.Forward);
        var ground = place - (way * (place.Y / way.Y));
        var behind = new Vector2(ground.X, ground.Z);
        return (behind, GameboardCameraSystem.Instance.ClampFocusPoint?.Invoke(behind) ?? behind);
    }

    private void PointAt(Camera canvas, Vector3 view)
    {
        var margin = new Vector3(DistanceFromEdgeOfScreen, DistanceFromEdgeOfScreen, 0);
        var (low, high) = (canvas.ViewportToWorld(new Vector3(0, 0, view.Z)) + margin, canvas.ViewportToWorld(new Vector3(1, 1, view.Z)) - margin);
        var balloon = canvas.ViewportToWorld(view);
        var place = Vector3.Clamp(balloon, Vector3.Min(low, high), Vector3.Max(low, high)) with { Z = 0 };
        place.Y += HudCard.FindWayOut(place - Extents, place + Extents);
        Transform.Position = place;
        if (ArrowPivot is not null)
        {
            ArrowPivot.Transform.EulerAngles = new Vector3(0, 0, (MathF.Atan2(place.X - balloon.X, balloon.Y - place.Y) * 180 / MathF.PI) + 90);
        }
    }
}
