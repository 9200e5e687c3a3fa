namespace Spirefold;

/// <summary>Fetches batches of content files in the background, the most urgent first. Each batch tells when it is complete.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class BatchPrioritizationSystem(DlcFrameworkConfig config, IReadOnlyList<FetchThread> fetchThreads) : IDisposable
{
    private const int DisposeWaitTimeInMilliseconds = 1000;

    private readonly MultiBatchWorkQueue queue = new(config);
    private bool started;

    /// <summary>True when work on another batch was interrupted for it.</summary>
    public bool AddBatch(Batch batch)
    {
        batch.State = BatchState.Pending;
        var hasInterrupted = queue.AddBatch(batch);
        if (started)
        {
            WakeThreads();
        }

        return hasInterrupted;
    }

    public void Start()
    {
        started = true;
        config.Logger.Trace("BatchPrioritizationSystem starting.");
        WakeThreads();
    }

    /// <summary>Half-fetched files go on after the next start. True when every worker ended in time.</summary>
    public bool Stop(int waitTimeForThreadExitInMilliseconds)
    {
        if (!started)
        {
            return true;
        }

        started = false;
        config.Logger.Trace("BatchPrioritizationSystem stopping.");
        foreach (var thread in fetchThreads)
        {
            thread.RequestStop();
        }

        queue.InterruptAllWorkItems();
        return Task.WaitAll([.. fetchThreads.Select(static t => t.Work)], waitTimeForThreadExitInMilliseconds);
    }

    public void Dispose() => Stop(DisposeWaitTimeInMilliseconds);

    private void WakeThreads()
    {
        foreach (var thread in fetchThreads)
        {
            thread.DoWork(queue);
        }
    }
}
