using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the events of an animation call to make themselves heard.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class AnimationSoundHandler : Component
{
    private readonly HashSet<string> playing = [];

    /// <summary>Ends what it has played when its object is hidden.</summary>
    [Authored] public bool StopOnDisable { get; set; }

    /// <summary>Seconds, for ending.</summary>
    [Authored] public float Delay { get; set; }

    [Authored] public float FadeTime { get; set; }

    public void PlaySound(string soundID)
    {
        SoundSystem.RaiseAudio(soundID, position: SceneObject);
        if (StopOnDisable)
        {
            playing.Add(soundID);
        }
    }

    public void StopSound(string soundID)
    {
        SoundSystem.RaiseAudio(soundID, stopAudio: true, fadeTime: FadeTime);
        playing.Remove(soundID);
    }

    /// <param name="name">As the game data writes it: "fx".</param>
    public void StopAllSoundsForGroup(string name)
    {
        if (Enum.TryParse<ProtoSoundGroup>(name, out var group) && group.ToString() == name)
        {
            SoundSystem.RaiseStopAllGroupSounds(group);
        }
    }

    protected override void OnDisable()
    {
        foreach (var soundID in playing.Where(static id => id.Length > 0))
        {
            SoundSystem.RaiseAudio(soundID, stopAudio: true, Delay, fadeTime: FadeTime);
        }

        playing.Clear();
    }
}
