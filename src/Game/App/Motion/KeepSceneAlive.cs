using Spirefold.Engine;

namespace Spirefold;

/// <summary>Marks an object for those who look for it.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class KeepSceneAlive : Component;
