using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes rays of the box on its object. They begin in its middle, and fade towards its edge.</summary>
public sealed class RaysOfLight : Component, IMeshModifier
{
    private const int Count = 14;

    /// <summary>Share of the circle that they fill.</summary>
    private const float Width = 0.46f;

    /// <summary>Of a ray on each side, where it gets soft.</summary>
    private const float SoftShare = 0.06f;

    public void ModifyMesh(CanvasMesh mesh)
    {
        if (mesh.VertexCount == 0)
        {
            return;
        }

        var plain = mesh[mesh.VertexCount - 1] with { Uv = Vector2.Zero };
        var (middle, radius) = (this.RectOf().Rect.Center, this.RectOf().Width / 2);
        mesh.Clear();
        var centre = mesh.Add(plain with { Position = new Vector3(middle, 0) });
        for (var i = 0; i < Count; i++)
        {
            var (from, to) = (i - (Width / 2), i + (Width / 2));
            var (begin, end) = (Edge(from, 1), Edge(to, 1));
            mesh.AddTriangle(centre, begin, end);
            mesh.AddTriangle(centre, Edge(from - SoftShare, 0), begin);
            mesh.AddTriangle(centre, end, Edge(to + SoftShare, 0));
        }

        int Edge(float ray, float strength)
        {
            var (sin, cos) = MathF.SinCos(ray * MathF.Tau / Count);
            return mesh.Add(plain with { Position = new Vector3(middle + (new Vector2(sin, cos) * radius), 0), Color = ((Color)plain.Color).WithAlpha(plain.Color.A / 255f * 0.25f * strength) });
        }
    }
}
