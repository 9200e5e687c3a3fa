using System.Numerics;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>
/// A flat solid shape, put together from simple ones: what later calls add is united with what stands, what <see cref="Cut"/> begins is taken away.
/// Coordinates are those of a grid, 24 wide and high by default, y upwards. Drawn sharply at every size.
/// </summary>
public sealed class Outline
{
    public const float Grid = 24;

    // Of the whole shape: far below a pixel at any size that is drawn.
    private const float Tolerance = 0.0004f;

    private readonly List<OutlinePart> parts = [];
    private readonly float scale;
    private bool cuts;
    private Vector2 pen;

    public Outline(float grid = Grid) => scale = 1 / grid;

    internal IReadOnlyList<OutlinePart> Parts => parts;

    /// <summary>What follows is cut out of what stands, until <see cref="Add"/>.</summary>
    public Outline Cut()
    {
        cuts = true;
        return this;
    }

    public Outline Add()
    {
        cuts = false;
        return this;
    }

    public Outline Circle(float x, float y, float radius) => Ellipse(x, y, radius, radius);

    public Outline Ellipse(float x, float y, float radiusX, float radiusY) =>
        Polygon(Arc(new Vector2(x, y), new Vector2(radiusX, radiusY), 0, 360));

    /// <summary>From its lower left corner, with corners as round as asked.</summary>
    public Outline Box(float x, float y, float width, float height, float radius = 0)
    {
        var r = new Vector2(Math.Min(radius, Math.Min(width, height) / 2));
        var (low, high) = (new Vector2(x, y) + r, new Vector2(x + width, y + height) - r);
        return Polygon(
        [
            .. Arc(high, r, 0, 90),
            .. Arc(new Vector2(low.X, high.Y), r, 90, 180),
            .. Arc(low, r, 180, 270),
            .. Arc(new Vector2(high.X, low.Y), r, 270, 360),
        ]);
    }

    public Outline Polygon(params ReadOnlySpan<(float X, float Y)> corners)
    {
        var points = new Vector2[corners.Length];
        for (var i = 0; i < points.Length; i++)
        {
            points[i] = new Vector2(corners[i].X, corners[i].Y);
        }

        return Polygon(points);
    }

    /// <summary>A polygon whose corners are rounded.</summary>
    public Outline Rounded(float radius, params ReadOnlySpan<(float X, float Y)> corners)
    {
        BeginPart();
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = Point(corners[i]);
            var from = Towards(corner, Point(corners[(i + corners.Length - 1) % corners.Length]), radius);
            var to = Towards(corner, Point(corners[(i + 1) % corners.Length]), radius);
            if (i == 0)
            {
                MoveTo(from);
            }
            else
            {
                LineTo(from);
            }

            CurveTo(corner, to);
        }

        return this;
    }

    /// <summary>A line of that width through the points, with round ends and joints.</summary>
    public Outline Line(float width, params ReadOnlySpan<(float X, float Y)> points)
    {
        for (var i = 0; i + 1 < points.Length; i++)
        {
            Capsule(Point(points[i]), Point(points[i + 1]), width / 2);
        }

        return this;
    }

    /// <summary>A star, or with equal radii a regular polygon, one point up.</summary>
    public Outline Star(float x, float y, int points, float outer, float inner, float turn = 0)
    {
        var corners = new Vector2[points * 2];
        for (var i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((i * MathF.PI / points) + (turn * MathF.PI / 180));
            corners[i] = new Vector2(x, y) + (new Vector2(-sin, cos) * (i % 2 == 0 ? outer : inner));
        }

        return Polygon(corners);
    }

    /// <summary>Part of a ring, between two angles in degrees: 0 points right, 90 up. Its ends are round.</summary>
    public Outline Ring(float x, float y, float radius, float width, float from = 0, float to = 360)
    {
        var points = Arc(new Vector2(x, y), new Vector2(radius), from, to);
        for (var i = 0; i + 1 < points.Length; i++)
        {
            Capsule(points[i], points[i + 1], width / 2);
        }

        return this;
    }

    /// <summary>The same shape in a part of the grid: that wide, from that corner on.</summary>
    internal Outline Placed(float x, float y, float size)
    {
        var placed = new Outline();
        foreach (var part in parts)
        {
            var copy = new OutlinePart(part.Cuts, part.Crosses);
            copy.Contours.AddRange(part.Contours.Select(c => c.ConvertAll(p => ((p * size) + new Vector2(x, y)) / Grid)));
            placed.parts.Add(copy);
        }

        return placed;
    }

    internal void BeginPart(bool crosses = false) => parts.Add(new OutlinePart(cuts, crosses));

    internal void MoveTo(Vector2 point)
    {
        parts[^1].Contours.Add([point * scale]);
        pen = point;
    }

    internal void LineTo(Vector2 point)
    {
        parts[^1].Contours[^1].Add(point * scale);
        pen = point;
    }

    internal void CurveTo(Vector2 control, Vector2 point)
    {
        var bulge = (pen - (2 * control) + point).Length() * scale / 4;
        var steps = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(bulge / Tolerance)), 1, 32);
        var start = pen;
        for (var i = 1; i <= steps; i++)
        {
            var t = i / (float)steps;
            LineTo(Vector2.Lerp(Vector2.Lerp(start, control, t), Vector2.Lerp(control, point, t), t));
        }
    }

    /// <summary>The corners of the box around it, in grid widths.</summary>
    internal (Vector2 Low, Vector2 High) Measure()
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var part in parts)
        {
            foreach (var contour in part.Cuts ? [] : part.Contours)
            {
                foreach (var point in CollectionsMarshal.AsSpan(contour))
                {
                    (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
                }
            }
        }

        return low.X > high.X ? default : (low, high);
    }

    private static Vector2 Point((float X, float Y) point) => new(point.X, point.Y);

    private static Vector2 Towards(Vector2 from, Vector2 to, float distance)
    {
        var way = to - from;
        return from + (way * Math.Min(distance / way.Length(), 0.5f));
    }

    private static Vector2[] Arc(Vector2 center, Vector2 radii, float from, float to)
    {
        var steps = radii == Vector2.Zero ? 0 : (int)MathF.Ceiling((to - from) / 360 * 64);
        var points = new Vector2[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos((from + ((to - from) * i / Math.Max(steps, 1))) * MathF.PI / 180);
            points[i] = center + (radii * new Vector2(cos, sin));
        }

        return points;
    }

    private void Capsule(Vector2 from, Vector2 to, float radius)
    {
        var angle = MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI;
        Polygon([.. Arc(to, new Vector2(radius), angle - 90, angle + 90), .. Arc(from, new Vector2(radius), angle + 90, angle + 270)]);
    }

    private Outline Polygon(ReadOnlySpan<Vector2> corners)
    {
        BeginPart();
        MoveTo(corners[0]);
        foreach (var corner in corners[1..])
        {
            LineTo(corner);
        }

        return this;
    }
}
