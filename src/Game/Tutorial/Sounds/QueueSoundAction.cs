namespace Spirefold;

/// <summary>Plays a sound when another one has ended.</summary>
public sealed class QueueSoundAction : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        SoundSystem.RaiseAdvancedAudio(new(SoundSystem.AdvancedAudioEventType.QueueSound) { SoundId = GetString(0) ?? "", QueueAfterSoundId = GetString(1) ?? "" });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoSound>("soundToQueue"), new ValidateId<ProtoSound>("queueAfterSound")];
}
