using Spirefold.Engine;

namespace Spirefold;

/// <summary>The materials of a renderer, to be changed in place; disposing writes them back. One at a time: all share their arrays.</summary>
public ref struct SharedMaterialGetterSetter : IDisposable
{
    private static readonly Dictionary<int, Material?[]> ArraysByLength = [];

    private Renderer? target;

    public SharedMaterialGetterSetter(Renderer? renderer)
    {
        target = renderer;
        var materials = renderer is null ? default : renderer.SharedMaterials;
        if (!ArraysByLength.TryGetValue(materials.Length, out var array))
        {
            ArraysByLength[materials.Length] = array = new Material?[materials.Length];
        }

        materials.CopyTo(array);
        SharedMaterials = array;
    }

    public Material?[] SharedMaterials { get; private set; }

    public void Dispose()
    {
        if (target is { } renderer && renderer != null)
        {
            renderer.SharedMaterials = SharedMaterials;
        }

        target = null;
        SharedMaterials = [];
    }
}
