using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps a part of the interface to some editions of the game.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class BuildEnabled : Component
{
    [Authored] public bool IsEnabledForCITest { get; set; }

    /// <summary>The one edition that there is.</summary>
    [Authored] public bool IsEnabledForProduction { get; set; }

    [Authored] public bool IsEnabledForDebugMenu { get; set; }

    [Authored] public bool IsEnabledForPlaytest { get; set; }

    protected override void OnAwake() => SceneObject.Active = IsEnabledForProduction;
}
