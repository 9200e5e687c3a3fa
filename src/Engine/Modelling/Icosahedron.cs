/*
 * Works out the corners from which MeshKit.Ball builds its faces: three entries in a row are one
 * triangle, which Ball scales, dents and lifts by the radius. Make places the solid of twenty
 * triangles, Split refines it, and MakeStump gives the crude shape for the farthest view. The
 * arrays are filled once, in the order the properties are written, so Coarse has to stay above
 * Fine, which reads it.
 */
using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Balls of radius 1 as loose triangles, clockwise from outside.</summary>
internal static class Icosahedron
{
    /// <summary>10 triangles, without an underside; its top is flat, or it would look like a tent.</summary>
    public static Vector3[] Stump { get; } = MakeStump();

    /// <summary>20 triangles.</summary>
    public static Vector3[] Coarse { get; } = Make();

    /// <summary>80 triangles.</summary>
    public static Vector3[] Fine { get; } = Split(Coarse);

    private static Vector3[] MakeStump()
    {
        const int Sides = 4;
        Span<Vector3> upper = stackalloc Vector3[Sides], lower = stackalloc Vector3[Sides];
        for (var i = 0; i < Sides; i++)
        {
            // The lower ring is turned by half a step, 45 degrees, so each side of the top joins
            // it by two triangles: 2 + 4 * 2 = 10. Corners lie about 1.02 and 1.06 from the
            // centre.
            var (here, between) = (MathF.SinCos(i * MathF.Tau / Sides), MathF.SinCos((i + 0.5f) * MathF.Tau / Sides));
            upper[i] = new Vector3(here.Sin * 0.66f, 0.78f, here.Cos * 0.66f);
            lower[i] = new Vector3(between.Sin, -0.35f, between.Cos);
        }

        List<Vector3> triangles = [upper[0], upper[1], upper[2], upper[0], upper[2], upper[3]];
        for (var i = 0; i < Sides; i++)
        {
            var next = (i + 1) % Sides;
            triangles.AddRange([upper[i], lower[i], upper[next], upper[next], lower[i], lower[next]]);
        }

        return [.. triangles];
    }

    private static Vector3[] Make()
    {
        var corners = new Vector3[12];
        corners[0] = Vector3.UnitY;
        corners[11] = -Vector3.UnitY;
        // Squared these are 1/5 and 4/5, which add up to 1, so both rings lie on the unit ball.
        var (height, radius) = (1 / MathF.Sqrt(5), 2 / MathF.Sqrt(5));
        for (var i = 0; i < 5; i++)
        {
            var (upper, lower) = (i * MathF.Tau / 5, (i + 0.5f) * MathF.Tau / 5);
            corners[1 + i] = new Vector3(MathF.Sin(upper) * radius, height, MathF.Cos(upper) * radius);
            corners[6 + i] = new Vector3(MathF.Sin(lower) * radius, -height, MathF.Cos(lower) * radius);
        }

        var triangles = new List<Vector3>();
        for (var i = 0; i < 5; i++)
        {
            var next = (i + 1) % 5;
            triangles.AddRange([corners[0], corners[1 + i], corners[1 + next]]);
            triangles.AddRange([corners[1 + i], corners[6 + i], corners[1 + next]]);
            triangles.AddRange([corners[1 + next], corners[6 + i], corners[6 + next]]);
            triangles.AddRange([corners[6 + i], corners[11], corners[6 + next]]);
        }

        return [.. triangles];
    }

    private static Vector3[] Split(Vector3[] triangles)
    {
        var finer = new List<Vector3>();
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            // Normalizing pushes the middles of the edges out onto the ball. Neighbours get the
            // same middle from a shared edge, so no gaps open.
            var (ab, bc, ca) = (Vector3.Normalize(a + b), Vector3.Normalize(b + c), Vector3.Normalize(c + a));
            finer.AddRange([a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca]);
        }

        return [.. finer];
    }
}
