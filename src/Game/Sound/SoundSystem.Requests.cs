using Spirefold.Engine;

namespace Spirefold;

// What can be asked of the sounds beyond beginning and ending one.
public sealed partial class SoundSystem
{
    public enum AdvancedAudioEventType
    {
        StopLoopingSound = 0,
        QueueSound = 1,
        StartTriggerSoundLoop = 2,
        StopTriggerSoundLoop = 3,

        /// <summary>Makes some of the game's sounds louder, others quieter.</summary>
        ChangeMixerSnapshot = 4,
    }

    /// <param name="FadeTime">Seconds.</param>
    public sealed record AdvancedAudioEventSettings(AdvancedAudioEventType EventType, float FadeTime = 0, string SnapshotName = "")
    {
        public string SoundId { get; init; } = "";

        public LoopingSoundSettings? LoopingSoundSettings { get; init; }

        /// <summary>Seconds between the awaited sound's end and this one.</summary>
        public float DelayTime { get; init; }

        public string QueueAfterSoundId { get; init; } = "";
    }

    /// <summary>Sounds that belong to an object of the scene. Times are seconds.</summary>
    public sealed record LoopingSoundSettings
    {
        /// <summary>Each time one of them plays, by chance.</summary>
        public string[] SoundIds { get; init; } = [""];

        public float PlayAfterDelay { get; init; }

        /// <summary>They tell of the object's end, so a request to stop lets them play.</summary>
        public bool PlayOnDestroy { get; init; }

        public bool RandomizeStartDelay { get; init; }

        public float MinStartDelay { get; init; }

        public float MaxStartDelay { get; init; } = 1;

        public bool FadeIn { get; init; }

        public float FadeInTime { get; init; } = 1;

        public bool FadeOut { get; init; }

        public float FadeOutTime { get; init; } = 1;

        public bool IsLooping { get; init; }

        /// <summary>After the first time; -1 for no end.</summary>
        public int LoopCount { get; init; } = -1;

        public float LoopingDelay { get; init; }

        public bool RandomizeLoopDelay { get; init; }

        public float MinLoopDelay { get; init; }

        public float MaxLoopDelay { get; init; } = 1;

        /// <summary>Where they are heard from, and how long they repeat.</summary>
        public SceneObject? SourceObject { get; init; }
    }
}
