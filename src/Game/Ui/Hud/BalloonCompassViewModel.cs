using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Points from the edge of the screen to a balloon that is out of sight.</summary>
public sealed class BalloonCompassViewModel : ViewModelBase
{
    private const string Tip = "HotAirBalloon_Tip";
    /// <summary>In tiles. Farther out over the sea the city can't be turned to it.</summary>
    private const float FarthestOut = 2;

    // Half of the marker, as far as the tip of its arrow.
    private static readonly Vector3 Extents = new(76, 76, 0);

    private HotAirBalloon? _target;
    private bool shouldShowCompass;

    private readonly BorrowedView view = new();

    // Whom the player watches since he followed the sign, and from where.
    private (HotAirBalloon Balloon, Vector2 Place)? watch;
    private bool isWatchSeen;

    [Authored] public float DistanceFromEdgeOfScreen { get; set; }

    /// <summary>Turned towards the balloon.</summary>
    [Authored] public SceneObject? ArrowPivot { get; set; }

    public bool ShouldShowCompass { get => shouldShowCompass; private set => SetProperty(ref shouldShowCompass, value); }

    private static CritterSystem? Critters => ModelRoot.InstanceOrNull?.GameboardModel.CritterSystem;

    /// <summary>Turns to where the balloon hangs in the picture. When it has flown on, the city comes back.</summary>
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
        ShouldShowCompass = Vector2.Distance(behind, nearest) < FarthestOut;
    }

    protected override void OnDestroy()
    {
        Critters?.BalloonSpawned -= OnBalloonSpawned;
        base.OnDestroy();
    }

    private static bool IsInPicture(Vector3 view) => view is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    /// <summary>There may be nothing but woods where the balloon was.</summary>
    private void Watch()
    {
        if (UIContext.Instance?.CityCamera is not { } city)
        {
            return;
        }

        var isSeen = watch is { Balloon.IsDestroyed: false } watched && IsInPicture(city.WorldToViewport(watched.Balloon.Transform.Position));
        isWatchSeen |= isSeen;
        watch = isSeen || (!isWatchSeen && watch is { Balloon.IsDestroyed: false }) ? watch : null;
        view.Update(watch?.Place);
    }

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
