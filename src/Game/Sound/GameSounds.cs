using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the game does with its sounds by itself: those of buttons and dialogs, the player's choice of silence, and the music of the city.</summary>
public sealed class GameSounds(
    SoundSystem soundSystem,
    IProtoDatabase protoDB,
    SceneTransitionHelper sceneTransitionHelper,
    BackButtonStack backButtonStack,
    LoadingScreenSystem loadingScreenSystem) : IDisposable
{
    private const float LogSessionStatsDelay = 10;
    private const float SurroundingsRise = 3;

    private static readonly RecordName<ProtoSound> MainTheme = new("MainTheme");
    private static readonly RecordName<ProtoSound> Surroundings = new("Surroundings");

    private GameAudioSettings? settings;

    public SoundSystem SoundSystem { get; } = soundSystem;

    public SceneTransitionHelper SceneTransitionHelper { get; } = sceneTransitionHelper;

    public IProtoDatabase ProtoDB { get; } = protoDB;

    public BackButtonStack BackButtonStack { get; } = backButtonStack;

    public LoadingScreenSystem LoadingScreenSystem { get; } = loadingScreenSystem;

    /// <summary>After a pause the player's choice counts again.</summary>
    public static void HandleGamePause(bool paused)
    {
        if (!paused)
        {
            SoundSystem.Instance?.ApplyMutePreferences();
        }
    }

    /// <summary>Music may be heard from now on; the rest stays silent until the game can be played.</summary>
    public void AddGameSounds()
    {
        if (settings is not null)
        {
            return;
        }

        settings = GameAudioSettings.GetSettings();
        DialogSimple.Opening += PlayAlert;
        DialogTween.Opening += PlaySlideIn;
        DialogTween.Closing += PlaySlideOut;
        BackButtonStack.Pressed += PlayBackClick;
        BasicButton.Tapped += PlayClick;
        SoundSystem.PlaylistEnded += PlayRegionMusic;
        LoadingScreenSystem.Showing.Changed += LoadingScreenChanged;

        HandleGamePause(false);
        SoundSystem.SetGroupMute(ProtoSoundGroup.fx, true);
        SoundSystem.SetGroupMute(ProtoSoundGroup.fanfare, true);
        SoundSystem.SetGroupMute(ProtoSoundGroup.vo, true);
        GameComponent.InstanceOrNull?.After(LogSessionStatsDelay, LogSessionStats);
    }

    public void Dispose()
    {
        DialogSimple.Opening -= PlayAlert;
        DialogTween.Opening -= PlaySlideIn;
        DialogTween.Closing -= PlaySlideOut;
        BackButtonStack.Pressed -= PlayBackClick;
        BasicButton.Tapped -= PlayClick;
        SoundSystem.PlaylistEnded -= PlayRegionMusic;
        LoadingScreenSystem.Showing.Changed -= LoadingScreenChanged;
    }

    /// <param name="location">Where the player chose it, for the statistics.</param>
    public void SetMusicMuted(bool mute, string location)
    {
        var wasMuted = PlayerPrefsManager.MuteMusic == true;
        PlayerPrefsManager.MuteMusic = mute;
        SoundSystem.SetGroupMute(ProtoSoundGroup.music, mute);
        MuteFanfares();
        Count(wasMuted, mute, location, "music");
    }

    /// <param name="location">Where the player chose it, for the statistics.</param>
    public void SetSFXMuted(bool mute, string location)
    {
        var wasMuted = PlayerPrefsManager.MuteSFX == true;
        PlayerPrefsManager.MuteSFX = mute;
        SoundSystem.SetGroupMute(ProtoSoundGroup.fx, mute);
        SoundSystem.SetGroupMute(ProtoSoundGroup.vo, mute);
        MuteFanfares();
        PlaySurroundings();
        Count(wasMuted, mute, location, "sound");
    }

    /// <summary>The pieces that suit the size of the player's city, in an order by chance. Each round asks anew: the city has grown.</summary>
    public void PlayRegionMusic()
    {
        var score = BattlePassTaskHelper.CalculateCityScore(ModelRoot.Instance.ProtoDB, ModelRoot.Instance.LocalPlayerInfo.Blob);
        var music = ProtoDB.EnumerateDataByType<ProtoMapMusic>().OrderBy(static m => m.CityScore).ToArray();
        // The smallest city has music too.
        var songs = (music.LastOrDefault(m => m.CityScore <= score) ?? music.FirstOrDefault())?.SoundIDPlaylist?.ToArray();
        if (songs is not { Length: > 0 })
        {
            Log<GameSounds>.Warn(" Region does not have SceneMusicName set. Using MainTheme as fallback");
            songs = [MainTheme];
        }

        for (var i = 0; songs.Length > 2 && i < songs.Length - 1; i++)
        {
            var other = SharedRandom.Int(i, songs.Length);
            (songs[i], songs[other]) = (songs[other], songs[i]);
        }

        if (songs[0] == SoundSystem.LastPlayedSongId)
        {
            (songs[0], songs[^1]) = (songs[^1], songs[0]);
        }

        SoundSystem.StartPlayingGameMusicOverride(songs, sequential: true);
    }

    /// <summary>Waves and birds, for as long as the city is there. What is muted doesn't begin, so they are asked for whenever they may be heard again.</summary>
    public void PlaySurroundings()
    {
        if (!SoundSystem.IsSoundEventPlaying(Surroundings))
        {
            SoundSystem.OnAudioEvent(Surroundings, stopAudio: false, delay: 0, position: null, freqMult: 1, fadeTime: SurroundingsRise);
        }
    }

    /// <summary>Offered to content that writes its requests as data. Without a type it ends a sound that repeats.</summary>
    public void OnAdvancedAudio(IDictionary<string, object?> values)
    {
        var type = values.GetString("eventType") == "queueSound" ? SoundSystem.AdvancedAudioEventType.QueueSound : SoundSystem.AdvancedAudioEventType.StopLoopingSound;
        SoundSystem.OnAdvancedAudioEvent(new(type, values.GetFloat("fadeOutTime"))
        {
            SoundId = values.GetString("soundId") ?? "",
            QueueAfterSoundId = values.GetString("queueAfterSoundId") ?? "",
        });
    }

    private static void Count(bool wasMuted, bool isMuted, string location, string what)
    {
        if (wasMuted != isMuted)
        {
            StatManager.TrackCount("dialog", location, $"{what}_{(isMuted ? "off" : "on")}", 1);
        }
    }

    private static void LogSessionStats() => StatManager.TrackCount(
        "game_stats",
        "audio",
        ((int)AudioPlugins.GetDeviceVolume()).ToString(CultureInfo.InvariantCulture),
        PlayerPrefsManager.MuteMusic == true ? "off" : "on",
        PlayerPrefsManager.MuteSFX == true ? "off" : "on",
        AudioPlugins.GetHeadsetPluggedIn() ? "yes" : "no",
        1);

    // Half music and half sound, they go on while the player wants either.
    private void MuteFanfares() =>
        SoundSystem.SetGroupMute(ProtoSoundGroup.fanfare, PlayerPrefsManager.MuteMusic == true && PlayerPrefsManager.MuteSFX == true);

    private void PlayAlert(DialogBase dialog)
    {
        if (!dialog.IsMode)
        {
            Play(settings!.DialogAlert);
        }
    }

    private void PlaySlideIn(DialogBase dialog) => Play(settings!.DialogSlideIn);

    private void PlaySlideOut(DialogBase dialog) => Play(settings!.DialogSlideOut);

    private void PlayBackClick() => Play(settings!.ButtonBackClick);

    private void PlayClick() => Play(settings!.ButtonClick);

    private void Play(string sound) => SoundSystem.OnAudioEvent(sound, stopAudio: false, delay: 0, position: null, fadeTime: 0, freqMult: 1);

    private void LoadingScreenChanged(object? sender, EventArgs? args)
    {
        if (!LoadingScreenSystem.Showing.Value)
        {
            HandleGamePause(false);
            PlaySurroundings();
            return;
        }

        SoundSystem.StopAllLoopingSounds(ProtoSoundGroup.fx);
        SoundSystem.CleanupTriggerSoundEnumerators();
        if (LoadingScreenSystem.CurrentTransition?.TransitionArgs is not { IsMusicKept: true })
        {
            Play(settings!.WaitingMusic);
        }

        SoundSystem.SetGroupMute(ProtoSoundGroup.fx, true);
    }
}
