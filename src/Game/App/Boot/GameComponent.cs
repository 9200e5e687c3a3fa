using Spirefold.Engine;

namespace Spirefold;

/// <summary>The boot object: what outlives every screen runs on it.</summary>
[RunsFirst]
public sealed partial class GameComponent : Component
{
    public static GameComponent Instance { get; private set; } = null!;

    protected override void OnAwake() => Instance = this;
}
