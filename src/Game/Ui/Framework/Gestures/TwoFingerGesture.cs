using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>How two fingers lie to each other, and where.</summary>
internal sealed class TwoFingerGesture
{
    // The mouse turns by half a circle for each window height.
    private const float TurnOfScreen = MathF.PI;
    private const float MouseFingers = 100;

    /// <summary>Angle in radians, clockwise from the vertical and without a jump at half a circle, and distance in pixels.</summary>
    public readonly PointerEvent twistPinchData = new();

    /// <summary>The middle between the two.</summary>
    public readonly PointerEvent pseudoDragData = new();

    public TwoFingerGesture(Vector2 first, Vector2 second)
    {
        var way = first - second;
        twistPinchData.StartAt(new Vector2(MathF.Atan2(way.X, way.Y), way.Length()));
        pseudoDragData.StartAt((first + second) / 2);
    }

    /// <summary>Two fingers beside the mouse, one on either side.</summary>
    public static TwoFingerGesture OfMouse(Vector2 position)
    {
        var reach = new Vector2(0, MouseFingers);
        return new TwoFingerGesture(position + reach, position - reach);
    }

    public void Follow(Vector2 first, Vector2 second)
    {
        var way = first - second;
        var angle = MathF.Atan2(way.X, way.Y);
        var turn = MathF.IEEERemainder(angle - twistPinchData.Position.X, MathF.Tau);
        Move(twistPinchData, new Vector2(twistPinchData.Position.X + turn, way.Length()));
        Move(pseudoDragData, (first + second) / 2);
    }

    /// <summary>To the right it turns them against the clock, so that what is near goes with the mouse.</summary>
    public void FollowMouse(Vector2 position)
    {
        var angle = (pseudoDragData.PressPosition.X - position.X) / Screen.Height * TurnOfScreen;
        var reach = new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * MouseFingers;
        Follow(position + reach, position - reach);
    }

    // These count backwards: from where they are to where they were.
    private static void Move(PointerEvent data, Vector2 position)
    {
        data.Delta = data.Position - position;
        data.Position = position;
    }
}
