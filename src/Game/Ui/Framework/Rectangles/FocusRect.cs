using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A frame that fades in around a rectangle, wherever that lies, and out again.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class FocusRect : Component
{
    private const float SameAlpha = 0.0001f;

    private static readonly PerHost<FocusRect?> instance = new(static () => null);

    private Action? callback;
    private float duration;
    private float targetAlpha;
    private CanvasRect? target;
    private CanvasGroup canvasGroup = null!;

    /// <summary>The one that awoke last.</summary>
    public static FocusRect? Instance => instance.Value;

    /// <summary>What an earlier call waits for counts as done.</summary>
    public void Focus(CanvasRect target, float duration, Action? callback)
    {
        (this.target, this.duration) = (target, duration);
        Fade(1, callback);
    }

    public void Hide(Action? callback) => Fade(0, callback);

    protected override void OnAwake()
    {
        instance.Value = this;
        canvasGroup = SceneObject.Get<CanvasGroup>()!;
    }

    protected override void OnUpdate()
    {
        if (target != null)
        {
            Frame(target);
        }

        var way = targetAlpha - canvasGroup.Alpha;
        if (MathF.Abs(way) > SameAlpha)
        {
            var step = duration > 0 ? MathF.Min(Clock.Delta / duration, 1) : 1;
            canvasGroup.Alpha += Math.Clamp(way, -step, step);
            return;
        }

        canvasGroup.Alpha = targetAlpha;
        Enabled = false;
        FinishCallback();
    }

    private void Fade(float alpha, Action? next)
    {
        FinishCallback();
        (callback, targetAlpha, Enabled) = (next, alpha, true);
    }

    // It may ask for the next focus itself.
    private void FinishCallback()
    {
        var finished = callback;
        callback = null;
        finished?.Invoke();
    }

    private void Frame(CanvasRect around)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        around.GetWorldCorners(corners);
        var parent = Transform.Parent!;
        var (low, high) = (parent.ToLocal(corners[0]), parent.ToLocal(corners[2]));
        var rect = (CanvasRect)Transform;
        rect.SizeDelta = new Vector2(high.X - low.X, high.Y - low.Y);
        rect.AnchoredPosition = new Vector2(low.X, low.Y);
    }
}
