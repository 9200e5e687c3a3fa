using Spirefold.Engine;

namespace Spirefold;

/// <summary>Marks a mesh that stays when its building is shown as a ghost.</summary>
public sealed class GhostedHouse : Component
{
    /// <summary>It keeps its own colours.</summary>
    [Authored]
    public bool PreserveMaterial { get; set; }
}
