using Spirefold.Engine;

namespace Spirefold;

/// <summary>Sounds that greet an object each time that it is shown again. The first time is silent: it comes with its screen.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class PlaySoundSequence : Component
{
    private bool started = true;

    [Authored] public string[] Sounds { get; set; } = [];

    protected override void OnStart() => started = false;

    protected override void OnEnable()
    {
        if (started)
        {
            return;
        }

        started = true;
        foreach (var sound in Sounds.Where(static s => s.Length > 0))
        {
            SoundSystem.RaiseAudio(sound);
        }
    }

    protected override void OnDisable()
    {
        started = false;
        SoundSystem.Instance?.StopLoopingSounds(ProtoSoundGroup.fx, Sounds);
    }
}
