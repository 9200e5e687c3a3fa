namespace Spirefold;

/// <summary>Begins a sound, which outlives the lesson.</summary>
public sealed class PlaySoundAction : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        SoundSystem.RaiseAudio(GetString(0) ?? "", fadeTime: GetFloat(1));
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoSound>("sound"), new ValidateFloat("fadeTime")];
}
