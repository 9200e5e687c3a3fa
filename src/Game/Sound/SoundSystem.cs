using System.Collections;
using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Plays the sounds that the game data describes. Each belongs to one of four groups with a few voices each; a fanfare or a spoken line makes
/// the others step back while it lasts.
/// </summary>
public sealed partial class SoundSystem(IProtoDatabase protoDB, PerformanceSystem performanceSystem)
{
    private const int MusicVoices = 2;
    private const int FxVoices = 10;
    private const int FanfareVoices = 2;
    private const int VOVoices = 1;

    private static readonly PerHost<SoundSystem?> Current = new(static () => null);

    // Far from everything that could be heard.
    private static readonly Vector3 Silent3DAudioPosition = new(1000, 1000, 1000);

    private readonly Dictionary<ProtoSoundGroup, SoundGroup> groups = [];
    private SoundDuckHelper? duckHelper;

    /// <summary>Null until the game's scenes are there. The static operations do nothing before that.</summary>
    public static SoundSystem? Instance
    {
        get => Current.Value;
        set => Current.Value = value;
    }

    /// <summary>The ceiling of every volume, and the factor that leaves one as it is.</summary>
    public static float MaxVolume => 1;

    public IProtoDatabase ProtoDB { get; } = protoDB;

    public PerformanceSystem PerformanceSystem { get; } = performanceSystem;

    public SoundListener? AudioListener { get; private set; }

    public bool IsMusicPlaying => IsSoundGroupPlaying(ProtoSoundGroup.music);

    public bool IsFXPlaying => IsSoundGroupPlaying(ProtoSoundGroup.fx);

    public bool IsFanfarePlaying => IsSoundGroupPlaying(ProtoSoundGroup.fanfare);

    public bool IsVOPlaying => IsSoundGroupPlaying(ProtoSoundGroup.vo);

    // Made by Start, which comes before any sound.
    private SoundDuckHelper Ducking => duckHelper!;

    /// <param name="soundID">Nothing plays for a name that the game data doesn't have.</param>
    /// <param name="stopAudio">Ends it rather than begins it.</param>
    /// <param name="delay">Seconds.</param>
    /// <param name="position">Where it is heard from; null for everywhere.</param>
    /// <param name="fadeTime">Seconds.</param>
    /// <param name="freqMult">1 leaves the pitch as it is.</param>
    public static void RaiseAudio(
        string soundID, bool stopAudio = false, float delay = 0, SceneObject? position = null, float fadeTime = 0, float freqMult = 1) =>
        Instance?.OnAudioEvent(soundID, stopAudio, delay, position, fadeTime, freqMult);

    /// <summary>What is more than beginning or ending one sound.</summary>
    public static void RaiseAdvancedAudio(AdvancedAudioEventSettings settings) => Instance?.OnAdvancedAudioEvent(settings);

    /// <summary>Makes room for a sound that comes from outside the game.</summary>
    public static void RaiseSilenceAudioForExternalSource() => Instance?.Mute(music: true, others: true);

    /// <summary>The player's choice counts again.</summary>
    public static void RaiseRestoreAudioAfterExternalSource() => Instance?.ApplyMutePreferences();

    public static void RaiseStopAllGroupSounds(ProtoSoundGroup group) => Instance?.GetSoundGroup(group)?.StopAllSounds();

    /// <summary>Ends the loop that belongs to an object which goes.</summary>
    public static void ProcessDestroyingSoundObject(SceneObject source) => Instance?.OnDestroySoundObject(source);

    /// <summary>Makes the voices, all of them silent until the player's choice is applied.</summary>
    /// <param name="parent">Holds the sources; by default a new object beside the listener's.</param>
    public void Start(SoundListener? listener, SceneObject? parent)
    {
        AudioListener = listener;
        parent ??= new SceneObject("SoundSystemAudioSources", listener?.Transform.Parent?.SceneObject);
        foreach (var (group, voices) in (ReadOnlySpan<(ProtoSoundGroup, int)>)
            [(ProtoSoundGroup.music, MusicVoices), (ProtoSoundGroup.fx, FxVoices), (ProtoSoundGroup.fanfare, FanfareVoices), (ProtoSoundGroup.vo, VOVoices)])
        {
            groups[group] = new SoundGroup(this, parent, voices, group);
        }

        SoundOutput.MaxVoices = MusicVoices + FxVoices + FanfareVoices + VOVoices;
        duckHelper = new SoundDuckHelper(this);
        duckHelper.MuteAllSounds();
        if (PerformanceSystem.CurrentDevicePerfLevel > KvPerformanceManager.DevicePerformanceLevel.DPL_LowMediumHybrid)
        {
            PreCacheSounds();
        }

        SetUpMixer();
    }

