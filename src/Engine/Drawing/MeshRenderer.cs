namespace Spirefold.Engine;

/// <summary>Draws the mesh of the <see cref="MeshFilter"/> on its object.</summary>
public sealed class MeshRenderer : Renderer
{
    private MeshFilter? filter;

    internal override Mesh? DrawnMesh => (filter != null ? filter : filter = SceneObject.Get<MeshFilter>())?.Mesh;

    internal override Bounds DrawnBoundsOf(int slot) => DrawnMesh is { } mesh && mesh != null ? mesh.BoundsOf(slot) : default;
}
