/*
 * Turns the appearing, hiding and ending of an object into requests to the sound system, which
 * does the playing. On appearing, StartSounds runs after a short delay, and the base class cancels
 * that call if the object is hidden first. Hiding and ending both go through Act, which asks for
 * the sounds to start, for their loop to stop, or for nothing. Each request carries settings built
 * anew from the authored fields, with this object as the source.
 */
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Sounds that come with an object: when it appears, when it goes, or again and again while it is there. Times are seconds.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class TriggerSound : SoundTrigger
{
    // An object that appears for a moment only stays silent.
    private const float StartDelay = 0.03f;

    [Authored] public string[] soundIds = [""];
    [Authored] public bool playOnAwake = true;
    [Authored] public bool playOnDestroy;
    [Authored] public bool playOnDisable;
    [Authored] public float playAfterDelay;
    [Authored] public bool randomizeStartDelay;
    [Authored] public float minStartDelay;
    [Authored] public float maxStartDelay = 1;
    [Authored] public bool fadeIn;
    [Authored] public float fadeInTime = 1;
    [Authored] public bool fadeOut;
    [Authored] public float fadeOutTime = 1;
    [Authored] public bool isLooping;

    /// <summary>After the first time; -1 for no end.</summary>
    [Authored] public int loopCount = -1;

    [Authored] public float loopingDelay;
    [Authored] public bool randomizeLoopDelay;
    [Authored] public float minLoopDelay;
    [Authored] public float maxLoopDelay = 1;
    [Authored] public bool stopLoopOnDestroy;
    [Authored] public bool stopLoopOnDisable = true;

    public void StartSounds()
    {
        // With playOnAwake set, the object has to be active in the scene at this moment; without
        // it, the request goes out from a hidden object too.
        if (!playOnAwake || SceneObject.ActiveInHierarchy)
        {
            Raise(SoundSystem.AdvancedAudioEventType.StartTriggerSoundLoop);
        }
    }

    protected override void OnEnable()
    {
        if (playOnAwake)
        {
            After(StartDelay, StartSounds);
        }
    }

    protected override void OnHidden() => Act(playOnDisable, stopLoopOnDisable);

    protected override void OnGone()
    {
        // Act returns false when neither field is set, and only then is the loop ended through the
        // object it belongs to.
        if (!Act(playOnDestroy, stopLoopOnDestroy))
        {
            SoundSystem.ProcessDestroyingSoundObject(SceneObject);
        }
    }

    /// <summary>
    /// Playing wins over stopping: with both set, only the start is requested. An endless loopCount
    /// becomes 1 first, so -1 leaves at most one repeat after the first time.
    /// </summary>
    private bool Act(bool plays, bool stops)
    {
        if (plays)
        {
            // Nothing would end it any more.
            loopCount = loopCount < 0 ? 1 : loopCount;
            StartSounds();
        }
        else if (stops)
        {
            Raise(SoundSystem.AdvancedAudioEventType.StopTriggerSoundLoop);
        }

        return plays || stops;
    }

    private void Raise(SoundSystem.AdvancedAudioEventType type)
    {
        // This only logs, and the request goes out even when names are missing. The default
        // soundIds, one empty name, give one error per request.
        CheckForNullSoundIDs();
        SoundSystem.RaiseAdvancedAudio(new(type) { LoopingSoundSettings = MakeSettings() });
    }

    private void CheckForNullSoundIDs()
    {
        if (soundIds.Length == 0)
        {
            Log<TriggerSound>.Error("Fix missing soundIDs in TriggerSound Component in {0}", SceneObject.Name);
        }

        foreach (var _ in soundIds.Where(string.IsNullOrEmpty))
        {
            Log<TriggerSound>.Error("Error! Fix Bad soundIDs in TriggerSound Component in {0}", SceneObject.Name);
        }
    }

    private SoundSystem.LoopingSoundSettings MakeSettings() => new()
    {
        SoundIds = soundIds,
        PlayAfterDelay = playAfterDelay,
        PlayOnDestroy = playOnDestroy,
        RandomizeStartDelay = randomizeStartDelay,
        MinStartDelay = minStartDelay,
        MaxStartDelay = maxStartDelay,
        FadeIn = fadeIn,
        FadeInTime = fadeInTime,
        FadeOut = fadeOut,
        FadeOutTime = fadeOutTime,
        IsLooping = isLooping,
        LoopCount = loopCount,
        LoopingDelay = loopingDelay,
        RandomizeLoopDelay = randomizeLoopDelay,
        MinLoopDelay = minLoopDelay,
        MaxLoopDelay = maxLoopDelay,
        SourceObject = SceneObject,
    };
}
