using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class VectorUtil
{
    /// <summary>The smallest rectangle that holds both.</summary>
    public static Rect RectUnion(Rect r1, Rect r2) => Rect.FromCorners(
        Vector2.Min(r1.Position, r2.Position),
        Vector2.Max(new Vector2(r1.XMax, r1.YMax), new Vector2(r2.XMax, r2.YMax)));

    /// <summary>From the nearest corner on the point's side to the point; zero from within.</summary>
    public static Vector2 RectToPoint(Rect rect, Vector2 point) => rect.Contains(point)
        ? Vector2.Zero
        : point - new Vector2(point.X <= rect.X ? rect.X : rect.XMax, point.Y <= rect.Y ? rect.Y : rect.YMax);

    /// <summary>A place on the way through the points: 1.5 lies halfway between the second and the third.</summary>
    public static Vector2 LerpListClamp(IReadOnlyList<Vector2> list, float t)
    {
        if (list.Count == 0)
        {
            return Vector2.Zero;
        }

        var before = Math.Min((int)t, list.Count - 1);
        return before == list.Count - 1 ? list[before] : Vector2.Lerp(list[before], list[before + 1], t - before);
    }
}
