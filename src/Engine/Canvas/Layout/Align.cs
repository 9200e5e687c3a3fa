using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Where something lies in a larger box.</summary>
public enum Align
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

public static class Alignment
{
    /// <summary>The point of the box, 0..1 from its lower left; an anchor and a pivot for what lies there.</summary>
    public static Vector2 Point(this Align align) => new((int)align % 3 / 2f, 1 - ((int)align / 3 / 2f));
}
