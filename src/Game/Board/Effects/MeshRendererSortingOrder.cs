using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lets meshes come later or earlier than others that one can see through.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public class MeshRendererSortingOrder : Component
{
    [Authored]
    public int SortingOrder { get; set; }

    /// <summary>Those below the object too; jointed ones like all others.</summary>
    [Authored]
    public bool SetChildren { get; set; }

    protected override void OnStart()
    {
        foreach (var renderer in SetChildren ? SceneObject.GetAllBelow<Renderer>() : SceneObject.GetAll<Renderer>())
        {
            renderer.SortingOrder = SortingOrder;
        }
    }
}

/// <summary>Its name on jointed meshes.</summary>
public sealed class SkinnedMeshRendererSortingOrder : MeshRendererSortingOrder;
