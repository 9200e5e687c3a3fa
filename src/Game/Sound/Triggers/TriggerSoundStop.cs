using Spirefold.Engine;

namespace Spirefold;

/// <summary>Stops a sound.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class TriggerSoundStop : SoundChange
{
    /// <summary>The first that has a name is stopped.</summary>
    [Authored] public string[] SoundIds { get; set; } = [""];

    /// <summary>Seconds.</summary>
    [Authored] public float FadeOutTime { get; set; } = 1;

    protected override void Change()
    {
        if (Array.Find(SoundIds, static id => id.Length > 0) is { } soundID)
        {
            SoundSystem.RaiseAudio(soundID, stopAudio: true, fadeTime: FadeOutTime);
        }
    }
}
