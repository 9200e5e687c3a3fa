namespace Quarn.Core.Util;

/// <summary>A job of a batch that is about to start.</summary>
public class CancelableJob<TJob>(TJob job)
{
    public TJob Job { get; } = job;

    public bool IsCanceled { get; set; }

    public string? CancelReason { get; set; }
}
