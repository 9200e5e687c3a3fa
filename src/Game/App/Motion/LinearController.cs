using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Moves an object from one value to another, again and again.</summary>
public sealed class LinearController : Component
{
    private const float ShortestCycle = 0.0001f;

    private float phase;
    private float cycle;

    [Authored] public MotionTarget ControllerType { get; set; } = MotionTarget.ROTATION;

    [Authored] public Vector3 StartValue { get; set; }

    [Authored] public Vector3 StopValue { get; set; }

    /// <summary>Seconds for the whole way, between these two.</summary>
    [Authored] public float MinSpeedSeconds { get; set; }

    [Authored] public float MaxSpeedSeconds { get; set; }

    [Authored] public float MinStartPercent { get; set; }

    [Authored] public float MaxStartPercent { get; set; }

    protected override void OnStart()
    {
        phase = SharedRandom.Float(MinStartPercent, MaxStartPercent);
        cycle = Math.Max(ShortestCycle, SharedRandom.Float(MinSpeedSeconds, MaxSpeedSeconds));
    }

    protected override void OnUpdate()
    {
        phase += Clock.Delta / cycle;
        phase = phase > 1 ? phase % 1 : phase;
        var value = StartValue + ((StopValue - StartValue) * Math.Clamp(phase, 0, 1));
        switch (ControllerType)
        {
            case MotionTarget.TRANSLATION:
                Transform.LocalPosition = value;
                break;
            case MotionTarget.ROTATION:
                Transform.LocalEulerAngles = value;
                break;
            case MotionTarget.SCALE:
                Transform.LocalScale = value;
                break;
        }
    }
}
