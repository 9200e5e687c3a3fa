using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Log;

public enum LogEntryDroppedCause
{
    QueueSizeExceeded = 0,
    MaxRetriesReached = 1,
    Canceled = 2,
    CallsSentMaxFloodControl = 3,
    CallsQueuedMaxFloodControl = 4,
    BatchesSentMaxFloodControl = 5,
    ServiceDisposed = 6,
}

/// <summary>An entry that a batcher has given up.</summary>
/// <param name="cancelReason">What was said when it was canceled, if anything.</param>
public sealed class LogEntryDroppedEventArgs(LogEntry droppedCall, LogEntryDroppedCause cause, string? cancelReason = null) : EventArgs
{
    public LogEntry DroppedCall { get; } = droppedCall;

    public LogEntryDroppedCause Cause { get; } = cause;

    public string? CancelReason { get; } = cancelReason;

    internal static LogEntryDroppedEventArgs Of(JobDroppedEventArgs<LogEntry> dropped) => (dropped.Cause, dropped.CancelReason) switch
    {
        (JobDroppedCause.QueueSizeExceeded, _) => new(dropped.Job, LogEntryDroppedCause.QueueSizeExceeded),
        (JobDroppedCause.MaxRetriesReached, _) => new(dropped.Job, LogEntryDroppedCause.MaxRetriesReached),
        (JobDroppedCause.Canceled, nameof(LogEntryDroppedCause.CallsSentMaxFloodControl)) => new(dropped.Job, LogEntryDroppedCause.CallsSentMaxFloodControl),
        (JobDroppedCause.Canceled, nameof(LogEntryDroppedCause.BatchesSentMaxFloodControl)) => new(dropped.Job, LogEntryDroppedCause.BatchesSentMaxFloodControl),
        (JobDroppedCause.Canceled, var reason) => new(dropped.Job, LogEntryDroppedCause.Canceled, reason),
        _ => new(dropped.Job, LogEntryDroppedCause.Canceled, "unknown"),
    };
}
