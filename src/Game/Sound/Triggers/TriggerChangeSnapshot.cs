using Spirefold.Engine;

namespace Spirefold;

/// <summary>Brings the mixer to the volumes that belong together under a name.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class TriggerChangeSnapshot : SoundChange
{
    [Authored] public string SnapshotName { get; set; } = "";

    [Authored] public float TransitionTimeSeconds { get; set; }

    protected override void Change()
    {
        if (SnapshotName.Length > 0)
        {
            SoundSystem.RaiseAdvancedAudio(new(SoundSystem.AdvancedAudioEventType.ChangeMixerSnapshot, TransitionTimeSeconds, SnapshotName));
        }
    }
}
