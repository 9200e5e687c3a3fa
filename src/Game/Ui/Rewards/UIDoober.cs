using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A reward on its way, usually from where it was earned to where it is counted.</summary>
public sealed class UIDoober : Component
{
    private const int Hours = 12;

    private DooberParams? dooberParams;
    private Graphic? graphicParent;
    private CanvasGroup? canvasParent;

    /// <summary>Its number among those that come together.</summary>
    public int Index { get; set; }

    /// <param name="dooberParams">How it flies.</param>
    /// <param name="callback">Told of the landing.</param>
    public void Collect(DooberParams dooberParams, Action<DooberParams, int>? callback)
    {
        this.dooberParams = dooberParams;
        Transform.Position = dooberParams.GetStartTargetPosition();
        Transform.LocalPosition += GetPatternOffset(dooberParams.DooberSpawn);
        if (!dooberParams.DooberMotion.HasPositionCurve)
        {
            Land();
            return;
        }

        AddTail(dooberParams.Tail);
        (graphicParent, canvasParent) = (SceneObject.Get<Graphic>(), SceneObject.Get<CanvasGroup>());
        QTween.CreateSequence().Custom(
            SceneObject,
            0,
            dooberParams.DooberMotion.Duration,
            (_, _) => TweenValue.Of(Start()),
            (_, way, _, _, ratio) => Move(way.As<CRSpline>()!, ratio),
            QTween.Ease.Linear,
            onEnd: _ => Land());

        void Land()
        {
            ModelRoot.InstanceOrNull?.WalletTotalsHelper.Add(dooberParams);
            callback?.Invoke(dooberParams, Index);
            dooberParams.SendTriggerToTarget();
            if (dooberParams.KillDoober)
            {
                KillDoober();
            }
        }
    }

    public void KillDoober() => SceneObject.Destroy();

    // It begins here, and lies behind the icon.
    private void AddTail(SceneObject? template)
    {
        if (GameHelper.AddChild(SceneObject, template) is { } tail)
        {
            tail.Transform.SiblingIndex = 0;
            tail.Get<TrailRenderer>()?.Clear();
        }
    }

    private Vector3 GetPatternOffset(DooberSpawnParameters spawn)
    {
        var angle = Index % Hours * MathF.Tau / Hours;
        var (direction, distance) = spawn.SpawnPattern switch
        {
            DooberSpawnPattern.CircleArea => (SharedRandom.Float() * MathF.Tau, spawn.PatternParam1),
            DooberSpawnPattern.CircleEdge => (angle, spawn.PatternParam1),
            DooberSpawnPattern.Spiral => (angle, spawn.PatternParam1 * Index),
            _ => (0, 0),
        };
        return new Vector3(MathF.Cos(direction), MathF.Sin(direction), 0) * distance;
    }

    private CRSpline Start()
    {
        var from = Transform.LocalPosition;
        Transform.Position = dooberParams!.GetEndTargetPosition();
        var to = Transform.LocalPosition;
        Transform.LocalPosition = from;
        Show(0);
        return FindWay(from, to, dooberParams.DooberMotion);
    }

    /// <summary>By the control points; the two outermost points only give the directions at the ends.</summary>
    internal static CRSpline FindWay(Vector3 from, Vector3 to, DooberMotionParameters motion)
    {
        var way = to - from;
        var aside = new Vector3(-way.Y, way.X, 0) / 2;
        Vector3[] points = [default, from, .. motion.ControlPoints.Select(p => from + (p.Distance * way) + (p.Magnitude * aside)), to, default];
        points[0] = Beyond(points[1], points[2], motion.PushTowardAxes);
        points[^1] = Beyond(points[^2], points[^3], motion.PushTowardAxes);
        return new CRSpline(points);
    }

    private static Vector3 Beyond(Vector3 end, Vector3 inner, DooberMotionParameters.PushType push)
    {
        var outward = end - inner;
        var isLevel = push == DooberMotionParameters.PushType.X || (push == DooberMotionParameters.PushType.NATURAL && MathF.Abs(outward.X) > MathF.Abs(outward.Y));
        return push == DooberMotionParameters.PushType.NONE ? end + outward
            : end + (2 * outward.Length() * (isLevel ? new Vector3(outward.X > 0 ? 1 : -1, 0, 0) : new Vector3(0, outward.Y > 0 ? 1 : -1, 0)));
    }

    private void Move(CRSpline way, float ratio)
    {
        var position = dooberParams!.DooberMotion.PositionCurve!;
        Transform.LocalPosition = way.Interp(Math.Clamp(position.Evaluate(ratio * position.Duration), 0, 1));
        Show(ratio);
    }

    private void Show(float ratio)
    {
        var motion = dooberParams!.DooberMotion;
        if (motion.ScaleCurve is { Keys.Length: > 1 } scale)
        {
            var size = scale.Evaluate(ratio * scale.Duration);
            Transform.LocalScale = new Vector3(size, size, Transform.LocalScale.Z);
        }

        if (motion.AlphaCurve is not { Keys.Length: > 1 } fade)
        {
            return;
        }

        var alpha = fade.Evaluate(ratio * fade.Duration);
        if (graphicParent != null)
        {
            graphicParent.Color = graphicParent.Color.WithAlpha(alpha);
        }

        if (canvasParent != null)
        {
            canvasParent.Alpha = alpha;
        }
    }
}
