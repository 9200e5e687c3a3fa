using Spirefold.Engine;

namespace Spirefold;

/// <summary>A wall or the floor.</summary>
public sealed class MinigameCollisionPlane : Component
{
    [Authored] public BoardPlane Shape { get; set; }
}
