using Spirefold.Engine;

namespace Spirefold;

/// <summary>How a reward flies. Each curve is stretched over the whole flight.</summary>
public sealed record DooberMotionParameters
{
    /// <summary>How much of the way is done; its length is that of the flight. Without one the icon is there at once.</summary>
    public Curve? PositionCurve { get; init; }

    public Curve? ScaleCurve { get; init; }

    public Curve? AlphaCurve { get; init; }

    /// <summary>Points that the way leads by.</summary>
    public DooberControlPoint[] ControlPoints { get; init; } = [];

    /// <summary>Which way the icon leaves and arrives.</summary>
    public PushType PushTowardAxes { get; init; }

    public float Duration => PositionCurve?.Duration ?? 0;

    public bool HasPositionCurve => PositionCurve?.Keys.Length > 1;

    public enum PushType
    {
        NONE = 0,

        /// <summary>Along the axis that is the nearer one.</summary>
        NATURAL = 1,

        X = 2,
        Y = 3,
    }
}

/// <summary>A place beside the straight way, picked anew for each flight.</summary>
/// <param name="MinDistance">Its share of the way, from 0 to 1.</param>
/// <param name="MaxDistance">The same at most.</param>
/// <param name="MinMagnitude">How far aside it lies, in halves of the way; below 0 to the other side.</param>
/// <param name="MaxMagnitude">The same at most.</param>
public readonly record struct DooberControlPoint(float MinDistance, float MaxDistance, float MinMagnitude, float MaxMagnitude)
{
    public float Distance => SharedRandom.Float(MinDistance, MaxDistance);

    public float Magnitude => SharedRandom.Float(MinMagnitude, MaxMagnitude);
}