    /// <summary>Once a frame. While the window is hidden all sounds stand still, and with them everything that waits for one.</summary>
    public void Update()
    {
        if (duckHelper is null || Host.Current is { IsPaused: true })
        {
            return;
        }

        ContinuePlaylist();
        Ducking.UpdateDucking();
        CountDownRestores(Clock.UnscaledDelta);
        GetSoundGroup(ProtoSoundGroup.fx)?.UpdateTargetLocation();
        foreach (var group in groups.Values)
        {
            group.UpdateFades();
        }

        AdvanceQueue();
    }

    public void OnAudioEvent(string soundID, bool stopAudio, float delay, SceneObject? position, float fadeTime, float freqMult)
    {
        if (delay > float.Epsilon)
        {
            // What ends late ends at once.
            StartRoutine(After(delay, stopAudio ? () => StopSoundEvent(soundID, 0) : () => PlaySoundEvent(soundID, position, fadeTime, freqMult)));
        }
        else if (stopAudio)
        {
            StopSoundEvent(soundID, fadeTime);
        }
        else
        {
            PlaySoundEvent(soundID, position, fadeTime, freqMult);
        }
    }

    public SoundGroup? GetSoundGroup(ProtoSoundGroup group)
    {
        if (!Enum.IsDefined(group))
        {
            Log<SoundSystem>.Error("Sound group not found: {0}", group);
        }

        return groups.GetValueOrDefault(group);
    }

    public void SetGroupMute(ProtoSoundGroup group, bool mute) => GetSoundGroup(group)?.SetMute(mute);

    public bool GetGroupMute(ProtoSoundGroup group) => GetSoundGroup(group) is not { Mute: false };

    /// <summary>-1 before there are any groups.</summary>
    public float GetGroupVolume(ProtoSoundGroup group) => GetSoundGroup(group)?.Volume ?? -1;

    public bool IsSoundGroupPlaying(ProtoSoundGroup group) => GetSoundGroup(group)?.IsPlaying() == true;

    public bool IsSoundEventPlaying(string soundID) => RecordOf(soundID) is { } sound && GetSoundGroup(sound.group)?.IsSoundEventPlaying(soundID) == true;

    /// <summary>Without it, sounds that have a place are too far away to be heard.</summary>
    public void Enable3DAudio(bool enable)
    {
        if (!enable && AudioListener is { } listener)
        {
            listener.Transform.Position = Silent3DAudioPosition;
        }
    }

    /// <summary>Silences by what the player chose in the settings.</summary>
    internal void ApplyMutePreferences() => Mute(PlayerPrefsManager.MuteMusic == true, PlayerPrefsManager.MuteSFX == true);

    internal void PlaySoundEvent(string soundID, SceneObject? position = null, float fadeInTime = 0, float pitchFactor = 1)
    {
        if (string.IsNullOrEmpty(soundID))
        {
            Log<SoundSystem>.Error("PlaySoundEvent NullSoundEventID - Check and hooked up what you missed");
            return;
        }

        if (RecordOf(soundID) is not { soundFiles.Length: > 0 } sound || GetSoundGroup(sound.group) is not { } group)
        {
            return;
        }

        // Music goes on unheard, and is there when the player wants it again.
        if ((group.Mute && sound.group != ProtoSoundGroup.music) || !group.AllowedToPlaySoundEvent(soundID))
        {
            return;
        }

        switch (sound.group)
        {
            case ProtoSoundGroup.music:
                PlayMusicInsteadOfPlaylist(sound, fadeInTime);
                break;
            case ProtoSoundGroup.fx when GetMixerForData(sound) is { } mixer:
                group.PlaySoundFile(sound, position, fadeInTime, mixer, pitchFactor);
                break;
            case ProtoSoundGroup.fx:
                Log<SoundSystem>.Warn("Bad Mixer for {0}", soundID);
                break;
            case ProtoSoundGroup.fanfare:
                PlayFanfare(sound, fadeInTime, pitchFactor);
                break;
            case ProtoSoundGroup.vo:
                PlayVO(sound, fadeInTime);
                break;
        }
    }

    private static IEnumerator After(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    // The boot object lives as long as the game.
    private static Routine? StartRoutine(IEnumerator steps) => GameComponent.InstanceOrNull?.StartRoutine(steps);

    private ProtoSound? RecordOf(string? soundID) => string.IsNullOrEmpty(soundID) ? null : ProtoDB.GetDataByTypeAndId<ProtoSound>(soundID);

    private void Mute(bool music, bool others)
    {
        SetGroupMute(ProtoSoundGroup.music, music);
        SetGroupMute(ProtoSoundGroup.fx, others);
        SetGroupMute(ProtoSoundGroup.fanfare, others);
        SetGroupMute(ProtoSoundGroup.vo, others);
    }

    private void StopSoundEvent(string soundID, float fadeTime)
    {
        if (RecordOf(soundID) is not { soundFiles.Length: > 0 } sound || GetSoundGroup(sound.group) is not { } group)
        {
            return;
        }

        if (sound.group == ProtoSoundGroup.vo)
        {
            EndVO();
        }
        else if (sound.group == ProtoSoundGroup.fanfare)
        {
            EndFanfare();
        }

        group.StopSound(sound, fadeTime);
    }
}
