using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>Takes events at once, and sends them together a little later. That an event was taken is all that its result says.</summary>
public abstract class BatchedTrackServiceBase : TrackServiceBase, IDisposable
{
    /// <summary>Listeners may cancel single events.</summary>
    public abstract event EventHandler<CancelableTrackBatchEventArgs>? OnBeforeSend;

    /// <summary>The service has answered, or has refused for good.</summary>
    public abstract event EventHandler<TrackBatchEventArgs>? OnAfterSent;

    /// <summary>Every try has ended, well or not.</summary>
    public abstract event EventHandler<OnBatchFlushEventArgs>? OnBatchFlush;

    public abstract event EventHandler<TrackEventDroppedEventArgs>? OnTrackEventDropped;

    /// <summary>An event of an earlier run waits again.</summary>
    public abstract event EventHandler<TrackEventEventArgs>? OnTrackEventLoaded;

    /// <summary>Events that were taken and have not arrived.</summary>
    public abstract int WaitingEvents { get; }

    public abstract void PauseBatchers();

    public abstract void ResumeBatchers();

    public abstract void Dispose();
}

public sealed class CancelableTrackBatchEventArgs(IReadOnlyList<CancelableJob<TrackEventBase>> trackEvents, bool isHighPriority) : EventArgs
{
    public IReadOnlyList<CancelableJob<TrackEventBase>> TrackEvents { get; } = trackEvents;

    public bool IsHighPriority { get; } = isHighPriority;
}

public sealed class TrackBatchEventArgs(IReadOnlyList<TrackEventBase> trackEvents, bool isHighPriority) : EventArgs
{
    public IReadOnlyList<TrackEventBase> TrackEvents { get; } = trackEvents;

    public bool IsHighPriority { get; } = isHighPriority;
}

public sealed class OnBatchFlushEventArgs(bool success, bool isHighPriority) : EventArgs
{
    public bool Success { get; } = success;

    public bool IsHighPriority { get; } = isHighPriority;
}
