using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Closed contours that don't cross; a hole runs the other way round.</summary>
internal sealed record OutlinePart(bool Cuts)
{
    public List<List<Vector2>> Contours { get; } = [];

    /// <summary>Negative for a contour that runs clockwise.</summary>
    public static float Area(List<Vector2> contour)
    {
        var (area, last) = (0f, contour[^1]);
        foreach (var point in contour)
        {
            area += ((last.X * point.Y) - (point.X * last.Y)) / 2;
            last = point;
        }

        return area;
    }

    public static bool Contains(List<Vector2> contour, Vector2 point)
    {
        var (inside, last) = (false, contour[^1]);
        foreach (var next in contour)
        {
            if (next.Y > point.Y != last.Y > point.Y
                && point.X < next.X + ((last.X - next.X) * (point.Y - next.Y) / (last.Y - next.Y)))
            {
                inside = !inside;
            }

            last = next;
        }

        return inside;
    }
}
