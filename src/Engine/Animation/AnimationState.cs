namespace Spirefold.Engine;

/// <summary>What an animator can be doing: playing a clip, with behaviours that listen.</summary>
public sealed class AnimationState(string name, AnimationClip? clip, float speed, StateBehaviour[] behaviours)
{
    public string Name => name;

    public AnimationClip? Clip => clip;

    public float Speed => speed;

    /// <summary>The originals: each animator has copies of its own.</summary>
    public IReadOnlyList<StateBehaviour> Behaviours => behaviours;

    /// <summary>In seconds; a state without a clip counts as 1 long.</summary>
    internal float Length => clip is { Length: > 0 } ? clip.Length : 1;
}
