using Spirefold.Engine;

namespace Spirefold;

/// <summary>Plays the sounds that the game data describes.</summary>
public sealed class SoundSystem(IProtoDatabase protoDB, PerformanceSystem performanceSystem)
{
    private static readonly PerHost<SoundSystem?> Current = new(static () => null);

    public static SoundSystem? Instance
    {
        get => Current.Value;
        set => Current.Value = value;
    }

    public IProtoDatabase ProtoDB { get; } = protoDB;

    public PerformanceSystem PerformanceSystem { get; } = performanceSystem;

    public SoundListener? AudioListener { get; private set; }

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

    public void Start(SoundListener? listener, SceneObject? parent) => AudioListener = listener;

    public void Update()
    {
    }

    public void OnAudioEvent(string soundID, bool stopAudio, float delay, SceneObject? position, float fadeTime, float freqMult)
    {
    }

    private void OnAdvancedAudioEvent(AdvancedAudioEventSettings settings)
    {
    }

    public enum AdvancedAudioEventType
    {
        StopLoopingSound = 0,
        QueueSound = 1,
        StartTriggerSoundLoop = 2,
        StopTriggerSoundLoop = 3,

        /// <summary>Makes some of the game's sounds louder, others quieter.</summary>
        ChangeMixerSnapshot = 4,
    }

    public sealed record AdvancedAudioEventSettings(AdvancedAudioEventType EventType, float FadeTime = 0, string SnapshotName = "");
}
