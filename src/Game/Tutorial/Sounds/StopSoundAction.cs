namespace Spirefold;

public sealed class StopSoundAction : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        SoundSystem.RaiseAudio(GetString(0) ?? "", stopAudio: true, fadeTime: GetFloat(1));
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoSound>("sound"), new ValidateFloat("fadeOutTime")];
}
