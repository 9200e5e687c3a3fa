namespace Spirefold;

/// <summary>One worker that fetches file after file, on a thread of the pool, until the queue is empty.</summary>
public class FetchThread(DlcFrameworkConfig config, string name)
{
    private const int BufferSize = 64 << 10;
    private const int LongestWaitInMilliseconds = 1000;

    /// <summary>Local copies that some worker is at. Two must never write the same.</summary>
    private static readonly HashSet<string> FilesCurrentlyBeingAccessed = [];

    private readonly Lock gate = new();
    private readonly byte[] buffer = new byte[BufferSize];
    private int contentionTimeoutInMilliseconds = 1;
    private bool isRunning;
    private bool isStopRequested;

    /// <summary>How often a file is tried.</summary>
    public int NumRetriesPerFile { get; init; } = 3;

    /// <summary>Ends when the worker does.</summary>
    public Task Work { get; private set; } = Task.CompletedTask;

    public void DoWork(MultiBatchWorkQueue workQueue)
    {
        lock (gate)
        {
            isStopRequested = false;
            if (!isRunning)
            {
                isRunning = true;
                Work = Task.Run(() => WorkThread(workQueue));
            }
        }
    }

    /// <summary>The worker ends after its file. Interrupt the queue's work, and that is soon.</summary>
    public void RequestStop()
    {
        lock (gate)
        {
            isStopRequested = true;
        }
    }

    /// <summary>Another one may fetch more slowly.</summary>
    protected virtual BatchEntryFetcher CreateFetcher(BatchEntry entry) => new(config, entry);

    private void WorkThread(MultiBatchWorkQueue workQueue)
    {
        ThreadedLogger.CurrentLoggingKey = this;
        config.Logger.Trace("{0}: Started.", name);
        while (GetNextWorkItem(workQueue) is { } item)
        {
            if (!AcquireFileOrPostpone(item))
            {
                config.Logger.Trace("{0}: {1} is in use by another thread; looking for something else to work on.", name, item.BatchEntry);
                continue;
            }

            config.Logger.Trace("{0}: Beginning work on Batch: {1}, File: {2}", name, item.Batch, item.BatchEntry.File.Path);
            try
            {
                RetryLoopForEntry(item);
            }
            catch (Exception exception)
            {
                config.Logger.Error("{0}: Encountered an uncaught exception; {1}", name, exception);
            }
            finally
            {
                ReleaseFile(item);
            }
        }

        config.Logger.Trace("{0}: Stopped.", name);
        ThreadedLogger.CurrentLoggingKey = null;
    }

    // Ends the worker in the same step in which it finds nothing, so that a file that is added now starts it anew.
    private WorkQueueItem? GetNextWorkItem(MultiBatchWorkQueue workQueue)
    {
        lock (gate)
        {
            var item = isStopRequested ? null : workQueue.DequeueWorkItem();
            isRunning = item is not null;
            return item;
        }
    }

    private void RetryLoopForEntry(WorkQueueItem item)
    {
        var fetcher = CreateFetcher(item.BatchEntry);
        for (var triesLeft = NumRetriesPerFile - 1; triesLeft >= 0; triesLeft--)
        {
            try
            {
                fetcher.Fetch(new StreamCopyArgs(buffer, item.AsyncControlHandle));
                if (item.BatchEntry.State != BatchEntryState.FailedToFetch)
                {
                    break;
                }
            }
            catch (AsyncControlException exception) when (exception.State == AsyncControlState.Suspend)
            {
                item.Queue.InterruptWorkItem(item);
                return;
            }
            catch (Exception exception) when (exception is AsyncControlException or NoDataSourceException)
            {
                break;
            }
            catch (Exception exception)
            {
                config.Logger.Trace("RetryLoopForEntry: Retries left: {0}; {1}", triesLeft, exception.Message);
            }
        }

        item.Queue.MarkWorkItemComplete();
    }

    /// <summary>False when another worker is at the same file. Then this one has put it back, and waited a little.</summary>
    private bool AcquireFileOrPostpone(WorkQueueItem item)
    {
        lock (FilesCurrentlyBeingAccessed)
        {
            if (FilesCurrentlyBeingAccessed.Add($"{item.BatchEntry}"))
            {
                contentionTimeoutInMilliseconds = 1;
                return true;
            }

            item.Queue.InterruptWorkItem(item);
            contentionTimeoutInMilliseconds = Monitor.Wait(FilesCurrentlyBeingAccessed, contentionTimeoutInMilliseconds)
                ? 1
                : Math.Min(contentionTimeoutInMilliseconds * 10, LongestWaitInMilliseconds);
            return false;
        }
    }

    private static void ReleaseFile(WorkQueueItem item)
    {
        lock (FilesCurrentlyBeingAccessed)
        {
            FilesCurrentlyBeingAccessed.Remove($"{item.BatchEntry}");
            Monitor.PulseAll(FilesCurrentlyBeingAccessed);
        }
    }
}
