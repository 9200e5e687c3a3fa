using System.Numerics;

namespace Spirefold.Engine;

public sealed partial class MeshKit
{
    // How thick roofs are.
    private const float Tiles = 0.024f;

    /// <summary>Two slopes whose ridge runs from left to right, with the triangles of wall below them.</summary>
    public void Gable(float length, float span, float rise, Paint roof, Paint wall, float overhang = 0.04f)
    {
        var (x, z) = (length / 2, span / 2);
        var (edge, eave) = (x + overhang, z + overhang);
        var low = -rise * overhang / z;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var half = side < 0 ? this : Turned(180);
            half.Courses(roof, new(-edge, low + Tiles, -eave), new(-edge, rise + Tiles, 0), new(edge, rise + Tiles, 0), new(edge, low + Tiles, -eave));
            half.Face(roof.Times(0.8f), new(edge, low, -eave), new(edge, rise, 0), new(-edge, rise, 0), new(-edge, low, -eave));
            half.Face(roof.Times(0.9f), new(-edge, low, -eave), new(-edge, low + Tiles, -eave), new(edge, low + Tiles, -eave), new(edge, low, -eave));
            half.Face(wall, new(-x, 0, z), new(-x, rise, 0), new(-x, 0, -z));
            foreach (var end in (ReadOnlySpan<float>)[-1, 1])
            {
                Span<Vector3> rake = [new(edge * end, low, -eave), new(edge * end, rise, 0), new(edge * end, rise + Tiles, 0), new(edge * end, low + Tiles, -eave)];
                if (end > 0)
                {
                    rake.Reverse();
                }

                half.Face(roof.Times(0.9f), rake);
            }
        }
    }

    /// <summary>Four slopes over a length from left to right and a span that is no longer.</summary>
    public void Hip(float length, float span, float rise, Paint roof, float overhang = 0.04f)
    {
        var (x, z) = ((length / 2) + overhang, (span / 2) + overhang);
        var ridge = (length - span) / 2;
        foreach (var half in (ReadOnlySpan<MeshKit>)[this, Turned(180)])
        {
            half.Courses(roof, new(-x, Tiles, -z), new(-ridge, rise, 0), new(ridge, rise, 0), new(x, Tiles, -z));
            half.Courses(roof, new(-x, Tiles, z), new(-ridge, rise, 0), new(-ridge, rise, 0), new(-x, Tiles, -z));
            half.Face(roof.Times(0.9f), new(-x, 0, -z), new(-x, Tiles, -z), new(x, Tiles, -z), new(x, 0, -z));
            half.Face(roof.Times(0.9f), new(-x, 0, z), new(-x, Tiles, z), new(-x, Tiles, -z), new(-x, 0, -z));
        }
    }

    /// <summary>One slope that rises from the front to the back.</summary>
    public void Shed(float width, float depth, float rise, Paint roof, Paint wall, float overhang = 0.03f)
    {
        var (x, z) = (width / 2, depth / 2);
        Face(wall, new(-x, 0, z), new(-x, rise, z), new(-x, 0, -z));
        Face(wall, new(x, 0, -z), new(x, rise, z), new(x, 0, z));
        Face(wall, new(x, 0, z), new(x, rise, z), new(-x, rise, z), new(-x, 0, z));
        var slope = MathF.Atan2(rise, depth) * 180 / MathF.PI;
        var length = MathF.Sqrt((depth * depth) + (rise * rise)) + (2 * overhang);
        At(y: rise / 2).Tilted(-slope).Closed(width + (2 * overhang), Tiles, length, roof);
    }

    /// <summary>A deck with a low wall around it.</summary>
    public void Parapet(float width, float depth, float rise, Paint rim, Paint deck, float thickness = 0.025f)
    {
        var outer = Rectangle(width, depth);
        var inner = Rectangle(width - (2 * thickness), depth - (2 * thickness));
        for (var i = 0; i < 4; i++)
        {
            var next = (i + 1) % 4;
            var (a, b, c, d) = (outer[i], outer[next], inner[i], inner[next]);
            Face(rim, new(b.X, 0, b.Y), new(b.X, rise, b.Y), new(a.X, rise, a.Y), new(a.X, 0, a.Y));
            Face(rim, new(b.X, rise, b.Y), new(d.X, rise, d.Y), new(c.X, rise, c.Y), new(a.X, rise, a.Y));
            Face(rim, new(c.X, 0, c.Y), new(c.X, rise, c.Y), new(d.X, rise, d.Y), new(d.X, 0, d.Y));
        }

        Ground(width - (2 * thickness), depth - (2 * thickness), deck, 2);
    }

    /// <summary>A block whose top is smaller than its foot: mansards, pyramids, pedestals.</summary>
    public void Taper(float width, float depth, float height, float topWidth, float topDepth, Paint sides, Paint? top = null)
    {
        Slope(height, sides, top ?? sides, Rectangle(width, depth), Rectangle(topWidth, topDepth));
    }

    /// <summary>Inside chimneys. Nothing else has that colour, so that one can tell where smoke comes from.</summary>
    public static Color32 Soot { get; } = Color.Rgb(0x3A3A40);

    /// <summary>A stack with a darker mouth; it starts inside the roof.</summary>
    public void Chimney(float height, Paint brick, float width = 0.06f)
    {
        Box(width, height, width, brick);
        At(y: height).Closed(width + 0.016f, 0.018f, width + 0.016f, brick.Times(0.8f));
        At(y: height + 0.018f).Ground(width * 0.6f, width * 0.6f, new Paint(Soot));
    }

    /// <summary>Treads that climb away from the front.</summary>
    public void Steps(float width, float rise, float depth, int count, Paint paint)
    {
        for (var i = 0; i < count; i++)
        {
            var left = depth * (count - i) / count;
            At(y: rise * i / count, z: (depth - left) / 2).Box(width, rise / count, left, paint);
        }
    }

    /// <summary>Posts with two rails, from left to right.</summary>
    public void Fence(float length, Paint paint, float height = 0.07f, int posts = 5)
    {
        for (var i = 0; i < posts; i++)
        {
            At(x: ((i / (posts - 1f)) - 0.5f) * length).Box(0.014f, height, 0.014f, paint);
        }

        At(y: height * 0.35f).Box(length, 0.01f, 0.008f, paint);
        At(y: height * 0.75f).Box(length, 0.01f, 0.008f, paint);
    }

    // Rows of tiles, every other one a little darker. The corners run up the left side and down the right one.
    private void Courses(Paint roof, Vector3 leftFoot, Vector3 leftTop, Vector3 rightTop, Vector3 rightFoot)
    {
        Plain?.Face(roof.Times(0.98f), leftFoot, leftTop, rightTop, rightFoot);
        var count = Math.Clamp((int)(Vector3.Distance(leftFoot, leftTop) / 0.055f), 1, 7);
        for (var i = 0; i < count; i++)
        {
            var (from, to) = (i / (float)count, (i + 1) / (float)count);
            Fine?.Face(
                i % 2 == 0 ? roof.Times(0.955f) : roof,
                Vector3.Lerp(leftFoot, leftTop, from),
                Vector3.Lerp(leftFoot, leftTop, to),
                Vector3.Lerp(rightFoot, rightTop, to),
                Vector3.Lerp(rightFoot, rightTop, from));
        }
    }
}
