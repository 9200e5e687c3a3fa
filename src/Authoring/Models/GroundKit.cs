using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>
/// Lays ground as a painter would: one colour on top of the other, each with an edge of its own.
/// All of it ends up as one flat mesh without a hidden face.
/// </summary>
/// <param name="height">Of the ground at a place.</param>
internal sealed class GroundKit(Func<Vector2, float> height)
{
    private readonly List<(Func<Vector2, float> Where, Func<Vector2, Paint> Paint)> layers = [];
    private readonly Dictionary<(Vector3, Vector3, Color32), int> known = [];
    private readonly List<Vector3> points = [];
    private readonly List<Vector3> normals = [];
    private readonly List<Color32> colors = [];
    private readonly List<MeshTraits> traits = [];
    private readonly List<int> triangles = [];

    /// <summary>How much of the sky a place sees, 0..1.</summary>
    public Func<Vector2, float> Openness { get; init; } = static _ => 1;

    /// <summary>Which cells are left out, as those below a road.</summary>
    public Func<Vector2, bool> IsHole { get; init; } = static _ => false;

    /// <summary>How bright each facet is, by its middle.</summary>
    public Func<Vector2, float> Shade { get; init; } = static _ => 1;

    /// <summary>How much the shades of neighbouring facets differ.</summary>
    public float Grain { get; init; }

    /// <summary>Where edges need smaller cells.</summary>
    public Func<Vector2, bool> IsFine { get; init; } = static _ => false;

    /// <summary>A colour that lies below those added before, wherever its field is above 0.</summary>
    public GroundKit Layer(Func<Vector2, float> where, Func<Vector2, Paint> paint)
    {
        layers.Add((where, paint));
        return this;
    }

    public Mesh ToMesh(string name, Vector2 from, Vector2 to, float cell)
    {
        for (var x = from.X; x < to.X - 0.001f; x += cell)
        {
            for (var z = from.Y; z < to.Y - 0.001f; z += cell)
            {
                if (IsHole(new(x + (cell / 2), z + (cell / 2))))
                {
                    continue;
                }

                var parts = IsFine(new(x + (cell / 2), z + (cell / 2))) ? 2 : 1;
                for (var part = 0; part < parts * parts; part++)
                {
                    var size = cell / parts;
                    Lay(new(x + (part % parts * size), z + (part / parts * size)), size);
                }
            }
        }

        var mesh = new Mesh(name) { Vertices = [.. points], Normals = [.. normals], Colors = [.. colors], Traits = [.. traits], Triangles = [.. triangles] };
        known.Clear();
        points.Clear();
        normals.Clear();
        colors.Clear();
        traits.Clear();
        triangles.Clear();
        return mesh;
    }

    private void Lay(Vector2 at, float size)
    {
        Vector2 b = at + new Vector2(0, size), c = at + new Vector2(size), d = at + new Vector2(size, 0);
        Paint([at, b, c], 0);
        Paint([at, c, d], 0);
    }

    // Splits a triangle where the layer ends, and hands what is left to the next one.
    private void Paint(Vector2[] triangle, int layer)
    {
        if (layer == layers.Count)
        {
            return;
        }

        var (where, paint) = layers[layer];
        float a = where(triangle[0]), b = where(triangle[1]), c = where(triangle[2]);
        if (a > 0 && b > 0 && c > 0)
        {
            Emit(triangle, paint);
            return;
        }

        if (a <= 0 && b <= 0 && c <= 0)
        {
            Paint(triangle, layer + 1);
            return;
        }

        Span<float> fields = [a, b, c];
        var (inside, outside) = (new List<Vector2>(4), new List<Vector2>(4));
        for (var i = 0; i < 3; i++)
        {
            var next = (i + 1) % 3;
            (fields[i] > 0 ? inside : outside).Add(triangle[i]);
            if (fields[i] > 0 != fields[next] > 0)
            {
                // From the same end whichever triangle asks, so that neighbours meet.
                var isFirst = triangle[i].X < triangle[next].X || (triangle[i].X == triangle[next].X && triangle[i].Y < triangle[next].Y);
                var (from, to, f, g) = isFirst ? (triangle[i], triangle[next], fields[i], fields[next]) : (triangle[next], triangle[i], fields[next], fields[i]);
                var cut = Vector2.Lerp(from, to, f / (f - g));
                inside.Add(cut);
                outside.Add(cut);
            }
        }

        for (var i = 1; i + 1 < inside.Count; i++)
        {
            Emit([inside[0], inside[i], inside[i + 1]], paint);
        }

        for (var i = 1; i + 1 < outside.Count; i++)
        {
            Paint([outside[0], outside[i], outside[i + 1]], layer + 1);
        }
    }

    private void Emit(Vector2[] triangle, Func<Vector2, Paint> paint)
    {
        var corners = Array.ConvertAll(triangle, p => new Vector3(p.X, height(p), p.Y));
        var normal = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        if (normal.LengthSquared() < 1e-12f)
        {
            return;
        }

        normal = Vector3.Normalize(normal);
        normal = new Vector3(MathF.Round(normal.X, 2), MathF.Round(normal.Y, 2), MathF.Round(normal.Z, 2));
        // Each facet has a shade of its own, as the low-poly models have.
        var middle = (triangle[0] + triangle[1] + triangle[2]) / 3;
        var facet = Shade(middle) + ((Noise.Hash((int)MathF.Floor(middle.X * 90), (int)MathF.Floor(middle.Y * 90)) - 0.5f) * Grain);
        for (var i = 0; i < 3; i++)
        {
            var laid = paint(triangle[i]);
            laid = laid.Slot == 0 ? laid.Times(facet) : laid;
            var color = laid.Color;
            if (!known.TryGetValue((corners[i], normal, color), out var index))
            {
                index = points.Count;
                known[(corners[i], normal, color)] = index;
                points.Add(corners[i]);
                normals.Add(normal);
                colors.Add(color);
                traits.Add(new MeshTraits(laid.Slot, (byte)(Math.Clamp(Openness(triangle[i]), 0, 1) * 255), 0, 0));
            }

            triangles.Add(index);
        }
    }
}
