namespace Spirefold.Engine;

/// <summary>The mesh that the renderer on the same object draws.</summary>
public sealed class MeshFilter : Component
{
    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            MeshChanged?.Invoke();
        }
    }

    internal event Action? MeshChanged;
}
