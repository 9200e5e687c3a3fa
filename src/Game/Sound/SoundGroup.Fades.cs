using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// Volume over time, the ways to stop a voice, and what can be asked about them.
public sealed partial class SoundGroup
{
    private readonly Dictionary<AudioItem, SoundFadeInfo> fades = [];

    /// <param name="volume">Before the group's own volume.</param>
    /// <param name="onDone">Dropped when the voice fades elsewhere before.</param>
    public void FadeSound(string soundID, float volume, float seconds, Action? onDone = null)
    {
        if ((ItemsOf(soundID).FirstOrDefault(static i => i.Source.IsPlaying) ?? ItemsOf(soundID).FirstOrDefault()) is { } item)
        {
            Fade(item, volume, seconds, onDone);
        }
    }

    /// <summary>Once a frame.</summary>
    public void UpdateFades()
    {
        if (fades.Count == 0)
        {
            return;
        }

        foreach (var (item, fade) in fades.ToArray())
        {
            fade.Time += Clock.UnscaledDelta;
            item.Source.Volume = float.Lerp(fade.StartVolume, fade.TargetVolume * Volume, Math.Clamp(fade.Time / fade.Seconds, 0, 1));
            if (fade.Time >= fade.Seconds)
            {
                fades.Remove(item);
                item.OwnVolume = fade.TargetVolume;
                fade.OnDone?.Invoke();
            }
        }
    }

    /// <summary>Stops the first voice that plays any file of the sound. False when none does.</summary>
    public bool StopSound(ProtoSound sound, float fadeTime = 0)
    {
        var slot = Array.FindIndex(items, i => i.Source.IsPlaying && i.Sound?.soundFiles is { } files && SharesFile(files, sound.soundFiles ?? []));
        if (slot == InvalidSlotIndex)
        {
            return false;
        }

        StopSoundInSlot(slot, fadeTime);
        return true;
    }

    public void StopSoundInSlot(int slot, float fadeOutTime = 0, Action? onDone = null)
    {
        var item = items[slot];
        if (fadeOutTime > 0)
        {
            Fade(item, 0, fadeOutTime, Stop);
        }
        else
        {
            Stop();
        }

        void Stop()
        {
            item.Source.Stop();
            onDone?.Invoke();
        }
    }

    /// <summary>Stops the voice at once.</summary>
    public SoundSource? StopSoundSlot(int slot)
    {
        if (slot < 0 || slot >= items.Length)
        {
            Log<SoundSystem>.Error("Sound Group: Attempted to stop an invalid sound slot.");
            return null;
        }

        if (items[slot].Sound is null)
        {
            Log<SoundSystem>.Error("SoundGroup: Attempted to stop sound with no data configured.");
            return null;
        }

        items[slot].Source.Stop();
        return items[slot].Source;
    }

    public void StopSounds(IEnumerable<int> slots)
    {
        foreach (var slot in slots.Where(s => s >= 0 && s < items.Length))
        {
            items[slot].Source.Stop();
        }
    }

    public void StopAllSounds() => StopSounds(Enumerable.Range(0, items.Length));

    public void StopAllLoopingSounds() => StopSounds(Enumerable.Range(0, items.Length).Where(s => items[s].Source.Loops));

    public void SetMute(bool mute)
    {
        Mute = mute;
        foreach (var item in items)
        {
            item.Source.IsMuted = mute;
        }
    }

    /// <summary>Voices that fade get there by themselves.</summary>
    public void SetVolume(float volume)
    {
        Volume = volume;
        foreach (var item in items)
        {
            if (!fades.ContainsKey(item))
            {
                item.Source.Volume = item.OwnVolume * volume;
            }
        }
    }

    public bool IsPlaying() => Array.Exists(items, static i => i.Source.IsPlaying);

    public bool IsPlaying(ProtoSound sound) => Array.Exists(items, i => i.Source.IsPlaying && i.Sound == sound);

    public bool IsSlotPlaying(int slot) => items[slot].Source.IsPlaying;

    public bool IsSoundEventPlaying(string soundID) => GetSoundInstanceCount(soundID) > 0;

    /// <summary>Also when it has ended, until another one takes its voice.</summary>
    public bool IsSoundEventPresent(string soundID) => ItemsOf(soundID).Any();

    /// <summary>Whether a voice has ended it, or has less than some seconds of it left.</summary>
    public bool IsSoundEventFinishedOrAlmost(string soundID, float seconds) =>
        ItemsOf(soundID).Any(i => !i.Source.IsPlaying || (seconds > 0 && i.Source.Clip!.Length - i.Source.Time < seconds));

    /// <summary>Voices that have ended it forget it.</summary>
    public void FreeFinishedSoundSlot(string soundID)
    {
        foreach (var item in ItemsOf(soundID).Where(static i => !i.Source.IsPlaying))
        {
            item.Reset();
        }
    }

    public int GetSoundInstanceCount(string soundID) => ItemsOf(soundID).Count(static i => i.Source.IsPlaying);

    public IReadOnlyList<SoundSource> GetAudioSourcesForSoundId(string soundID) => [.. ItemsOf(soundID).Select(static i => i.Source)];

    /// <summary>For each voice the sound that it repeats, or null.</summary>
    public ProtoSound?[] GetLoopingSounds() => [.. items.Select(static i => i.Source is { IsPlaying: true, Loops: true } ? i.Sound : null)];

    public ProtoSound? GetFirstAudioItem() => items[0].Sound;

    public IReadOnlySet<SoundClip> GetPlayingClips() => items.Where(static i => i.Source.IsPlaying).Select(static i => i.Source.Clip!).ToHashSet();

    /// <summary>The oldest first.</summary>
    public List<int> GetPlayingSoundSlots() => [.. Enumerable.Range(0, items.Length).Where(IsSlotPlaying).OrderBy(slot => items[slot].FrameStarted)];

    public int GetAvailableSoundSlot() => Array.FindIndex(items, static i => !i.Source.IsPlaying);

    private static bool SharesFile(string[] files, string[] others) => files.Length == others.Length && files.Zip(others).Any(static pair => pair.First == pair.Second);

    private void Fade(AudioItem item, float volume, float seconds, Action? onDone) => fades[item] = new SoundFadeInfo(item.Source.Volume, volume, seconds, onDone);

    /// <param name="TargetVolume">Before the group's own.</param>
    private sealed record SoundFadeInfo(float StartVolume, float TargetVolume, float Seconds, Action? OnDone)
    {
        public float Time { get; set; }
    }
}
