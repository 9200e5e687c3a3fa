using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>An ornament that swings to and fro for ever.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class BounceController : Component
{
    private float phase;
    private float secondsPerRound;

    public enum ControllerType
    {
        TRANSLATION = 0,
        ROTATION = 1,
        SCALE = 2,
    }

    [Authored] public ControllerType controllerType = ControllerType.ROTATION;
    [Authored] public Vector3 StartValue;
    [Authored] public Vector3 StopValue;

    /// <summary>How long a swing takes, there and back.</summary>
    [Authored] public float MinSpeedSeconds;

    [Authored] public float MaxSpeedSeconds;

    /// <summary>Where in its swing it begins, 0..1.</summary>
    [Authored] public float MinStartPercent;

    [Authored] public float MaxStartPercent;

    protected override void OnStart()
    {
        phase = SharedRandom.Float(MinStartPercent, MaxStartPercent);
        secondsPerRound = MathF.Max(0.0001f, SharedRandom.Float(MinSpeedSeconds, MaxSpeedSeconds));
    }

    protected override void OnUpdate()
    {
        phase += Clock.Delta / secondsPerRound;
        if (phase > 1)
        {
            phase -= MathF.Ceiling(phase) - 1;
        }

        var value = Vector3.Lerp(StartValue, StopValue, Math.Clamp(4 * phase * (1 - phase), 0, 1));
        switch (controllerType)
        {
            case ControllerType.TRANSLATION:
                Transform.LocalPosition = value;
                break;
            case ControllerType.ROTATION:
                Transform.LocalEulerAngles = value;
                break;
            case ControllerType.SCALE:
                Transform.LocalScale = value;
                break;
        }
    }
}
