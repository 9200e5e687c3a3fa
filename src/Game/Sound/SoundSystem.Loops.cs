using System.Collections;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// Sounds that repeat for as long as an object of the scene is there.
public sealed partial class SoundSystem
{
    /// <summary>As a fade time: what remains of the clip.</summary>
    private const float RemainingTime = -1;

    private readonly Dictionary<SceneObject, Routine?> loopingSounds = [];

    public void OnAdvancedAudioEvent(AdvancedAudioEventSettings settings)
    {
        if (settings.EventType is AdvancedAudioEventType.StopLoopingSound or AdvancedAudioEventType.QueueSound && settings.SoundId.Length == 0)
        {
            Log<SoundSystem>.Error("Must pass a valid sound id through Advanced Audio Settings");
            return;
        }

        switch (settings.EventType)
        {
            case AdvancedAudioEventType.StopLoopingSound:
                StopLoopingSound(settings.SoundId, settings.FadeTime);
                break;
            case AdvancedAudioEventType.QueueSound:
                QueueSound(settings.QueueAfterSoundId, settings.SoundId, settings.DelayTime);
                break;
            case AdvancedAudioEventType.StartTriggerSoundLoop when settings.LoopingSoundSettings is { SourceObject: not null } loop:
                StartTriggerSoundLoop(loop);
                break;
            case AdvancedAudioEventType.StopTriggerSoundLoop when settings.LoopingSoundSettings is { SourceObject: not null } loop:
                StopTriggerSoundLoop(loop);
                break;
            case AdvancedAudioEventType.ChangeMixerSnapshot:
                ChangeMixerSnapshot(settings.SnapshotName, settings.FadeTime);
                break;
            default:
                Log<SoundSystem>.Error("Unknown or empty event type sent to Advanced Audio Handler!");
                break;
        }
    }

    /// <summary>Its clip plays to the end, and not again.</summary>
    /// <param name="fadeOutTime">Seconds; -1 fades over what remains of the clip.</param>
    public void StopLoopingSound(string soundID, float fadeOutTime)
    {
        if (RecordOf(soundID) is not { } sound)
        {
            Log<SoundSystem>.Error("Could not find sound data for {0}", soundID);
            return;
        }

        foreach (var source in GetSoundGroup(sound.group)?.GetAudioSourcesForSoundId(soundID) ?? [])
        {
            source.Loops = false;
            fadeOutTime = fadeOutTime == RemainingTime && source.Clip is { } clip ? clip.Length - source.Time : fadeOutTime;
        }

        if (fadeOutTime > 0)
        {
            GetSoundGroup(sound.group)?.FadeSound(soundID, float.Epsilon, fadeOutTime);
        }
    }

    /// <summary>Stops at once those of these sounds that repeat.</summary>
    public void StopLoopingSounds(ProtoSoundGroup group, IEnumerable<string> soundIDs)
    {
        var looping = GetLoopingSounds(group);
        var wanted = soundIDs.ToHashSet();
        StopSounds(group, [.. Enumerable.Range(0, looping.Length).Where(slot => looping[slot] is { } sound && wanted.Contains(sound.id))]);
    }

    public void StopAllLoopingSounds(ProtoSoundGroup group) => GetSoundGroup(group)?.StopAllLoopingSounds();

    /// <summary>For each voice the sound that it repeats, or null.</summary>
    public ProtoSound?[] GetLoopingSounds(ProtoSoundGroup group) => GetSoundGroup(group)?.GetLoopingSounds() ?? [];

    public void StopSounds(ProtoSoundGroup group, IReadOnlyList<int> slots) => GetSoundGroup(group)?.StopSounds(slots);

    /// <summary>Their objects are about to go, and the loops end with them.</summary>
    public void CleanupTriggerSoundEnumerators() => loopingSounds.Clear();

    public void OnDestroySoundObject(SceneObject source)
    {
        if (loopingSounds.Remove(source, out var loop))
        {
            loop?.Stop();
        }
    }

    private static float DelayOf(bool isRandom, float min, float max, float usual) => isRandom ? SharedRandom.Float(min, max) : Math.Max(usual, 0);

    private void StartTriggerSoundLoop(LoopingSoundSettings loop)
    {
        OnDestroySoundObject(loop.SourceObject!);
        loopingSounds[loop.SourceObject!] = StartRoutine(PlayLoop(loop, loop.SourceObject!));
    }

    private IEnumerator PlayLoop(LoopingSoundSettings loop, SceneObject source)
    {
        var soundID = PickSound();
        if (loop.PlayAfterDelay > 0 || IsSoundEventPlaying(soundID))
        {
            yield return Wait.Seconds(DelayOf(loop.RandomizeStartDelay, loop.MinStartDelay, loop.MaxStartDelay, loop.PlayAfterDelay));
        }

        PlaySoundEvent(soundID, source, loop.FadeIn ? loop.FadeInTime : 0);
        if (!loop.IsLooping)
        {
            yield break;
        }

        if (loop.LoopingDelay + loop.MinLoopDelay < float.Epsilon)
        {
            Log<SoundSystem>.Error("Looping sounds mustn't have loopDelay and minLoopDelay be zero. Fix TriggerSound setting in {0}", source.Name);
            yield return null;
        }

        for (var repeats = 0; MayRepeat(repeats); repeats++)
        {
            yield return Wait.Seconds(DelayOf(loop.RandomizeLoopDelay, loop.MinLoopDelay, loop.MaxLoopDelay, loop.LoopingDelay));
            if (!MayRepeat(repeats))
            {
                yield break;
            }

            PlaySoundEvent(PickSound(), source);
        }

        string PickSound() => loop.SoundIds.Length == 0 ? "" : loop.SoundIds[SharedRandom.Int(0, loop.SoundIds.Length)];

        bool MayRepeat(int repeats) => source != null && source.ActiveInHierarchy && (loop.LoopCount == -1 || repeats < loop.LoopCount);
    }

    private void StopTriggerSoundLoop(LoopingSoundSettings loop)
    {
        if (loop.PlayOnDestroy)
        {
            loopingSounds.Remove(loop.SourceObject!);
            return;
        }

        OnDestroySoundObject(loop.SourceObject!);
        var fade = !loop.FadeOut ? 0 : loop.FadeOutTime > 0 ? loop.FadeOutTime : RemainingTime;
        foreach (var soundID in loop.SoundIds.Where(id => RecordOf(id) is { loop: true }))
        {
            StopLoopingSound(soundID, fade);
        }
    }
}
