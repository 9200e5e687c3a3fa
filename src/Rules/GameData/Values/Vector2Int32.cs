/*
 * Holds a pair of whole numbers with addition, subtraction, squared length and a
 * culture-independent text form.
 */
using System.Globalization;

namespace Spirefold;

/// <summary>A place in a plain grid.</summary>
public readonly record struct Vector2Int32(int X, int Y)
{
    public static readonly Vector2Int32 Zero;

    public static Vector2Int32 operator +(Vector2Int32 a, Vector2Int32 b) => new(a.X + b.X, a.Y + b.Y);

    public static Vector2Int32 operator -(Vector2Int32 a, Vector2Int32 b) => new(a.X - b.X, a.Y - b.Y);

    /// <summary>
    /// Compare it with a squared distance: 3, 4 gives 25, not 5.
    /// </summary>
    public int GetLengthSquared() => (X * X) + (Y * Y);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X}, {Y}");
}
