using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>Collects jobs and hands them on in batches, on the beats of a heartbeat. When its queue is full the oldest job goes.</summary>
/// <remarks>Jobs may come, and batches may end, on any thread. A job is lost only through a limit or a handler, and is then reported.</remarks>
public class Batcher<TJob> : DisposableBase
{
    private readonly IHeartBeat heartBeat = null!;
    private readonly RunJobRetryTypeDelegate<TJob> runJob = null!;
    private readonly BatcherSettings settings = null!;

    // Guards the queue; no handler or delegate runs under it.
    private readonly Lock queueLock = new();
    private Queue<QueuedJob> queue = [];
    private int runningBatches;
    private bool inPass;
    private bool disposed;

    /// <summary>Settings that are given are shared, not copied. When a check fails the batcher must not be used.</summary>
    public Batcher(IHeartBeat heartBeat, RunJobRetryTypeDelegate<TJob> runJob, BatcherSettings? settings = null)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(heartBeat, "heartBeat");
        checks.NotNull(runJob, "runJob");
        if (!checks.IsSuccessful)
        {
            return;
        }

        this.settings = settings ?? new BatcherSettings(64000, 16, 2000, interval: 5, maxRetries: 3);
        this.runJob = runJob;
        this.heartBeat = heartBeat;
        heartBeat.HeartBeat += Update;
    }

    public Batcher(IHeartBeat heartBeat, RunJobDelegate<TJob> runJob, BatcherSettings? settings = null)
        : this(heartBeat, (jobs, callback) => runJob(jobs, () => callback(BatchRetryType.None)), settings)
    {
    }

    public Batcher(IHeartBeat heartBeat, RunJobRetryDelegate<TJob> runJob, BatcherSettings? settings = null)
        : this(heartBeat, (jobs, callback) => runJob(jobs, retry => callback(retry ? BatchRetryType.CountedRetry : BatchRetryType.None)), settings)
    {
    }

    public event EventHandler<JobDroppedEventArgs<TJob>>? OnJobDropped;

    /// <summary>Raised for every batch before it starts; handlers may cancel single jobs.</summary>
    public event EventHandler<JobBatchEventArgs<TJob>>? OnBeforeBatch;

    public bool IsPaused { get; private set; }

    /// <summary>When the last pass began that made a batch.</summary>
    public DateTime TimeOfLastBatch { get; private set; } = TimeUtil.Epoch;

    public int QueuedJobs => IsUsable ? QueueLength : 0;

    public int MaxQueuedJobs
    {
        get => IsUsable ? settings.MaxQueuedJobs : 0;
        set
        {
            if (IsSettable(value > 0, "value > 0"))
            {
                settings.MaxQueuedJobs = value;
            }
        }
    }

    public int MaxConcurrentBatches
    {
        get => IsUsable ? settings.MaxConcurrentBatches : 0;
        set
        {
            if (IsSettable(value > 0, "value > 0"))
            {
                settings.MaxConcurrentBatches = value;
            }
        }
    }

    public int MaxBatchSize
    {
        get => IsUsable ? settings.MaxBatchSize : 0;
        set
        {
            if (IsSettable(value > 0, "value > 0"))
            {
                settings.MaxBatchSize = value;
            }
        }
    }

    public int MaxRetries
    {
        get => IsUsable ? settings.MaxRetries : 0;
        set
        {
            if (IsSettable(value >= 0, "value >= 0"))
            {
                settings.MaxRetries = value;
            }
        }
    }

    public TimeSpan IntervalTimeSpan
    {
        get => IsUsable ? settings.IntervalTimeSpan : TimeSpan.Zero;
        set
        {
            if (IsSettable(value >= TimeSpan.Zero, "value >= TimeSpan.Zero"))
            {
                settings.IntervalTimeSpan = value;
            }
        }
    }

    private bool IsUsable => Preconditions.False(disposed, "disposed");

    private bool HasFreePlace => Volatile.Read(ref runningBatches) < settings.MaxConcurrentBatches;

    private int QueueLength
    {
        get
        {
            lock (queueLock)
            {
                return queue.Count;
            }
        }
    }

    public void Add(TJob job)
    {
        if (IsUsable)
        {
            Enqueue([new QueuedJob(job)]);
        }
    }

    public void Add(IEnumerable<TJob> jobs)
    {
        var checks = new MultiPreconditions();
        checks.False(disposed, "disposed");
        checks.NotNull(jobs, "jobs");
        if (checks.IsSuccessful)
        {
            Enqueue([.. jobs.Select(job => new QueuedJob(job))]);
        }
    }

    /// <summary>Sends as many batches as there are free places, also while paused.</summary>
    public void SendBatchImmediately()
    {
        if (IsUsable)
        {
            TimeOfLastBatch = TimeUtil.Epoch;
            ProcessQueue(ignorePaused: true);
        }
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>The heartbeat's handler.</summary>
    public void Update()
    {
        if (IsUsable && !IsPaused)
        {
            ProcessQueue(ignorePaused: false);
        }
    }

    /// <summary>Hands the queued jobs out for good, a batch a step, while there are free places.</summary>
    public IEnumerable<IEnumerable<TJob>> DrainBatches()
    {
        if (!IsUsable)
        {
            yield break;
        }

        while (HasFreePlace)
        {
            List<QueuedJob> batch;
            lock (queueLock)
            {
                batch = TakeBatch(queue);
            }

            if (batch.Count == 0)
            {
                yield break;
            }

            yield return JobsOf(batch);
        }
    }

    /// <summary>Jobs that are still queued are neither run nor reported.</summary>
    protected override void Dispose(bool disposing)
    {
        if (disposing && !disposed)
        {
            heartBeat.HeartBeat -= Update;
        }

        disposed = true;
    }

    private static List<TJob> JobsOf(List<QueuedJob> batch) => batch.ConvertAll(static entry => entry.Job);

    private bool IsSettable(bool valid, string rule)
    {
        var checks = new MultiPreconditions();
        checks.False(disposed, "disposed");
        checks.True(valid, rule);
        return checks.IsSuccessful;
    }

    private void Enqueue(ReadOnlySpan<QueuedJob> entries)
    {
        List<JobDroppedEventArgs<TJob>>? dropped = null;
        lock (queueLock)
        {
            foreach (var entry in entries)
            {
                while (queue.Count >= settings.MaxQueuedJobs && queue.TryDequeue(out var oldest))
                {
                    (dropped ??= []).Add(new(oldest.Job, JobDroppedCause.QueueSizeExceeded));
                }

                queue.Enqueue(entry);
            }
        }

        Report(dropped);
    }

    private void Report(List<JobDroppedEventArgs<TJob>>? dropped) => dropped?.ForEach(job => OnJobDropped?.Invoke(this, job));

    private void ProcessQueue(bool ignorePaused)
    {
        // A handler or a delegate may ask for a pass from inside one.
        if (Interlocked.Exchange(ref inPass, true))
        {
            return;
        }

        try
        {
            var now = TimeUtil.CurrentDateTime();
            if (IsDue(now))
            {
                SendBatches(now, ignorePaused);
            }
        }
        finally
        {
            Volatile.Write(ref inPass, false);
        }
    }

    // A clock that was set back must not hold jobs until it has caught up.
    private bool IsDue(DateTime now) =>
        QueueLength is > 0 and var length && HasFreePlace &&
        (length >= settings.MaxBatchSize || (now - TimeOfLastBatch).Duration() >= settings.IntervalTimeSpan);

    /// <summary>Works on a queue of its own: what is added meanwhile waits for the next pass, behind what this one leaves over.</summary>
    private void SendBatches(DateTime now, bool ignorePaused)
    {
        var work = TakeQueue();
        List<QueuedJob> batch = [];
        try
        {
            while (work.Count > 0 && HasFreePlace && (ignorePaused || !IsPaused))
            {
                batch = TakeBatch(work);
                RemoveCanceled(batch);
                var ready = batch;
                batch = [];
                if (ready.Count > 0)
                {
                    Run(ready);
                }
            }
        }
        finally
        {
            TimeOfLastBatch = now;

            // After an exception a batch may be left that was never run.
            GiveBack(batch, work);
        }
    }

    private Queue<QueuedJob> TakeQueue()
    {
        lock (queueLock)
        {
            var taken = queue;
            queue = [];
            return taken;
        }
    }

    private void GiveBack(List<QueuedJob> batch, Queue<QueuedJob> work)
    {
        var first = batch.Count == 0 ? work : new Queue<QueuedJob>(batch.Concat(work));
        lock (queueLock)
        {
            while (queue.TryDequeue(out var added))
            {
                first.Enqueue(added);
            }

            queue = first;
        }
    }

    private List<QueuedJob> TakeBatch(Queue<QueuedJob> from)
    {
        var batch = new List<QueuedJob>(Math.Min(from.Count, settings.MaxBatchSize));
        while (batch.Count < settings.MaxBatchSize && from.TryDequeue(out var entry))
        {
            batch.Add(entry);
        }

        return batch;
    }

    private void RemoveCanceled(List<QueuedJob> batch)
    {
        if (OnBeforeBatch is not { } beforeBatch)
        {
            return;
        }

        var jobs = batch.ConvertAll(static entry => new CancelableJob<TJob>(entry.Job));
        beforeBatch(this, new JobBatchEventArgs<TJob>(jobs));
        var kept = batch.Where((_, i) => !jobs[i].IsCanceled).ToList();
        batch.Clear();
        batch.AddRange(kept);
        Report(jobs.FindAll(static job => job.IsCanceled)
            .ConvertAll(static job => new JobDroppedEventArgs<TJob>(job.Job, JobDroppedCause.Canceled, job.CancelReason)));
    }

    /// <summary>A delegate that throws before its batch has ended counts as a failed delivery.</summary>
    private void Run(List<QueuedJob> batch)
    {
        var hasEnded = false;
        Interlocked.Increment(ref runningBatches);
        try
        {
            runJob(JobsOf(batch), End);
        }
        catch (Exception)
        {
            End(BatchRetryType.CountedRetry);
            throw;
        }

        void End(BatchRetryType retry)
        {
            if (Interlocked.Exchange(ref hasEnded, true))
            {
                return;
            }

            Interlocked.Decrement(ref runningBatches);
            if (retry != BatchRetryType.None && !disposed)
            {
                Retry(batch, isCounted: retry == BatchRetryType.CountedRetry);
            }
        }
    }

    private void Retry(List<QueuedJob> batch, bool isCounted)
    {
        var spent = isCounted ? batch.FindAll(entry => entry.Retries >= settings.MaxRetries) : [];
        var again = batch.Except(spent).ToArray();
        if (isCounted)
        {
            Array.ForEach(again, static entry => entry.Retries++);
        }

        Enqueue(again);
        Report(spent.ConvertAll(static entry => new JobDroppedEventArgs<TJob>(entry.Job, JobDroppedCause.MaxRetriesReached)));
    }

    private sealed class QueuedJob(TJob job)
    {
        public TJob Job { get; } = job;

        public int Retries { get; set; }
    }
}
