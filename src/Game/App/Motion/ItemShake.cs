using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A wiggle that grows to its full size.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ItemShake : Component
{
    private float intro;
    private float cycle;
    private float phase;
    private bool isShaking;

    [Authored] public float IntroSpeed { get; set; } = 7;

    [Authored] public float CurveRadians { get; set; } = 10;

    [Authored] public float WiggleDegrees { get; set; } = 12.5f;

    /// <summary>Begins it anew, or ends it.</summary>
    public void Reset(bool enabled) => (isShaking, intro, cycle) = (enabled, 0, 0);

    protected override void OnAwake() => phase = SharedRandom.Float(0, 3);

    protected override void OnUpdate()
    {
        if (isShaking)
        {
            intro = Math.Clamp(intro + (Clock.Delta * IntroSpeed), 0, 1);
            Transform.LocalEulerAngles = new Vector3(0, 0, MathF.Sin((cycle * CurveRadians) + phase) * WiggleDegrees * intro);
            cycle += Clock.Delta;
        }
    }
}
