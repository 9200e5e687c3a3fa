using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models.Games;

/// <summary>Round about their middle, so that they can roll.</summary>
internal static class Balls
{
    private static readonly Paint Ink = 0x2F4257;

    /// <summary>Twelve dark patches, twenty white ones.</summary>
    public static void Football(this MeshKit place, float radius)
    {
        var corners = Icosahedron();
        foreach (var corner in corners)
        {
            Patch(place, radius, [.. corners.Where(c => Near(c, corner)).Select(c => Third(corner, c))], Ink);
        }

        for (var a = 0; a < corners.Length; a++)
        {
            for (var b = a + 1; b < corners.Length; b++)
            {
                for (var c = b + 1; c < corners.Length; c++)
                {
                    var (p, q, r) = (corners[a], corners[b], corners[c]);
                    if (Near(p, q) && Near(q, r) && Near(p, r))
                    {
                        Patch(place, radius, [Third(p, q), Third(q, p), Third(q, r), Third(r, q), Third(r, p), Third(p, r)], 0xFFFFFF);
                    }
                }
            }
        }
    }

    /// <summary>Orange, with dark seams: two circles that cross, and two that bend away from them.</summary>
    public static void Basketball(this MeshKit place, float radius)
    {
        const int Rows = 24;
        const int Columns = 48;
        for (var row = 0; row < Rows; row++)
        {
            for (var column = 0; column < Columns; column++)
            {
                var (a, b, c, d) = (At(row, column), At(row, column + 1), At(row + 1, column + 1), At(row + 1, column));
                var middle = Vector3.Normalize(a + b + c + d);
                var isSeam = MathF.Abs(middle.X) < 0.075f || MathF.Abs(middle.Y) < 0.075f || MathF.Abs(MathF.Abs(middle.Z) - 0.5f - (0.35f * middle.X * middle.X)) < 0.075f;
                place.Face(isSeam ? 0x5A3426u : 0xE8823Cu, a * radius, c * radius, b * radius);
                place.Face(isSeam ? 0x5A3426u : 0xE8823Cu, a * radius, d * radius, c * radius);
            }
        }

        static Vector3 At(int row, int column)
        {
            var (sin, cos) = MathF.SinCos(row * MathF.PI / Rows);
            var (side, front) = MathF.SinCos(column * MathF.Tau / Columns);
            return new(side * sin, cos, front * sin);
        }
    }

    private static Vector3[] Icosahedron()
    {
        var golden = (1 + MathF.Sqrt(5)) / 2;
        return
        [
            .. from one in (float[])[-1, 1]
               from other in (float[])[-golden, golden]
               from corner in (Vector3[])[new(0, one, other), new(one, other, 0), new(other, 0, one)]
               select corner,
        ];
    }

    private static void Patch(MeshKit place, float radius, Vector3[] points, Paint paint)
    {
        var middle = points.Aggregate(Vector3.Zero, static (sum, p) => sum + p) / points.Length;
        var axis = Vector3.Normalize(middle);
        var side = Vector3.Normalize(points[0] - middle);
        var other = Vector3.Cross(axis, side);
        var ordered = points.OrderBy(p => MathF.Atan2(Vector3.Dot(p - middle, other), Vector3.Dot(p - middle, side))).ToArray();
        for (var i = 0; i < ordered.Length; i++)
        {
            var (a, b) = (ordered[i], ordered[(i + 1) % ordered.Length]);
            place.Face(paint, Out(middle), Out(a), Out((a + b) / 2));
            place.Face(paint, Out(middle), Out((a + b) / 2), Out(b));
        }

        Vector3 Out(Vector3 point) => Vector3.Normalize(point) * radius;
    }

    private static bool Near(Vector3 a, Vector3 b) => MathF.Abs(Vector3.Distance(a, b) - 2) < 0.01f;

    private static Vector3 Third(Vector3 a, Vector3 b) => a + ((b - a) / 3);
}
