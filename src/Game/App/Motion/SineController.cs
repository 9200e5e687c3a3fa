using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What an oscillator drives.</summary>
public enum MotionTarget
{
    TRANSLATION = 0,
    ROTATION = 1,
    SCALE = 2,

    /// <summary>Nothing: others take its value.</summary>
    NONE = 3,
}

/// <summary>Swings an object to and fro, each axis at a pace of its own.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class SineController : Component
{
    private Vector3 times;
    private Vector3 shares;
    private Vector3 frequencies;
    private Vector3? value;

    /// <summary>Its value is added.</summary>
    [Authored] public SineController? AddReference { get; set; }

    /// <summary>Its value is multiplied with the sum.</summary>
    [Authored] public SineController? MulReference { get; set; }

    [Authored] public MotionTarget ControllerType { get; set; } = MotionTarget.NONE;

    [Authored] public Vector2 MinMaxValues { get; set; }

    [Authored] public Vector2 MinMaxFrequencyHz { get; set; }

    [Authored] public Vector2 MinMaxTimeOffsetSeconds { get; set; }

    [Authored] public bool AxisX { get; set; }

    [Authored] public bool AxisY { get; set; }

    [Authored] public bool AxisZ { get; set; }

    public Vector3 Value => value ??= Measure();

    protected override void OnEnable()
    {
        var (earliest, latest) = (MinMaxTimeOffsetSeconds.X, MinMaxTimeOffsetSeconds.Y);
        times = new Vector3(SharedRandom.Float(earliest, latest), SharedRandom.Float(earliest, latest), SharedRandom.Float(earliest, latest));
        shares = new Vector3(SharedRandom.Float(), SharedRandom.Float(), SharedRandom.Float());
    }

    protected override void OnUpdate()
    {
        frequencies = new Vector3(MinMaxFrequencyHz.X) + (shares * (MinMaxFrequencyHz.Y - MinMaxFrequencyHz.X));
        for (var axis = 0; axis < 3; axis++)
        {
            times[axis] += Clock.Delta;
            times[axis] = frequencies[axis] > 0 ? times[axis] % (1 / frequencies[axis]) : times[axis];
        }

        value = null;
    }

    protected override void OnLateUpdate()
    {
        switch (ControllerType)
        {
            case MotionTarget.TRANSLATION:
                Transform.LocalPosition = Drive(Transform.LocalPosition);
                break;
            case MotionTarget.ROTATION:
                Transform.LocalEulerAngles = Drive(Transform.LocalEulerAngles);
                break;
            case MotionTarget.SCALE:
                Transform.LocalScale = Drive(Transform.LocalScale);
                break;
        }
    }

    private Vector3 Drive(Vector3 now) => new(AxisX ? Value.X : now.X, AxisY ? Value.Y : now.Y, AxisZ ? Value.Z : now.Z);

    private Vector3 Measure()
    {
        var (middle, reach) = ((MinMaxValues.X + MinMaxValues.Y) / 2, (MinMaxValues.Y - MinMaxValues.X) / 2);
        var angles = times * frequencies * MathF.Tau;
        var sum = new Vector3(middle) + (reach * new Vector3(MathF.Sin(angles.X), MathF.Sin(angles.Y), MathF.Sin(angles.Z)));
        return (sum + (AddReference?.Value ?? Vector3.Zero)) * (MulReference?.Value ?? Vector3.One);
    }
}
