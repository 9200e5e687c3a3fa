using Spirefold.Engine;

namespace Spirefold;

/// <summary>Changes what of the game is loud and what is quiet.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ChangeMixerSnapshotBehavior : MomentBehaviour
{
    public string SnapshotName = "";

    /// <summary>Only while this switch of the animator is as <see cref="ConditionIsTrue"/> says.</summary>
    public string ConditionFlag = "";

    public bool ConditionIsTrue;

    /// <summary>How long the change takes.</summary>
    public float TransitionTimeSeconds;

    protected override void Act(Animator animator)
    {
        if (SnapshotName.Length > 0 && (ConditionFlag.Length == 0 || animator.GetBool(ConditionFlag) == ConditionIsTrue))
        {
            SoundSystem.RaiseAdvancedAudio(new(SoundSystem.AdvancedAudioEventType.ChangeMixerSnapshot, TransitionTimeSeconds, SnapshotName));
        }
    }
}
