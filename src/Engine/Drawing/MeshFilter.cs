namespace Spirefold.Engine;

/// <summary>Holds the mesh that the renderer on the same object draws.</summary>
public sealed class MeshFilter : Component
{
    [Authored]
    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            if (IsAwake)
            {
                NoteMesh();
            }
        }
    }

    protected override void OnAwake() => NoteMesh();

    private void NoteMesh() => SceneObject.Get<MeshRenderer>()?.Change(RendererChange.Content);
}
