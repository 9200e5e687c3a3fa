using System.Numerics;

namespace Spirefold;

/// <summary>A smooth curve from the second of its control points to the last but one, through all between them.</summary>
public sealed class CRSpline(ReadOnlySpan<Vector3> points)
{
    private readonly Vector3[] points = points.Length >= 4
        ? points.ToArray()
        : throw new ArgumentException("A curve needs four control points at least.", nameof(points));

    /// <summary>The point at 0..1 of the curve; every section takes an equal share.</summary>
    public Vector3 Interp(float t)
    {
        var sections = points.Length - 3;
        var i = Math.Min((int)MathF.Floor(t * sections), sections - 1);
        var u = (t * sections) - i;
        var (a, b, c, d) = (points[i], points[i + 1], points[i + 2], points[i + 3]);
        return 0.5f * (((-a + (3 * b) - (3 * c) + d) * (u * u * u))
            + (((2 * a) - (5 * b) + (4 * c) - d) * (u * u))
            + ((-a + c) * u)
            + (2 * b));
    }
}
