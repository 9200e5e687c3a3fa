/*
 * Clips the triangles of a finished mesh against straight lines, so that only the filled part of
 * an area remains. Apply takes the triangles out, empties the mesh and writes back what Keep
 * leaves of each. A straight fill needs one line from Edge, a clockwise one needs one or two
 * wedges around the centre.
 */
using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Cuts a mesh down to the filled part of its area.</summary>
internal readonly struct ImageFill(Rect area, FillDirection direction, float amount)
{
    public void Apply(CanvasMesh mesh)
    {
        var triangles = new List<CanvasVertex>();
        mesh.CopyTriangles(triangles);
        mesh.Clear();
        if (direction != FillDirection.Clockwise)
        {
            Keep(mesh, triangles, Edge());
            return;
        }

        // Behind the hand lies its left, as it runs clockwise from the top.
        var (sin, cos) = MathF.SinCos(amount * MathF.Tau);
        // At 0.25 the hand points right and its left side is up, so with the right half the upper
        // right quarter stays.
        var hand = Through(area.Center, new Vector2(-cos, sin));
        var rightHalf = Through(area.Center, Vector2.UnitX);
        if (amount <= 0.5f)
        {
            Keep(mesh, triangles, rightHalf, hand);
        }
        else
        {
            // Half planes together can only cut out a wedge of up to half a turn. Past that the
            // right half stays whole and the left half is cut by the hand in a second pass, which
            // adds to the same mesh.
            Keep(mesh, triangles, rightHalf);
            Keep(mesh, triangles, Through(area.Center, -Vector2.UnitX), hand);
        }
    }

    /// <summary>
    /// The offset makes Side 0 on the line and positive on the inward side: inward (1, 0) through x
    /// = 50 gives 20 at x = 70 and -20 at x = 30.
    /// </summary>
    private static Vector3 Through(Vector2 point, Vector2 inward) => new(inward, -Vector2.Dot(inward, point));

    private static float Side(Vector3 line, CanvasVertex vertex) => (line.X * vertex.Position.X) + (line.Y * vertex.Position.Y) + line.Z;

    // Lines are (x, y, offset) of the half plane that stays.
    private static void Keep(CanvasMesh mesh, List<CanvasVertex> triangles, params ReadOnlySpan<Vector3> lines)
    {
        var (corners, kept) = (new List<CanvasVertex>(), new List<CanvasVertex>());
        for (var i = 0; i < triangles.Count; i += 3)
        {
            corners.Clear();
            corners.AddRange(triangles[i], triangles[i + 1], triangles[i + 2]);
            foreach (var line in lines)
            {
                // Each line walks round the polygon that the line before it left, keeping inner
                // corners and adding one where an edge crosses. If nothing is left, the later
                // lines have nothing to walk.
                kept.Clear();
                for (var c = 0; c < corners.Count; c++)
                {
                    var (from, to) = (corners[c], corners[(c + 1) % corners.Count]);
                    var (sideFrom, sideTo) = (Side(line, from), Side(line, to));
                    if (sideFrom >= 0)
                    {
                        kept.Add(from);
                    }

                    if (sideFrom >= 0 != sideTo >= 0)
                    {
                        // The sides differ in sign here, so the divisor can't be 0. From 20 to -20
                        // the new corner lies at 20 / 40, halfway.
                        kept.Add(CanvasVertex.Between(from, to, sideFrom / (sideFrom - sideTo)));
                    }
                }

                (corners, kept) = (kept, corners);
            }

            AddFan(mesh, corners);
        }
    }

    /// <summary>
    /// Clipping a triangle leaves a convex polygon, so a fan from its first corner covers it: five
    /// corners give three triangles, fewer than three give none.
    /// </summary>
    private static void AddFan(CanvasMesh mesh, List<CanvasVertex> corners)
    {
        var first = mesh.VertexCount;
        foreach (var corner in corners)
        {
            mesh.Add(corner);
        }

        for (var i = 2; i < corners.Count; i++)
        {
            mesh.AddTriangle(first, first + i - 1, first + i);
        }
    }

    private Vector3 Edge()
    {
        // For a width of 200 from x = 0 and an amount of 0.25, filling from the left keeps x up to
        // 50, and from the right x from 150.
        var point = area.Position + (area.Size * amount);
        var opposite = area.Position + (area.Size * (1 - amount));
        return direction switch
        {
            FillDirection.LeftToRight => Through(point, -Vector2.UnitX),
            FillDirection.RightToLeft => Through(opposite, Vector2.UnitX),
            FillDirection.BottomToTop => Through(point, -Vector2.UnitY),
            _ => Through(opposite, Vector2.UnitY),
        };
    }
}
