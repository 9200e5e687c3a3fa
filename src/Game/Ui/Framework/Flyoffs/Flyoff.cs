using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A text that rises over a point of the city, and goes by itself.</summary>
public abstract class Flyoff : ViewModelBase
{
    private float alpha = 1;

    // Over 0..1 of the duration.

    [Authored] public Curve AlphaCurve { get; set; } = Curve.Constant(1);

    /// <summary>Canvas units upwards.</summary>
    [Authored] public Curve RiseCurve { get; set; } = Curve.Constant(0);

    [Authored] public Curve ScaleCurve { get; set; } = Curve.Constant(1);

    [Authored] public float DurationSeconds { get; set; } = 1;

    /// <summary>Keeps it over its place while the camera moves.</summary>
    public ViewportFollower? Follower { get; set; }

    public float GetAlpha
    {
        get => alpha;
        private set => SetProperty(ref alpha, value);
    }

    public string GetLocKey { get; private set; } = "";

    /// <summary>How long it stays when it has come to rest.</summary>
    protected virtual float ExtraSeconds => 0;

    protected void Begin(string locKey)
    {
        Initialize(null, null);
        GetLocKey = locKey;
        NotifyAllPropertiesChanged();
        GameComponent.Instance.StartRoutine(Run());
    }

    protected virtual void Pose(float share)
    {
    }

    private void StayInSight()
    {
        if (SceneObject.GetBelow<Box>() is { } plate)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            plate.Rect.GetWorldCorners(corners);
            var way = HudCard.FindRoom(corners[0], corners[2]);
            Transform.Position += way + FindWayBelowAdvice(corners[0] + way, corners[2] + way);
        }
    }

    private static Vector3 FindWayBelowAdvice(Vector3 low, Vector3 high)
    {
        if (UIContext.Instance.AdvisorPopPanel is not { ActiveInHierarchy: true, Transform: CanvasRect advice })
        {
            return default;
        }

        Span<Vector3> corners = stackalloc Vector3[4];
        advice.GetWorldCorners(corners);
        var isCovered = low.X < corners[2].X && corners[0].X < high.X && low.Y < corners[2].Y && corners[0].Y < high.Y;
        return isCovered ? new Vector3(0, corners[0].Y - Theme.Gap - high.Y, 0) : default;
    }

    private IEnumerator Run()
    {
        // Its place is known only in the next frame.
        Transform.LocalScale = Vector3.Zero;
        yield return null;
        var start = IsDestroyed ? default : Transform.LocalPosition;
        for (var time = 0f; time < DurationSeconds; time += Clock.Delta)
        {
            if (IsDestroyed)
            {
                yield break;
            }

            var share = time / DurationSeconds;
            Follower?.UpdatePosition();
            Transform.LocalPosition = start + new Vector3(0, RiseCurve.Evaluate(share), 0);
            Transform.LocalScale = new Vector3(ScaleCurve.Evaluate(share));
            StayInSight();
            GetAlpha = AlphaCurve.Evaluate(share);
            Pose(share);
            yield return null;
        }

        GetAlpha = AlphaCurve.Evaluate(1);
        yield return Engine.Wait.Seconds(ExtraSeconds);
        if (!IsDestroyed)
        {
            SceneObject.Destroy();
            Follower?.SceneObject.Destroy();
        }
    }
}
