using Spirefold.Engine;

namespace Spirefold;

/// <summary>A mystery box on the board. It opens with a bang.</summary>
public sealed class BuildingMysteryBoxViewModel : BuildingViewModel
{
    [Authored] public SceneObject? PrefabOnDestroyVfx { get; set; }

    /// <summary>The bang stays when the box goes.</summary>
    public void TriggerOnDestroy()
    {
        if (PrefabOnDestroyVfx is not null)
        {
            BoardEffects.Show(PrefabOnDestroyVfx, Transform.Position, Transform.Parent?.SceneObject);
        }
    }
}
