using Quarn.Core.Util;
using Quarn.Core.Util.Storage;

namespace Quarn.Qdk.Services.Track;

/// <summary>The events of one priority: in memory, and in the same moment on the device.</summary>
internal sealed class TrackQueue : IDisposable
{
    private readonly Lock stampLock = new();
    private readonly int eventsPerUuid;
    private string? uuid;
    private int nextIndex;

    /// <param name="eventsPerUuid">How many events share the uuid by which the service knows them again.</param>
    public TrackQueue(
        IHeartBeat heartBeat,
        RunJobRetryTypeDelegate<TrackEventBase> send,
        BatcherSettings settings,
        IBatchedJobStorage<TrackEventBase> storage,
        bool isHighPriority,
        int eventsPerUuid)
    {
        (IsHighPriority, this.eventsPerUuid) = (isHighPriority, eventsPerUuid);
        Journal = new JobJournal<TrackEventBase>(storage);
        Batcher = new Batcher<TrackEventBase>(heartBeat, send, settings);
        Batcher.OnJobDropped += (_, args) => Journal.Drop(args);
    }

    public bool IsHighPriority { get; }

    public Batcher<TrackEventBase> Batcher { get; }

    public JobJournal<TrackEventBase> Journal { get; }

    public (string Uuid, int Index) TakeStamp()
    {
        lock (stampLock)
        {
            if (uuid is null || nextIndex == eventsPerUuid)
            {
                (uuid, nextIndex) = (Guid.NewGuid().ToString(), 0);
            }

            return (uuid, nextIndex++);
        }
    }

    /// <summary>On the device first, so that an event that was sent is no longer there.</summary>
    public void Add(TrackEventBase trackEvent)
    {
        Journal.Store(trackEvent);
        Batcher.Add(trackEvent);
    }

    public void Dispose()
    {
        Batcher.Dispose();
        Journal.Dispose();
    }
}
