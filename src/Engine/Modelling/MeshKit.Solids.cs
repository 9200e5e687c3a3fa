using System.Numerics;

namespace Spirefold.Engine;

public sealed partial class MeshKit
{
    private const float Hair = 0.003f;

    // Sides that are enough for a distant pillar.
    private const int RoundFromAfar = 6;

    /// <summary>For the rich form of what is plainer from afar; null where only the plain one is built.</summary>
    internal MeshKit? Fine => For(FaceUse.Near);

    internal MeshKit? Plain => For(FaceUse.Distant);

    /// <summary>A block, as a rule the start of a building: roofs, windows and doors go on its sides.</summary>
    /// <param name="bevel">Width of the slanted edges around the top and the upright corners.</param>
    public Block Box(float width, float height, float depth, Paint paint, float bevel = 0)
    {
        if (bevel > 0)
        {
            Fine?.BeveledBox(width, height, depth, paint, bevel);
            Plain?.Prism(height, paint, paint, Rectangle(width, depth));
        }
        else
        {
            Prism(height, paint, paint, Rectangle(width, depth));
        }

        return new Block(this, width, height, depth, paint);
    }

    /// <summary>An upright solid over a convex outline of x and z, clockwise seen from above.</summary>
    public void Prism(float height, Paint sides, Paint top, params ReadOnlySpan<Vector2> outline)
    {
        Span<Vector3> roof = stackalloc Vector3[outline.Length];
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            roof[i] = new Vector3(a.X, height, a.Y);
            Face(sides, new(b.X, 0, b.Y), new(b.X, height, b.Y), roof[i], new(a.X, 0, a.Y));
        }

