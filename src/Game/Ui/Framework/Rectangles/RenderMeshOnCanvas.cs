using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes the mesh of its object a part of the interface, in this material.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class RenderMeshOnCanvas : Component
{
    [Authored] public Material? Material { get; set; }

    // Below a canvas, renderers are drawn in its order.
    protected override void OnStart() => (SceneObject.Get<MeshRenderer>() ?? SceneObject.Add<MeshRenderer>()).SharedMaterial = Material;
}
