using System.Numerics;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>The corners and triangles of one graphic.</summary>
public sealed class CanvasMesh
{
    private readonly List<CanvasVertex> vertices = [];
    private readonly List<int> triangles = [];
    private readonly List<Texture> textures = [];

    public int VertexCount => vertices.Count;

    /// <summary>Three vertex numbers for each triangle.</summary>
    public ReadOnlySpan<int> Triangles => CollectionsMarshal.AsSpan(triangles);

    internal IReadOnlyList<Texture> Textures => textures;

    /// <summary>Whether some of it can be drawn in the short way.</summary>
    internal bool HasFlats { get; private set; }

    public ref CanvasVertex this[int index] => ref CollectionsMarshal.AsSpan(vertices)[index];

    /// <summary>Drops corners and triangles.</summary>
    public void Clear()
    {
        vertices.Clear();
        triangles.Clear();
    }

    /// <summary>The corners of all triangles in a row, three for each.</summary>
    public void CopyTriangles(List<CanvasVertex> target)
    {
        target.Clear();
        foreach (var index in triangles)
        {
            target.Add(vertices[index]);
        }
    }

    /// <summary>Returns the new corner's number.</summary>
    public int Add(CanvasVertex vertex)
    {
        vertices.Add(vertex);
        return vertices.Count - 1;
    }

    public void AddTriangle(int a, int b, int c)
    {
        triangles.Add(a);
        triangles.Add(b);
        triangles.Add(c);
    }

    internal void Begin()
    {
        Clear();
        textures.Clear();
        HasFlats = false;
    }

    /// <summary>The number that vertices name the texture by.</summary>
    internal byte Use(Texture texture)
    {
        var index = textures.IndexOf(texture);
        if (index < 0)
        {
            index = textures.Count;
            textures.Add(texture);
        }

        return (byte)(index + 1);
    }

    /// <summary>Adds four corners, in the order lower left, upper left, upper right, lower right. The template gives all that they share.</summary>
    internal void AddQuad(CanvasVertex template, Vector2 low, Vector2 high, Vector2 uvLow, Vector2 uvHigh)
    {
        var first = vertices.Count;
        Span<CanvasVertex> corners = [template, template, template, template];
        (corners[0].Position, corners[0].Uv) = (new Vector3(low, 0), uvLow);
        (corners[1].Position, corners[1].Uv) = (new Vector3(low.X, high.Y, 0), new Vector2(uvLow.X, uvHigh.Y));
        (corners[2].Position, corners[2].Uv) = (new Vector3(high, 0), uvHigh);
        (corners[3].Position, corners[3].Uv) = (new Vector3(high.X, low.Y, 0), new Vector2(uvHigh.X, uvLow.Y));
        vertices.AddRange(corners);
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first + 2, first + 3, first);
    }

    /// <summary>A rounded box; a soft one fades over that width on both sides of its edge. Nothing is drawn in the hole.</summary>
    internal void AddBox(Rect rect, float radius, Color32 color, float softness = 0, Rect hole = default)
    {
        var half = rect.Size / 2;
        // A unit more on each side leaves room for the smooth edge.
        var reach = half + new Vector2(Math.Max(softness, 0) + 1);
        var template = new CanvasVertex
        {
            Kind = CanvasShape.Box,
            Color = color,
            Shape = new Vector4(half, Math.Min(radius, Math.Min(half.X, half.Y)), softness),
        };
        if (hole.Width <= 0)
        {
            AddQuad(template, rect.Center - reach, rect.Center + reach, -reach, reach);
            return;
        }

        var (low, high) = (hole.Position - rect.Center, new Vector2(hole.XMax, hole.YMax) - rect.Center);
        AddStrip(-reach, reach with { Y = low.Y });
        AddStrip(new Vector2(-reach.X, low.Y), new Vector2(low.X, high.Y));
        AddStrip(new Vector2(high.X, low.Y), new Vector2(reach.X, high.Y));
        AddStrip(new Vector2(-reach.X, high.Y), reach);

        void AddStrip(Vector2 from, Vector2 to) => AddQuad(template, rect.Center + from, rect.Center + to, from, to);
    }

    internal void AddFlat(Rect rect, Color32 color)
    {
        HasFlats = true;
        AddQuad(new CanvasVertex { Kind = CanvasShape.Flat, Color = color }, rect.Position, new Vector2(rect.XMax, rect.YMax), default, default);
    }

    /// <summary>A glyph or icon layer whose own space begins at <paramref name="origin"/> and is <paramref name="scale"/> to the unit.</summary>
    internal void AddShape(AtlasShape shape, Vector2 origin, float scale, Color32 color, float widening = 0, float softness = 0)
    {
        if (shape.IsEmpty)
        {
            return;
        }

        var (low, high) = ShapeAtlas.Place(shape);
        var texels = shape.TexelsPerUnit / scale;
        // The atlas knows no distances beyond its range: the shape has to end within it.
        var wide = Math.Min(widening * texels, DistanceField.Range - 1);
        var soft = Math.Min(softness * texels, DistanceField.Range - wide);
        var template = new CanvasVertex
        {
            Kind = CanvasShape.Outline,
            Color = color,
            Shape = new Vector4(wide, soft, 0, 0),
        };
        AddQuad(template, origin + (shape.Low * scale), origin + (shape.High * scale), low, high);
    }

    /// <summary>Adds four corners with a part of a texture, in texture coordinates.</summary>
    public void AddPicture(Texture texture, Rect rect, Rect uv, Color32 color, float radius = 0) =>
        AddPicture(texture, rect, uv, color, rect, radius);

    /// <summary>Part of a picture whose corners are rounded as a <paramref name="whole"/>.</summary>
    internal void AddPicture(Texture texture, Rect rect, Rect uv, Color32 color, Rect whole, float radius)
    {
        var first = vertices.Count;
        var template = new CanvasVertex
        {
            Kind = CanvasShape.Picture,
            Color = color,
            Texture = Use(texture),
            Radius = (byte)Math.Clamp(radius, 0, 255),
        };
        AddQuad(template, rect.Position, new Vector2(rect.XMax, rect.YMax), uv.Position, new Vector2(uv.XMax, uv.YMax));
        foreach (ref var vertex in CollectionsMarshal.AsSpan(vertices)[first..])
        {
            vertex.Shape = new Vector4(vertex.Position.X - whole.Center.X, vertex.Position.Y - whole.Center.Y, whole.Width / 2, whole.Height / 2);
        }
    }
}
