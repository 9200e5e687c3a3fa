using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the game does with its sounds: the player's choice of silence, and the music of the city.</summary>
public sealed class GameSounds(SoundSystem soundSystem, IProtoDatabase protoDB)
{
    public SoundSystem SoundSystem { get; } = soundSystem;

    public IProtoDatabase ProtoDB { get; } = protoDB;

    /// <summary>After a pause the player's choice counts again.</summary>
    public static void HandleGamePause(bool paused)
    {
    }

    public void AddGameSounds()
    {
    }

    public void PlayRegionMusic()
    {
    }

    public void SetMusicMuted(bool mute, string location) => PlayerPrefsManager.MuteMusic = mute;

    public void SetSFXMuted(bool mute, string location) => PlayerPrefsManager.MuteSFX = mute;
}
