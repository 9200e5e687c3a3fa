using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The voices of one kind of sound. When all of them play, a more important sound takes the place of the least important one.</summary>
public sealed partial class SoundGroup
{
    public const int InvalidSlotIndex = -1;

    private const int UsualVoicesOfASound = 2;

    // Music and fanfares come before effects when more sounds play than can be heard.
    private const int FxMixingPriority = 150;
    private const int LeastMixingPriority = 255;

    private readonly SoundSystem soundSystem;
    private readonly ProtoSoundGroup group;
    private readonly AudioItem[] items;
    private readonly Queue<int> lastVariations = [];
    private string lastVariedSound = "";

    /// <param name="parent">Gets an object for each voice.</param>
    public SoundGroup(SoundSystem soundSystem, SceneObject parent, int voices, ProtoSoundGroup group)
    {
        (this.soundSystem, this.group) = (soundSystem, group);
        items = [.. Enumerable.Range(0, voices).Select(i => new AudioItem(new SceneObject($"{group}_{i}", parent).Add<SoundSource>()))];
    }

    public bool Mute { get; private set; }

    /// <summary>1, or less while something more important plays.</summary>
    public float Volume { get; private set; } = SoundSystem.MaxVolume;

    public bool HasIdleSlot => GetAvailableSoundSlot() != InvalidSlotIndex;

    /// <summary>Never twice in a frame. At the sound's limit the oldest one ends, or the new one isn't played.</summary>
    public bool AllowedToPlaySoundEvent(string soundID)
    {
        if (soundSystem.ProtoDB.GetDataByTypeAndId<ProtoSound>(soundID) is not { } sound)
        {
            return false;
        }

        var limit = sound.maxSimultaneousVoices > 0 ? sound.maxSimultaneousVoices : UsualVoicesOfASound;
        var count = 0;
        AudioItem? oldest = null;
        foreach (var item in ItemsOf(soundID))
        {
            if (item.FrameStarted >= Clock.Frame)
            {
                return false;
            }

            oldest = oldest is null || item.FrameStarted < oldest.FrameStarted ? item : oldest;
            if (++count < limit)
            {
                continue;
            }

            if (sound.killNewestIfMaxReached)
            {
                return false;
            }

            oldest.Source.Stop();
        }

        return true;
    }

    /// <summary>Reserves an idle voice, or that of the least important sound if this one is more important. -1 when there is none.</summary>
    public int GetFreeSlot(ProtoSound sound)
    {
        var free = Array.FindIndex(items, static i => !i.IsReserved && !i.Source.IsPlaying);
        if (free == InvalidSlotIndex && FindLessImportant(sound.priority) is var taken and not InvalidSlotIndex)
        {
            items[taken].Source.Stop();
            free = taken;
        }

        if (free == InvalidSlotIndex)
        {
            Log<SoundSystem>.Warn($"All audio source in group {group} -- all slots are playing ({items.Length} total) -- Unable to play: {sound.soundFiles?.FirstOrDefault()}");
            return InvalidSlotIndex;
        }

        return SetSlot(free, sound);
    }

    /// <summary>Reserves a voice for a sound; -1 when there is no such voice.</summary>
    public int SetSlot(int slot, ProtoSound sound)
    {
        if (slot < 0 || slot >= items.Length)
        {
            return InvalidSlotIndex;
        }

        (items[slot].Sound, items[slot].IsReserved) = (sound, true);
        return slot;
    }

    /// <param name="position">What the sound comes from and follows, if it has a place.</param>
    public bool PlaySoundFile(ProtoSound sound, SceneObject? position, float fadeInTime, MixerGroup? channel, float pitchFactor) =>
        GetFreeSlot(sound) is var slot and not InvalidSlotIndex && PlaySoundSlot(slot, position, fadeInTime, channel, pitchFactor) is not null;

