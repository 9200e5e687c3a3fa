using Spirefold.Engine;

namespace Spirefold;

/// <summary>From where to where a reward flies, and what its target does about it.</summary>
public sealed record DooberTargetingParameters
{
    public SceneObject? StartTarget { get; init; }

    public SceneObject? EndTarget { get; init; }

    /// <summary>By default the one on the end target.</summary>
    public Animator? EndTargetAnimator { get; init; }

    /// <summary>Pulled when the icon lands; empty for nothing.</summary>
    public string TriggerNameToSendToEndTarget { get; init; } = "";
}
