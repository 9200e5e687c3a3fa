using System.Numerics;

namespace Spirefold.Engine;

public sealed partial class MeshKit
{
    private const float Hair = 0.003f;

    /// <summary>A block, as a rule the start of a building: roofs, windows and doors go on its sides.</summary>
    /// <param name="bevel">Width of the slanted edges around the top and the upright corners.</param>
    public Block Box(float width, float height, float depth, Paint paint, float bevel = 0)
    {
        if (bevel > 0)
        {
            BeveledBox(width, height, depth, paint, bevel);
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
        var triangles = fine ? Icosahedron.Fine : Icosahedron.Coarse;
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
