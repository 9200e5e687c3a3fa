using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tints the graphic on its object with a gradient across it. Triangles are cut where the gradient has its keys, so that each key shows.</summary>
public sealed class GradientMeshEffect : Component, IMeshModifier
{
    // Keys that are closer than that, in canvas units, share a cut.
    private const float LeastGap = 2;

    private List<CanvasVertex> triangles = [];
    private List<CanvasVertex> pieces = [];

    public enum Type
    {
        Horizontal = 0,
        Vertical = 1,

        /// <summary>From the upper left.</summary>
        Diagonal = 2,
    }

    [Authored]
    public Type GradientType
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>False leaves the triangles whole: only the graphic's own corners have the gradient's colours.</summary>
    [Authored]
    public bool ModifyVertices
    {
        get;
        set => Set(ref field, value);
    }
    = true;

    /// <summary>Moves the gradient along, in extents of the graphic.</summary>
    [Authored]
    public float Offset
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>At 2 the graphic shows the gradient's middle half.</summary>
    [Authored]
    public float Zoom
    {
        get;
        set => Set(ref field, value);
    }
    = 1;

    [Authored]
    public Gradient EffectGradient
    {
        get;
        set => Set(ref field, value);
    }
    = Gradient.Of(Color.Black, Color.White);

    public void ModifyMesh(CanvasMesh mesh)
    {
        if (mesh.VertexCount == 0)
        {
            return;
        }

        var bounds = GetBounds(mesh);
        var extent = GradientType switch
        {
            Type.Horizontal => bounds.Width,
            Type.Vertical => bounds.Height,
            _ => bounds.Width + bounds.Height,
        };

        // The gradient's time at the beginning of the graphic.
        var margin = (1 - (1 / Zoom)) / 2;
        var start = margin - (Offset * (1 - margin));
        if (ModifyVertices)
        {
            Cut(mesh, bounds, FindStops(start, extent));
        }

        for (var i = 0; i < mesh.VertexCount; i++)
        {
            ref var vertex = ref mesh[i];
            vertex.Color = vertex.Color * EffectGradient.Evaluate(start + (WayTo(vertex.Position, bounds) / extent / Zoom));
        }
    }

    protected override void OnEnable() => NoteMesh();

    protected override void OnDisable() => NoteMesh();

    private static Rect GetBounds(CanvasMesh mesh)
    {
        var (low, high) = (mesh[0].Position, mesh[0].Position);
        for (var i = 1; i < mesh.VertexCount; i++)
        {
            (low, high) = (Vector3.Min(low, mesh[i].Position), Vector3.Max(high, mesh[i].Position));
        }

        return Rect.FromCorners(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
    }

    /// <summary>How far along the gradient a point lies, in canvas units from its beginning.</summary>
    private float WayTo(Vector3 point, Rect bounds) => GradientType switch
    {
        Type.Horizontal => point.X - bounds.X,
        Type.Vertical => bounds.YMax - point.Y,
        _ => point.X - bounds.X + bounds.YMax - point.Y,
    };

    /// <summary>The ways to the keys that lie within the graphic, in order.</summary>
    private List<float> FindStops(float start, float extent)
    {
        var stops = new List<float>();
        foreach (var key in EffectGradient.ColorKeys)
        {
            stops.Add((key.Time - start) * Zoom * extent);
        }

        foreach (var key in EffectGradient.AlphaKeys)
        {
            stops.Add((key.Time - start) * Zoom * extent);
        }

        stops.Sort();
        var last = 0f;
        stops.RemoveAll(s =>
        {
            var isIdle = s - last < LeastGap || extent - s < LeastGap;
            last = isIdle ? last : s;
            return isIdle;
        });
        return stops;
    }

    private void Cut(CanvasMesh mesh, Rect bounds, List<float> stops)
    {
        if (stops.Count == 0)
        {
            return;
        }

        mesh.CopyTriangles(triangles);
        foreach (var stop in stops)
        {
            pieces.Clear();
            for (var i = 0; i < triangles.Count; i += 3)
            {
                CutTriangle(triangles[i], triangles[i + 1], triangles[i + 2], stop, bounds);
            }

            (triangles, pieces) = (pieces, triangles);
        }

        mesh.Clear();
        for (var i = 0; i < triangles.Count; i += 3)
        {
            mesh.AddTriangle(mesh.Add(triangles[i]), mesh.Add(triangles[i + 1]), mesh.Add(triangles[i + 2]));
        }
    }

    private void CutTriangle(CanvasVertex a, CanvasVertex b, CanvasVertex c, float stop, Rect bounds)
    {
        var (wayA, wayB, wayC) = (WayTo(a.Position, bounds) - stop, WayTo(b.Position, bounds) - stop, WayTo(c.Position, bounds) - stop);
        if (Math.Min(wayA, Math.Min(wayB, wayC)) >= 0 || Math.Max(wayA, Math.Max(wayB, wayC)) <= 0)
        {
            pieces.AddRange(a, b, c);
        }
        else if (wayB > 0 == wayC > 0)
        {
            // The corner that is alone on its side keeps a triangle, the other two a quad.
            var (toB, toC) = (CanvasVertex.Between(a, b, wayA / (wayA - wayB)), CanvasVertex.Between(a, c, wayA / (wayA - wayC)));
            pieces.AddRange(a, toB, toC, toB, b, c, toB, c, toC);
        }
        else
        {
            CutTriangle(b, c, a, stop, bounds);
        }
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        NoteMesh();
    }

    private void NoteMesh()
    {
        if (IsActiveAndEnabled)
        {
            SceneObject.Get<Graphic>()?.NoteMesh();
        }
    }
}
