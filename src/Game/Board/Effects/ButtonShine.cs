using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A gleam that runs over a button now and then.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ButtonShine : Component
{
    /// <summary>How far beyond the button it begins and ends.</summary>
    [Authored] public float XPosPadding { get; set; } = 50;

    /// <summary>Seconds that it takes to cross.</summary>
    [Authored] public float Duration { get; set; } = 1;

    [Authored] public Curve Curve { get; set; } = Curve.Line(0, 0, 1, 1);

    [Authored] public float MinDelaySeconds { get; set; } = 0.5f;

    [Authored] public float MaxDelaySeconds { get; set; } = 2;

    protected override void OnEnable() => StartRoutine(Sweep());

    protected override void OnDisable() => StopAllRoutines();

    private IEnumerator Sweep()
    {
        var rect = (CanvasRect)Transform;
        while (true)
        {
            var end = ((rect.Parent as CanvasRect)?.Width / 2 ?? 0) + XPosPadding;
            Place(-end);
            yield return Wait.Seconds(SharedRandom.Float(MinDelaySeconds, MaxDelaySeconds));
            for (var time = 0f; time < Duration; time += Clock.Delta)
            {
                Place(float.Lerp(-end, end, Curve.Evaluate(time / Duration)));
                yield return null;
            }
        }

        void Place(float x) => rect.AnchoredPosition = new Vector2(x, rect.AnchoredPosition.Y);
    }
}
