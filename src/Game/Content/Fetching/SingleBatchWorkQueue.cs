namespace Spirefold;

/// <summary>The files of one batch that are still to be fetched. The last one to end completes the batch.</summary>
public sealed class SingleBatchWorkQueue
{
    private readonly DlcFrameworkConfig config;
    private readonly Lock gate = new();
    private readonly Queue<BatchEntry> queue;
    private AsyncControlHandle handle = new();
    private int inProgress;

    public SingleBatchWorkQueue(DlcFrameworkConfig config, Batch batch)
    {
        (this.config, Batch) = (config, batch);
        queue = new Queue<BatchEntry>(batch.Entries);
        if (queue.Count == 0)
        {
            config.Logger.Warn("SingleBatchWorkQueue was created for an empty batch: {0}", batch);
            batch.MarkComplete();
        }
    }

    public Batch Batch { get; }

    public bool HasWorkItemsAvailable
    {
        get
        {
            lock (gate)
            {
                return queue.Count > 0;
            }
        }
    }

    public WorkQueueItem? DequeueWorkItem()
    {
        lock (gate)
        {
            if (!queue.TryDequeue(out var entry))
            {
                return null;
            }

            inProgress++;
            return new WorkQueueItem(Batch, entry, this, handle);
        }
    }

    /// <summary>The file goes back to the end of the queue; what has arrived of it stays on the disk.</summary>
    public void InterruptWorkItem(WorkQueueItem item)
    {
        lock (gate)
        {
            inProgress--;
            queue.Enqueue(item.BatchEntry);
        }
    }

    public void MarkWorkItemComplete()
    {
        lock (gate)
        {
            if (--inProgress == 0 && queue.Count == 0)
            {
                Batch.MarkComplete();
            }
        }
    }

    /// <summary>Workers stop with their next bytes and put their files back. Files that are taken from now on are not concerned.</summary>
    public void InterruptAllWorkItems() => Stop(AsyncControlState.Suspend);

    /// <summary>Workers stop with their next bytes, and give their files up.</summary>
    public void CancelAllWorkItems() => Stop(AsyncControlState.Cancel);

    private void Stop(AsyncControlState how)
    {
        config.Logger.Trace("SingleBatchWorkQueue stops all work on batch: {0} ({1})", Batch, how);
        lock (gate)
        {
            handle.State = how;
            handle = new AsyncControlHandle();
        }
    }
}
