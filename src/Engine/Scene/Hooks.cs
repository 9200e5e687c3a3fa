namespace Spirefold.Engine;

/// <summary>Which hooks a component class overrides, so that the frame visits only those who listen.</summary>
[Flags]
internal enum Hooks
{
    None = 0,
    Awake = 1,
    Enable = 2,
    Start = 4,
    Update = 8,
    LateUpdate = 16,
    Disable = 32,
    Destroy = 64,

    /// <summary>Pause, focus or quit.</summary>
    Application = 128,

    /// <summary>The engine's own: animators, particles and trails.</summary>
    Animate = 256,
}
