using Spirefold.Engine;

namespace Spirefold;

/// <summary>Stops all sounds of a group.</summary>
public sealed class TriggerSoundGroupStop : SoundChange
{
    [Authored] public ProtoSoundGroup Group { get; set; } = ProtoSoundGroup.fx;

    protected override void Change() => SoundSystem.RaiseStopAllGroupSounds(Group);
}
