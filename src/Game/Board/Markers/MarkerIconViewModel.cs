using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>An icon in a marker's bubble. It pops in whenever its amount changes, and can rise and fade in the end.</summary>
/// <remarks>Its movements run on the boot object, since the icon may be gone before they end.</remarks>
public abstract class MarkerIconViewModel : ViewModelBase
{
    private float loopTime;
    private float yHeight;
    private float iconAlpha = 1;
    private Routine? intro;

    // All over seconds.
    [Authored] public Curve ScaleInCurve { get; set; } = Curve.Constant(1);

    [Authored] public Curve YOut { get; set; } = Curve.Constant(0);

    [Authored] public Curve IconAlphaOut { get; set; } = Curve.Line(0, 1, 1, 0);

    /// <summary>How fast it rises and fades.</summary>
    [Authored] public float TimeScaleOut { get; set; } = 1;

    public float GetYHeight => yHeight;

    public float GetIconAlpha => iconAlpha;

    protected void Reset()
    {
        intro?.Stop();
        (yHeight, iconAlpha) = (0, 1);
    }

    protected void Pop()
    {
        loopTime = 0;
        intro = intro is { IsRunning: true } ? intro : GameComponent.Instance.StartRoutine(PopIn());
    }

    protected IEnumerator Rise()
    {
        var duration = MathF.Max(DurationOf(YOut), DurationOf(IconAlphaOut));
        for (var time = 0f; this != null && time < duration;)
        {
            time += Clock.Delta * TimeScaleOut;
            SetProperty(ref yHeight, YOut.Evaluate(time), nameof(GetYHeight));
            SetProperty(ref iconAlpha, IconAlphaOut.Evaluate(time), nameof(GetIconAlpha));
            yield return null;
        }
    }

    protected void Vanish() => SetProperty(ref iconAlpha, 0, nameof(GetIconAlpha));

    private static float DurationOf(Curve curve) => curve.Keys.Length == 0 ? 1 : curve.Duration;

    private IEnumerator PopIn()
    {
        while (this != null && loopTime < DurationOf(ScaleInCurve))
        {
            loopTime += Clock.Delta;
            Transform.LocalScale = new Vector3(ScaleInCurve.Evaluate(loopTime));
            yield return null;
        }

        if (this != null)
        {
            Transform.LocalScale = Vector3.One;
        }
    }
}
