using Spirefold.Engine;

namespace Spirefold;

/// <summary>A post or a rail.</summary>
public sealed class MinigameCollisionCapsule : Component
{
    [Authored] public BoardRail Shape { get; set; }
}
