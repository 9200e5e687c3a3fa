using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Single tweens that start at once and belong to nobody.</summary>
public sealed partial class QTween
{
    public static void MoveTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.Position, to, time, ease, delay, onEnd, onEndParam);

    public static void MoveToX(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.PositionX, to, time, ease, delay, onEnd, onEndParam);

    public static void MoveToY(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.PositionY, to, time, ease, delay, onEnd, onEndParam);

    public static void MoveToZ(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.PositionZ, to, time, ease, delay, onEnd, onEndParam);

    public static void LocalMoveTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, OnCanvas(target, TweenType.AnchoredPosition, TweenType.LocalPosition), to, time, ease, delay, onEnd, onEndParam);

    public static void LocalMoveToX(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, OnCanvas(target, TweenType.AnchoredPositionX, TweenType.LocalPositionX), to, time, ease, delay, onEnd, onEndParam);

    public static void LocalMoveToY(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, OnCanvas(target, TweenType.AnchoredPositionY, TweenType.LocalPositionY), to, time, ease, delay, onEnd, onEndParam);

    public static void PathTo(SceneObject target, Vector3[] path, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.Path, path, time, ease, delay, onEnd, onEndParam);

    public static void PathToX(SceneObject target, Vector3[] path, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.PathX, path, time, ease, delay, onEnd, onEndParam);

    public static void PathToZ(SceneObject target, Vector3[] path, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.PathZ, path, time, ease, delay, onEnd, onEndParam);

    public static void LocalPathTo(SceneObject target, Vector3[] path, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.PathLocal, path, time, ease, delay, onEnd, onEndParam);

    public static void ScaleTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.Scale, to, time, ease, delay, onEnd, onEndParam);

    public static void RotateTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.Rotate, to, time, ease, delay, onEnd, onEndParam);

    public static void LocalRotateTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(target, TweenType.LocalRotate, to, time, ease, delay, onEnd, onEndParam);

    public static void ColorTo(Image image, Color to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(image.SceneObject, TweenType.ImageColor, to, time, ease, delay, onEnd, onEndParam);

    public static void ColorTo(Label label, Color to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(label.SceneObject, TweenType.TextColor, to, time, ease, delay, onEnd, onEndParam);

    public static void AlphaTo(CanvasGroup group, float to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
        Play(group.SceneObject, TweenType.Alpha, to, time, ease, delay, onEnd, onEndParam);

    public static void Custom(
        SceneObject target,
        TweenValue to,
        float time,
        TweenInit init,
        TweenUpdate update,
        Ease ease,
        float delay = 0,
        OnTweenEnd? onEnd = null,
        object? onEndParam = null)
    {
        var record = AddTweenInternal(target, TweenType.None, to, time, ease, delay, onEnd, onEndParam);
        (record.Init, record.Update) = (init, update);
        Play(record);
    }

    /// <summary>Calls back later; never when no component drives the tweens.</summary>
    public static void WaitFor(float time, OnTweenEnd onEnd, object? onEndParam = null)
    {
        if (Instance is { } instance)
        {
            Play(instance.SceneObject, TweenType.None, 0, time, DEFAULT_EASE, 0, onEnd, onEndParam);
        }
    }

    private static void Play(SceneObject target, TweenType type, TweenValue to, float time, Ease ease, float delay, OnTweenEnd? onEnd, object? onEndParam) =>
        Play(AddTweenInternal(target, type, to, time, ease, delay, onEnd, onEndParam));

    private static void Play(Tween record)
    {
        if (!ActivateTween(record))
        {
            Recycle(record);
        }
    }

    private static TweenType OnCanvas(SceneObject target, TweenType rectangle, TweenType other) => target.Transform is CanvasRect ? rectangle : other;
}
