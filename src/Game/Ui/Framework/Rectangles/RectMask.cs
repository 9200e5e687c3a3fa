using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Covers its rectangle with a mesh, in a material that masks what lies behind.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class RectMask : Component
{
    private static readonly int[] _tris = [0, 1, 2, 2, 3, 0];

    private MeshFilter? _meshFilter;

    [Authored] public Material? _maskMaterial;

    private CanvasRect Rect => (CanvasRect)Transform;

    /// <summary>False, and the mesh as it was, without six corners of triangles.</summary>
    public static bool GenerateMesh(Mesh? mesh, CanvasRect rectTransform, Vector3 worldPosition, int[]? tris)
    {
        if (mesh is null || tris is not { Length: 6 })
        {
            return false;
        }

        var corners = new Vector3[4];
        rectTransform.GetWorldCorners(corners);
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] -= worldPosition with { Z = 0 };
        }

        (mesh.Vertices, mesh.Triangles) = (corners, tris);
        return true;
    }

    protected override void OnStart()
    {
        _meshFilter = SceneObject.Get<MeshFilter>() ?? SceneObject.Add<MeshFilter>();
        var renderer = SceneObject.Get<MeshRenderer>() ?? SceneObject.Add<MeshRenderer>();
        (renderer.CastsShadow, renderer.SharedMaterial) = (false, _maskMaterial);
        _meshFilter.Mesh = new Mesh(Name);
        Rect.Resized += Cover;
        Cover();
    }

    protected override void OnDestroy() => Rect.Resized -= Cover;

    private void Cover()
    {
        if (!GenerateMesh(_meshFilter?.Mesh, Rect, Transform.Position, _tris))
        {
            Log<RectMask>.Error("Mesh generation failed");
        }
    }
}
