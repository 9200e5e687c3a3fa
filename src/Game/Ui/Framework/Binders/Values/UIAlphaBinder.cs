using Spirefold.Engine;

namespace Spirefold;

/// <summary>How opaque a graphic or a whole group is, at once or in a fade.</summary>
public sealed class UIAlphaBinder : UIValueBinder
{
    private const float Invisible = 0.001f;

    private float lastAlpha = -1;
    private QTween.Sequence? tweenSequence;

    /// <summary>Without a graphic and a group, those of the same object.</summary>
    [Authored] public Graphic? TargetGraphic { get; set; }

    [Authored] public CanvasGroup? TargetCanvas { get; set; }

    [Authored] public float Scale { get; set; } = 1;

    [Authored] public float Offset { get; set; }

    [Authored] public float Duration { get; set; }

    /// <summary>The object is switched off while nothing of it is seen.</summary>
    [Authored] public bool DisableWhenTransparent { get; set; }

    /// <summary>What was switched off is there at once.</summary>
    [Authored] public bool SnapOn { get; set; }

    private float Alpha
    {
        get => TargetGraphic != null ? TargetGraphic.Color.A : TargetCanvas!.Alpha;
        set
        {
            if (TargetGraphic != null)
            {
                TargetGraphic.Color = TargetGraphic.Color.WithAlpha(value);
            }

            if (TargetCanvas != null)
            {
                TargetCanvas.Alpha = value;
            }
        }
    }

    protected override void Show(object value)
    {
        if (TargetGraphic == null && TargetCanvas == null)
        {
            (TargetGraphic, TargetCanvas) = (SceneObject.Get<Graphic>(), SceneObject.Get<CanvasGroup>());
        }

        if (value is not float number || (TargetGraphic == null && TargetCanvas == null))
        {
            return;
        }

        var alpha = Math.Clamp(Offset + (Scale * number), 0, 1);
        if (alpha == lastAlpha)
        {
            return;
        }

        lastAlpha = alpha;
        if (Duration <= 0 || (SnapOn && DisableWhenTransparent && !SceneObject.Active))
        {
            tweenSequence?.Reset();
            Alpha = alpha;
            SwitchOff(alpha);
        }
        else
        {
            SceneObject.Active = true;
            new TweenHelper(SceneObject).LinearTweenFloat(ref tweenSequence, alpha, Alpha, Duration, a => Alpha = a, () => SwitchOff(alpha));
        }
    }

    private void SwitchOff(float alpha)
    {
        if (DisableWhenTransparent)
        {
            SceneObject.Active = alpha > Invisible;
        }
    }
}
