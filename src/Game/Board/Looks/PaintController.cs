using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A sheet of 16 by 16 tiles around the middle of the board, whose tiles can be painted one by one.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class PaintController : Component
{
    private const int Side = 16;
    private const int Half = Side / 2;
    private const byte Gray = 127;

    private Mesh? mesh;
    private Color32[] colors = [];

    public static PaintController? Instance { get; private set; }

    [Authored]
    public byte ClearAlpha { get; set; }

    public void ClearPaintVerts(byte alpha) => Array.Fill(colors, new Color32(Gray, Gray, Gray, alpha));

    /// <param name="coord">A place in tiles: x and z. Outside of the sheet nothing is painted.</param>
    public void PaintVerts(Vector2 coord, Color32 color)
    {
        var (x, z) = ((int)MathF.Floor(coord.X) + Half, (int)MathF.Floor(coord.Y) + Half);
        if (x is >= 0 and < Side && z is >= 0 and < Side)
        {
            colors.AsSpan(((z * Side) + x) * 4, 4).Fill(color);
        }
    }

    /// <summary>Shows what was painted since the last time.</summary>
    public void RealizePaintVerts()
    {
        if (mesh is not null)
        {
            mesh.Colors = [.. colors];
        }
    }

    protected override void OnStart()
    {
        Instance = this;
        colors = new Color32[Side * Side * 4];
        ClearPaintVerts(ClearAlpha);
        mesh = MakeSheet();
        RealizePaintVerts();
        if (SceneObject.Get<MeshFilter>() is { } filter)
        {
            filter.Mesh = mesh;
        }
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
        {
            Instance = null;
        }
    }

    private static Mesh MakeSheet()
    {
        var (vertices, triangles) = (new List<Vector3>(), new List<int>());
        for (var z = -Half; z < Half; z++)
        {
            for (var x = -Half; x < Half; x++)
            {
                var first = vertices.Count;
                vertices.AddRange([new(x, 0, z), new(x, 0, z + 1), new(x + 1, 0, z + 1), new(x + 1, 0, z)]);
                triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            }
        }

        return new Mesh("Scripted_Plane_New_Mesh") { Vertices = [.. vertices], Triangles = [.. triangles] };
    }
}
