using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A rectangle with y growing upwards: (X, Y) is its lower left corner.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float XMax => X + Width;

    public float YMax => Y + Height;

    public Vector2 Position => new(X, Y);

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => new(X + (Width / 2), Y + (Height / 2));

    public static Rect FromCorners(Vector2 lowerLeft, Vector2 upperRight) =>
        new(lowerLeft.X, lowerLeft.Y, upperRight.X - lowerLeft.X, upperRight.Y - lowerLeft.Y);

    public bool Overlaps(in Rect other) => X < other.XMax && other.X < XMax && Y < other.YMax && other.Y < YMax;

    /// <summary>The smallest that holds both.</summary>
    public Rect Including(in Rect other) =>
        FromCorners(Vector2.Min(Position, other.Position), Vector2.Max(new Vector2(XMax, YMax), new Vector2(other.XMax, other.YMax)));

    /// <summary>The upper and right edges are outside.</summary>
    public bool Contains(Vector2 point) => point.X >= X && point.X < XMax && point.Y >= Y && point.Y < YMax;
}
