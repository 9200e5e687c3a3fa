using Spirefold.Engine;

namespace Spirefold;

/// <summary>How one side of a piece changes while it appears or goes.</summary>
public sealed class AccentAnimCurve : DataAsset
{
    public enum TransformAndAxis
    {
        /// <summary>Added to its height.</summary>
        PositionY = 0,

        /// <summary>Times its size.</summary>
        ScaleAll = 1,
    }

    [Authored]
    public TransformAndAxis TransformAxis { get; set; } = TransformAndAxis.ScaleAll;

    /// <summary>Over 0..1 of the duration.</summary>
    [Authored]
    public Curve? Curve { get; set; } = Curve.Line(0, 0, 1, 1);

    /// <summary>Seconds.</summary>
    [Authored]
    public float Duration { get; set; } = 0.5f;

    /// <summary>Puts a piece where it is after so many seconds.</summary>
    internal void Pose(Transform piece, in LocalPose rest, float time)
    {
        if (Curve is null)
        {
            return;
        }

        var value = Curve.Evaluate(time / Duration);
        if (TransformAxis == TransformAndAxis.PositionY)
        {
            piece.LocalPosition = rest.Position with { Y = rest.Position.Y + value };
        }
        else
        {
            piece.LocalScale = rest.Scale * value;
        }
    }
}
