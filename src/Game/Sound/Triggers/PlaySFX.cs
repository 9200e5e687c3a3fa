using Spirefold.Engine;

namespace Spirefold;

/// <summary>A sound that lasts while its object is shown. Once hidden, the object stays so until it is switched on itself.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class PlaySFX : Component
{
    private const float DefaultFadeTime = 0.25f;

    [Authored] public string SoundID { get; set; } = "";

    /// <summary>Appearing ends the sound instead.</summary>
    [Authored] public bool StopAudio { get; set; }

    /// <summary>Seconds.</summary>
    [Authored] public float Delay { get; set; }

    [Authored] public float FadeInTime { get; set; }

    [Authored] public float FadeOutTime { get; set; }

    protected override void OnEnable() => SoundSystem.RaiseAudio(SoundID, StopAudio, Delay, fadeTime: FadeInTime);

    protected override void OnDisable()
    {
        SoundSystem.RaiseAudio(SoundID, stopAudio: true, fadeTime: FadeOutTime == 0 ? DefaultFadeTime : FadeOutTime);
        SceneObject.Active = false;
    }
}
