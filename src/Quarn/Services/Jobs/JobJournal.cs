namespace Quarn.Core.Util.Storage;

/// <summary>
/// Keeps jobs on the device for as long as a batcher has them: whenever the program is killed, the next start finds each one that wasn't done.
/// Any thread may use it.
/// </summary>
/// <param name="files">A file goes when its last job is done, so there are many small ones.</param>
public sealed class JobJournal<T>(IBatchedJobStorage<T> files) : IDisposable
    where T : class
{
    /// <summary>More than a full queue needs. Beyond that the oldest file makes room.</summary>
    private const int MaxFiles = 400;

    private const int JobsPerFile = 50;

    private readonly Lock gate = new();
    private readonly Dictionary<T, Page> pages = new(ReferenceEqualityComparer.Instance);
    private readonly Page?[] closed = new Page?[MaxFiles];
    private Page current = new(0);

    /// <summary>Jobs that are neither done nor given up.</summary>
    public int Count
    {
        get
        {
            lock (gate)
            {
                return pages.Count;
            }
        }
    }

    /// <param name="mainThreadDispatcher">Brings what an earlier run has left.</param>
    /// <param name="path">The folder above.</param>
    /// <param name="jobPath">The files' own folder.</param>
    /// <param name="fileName">What their names begin with.</param>
    /// <param name="limits">Those of the batcher.</param>
    /// <param name="serializer">Writes a job as a line.</param>
    /// <param name="fileWork">Does the work on the files; by default one of their own.</param>
    public static FileJobStorage<T> MakeStorage(
        ThreadDispatcherBase mainThreadDispatcher,
        string path,
        string jobPath,
        string fileName,
        BatcherSettings limits,
        IJobSerializer<T> serializer,
        SingleThreadDispatcher? fileWork = null) =>
        new(
            mainThreadDispatcher,
            jobPath,
            path,
            fileName,
            MakeStorageSettings(limits),
            serializer,
            fileWork ?? new SingleThreadDispatcher(int.MaxValue));

    /// <summary>What a storage has to be made with, so that both count its batches alike.</summary>
    public static BatcherSettings MakeStorageSettings(BatcherSettings limits) => new(limits.MaxQueuedJobs, MaxFiles - 1, limits.MaxBatchSize, 0, 0);

    /// <summary>Reads back what an earlier run has left. Store those jobs as new ones.</summary>
    public void Init(Action<T> load)
    {
        files.OnJobLoaded += (_, args) => load(args.Job);
        files.Init();
    }

    public void Store(T job)
    {
        lock (gate)
        {
            if (!files.IsDisposed && pages.TryAdd(job, current))
            {
                Write(job);
            }
        }
    }

    /// <summary>The jobs are done.</summary>
    public void Remove(IEnumerable<T> jobs)
    {
        lock (gate)
        {
            foreach (var page in jobs.Select(Forget).OfType<Page>().ToHashSet())
            {
                Delete(page);
            }
        }
    }

    /// <summary>The batcher has given a job up. One that only had no luck comes back with the next start.</summary>
    public void Drop(JobDroppedEventArgs<T> dropped)
    {
        lock (gate)
        {
            if (dropped.Cause == JobDroppedCause.MaxRetriesReached)
            {
                pages.Remove(dropped.Job);
            }
            else if (Forget(dropped.Job) is { Jobs.Count: 0 } page)
            {
                Delete(page);
            }
        }
    }

    public void Dispose() => files.Dispose();

    private void Write(T job)
    {
        files.Store(job);
        current.Jobs.Add(job);
        if (++current.Stored == JobsPerFile)
        {
            TurnPage();
        }
    }

    private Page? Forget(T job)
    {
        if (!pages.Remove(job, out var page))
        {
            return null;
        }

        page.Jobs.Remove(job);
        return page;
    }

    /// <summary>What is still open in the file goes to the current one.</summary>
    private void Delete(Page page)
    {
        if (files.IsDisposed || page.IsOverwritten)
        {
            return;
        }

        if (page == current)
        {
            TurnPage();
        }

        foreach (var job in page.Jobs)
        {
            if (pages.ContainsKey(job))
            {
                pages[job] = current;
            }

            Write(job);
        }

        files.EndBatch(page.Id);
        closed[page.Id] = null;
    }

    // The storage counts its files from 0, and begins there again after the last one.
    private void TurnPage()
    {
        files.BeginBatch();
        closed[current.Id] = current;
        current = new Page((current.Id + 1) % MaxFiles);
        if (closed[current.Id] is { } oldest)
        {
            oldest.IsOverwritten = true;
        }
    }

    private sealed class Page(int id)
    {
        public int Id { get; } = id;

        /// <summary>Lines in the file. Some may be of jobs that are done.</summary>
        public int Stored { get; set; }

        public HashSet<T> Jobs { get; } = new(ReferenceEqualityComparer.Instance);

        public bool IsOverwritten { get; set; }
    }
}