    /// <summary>Plays what the voice is reserved for. Null when there is nothing to hear, or when it is left out by chance.</summary>
    public SoundSource? PlaySoundSlot(int slot, SceneObject? position, float fadeInTime, MixerGroup? channel, float pitchFactor)
    {
        if (slot < 0 || slot >= items.Length)
        {
            Log<SoundSystem>.Error("Sound Group: Attempted to play an invalid sound slot.");
            return null;
        }

        var item = items[slot];
        item.IsReserved = false;
        if (item.Sound is not { } sound)
        {
            Log<SoundSystem>.Error("SoundGroup: Attempted to play sound with no data configured.");
            return null;
        }

        if (sound.soundFiles is not { Length: > 0 } files || (sound.throwawayChance > 0 && sound.throwawayChance >= SharedRandom.Int(1, 100)))
        {
            return null;
        }

        var file = files[ChooseVariation(sound, files.Length)];
        if ((SoundSystem.GetAudioClip(MusicKeys.NameIn(soundSystem.Key, file)) ?? SoundSystem.GetAudioClip(file)) is not { } clip)
        {
            Log<SoundSystem>.Error(" Audio Clip : {0} is invalid!", file);
            return null;
        }

        var source = item.Source;
        (source.Clip, source.Loops, source.Group, source.IsMuted) = (clip, sound.loop, channel, Mute);
        source.Priority = group == ProtoSoundGroup.fx ? Math.Min(sound.priority + FxMixingPriority, LeastMixingPriority) : sound.priority;
        source.Pitch = pitchFactor * (sound.pitchMin != 0 && sound.pitchMax != 0 ? Between(sound.pitchMin, sound.pitchMax) : 1);
        item.OwnVolume = Math.Clamp(sound.volumeMax > float.Epsilon ? Between(sound.volumeMin, sound.volumeMax) : sound.volumeMin, 0, SoundSystem.MaxVolume);
        source.Volume = item.OwnVolume * Volume;
        item.Target = sound.is3D ? position : null;
        Place(item, sound);

        // A fade of what played here before must not end this one.
        fades.Remove(item);
        if (fadeInTime > 0)
        {
            source.Volume = 0;
            Fade(item, item.OwnVolume, fadeInTime, null);
        }

        source.Play();
        item.FrameStarted = Clock.Frame;
        return source;
    }

    /// <summary>The recording that began last, and how many seconds of it were heard.</summary>
    public (string Name, float Seconds)? Latest() =>
        items.Where(static i => i.Source.IsPlaying).MaxBy(static i => i.FrameStarted)?.Source is { Clip: { } clip } source ? (clip.Name, source.Time) : null;

    /// <summary>Sounds with a place go along with what they come from.</summary>
    public void UpdateTargetLocation()
    {
        foreach (var item in items)
        {
            if (item.Target != null)
            {
                item.Source.Transform.Position = item.Target.Transform.Position;
            }
        }
    }

    private static float Between(float a, float b) => SharedRandom.Float(Math.Min(a, b), Math.Max(a, b));

    private static void Place(AudioItem item, ProtoSound sound)
    {
        var source = item.Source;
        source.SpatialBlend = sound.is3D ? 1 : 0;
        if (!sound.is3D)
        {
            return;
        }

        (source.MinDistance, source.MaxDistance) = (sound.minDistance, sound.maxDistance);
        if (item.Target is { } target)
        {
            source.Transform.Position = target.Transform.Position;
        }
        else
        {
            Log<SoundSystem>.Error("itemSFX={0}. file={1} without POSITION", sound.id, sound.soundFiles![0]);
        }
    }

    private IEnumerable<AudioItem> ItemsOf(string soundID) => items.Where(i => i.Sound?.id == soundID);

    /// <summary>Among equals the newest, which has told least so far.</summary>
    private int FindLessImportant(int priority)
    {
        var found = InvalidSlotIndex;
        for (var slot = 0; slot < items.Length; slot++)
        {
            var rank = RankOf(slot);
            if (rank.Priority < priority && (found == InvalidSlotIndex || rank.CompareTo(RankOf(found)) < 0))
            {
                found = slot;
            }
        }

        return found;

        (int Priority, long Age) RankOf(int slot) => (items[slot].Sound?.priority ?? 0, -items[slot].FrameStarted);
    }

    /// <summary>By chance; for a sound that asks for it, none of those that were heard lately.</summary>
    private int ChooseVariation(ProtoSound sound, int count)
    {
        if (!sound.minimizeRepeat || count < 3)
        {
            return SharedRandom.Int(0, count);
        }

        if (lastVariedSound != sound.id)
        {
            lastVariedSound = sound.id;
            lastVariations.Clear();
        }

        int chosen;
        do
        {
            chosen = SharedRandom.Int(0, count);
        }
        while (lastVariations.Contains(chosen));

        lastVariations.Enqueue(chosen);
        if (lastVariations.Count > count - 2)
        {
            lastVariations.Dequeue();
        }

        return chosen;
    }

    /// <summary>One voice.</summary>
    private sealed class AudioItem(SoundSource source)
    {
        public SoundSource Source => source;

        /// <summary>What it played last, also when that has ended.</summary>
        public ProtoSound? Sound { get; set; }

        /// <summary>Chosen for a sound that has not begun.</summary>
        public bool IsReserved { get; set; }

        public long FrameStarted { get; set; } = -1;

        /// <summary>What the sound comes from.</summary>
        public SceneObject? Target { get; set; }

        /// <summary>The sound's volume, before the group's.</summary>
        public float OwnVolume { get; set; } = SoundSystem.MaxVolume;

        public void Reset() => (Sound, IsReserved, FrameStarted, Target, OwnVolume) = (null, false, -1, null, SoundSystem.MaxVolume);
    }
}
