using Spirefold.Engine;

namespace Spirefold;

/// <summary>What lies below is hidden with it, and stays hidden when it comes back.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class DisableChildrenWhenDisabled : Component
{
    protected override void OnDisable()
    {
        foreach (var child in Transform.Children.ToArray())
        {
            child.SceneObject.Active = false;
        }
    }
}