        Face(top, roof);
    }

    /// <summary>A round pillar, a cone when the top is narrower. Few sides look carved.</summary>
    public void Cylinder(float radius, float height, Paint paint, int sides = 10, float? topRadius = null, Paint? top = null) =>
        Lathe(paint, sides, top, (radius, 0), (topRadius ?? radius, height));

    /// <summary>Turns a profile of radius and height about the upright axis, from the bottom up; it ends in a flat top, or in a point.</summary>
    public void Lathe(Paint paint, int sides, Paint? top = null, params ReadOnlySpan<(float Radius, float Y)> profile)
    {
        if (sides <= RoundFromAfar)
        {
            Turn(paint, sides, top, profile);
            return;
        }

        Fine?.Turn(paint, sides, top, profile);
        Plain?.Turn(paint, RoundFromAfar, top, profile);
    }

    private void Turn(Paint paint, int sides, Paint? top, ReadOnlySpan<(float Radius, float Y)> profile)
    {
        for (var ring = 0; ring + 1 < profile.Length; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                Face(
                    paint,
                    OnRing(profile[ring], side + 1, sides),
                    OnRing(profile[ring + 1], side + 1, sides),
                    OnRing(profile[ring + 1], side, sides),
                    OnRing(profile[ring], side, sides));
            }
        }

        Span<Vector3> lid = stackalloc Vector3[sides];
        for (var side = 0; side < sides; side++)
        {
            lid[side] = OnRing(profile[^1], side, sides);
        }

        Face(top ?? paint, lid);
    }

    /// <summary>A ball of triangles that stands on the ground.</summary>
    /// <param name="roughness">0..1: dents, as of a bush; the seed picks them.</param>
    public void Ball(float radius, Paint paint, float roughness = 0, int seed = 0, bool fine = false)
    {
        if (fine)
        {
            For(FaceUse.Near)?.Ball(radius, paint, roughness, seed, Icosahedron.Fine);
            For(FaceUse.Far)?.Ball(radius, paint, roughness, seed, Icosahedron.Coarse);
        }
        else
        {
            For(FaceUse.Near | FaceUse.Far)?.Ball(radius, paint, roughness, seed, Icosahedron.Coarse);
        }

        For(FaceUse.Farthest)?.Ball(radius * 1.1f, paint, 0, seed, Icosahedron.Stump);
    }

    /// <summary>The same place for some distances alone; null when nothing is to be seen from there.</summary>
    private MeshKit? For(FaceUse distances)
    {
        if (use == FaceUse.Never)
        {
            return distances.HasFlag(FaceUse.Near) ? this : null;
        }

        return (use & distances) == FaceUse.Never ? null : new MeshKit(this, use: use & distances);
    }

    private void Ball(float radius, Paint paint, float roughness, int seed, Vector3[] triangles)
    {
        Span<Vector3> corners = stackalloc Vector3[3];
        for (var i = 0; i < triangles.Length; i += 3)
        {
            for (var corner = 0; corner < 3; corner++)
            {
                var direction = triangles[i + corner];
                var dent = 1 + (roughness * (Noise(direction, seed) - 0.5f));
                corners[corner] = (direction * radius * dent) + new Vector3(0, radius, 0);
            }

            Face(paint, corners);
        }
    }

    /// <summary>A straight bar between two points.</summary>
    public void Beam(Vector3 from, Vector3 to, float thickness, Paint paint)
    {
        var direction = to - from;
        var turn = Matrix4x4.CreateFromQuaternion(Angles.LookRotation(direction));
        // Along the beam the box's depth runs forward from its start.
        var start = Matrix4x4.CreateTranslation(0, -thickness / 2, direction.Length() / 2);
        Moved(start * turn * Matrix4x4.CreateTranslation(from)).Closed(thickness, thickness, direction.Length(), paint);
    }

    /// <summary>A box with an underside, for what one sees from below or floats.</summary>
    public void Closed(float width, float height, float depth, Paint paint)
    {
        Box(width, height, depth, paint);
        var (x, z) = (width / 2, depth / 2);
        Face(paint, new(-x, 0, z), new(-x, 0, -z), new(x, 0, -z), new(x, 0, z));
    }

    /// <summary>A flat surface, a hair above what it lies on, cut into cells so that soft shade can fall on it.</summary>
    public void Ground(float width, float depth, Paint paint, int cells = 1)
    {
        const int CellsFromAfar = 2;
        if (cells <= CellsFromAfar)
        {
            Lay(width, depth, paint, cells);
            return;
        }

        Fine?.Lay(width, depth, paint, cells);
        Plain?.Lay(width, depth, paint, CellsFromAfar);
    }

    private void Lay(float width, float depth, Paint paint, int cells)
    {
        var (stepX, stepZ) = (width / cells, depth / cells);
        for (var row = 0; row < cells; row++)
        {
            for (var column = 0; column < cells; column++)
            {
                var (x, z) = ((column * stepX) - (width / 2), (row * stepZ) - (depth / 2));
                Face(paint, new(x, Hair, z), new(x, Hair, z + stepZ), new(x + stepX, Hair, z + stepZ), new(x + stepX, Hair, z));
            }
        }
    }

    /// <summary>A slope between two outlines of as many points, the upper at a height; and its top, when that has a paint.</summary>
    public void Slope(float height, Paint sides, Paint? top, ReadOnlySpan<Vector2> foot, ReadOnlySpan<Vector2> head)
    {
        Span<Vector3> lid = stackalloc Vector3[head.Length];
        for (var i = 0; i < head.Length; i++)
        {
            var next = (i + 1) % head.Length;
            lid[i] = new Vector3(head[i].X, height, head[i].Y);
            Face(sides, new(foot[next].X, 0, foot[next].Y), new(head[next].X, height, head[next].Y), lid[i], new(foot[i].X, 0, foot[i].Y));
        }

        if (top is { } paint)
        {
            Face(paint, lid);
        }
    }

    /// <summary>The outline of a rectangle with round corners, for <see cref="Prism"/> and <see cref="Slope"/>.</summary>
    /// <param name="steps">Pieces of each corner.</param>
    /// <param name="stretches">Pieces of each side.</param>
    public static Vector2[] RoundedOutline(float width, float depth, float radius, int steps = 6, int stretches = 1)
    {
        var half = new Vector2((width / 2) - radius, (depth / 2) - radius);
        Vector2 At(int corner, float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 2);
            return (half * new Vector2(corner % 4 < 2 ? -1 : 1, corner % 4 is 1 or 2 ? 1 : -1)) - (new Vector2(sin, cos) * radius);
        }

        var points = new List<Vector2>();
        for (var corner = 0; corner < 4; corner++)
        {
            for (var step = 0; step <= steps; step++)
            {
                points.Add(At(corner, corner + ((float)step / steps)));
            }

            var from = points[^1];
            for (var i = 1; i < stretches; i++)
            {
                points.Add(Vector2.Lerp(from, At(corner + 1, corner + 1), (float)i / stretches));
            }
        }

        return [.. points];
    }

    private static Vector2[] Rectangle(float width, float depth, float cut = 0)
    {
        var (x, z) = (width / 2, depth / 2);
        return cut == 0
            ? [new(-x, -z), new(-x, z), new(x, z), new(x, -z)]
            : [new(-x, -z + cut), new(-x, z - cut), new(-x + cut, z), new(x - cut, z), new(x, z - cut), new(x, -z + cut), new(x - cut, -z), new(-x + cut, -z)];
    }

    private static Vector3 OnRing((float Radius, float Y) ring, int side, int sides)
    {
        // Half a step on, so that a flat side, not an edge, looks to the front.
        var angle = (side + 0.5f) * MathF.Tau / sides;
        return new Vector3(MathF.Sin(angle) * ring.Radius, ring.Y, MathF.Cos(angle) * ring.Radius);
    }

    private static float Noise(Vector3 at, int seed)
    {
        var value = MathF.Sin(Vector3.Dot(at, new Vector3(12.9f, 78.2f, 37.7f)) + (seed * 3.7f)) * 437.5f;
        return value - MathF.Floor(value);
    }

    private void BeveledBox(float width, float height, float depth, Paint paint, float bevel)
    {
        var outer = Rectangle(width, depth, bevel);
        var inner = Rectangle(width - (2 * bevel), depth - (2 * bevel), bevel * 0.6f);
        var shoulder = height - bevel;
        for (var i = 0; i < outer.Length; i++)
        {
            var next = (i + 1) % outer.Length;
            var (a, b, c, d) = (outer[i], outer[next], inner[i], inner[next]);
            Face(paint, new(b.X, 0, b.Y), new(b.X, shoulder, b.Y), new(a.X, shoulder, a.Y), new(a.X, 0, a.Y));
            Face(paint, new(b.X, shoulder, b.Y), new(d.X, height, d.Y), new(c.X, height, c.Y), new(a.X, shoulder, a.Y));
        }

        Face(paint, Array.ConvertAll(inner, p => new Vector3(p.X, height, p.Y)));
    }
}
