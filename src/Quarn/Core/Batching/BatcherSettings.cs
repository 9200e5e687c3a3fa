namespace Quarn.Core.Util;

/// <summary>The limits of a batcher, read at every use. Batchers that share one object share their limits.</summary>
/// <param name="interval">In seconds.</param>
public class BatcherSettings(int maxQueuedJobs, int maxConcurrentBatches, int maxBatchSize, float interval, int maxRetries)
{
    public int MaxQueuedJobs { get; set; } = maxQueuedJobs;

    /// <summary>Batches that were started and have not ended.</summary>
    public int MaxConcurrentBatches { get; set; } = maxConcurrentBatches;

    public int MaxBatchSize { get; set; } = maxBatchSize;

    /// <summary>Counted retries of one job.</summary>
    public int MaxRetries { get; set; } = maxRetries;

    /// <summary>How long a batch that is not full waits after the last one.</summary>
    public TimeSpan IntervalTimeSpan { get; set; } = TimeSpan.FromSeconds(interval);
}
