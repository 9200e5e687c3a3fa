using System.Collections;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// Sounds that begin when another one has ended.
public sealed partial class SoundSystem
{
    private readonly OrderedDictionary<string, Queue<SoundQueueItemInfo>> queuedSounds = [];

    /// <summary>At once, unless the other one plays.</summary>
    public void QueueSound(string afterSoundId, string soundIdToPlay, float delayTimeSeconds)
    {
        if (IsSoundEventPlaying(afterSoundId))
        {
            QueueAfter(afterSoundId, [new(soundIdToPlay, delayTimeSeconds)]);
        }
        else
        {
            PlaySoundEvent(soundIdToPlay);
        }
    }

    private void QueueAfter(string afterSoundId, IEnumerable<SoundQueueItemInfo> items)
    {
        if (!queuedSounds.TryGetValue(afterSoundId, out var queue))
        {
            queuedSounds.Add(afterSoundId, queue = []);
        }

        foreach (var item in items)
        {
            queue.Enqueue(item);
        }
    }

    /// <summary>At most one begins in a frame.</summary>
    private void AdvanceQueue()
    {
        foreach (var (awaited, queue) in queuedSounds)
        {
            if (HasEndedOrAlmost(awaited))
            {
                queuedSounds.Remove(awaited);
                StartRoutine(PlayQueued(queue));
                return;
            }
        }
    }

    /// <summary>The others in the queue wait for the sound that begins now.</summary>
    private IEnumerator PlayQueued(Queue<SoundQueueItemInfo> queue)
    {
        var next = queue.Dequeue();
        yield return Wait.Seconds(next.DelayTimeSeconds);
        PlaySoundEvent(next.SoundId);
        if (queue.Count > 0)
        {
            QueueAfter(next.SoundId, queue);
        }
    }

    // Music makes room while it fades. A sound whose voice another one has taken has ended too.
    private bool HasEndedOrAlmost(string soundID) =>
        !IsSoundEventPlaying(soundID)
        || (RecordOf(soundID) is { group: ProtoSoundGroup.music } song && groups[song.group].IsSoundEventFinishedOrAlmost(soundID, song.musicFadeoutTime));

    private void ClearQueuedMusic()
    {
        foreach (var awaited in queuedSounds.Keys.Where(id => RecordOf(id) is { group: ProtoSoundGroup.music }).ToList())
        {
            Log<SoundSystem>.Trace("ClearQueuedMusic() : from {0}", awaited);
            queuedSounds.Remove(awaited);
        }
    }

    private readonly record struct SoundQueueItemInfo(string SoundId, float DelayTimeSeconds);
}
