namespace Quarn.Core.Util;

public class JobDroppedEventArgs<TJob>(TJob job, JobDroppedCause cause, string? cancelReason = null) : EventArgs
{
    public TJob Job { get; } = job;

    public JobDroppedCause Cause { get; } = cause;

    /// <summary>What the handler that canceled the job said, if it did.</summary>
    public string? CancelReason { get; } = cancelReason;
}
