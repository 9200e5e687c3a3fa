/*
 * Keeps one SingleBatchWorkQueue for each added batch and hands out files from the highest
 * priority down. AddBatch and a batch's PriorityChanged both lead to Reprioritize, which drops
 * completed batches, sorts the rest and interrupts those below the given priority. DequeueWorkItem
 * relies on that order, since it takes the first file it meets. The gate guards the list and is
 * entered before the inner queues' own locks.
 */
namespace Spirefold;

/// <summary>Batches by priority: what is less urgent waits, even when it is half done.</summary>
public sealed class MultiBatchWorkQueue(DlcFrameworkConfig config)
{
    private readonly Lock gate = new();
    private readonly List<SingleBatchWorkQueue> queues = [];

    public bool HasWorkItemsAvailable
    {
        get
        {
            lock (gate)
            {
                return queues.Exists(static q => q.HasWorkItemsAvailable);
            }
        }
    }

    /// <summary>True when work on another batch was interrupted for it.</summary>
    public bool AddBatch(Batch batch)
    {
        var queue = new SingleBatchWorkQueue(config, batch);
        config.Logger.Trace("Batch added: {0} with priority: {1}", batch, batch.Priority);
        lock (gate)
        {
            queues.Add(queue);
            batch.PriorityChanged += (_, _) => Reprioritize(batch.Priority);
            return Reprioritize(batch.Priority);
        }
    }

    /// <summary>From the most urgent batch that has one.</summary>
    public WorkQueueItem? DequeueWorkItem()
    {
        lock (gate)
        {
            foreach (var queue in queues)
            {
                if (queue.DequeueWorkItem() is { } item)
                {
                    return item;
                }
            }

            return null;
        }
    }

    public void InterruptAllWorkItems()
    {
        lock (gate)
        {
            queues.ForEach(static q => q.InterruptAllWorkItems());
        }
    }

    public void CancelAllWorkItems()
    {
        lock (gate)
        {
            queues.ForEach(static q => q.CancelAllWorkItems());
        }
    }

    private bool Reprioritize(int priority)
    {
        // The PriorityChanged handler arrives without the gate. From AddBatch the same thread
        // enters it a second time, which Lock allows.
        lock (gate)
        {
            queues.RemoveAll(static q => q.Batch.State == BatchState.Complete);
            queues.Sort(static (a, b) => b.Batch.Priority.CompareTo(a.Batch.Priority));
            // Adding 4 to batches of 5, 3 and 1 interrupts 3 and 1 and gives true, even if no
            // worker was busy with them. Equal priorities are left alone.
            var lessUrgent = queues.FindAll(q => q.Batch.Priority < priority);
            lessUrgent.ForEach(static q => q.InterruptAllWorkItems());
            return lessUrgent.Count > 0;
        }
    }
}
