using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>
/// Draws an outline as distances: each texel says how far it lies inside (above 128) or outside the edge.
/// A shader finds a sharp edge in it at any size, and soft or widened ones too.
/// </summary>
/// <remarks>Most shapes are drawn while the game starts, so what takes long must be fast from its first call on.</remarks>
internal static class DistanceField
{
    /// <summary>How far from the edge the distances reach, in texels.</summary>
    public const int Range = 8;

    private static readonly Vector<float> Steps = new([.. Enumerable.Range(0, Vector<float>.Count).Select(i => (float)i)]);

    /// <summary>Fills a picture, rows upwards, whose lower left is at <paramref name="origin"/>, with <paramref name="scale"/> texels to the unit.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Draw(Outline outline, Vector2 origin, float scale, int width, int height, Span<byte> target)
    {
        // Rows have room for the last vector to run over.
        var stride = width + Vector<float>.Count;
        var field = new float[stride * height];
        var part = new float[stride * height];
        field.AsSpan().Fill(-Range);
        foreach (var shape in outline.Parts)
        {
            Measure(shape, origin, scale, stride, height, part);
            for (var i = 0; i < field.Length; i++)
            {
                field[i] = shape.Cuts ? Math.Min(field[i], -part[i]) : Math.Max(field[i], part[i]);
            }
        }

        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                target[(y * width) + x] = (byte)(128.5f + (Math.Clamp(field[(y * stride) + x] / Range, -1, 1) * 127));
            }
        }
    }

    // Leaves the signed distance of each texel to the part's edge, inside positive.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Measure(OutlinePart part, Vector2 origin, float scale, int stride, int height, float[] distance)
    {
        distance.AsSpan().Fill(Range * Range);
        var winding = new int[stride * height];
        foreach (var contour in part.Contours)
        {
            var points = CollectionsMarshal.AsSpan(contour);
            var from = (points[^1] - origin) * scale;
            foreach (var point in points)
            {
                var to = (point - origin) * scale;
                if (part.Crosses)
                {
                    ApproachSeen(part, from, to, origin, scale, stride, height, distance);
                }
                else
                {
                    Approach(from, to, stride, height, distance);
                }

                Cross(from, to, stride, height, winding);
                from = to;
            }
        }

        for (var y = 0; y < height; y++)
        {
            for (int i = y * stride, turns = 0; i < (y + 1) * stride; i++)
            {
                turns += winding[i];
                distance[i] = MathF.Sqrt(distance[i]) * (turns != 0 ? 1 : -1);
            }
        }
    }

    // Leaves out the pieces of a segment that lie within the solid.
    private static void ApproachSeen(OutlinePart part, Vector2 from, Vector2 to, Vector2 origin, float scale, int stride, int height, float[] distance)
    {
        var way = to - from;
        var pieces = Math.Max((int)MathF.Ceiling(way.Length()), 1);
        var across = Vector2.Normalize(new Vector2(-way.Y, way.X)) * 0.02f / scale;
        for (int first = 0, end = 1; end <= pieces + 1; end++)
        {
            if (end <= pieces && !part.IsInner(origin + ((from + (way * ((end - 0.5f) / pieces))) / scale), across))
            {
                continue;
            }

            if (end - 1 > first)
            {
                Approach(from + (way * first / pieces), from + (way * (end - 1) / pieces), stride, height, distance);
            }

            first = end;
        }
    }

    // Keeps the smallest squared distance, in the texels that the segment can reach.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Approach(Vector2 from, Vector2 to, int stride, int height, float[] distance)
    {
        var way = to - from;
        var lengthSquared = way.LengthSquared();
        if (lengthSquared == 0)
        {
            return;
        }

        var (low, high) = (Vector2.Min(from, to) - new Vector2(Range + 0.5f), Vector2.Max(from, to) + new Vector2(Range - 0.5f));
        var left = Math.Max((int)MathF.Ceiling(low.X), 0);
        var right = Math.Min((int)high.X, stride - Vector<float>.Count - 1);
        var top = Math.Min((int)high.Y, height - 1);
        var share = way / lengthSquared;
        for (var y = Math.Max((int)MathF.Ceiling(low.Y), 0); y <= top; y++)
        {
            var dy = y + 0.5f - from.Y;
            for (var x = left; x <= right; x += Vector<float>.Count)
            {
                var dx = Steps + new Vector<float>(x + 0.5f - from.X);
                var t = (dx * share.X) + new Vector<float>(dy * share.Y);
                t = Vector.Min(Vector.Max(t, Vector<float>.Zero), Vector<float>.One);
                var (awayX, awayY) = (dx - (t * way.X), new Vector<float>(dy) - (t * way.Y));
                var cells = distance.AsSpan((y * stride) + x, Vector<float>.Count);
                Vector.Min(new Vector<float>(cells), (awayX * awayX) + (awayY * awayY)).CopyTo(cells);
            }
        }
    }

    // Notes at the first texel right of the segment that the winding changes there.
    private static void Cross(Vector2 from, Vector2 to, int stride, int height, int[] winding)
    {
        var direction = from.Y < to.Y ? 1 : -1;
        var (low, high) = direction > 0 ? (from, to) : (to, from);
        var last = Math.Min((int)MathF.Ceiling(high.Y - 0.5f), height);
        for (var y = Math.Max((int)MathF.Ceiling(low.Y - 0.5f), 0); y < last; y++)
        {
            var x = low.X + ((y + 0.5f - low.Y) / (high.Y - low.Y) * (high.X - low.X));
            winding[(y * stride) + Math.Clamp((int)MathF.Ceiling(x - 0.5f), 0, stride - 1)] += direction;
        }
    }
}
