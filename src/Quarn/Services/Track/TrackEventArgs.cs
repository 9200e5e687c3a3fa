/*
 * Carries what listeners are told about an event: the event alone, or, for a dropped one, also its
 * priority, the cause and a cancel reason, all fixed at construction.
 */
namespace Quarn.Qdk.Services.Track;

public enum TrackEventDroppedCause
{
    QueueSizeExceeded,
    MaxRetriesReached,
    Canceled,
    CallsSentMaxFloodControl,
    CallsQueuedMaxFloodControl,
    BatchesSentMaxFloodControl,
    ServiceDisposed,
    PreconditionFailed,
}

public sealed class TrackEventEventArgs(TrackEventBase trackEvent) : EventArgs
{
    public TrackEventBase TrackEvent { get; } = trackEvent;
}

/// <summary>An event that will not be sent.</summary>
public sealed class TrackEventDroppedEventArgs(
    TrackEventBase droppedEvent, bool isHighPriority, TrackEventDroppedCause cause, string? cancelReason) : EventArgs
{
    public TrackEventBase DroppedEvent { get; } = droppedEvent;

    /// <summary>
    /// Given by whoever raises the event, not read from DroppedEvent.
    /// </summary>
    public bool IsHighPriority { get; } = isHighPriority;

    public TrackEventDroppedCause Cause { get; } = cause;

    public string? CancelReason { get; } = cancelReason;
}
