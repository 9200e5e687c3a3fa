namespace Spirefold.Engine;

/// <summary>Draws the mesh of the <see cref="MeshFilter"/> on its object.</summary>
public sealed class MeshRenderer : Renderer
{
    private MeshFilter? filter;

    public Mesh? Mesh => Filter?.Mesh;

    public override Bounds LocalBounds => Mesh?.Bounds ?? default;

    private MeshFilter? Filter => filter != null ? filter : filter = SceneObject.Get<MeshFilter>();
}
