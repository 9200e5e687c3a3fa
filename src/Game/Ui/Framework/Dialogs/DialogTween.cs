using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A dialog that slides in from beyond the edge of the screen, and back.</summary>
public sealed class DialogTween : DialogBase
{
    private static readonly PerHost<Action<DialogBase>?> opening = new(static () => null);
    private static readonly PerHost<Action<DialogBase>?> closing = new(static () => null);

    private QTween.Sequence? tweenSequence;

    public enum eTweenDirection
    {
        Up,
        Down,
        Left,
        Right,
    }

    public static event Action<DialogBase>? Opening
    {
        add => opening.Value += value;
        remove => opening.Value -= value;
    }

    public static event Action<DialogBase>? Closing
    {
        add => closing.Value += value;
        remove => closing.Value -= value;
    }

    /// <summary>It has arrived.</summary>
    public event Action? Opened;

    /// <summary>The way that it goes while it opens.</summary>
    [Authored] public eTweenDirection TweenDirection { get; set; }

    [Authored] public QTween.Ease EaseInType { get; set; } = QTween.Ease.EaseOutQuad;

    [Authored] public float InSeconds { get; set; } = 0.5f;

    [Authored] public QTween.Ease EaseOutType { get; set; } = QTween.Ease.EaseInQuad;

    [Authored] public float OutSeconds { get; set; } = 0.5f;

    private CanvasRect Rect => (CanvasRect)Transform;

    // A whole screen away, whatever that measures now: nothing of the largest dialog is seen there.
    private Vector2 OffScreenPosition
    {
        get
        {
            var screen = Rect.Canvas?.Rect.Size ?? new Vector2(2 * 1200);
            return TweenDirection switch
            {
                eTweenDirection.Up => new(0, -screen.Y),
                eTweenDirection.Down => new(0, screen.Y),
                eTweenDirection.Left => new(screen.X, 0),
                _ => new(-screen.X, 0),
            };
        }
    }

    public override void HideImmediate()
    {
        tweenSequence?.Reset();
        Rect.AnchoredPosition = OffScreenPosition;
        SceneObject.Active = false;
    }

    public override void Show(Action? callbackWhenVisible)
    {
        opening.Value?.Invoke(this);
        SceneObject.Active = true;
        Move(Vector2.Zero, InSeconds, EaseInType, () =>
        {
            Opened?.Invoke();
            callbackWhenVisible?.Invoke();
        });
    }

    public override void Hide(Action? callbackWhenHidden)
    {
        if (!SceneObject.ActiveInHierarchy)
        {
            callbackWhenHidden?.Invoke();
            return;
        }

        closing.Value?.Invoke(this);
        Move(OffScreenPosition, OutSeconds, EaseOutType, () =>
        {
            SceneObject.Active = false;
            callbackWhenHidden?.Invoke();
        });
    }

    // From where it is now: half the way takes half the time. It ends in any case, or a screen would stay for ever.
    private void Move(Vector2 target, float duration, QTween.Ease ease, Action whenThere)
    {
        tweenSequence ??= QTween.CreateSequence();
        tweenSequence.Reset();
        var share = Vector2.Distance(target, Rect.AnchoredPosition) / OffScreenPosition.Length();
        if (QTween.Instance is null || share == 0)
        {
            Rect.AnchoredPosition = target;
            whenThere();
            return;
        }

        tweenSequence.SetOnInterrupt(_ => whenThere());
        tweenSequence.LocalMoveTo(SceneObject, new Vector3(target, 0), share * duration, ease, onEnd: _ => whenThere());
    }
}
