/*
 * Stored jobs live in numbered batch files within one folder, and the code splits between callers
 * and a file dispatcher. Public calls check the state, pick batch ids and queue work; the queued
 * work alone touches the open stream, until Dispose has waited for it and closes the rest itself.
 * Init must come first: it moves leftover files aside, opens batch 0 and hands old jobs to
 * OnJobLoaded through the main thread. Since the queue keeps its order, a Store called before
 * BeginBatch lands in the batch that BeginBatch returns, and EndBatch deletes that file only after
 * it was closed.
 */
using System.Text;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util.Storage.Profiling;

namespace Quarn.Core.Util.Storage;

/// <summary>Names the logger of the file job storages.</summary>
public sealed class FileJobStorageLog;

/// <summary>
/// One text file for each batch, one line for each job. Calls return at once: all work on files runs in their order on a dispatcher of the
/// storage's own, and events come on the main thread.
/// </summary>
public sealed class FileJobStorage<T> : IBatchedJobStorage<T>
{
    private const int UnixDiskFull = 28;
    private const int UnixQuotaExceeded = 122;
    /// <summary>
    /// Bounds the subscribers' work in one main thread callback; HandOver goes through the file
    /// dispatcher between two portions.
    /// </summary>
    private const int JobsPerFrame = 200;

    /// <summary>
    /// Keyed by the full folder, not by file name, so a second storage in the same folder replaces
    /// the first. Being static in a generic type, the map is separate for each T.
    /// </summary>
    private static readonly Dictionary<string, FileJobStorage<T>> Instances = [];
    private static readonly Lock InstancesLock = new();

    private readonly ThreadDispatcherBase mainThreadDispatcher;
    private readonly SingleThreadDispatcher fileIODispatcher;
    private readonly BatcherSettings batcherSettings;
    private readonly IJobSerializer<T> serializer;
    private readonly IFileSystem fileSystem;
    private readonly string path;
    private readonly string fileName;
    /// <summary>
    /// Belongs to the callers and runs ahead of openBatchId, which changes only when the queued
    /// switch is carried out. No lock guards it, so callers have to take turns; JobJournal calls
    /// under its own gate.
    /// </summary>
    private int currentBatchId;
    /// <summary>
    /// Raised by callers and lowered by the file work, hence the Interlocked calls.
    /// </summary>
    private int queued;
    private bool initialized;
    private volatile bool disposed;

    // Of the file work alone: the open batch, and whether a line has reached it. Without a writer its jobs are not kept.
    private bool isStarted;
    private IFileStreamWrapper? stream;
    private StreamWriter? writer;
    /// <summary>
    /// Names the file to delete when output fails or the last batch stayed empty, so it must change
    /// only after the previous batch is closed.
    /// </summary>
    private int openBatchId;
    private bool isOpenBatchEmpty;

    public FileJobStorage(
        ThreadDispatcherBase mainThreadDispatcher,
        string jobPath,
        string path,
        string fileName,
        BatcherSettings batcherSettings,
        IJobSerializer<T> serializer,
        SingleThreadDispatcher? ioDispatcher = null,
        IFileSystem? fileSystem = null)
    {
        this.mainThreadDispatcher = mainThreadDispatcher;
        // The parameter is the parent folder; from here on the field holds the joined folder,
        // which is also the key in Instances.
        this.path = Path.Combine(path, jobPath);
        this.fileName = fileName;
        this.batcherSettings = batcherSettings;
        this.serializer = serializer;
        // A dispatcher that is passed in becomes the storage's own: Dispose ends it, so it can't
        // be shared with work that has to go on afterwards.
        fileIODispatcher = ioDispatcher ?? new SingleThreadDispatcher(batcherSettings.MaxQueuedJobs);
        this.fileSystem = fileSystem ?? new FileSystem();
        Register();
    }

    public event EventHandler<JobEventArgs<T>>? OnJobLoaded;

    public event EventHandler<InsufficientJobStorageEventArgs<T>>? OnInsufficientJobStorage;

    public bool IsDisposed => disposed;

    /// <summary>Jobs that wait to be written.</summary>
    public int QueuedCount => queued;

    public void Init()
    {
        if (!Preconditions.True(!initialized && !disposed, "!initialized && !disposed"))
        {
            return;
        }

        Log<FileJobStorageLog>.Trace("Initialized called.");
        // Set before Start is queued: Store, BeginBatch and EndBatch are refused until then, so
        // Start comes ahead of their work in the queue.
        initialized = true;
        fileIODispatcher.Invoke(Start);
    }

    public void Store(T job)
    {
        // The default value of T is refused: null for a class, but also 0 for an int.
        if (!Preconditions.True(!EqualityComparer<T>.Default.Equals(job, default), "!job.Equals(default(TJob))") || !IsUsable())
        {
            return;
        }

        Log<FileJobStorageLog>.Trace("Storing job call: {0}", job);
        // Counted before the work is queued, or Write could lower the count before it was raised.
        Interlocked.Increment(ref queued);
        fileIODispatcher.Invoke(() => Write(job));
    }

    public int BeginBatch()
    {
        if (!IsUsable())
        {
            // Also a valid id, so a caller can't tell a refused call from batch 0 by the result.
            return 0;
        }

        var begun = currentBatchId;
        Log<FileJobStorageLog>.Trace("Beginning batch #{0}", begun);
        // The limit is itself the last id. With MaxConcurrentBatches at 399, as JobJournal sets
        // it, ids run from 0 to 399 and 399 is followed by 0; that makes 400 files, the same cycle
        // as JobJournal's modulo. A reused id overwrites its old file.
        var next = currentBatchId = begun < batcherSettings.MaxConcurrentBatches ? begun + 1 : 0;
        fileIODispatcher.Invoke(() => SwitchTo(next));
        Log<FileJobStorageLog>.Trace("Current batch switched to #{0}", next);
        return begun;
    }

    public void EndBatch(int batchId)
    {
        if (IsUsable())
        {
            Log<FileJobStorageLog>.Trace("Ending batch #{0}", batchId);
            fileIODispatcher.Invoke(() => Delete(batchId));
        }
    }

    /// <summary>Waits for the files.</summary>
    public void Dispose()
    {
        if (disposed)
        {
            return;
        }

        Log<FileJobStorageLog>.Trace("Disposing FileJobStorage.");
        // Comes before the wait, so that new calls are refused and loading stops at its next
        // check, while writes already queued still run.
        disposed = true;
        try
        {
            fileIODispatcher.Dispose();
            fileIODispatcher.WaitToFinish();
            // Runs on the disposing thread, which may touch the stream only because the file work
            // has finished by now.
            CloseBatch();
            // Without isStarted no batch was opened, and openBatchId would still be its initial 0,
            // naming a file this storage never made.
            if (isStarted && isOpenBatchEmpty)
            {
                DeleteEmptyFiles();
            }
        }
        catch (Exception exception)
        {
            Log<FileJobStorageLog>.Error(exception, "Error while closing stream.");
        }

        lock (InstancesLock)
        {
            Instances.Remove(path);
        }
    }

    /// <summary>
    /// Unix codes are compared whole, while for the others only the low 16 bits count: 0x80070070
    /// &amp; 0xFFFF gives 0x70 and matches.
    /// </summary>
    private static bool IsDiskFull(Exception exception) =>
        exception.HResult is UnixDiskFull or UnixQuotaExceeded || (exception.HResult & 0xFFFF) is 0x27 or 0x70;

    private static void LogException(Exception exception, string message, string? accessMessage = null)
    {
        // A missing or forbidden folder is logged as information only; everything else is an
        // error.
        if (exception is DirectoryNotFoundException or UnauthorizedAccessException)
        {
            Log<FileJobStorageLog>.Info(exception, accessMessage ?? message);
        }
        else
        {
            Log<FileJobStorageLog>.Error(exception, message);
        }
    }

    private void Register()
    {
        // The older storage is disposed inside the lock, and its Dispose takes the same lock
        // again, which works because Lock is reentrant on one thread. It has closed its files and
        // removed its entry before the new one is set.
        lock (InstancesLock)
        {
            if (Instances.TryGetValue(path, out var older))
            {
                Log<FileJobStorageLog>.Warn(
                    "Creating a file job storage for {0} that already exists in memory.  Make sure you are properly disposing the FileJobStorage (e.g., through TrackPackage.Dispose or BatchedTrackServiceBase.Dispose or BatchedLogService.Dispose) before creating another instance for the same path.",
                    path);
                older.Dispose();
            }

            Instances[path] = this;
        }
    }

    private bool IsUsable() => Preconditions.True(initialized && !disposed, "initialized && !disposed");

    private string FileOf(int batchId) => Path.Combine(path, $"{fileName}{batchId}.txt");

    // Once the storage is disposed nobody takes the jobs any more: their files are left as they are.
    private void Start()
    {
        Log<FileJobStorageLog>.Trace("Loading track calls from file storage.");
        // ToArray forces the moves to happen now. Left lazy, they would run after OpenBatch(0),
        // which truncates a leftover file of batch 0 and would then have its own file moved away.
        var left = StoredFiles().Where(IsOwn).Select(MoveAside).ToArray();
        if (disposed)
        {
            return;
        }

        isStarted = true;
        OpenBatch(0);
        // The filter is evaluated file by file, so disposal in between leaves the remaining files
        // for the next start.
        foreach (var file in left.Where(_ => !disposed))
        {
            Load(file);
        }
    }

    /// <summary>
    /// A prefix match, so it finds numbered batches as well as files an earlier start moved aside
    /// but didn't finish: for the name "jobs" both "jobs0.txt" and "jobs-" with a GUID.
    /// </summary>
    private bool IsOwn(string file) => file.Contains(Path.DirectorySeparatorChar + fileName, StringComparison.Ordinal);

    // Out of the way of the new batches: the file stays until its jobs are stored again.
    private string MoveAside(string file)
    {
        var aside = Path.Combine(path, $"{fileName}-{Guid.NewGuid():N}.txt");
        try
        {
            fileSystem.File.Move(file, aside);
            return aside;
        }
        catch (Exception exception)
        {
            LogException(exception, "Error while moving " + file);
            return file;
        }
    }

    private string[] StoredFiles()
    {
        try
        {
            return fileSystem.Directory.Exists(path) ? fileSystem.Directory.GetFiles(path) : [];
        }
        catch (Exception exception)
        {
            LogException(
                exception,
                "Error while getting a file list from the directory " + path,
                $"Directory {path} is inaccessible to get a file list");
            return [];
        }
    }

    // A file that cannot be read stays for the next start.
    private void Load(string file)
    {
        Log<FileJobStorageLog>.Info("Loading jobs from file {0}.", file);
        // Passed by reference, so the message below has the right count even when reading throws
        // halfway.
        var linesRead = 0;
        try
        {
            var loaded = 0;
            var jobs = new List<T>();
            foreach (var line in ReadLines(file, ref linesRead))
            {
                // A faulty line ends the file. Jobs before it are still handed over, and the file,
                // with the lines after it, is deleted once they are through.
                if (JobLine.FindFault(line) is { } fault)
                {
                    Log<FileJobStorageLog>.Info(
                        "Corrupted data while validate saved call from line: {0} in file {1}. Reason: {2} -- skipping file.", line, file, fault);
                    break;
                }

                // Counts lines that passed the check, not jobs: if one of ten can't be
                // deserialized, the log says ten and nine are handed over.
                loaded++;
                if (Read(line, file) is { } job)
                {
                    jobs.Add(job);
                }
            }

            Log<FileJobStorageLog>.Info("Loaded {0} calls from {1}.", loaded, file);
            HandOver(jobs, file);
        }
        catch (Exception exception)
        {
            LogException(
                exception,
                $"Error while loading track calls from file: {file} -- skipping remainder of file after line #{linesRead}",
                "Access denied while loading track calls from file: " + file);
        }
    }

    // The newest ones, as many as the queue holds. What follows the last line feed was cut off while it was written, and is no job.
    private Queue<string> ReadLines(string file, ref int linesRead)
    {
        using var source = fileSystem.FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None);
        using var reader = new StreamReader(source.Stream, Encoding.UTF8);
        var lines = new Queue<string>();
        var dropped = 0;
        var line = new StringBuilder();
        // Read by character because ReadLine would return an unfinished last line like a whole
        // one. Only '\n' ends a line, matching the NewLine that OpenBatch sets.
        for (var c = reader.Read(); c >= 0; c = reader.Read())
        {
            if (c != '\n')
            {
                line.Append((char)c);
                continue;
            }

            if (lines.Count >= batcherSettings.MaxQueuedJobs)
            {
                lines.Dequeue();
                dropped++;
            }

            lines.Enqueue(line.ToString());
            StorageProfiler.RegisterStorageInputTransfer(file, (ulong)line.Length * 2);
            line.Clear();
            linesRead++;
        }

        if (line.Length > 0)
        {
            Log<FileJobStorageLog>.Info("The last call in {0} was not written to its end: {1} characters are left out.", file, line.Length);
        }

        if (dropped > 0)
        {
            Log<FileJobStorageLog>.Info("Dropped {0} calls from {1} due to queue size limits.", dropped, file);
        }

        return lines;
    }

    private T? Read(string line, string file)
    {
        try
        {
            return JobLine.Read(line, serializer);
        }
        catch (Exception exception)
        {
            Log<FileJobStorageLog>.Error(exception, "Error while deserializing saved call from line: {0} in file {1} -- skipping line.", line, file);
            return default;
        }
    }

    // Some each frame. Whoever takes them has stored them again when the last one is through: only then may the file go.
    private void HandOver(List<T> jobs, string file, int from = 0)
    {
        // Also true at once for a file without jobs. With 450 jobs, from takes the values 0, 200,
        // 400 and 600, and at 600 the file is deleted.
        if (from >= jobs.Count)
        {
            TryDelete(file);
            return;
        }

        mainThreadDispatcher.Invoke(() =>
        {
            if (disposed)
            {
                return;
            }

            foreach (var job in jobs.Skip(from).Take(JobsPerFrame))
            {
                OnJobLoaded?.Invoke(this, new JobEventArgs<T>(job));
            }

            // Queued after the handlers have run, so the writes of jobs they stored during the
            // event come first. If a handler throws, this isn't reached and the file stays.
            fileIODispatcher.Invoke(() => HandOver(jobs, file, from + JobsPerFrame));
        });
    }

    private void SwitchTo(int batchId)
    {
        if (!isStarted)
        {
            return;
        }

        try
        {
            // A failure here doesn't stop the switch, but is handled before OpenBatch changes
            // openBatchId, so that a full disk costs the old batch's file and not the new one's.
            CloseBatch();
        }
        catch (Exception exception)
        {
            HandleOutputFailure(exception, $"Error closing current stream while switching to new batch: {batchId}", default);
        }

        OpenBatch(batchId);
    }

    private void OpenBatch(int batchId)
    {
        Log<FileJobStorageLog>.Trace("Open file {0}/{1}{2}.txt", path, fileName, batchId);
        (openBatchId, isOpenBatchEmpty) = (batchId, true);
        try
        {
            fileSystem.Directory.CreateDirectory(path);
            stream = fileSystem.FileStream(FileOf(batchId), FileMode.Create, FileAccess.Write, FileShare.None);
            // AutoFlush leaves nothing behind in the writer, so closing the stream alone is
            // enough.
            writer = new StreamWriter(stream.Stream, new UTF8Encoding(false)) { AutoFlush = true, NewLine = "\n" };
        }
        catch (Exception exception)
        {
            HandleOutputFailure(exception, $"Error while opening stream for new batch: {batchId}", default);
        }
    }

    // Jobs that were queued before the storage was disposed are still written.
    private void Write(T job)
    {
        try
        {
            if (writer is not null)
            {
                WriteLine(writer, job);
            }
        }
        catch (Exception exception)
        {
            HandleOutputFailure(
                exception, "Could not write job to a file for backup, disabling future writes for the remainder of the batch.", job);
        }
        finally
        {
            // In finally, because a job counts as handled even when it failed or the batch has no
            // writer.
            Interlocked.Decrement(ref queued);
        }
    }

    private void WriteLine(StreamWriter target, T job)
    {
        var line = serializer.Serialize(job);
        // The same check that Load makes: a bad line is kept out here, since it would end the
        // loading of its whole file.
        if (JobLine.FindFault(line) is { } fault)
        {
            Log<FileJobStorageLog>.Error(
                "Validation error while serialize job call from line: {0} for batch {1}. Reason: {2}", line, openBatchId, fault);
            return;
        }

        target.WriteLine(line);
        isOpenBatchEmpty = false;
        if (StorageProfiler.IsEnabled)
        {
            StorageProfiler.RegisterStorageOutputTransfer(fileName, (ulong)line!.Length * 2);
        }
    }

    private void CloseBatch()
    {
        // The fields are cleared before the flush, so if that throws, the stream is still disposed
        // and no later job goes to it.
        using var open = stream;
        stream = null;
        writer = null;
        open?.Flush(true);
    }

    private void AbandonBatch()
    {
        var open = stream;
        stream = null;
        writer = null;
        try
        {
            open?.Dispose();
        }
        catch (Exception exception) when (exception is IOException || IsDiskFull(exception))
        {
            // The device refuses once more what it has refused before.
        }
    }

    private void Delete(int batchId)
    {
        if (!isStarted)
        {
            return;
        }

        Log<FileJobStorageLog>.Trace("Deleting file {0}/{1}{2}.txt", path, fileName, batchId);
        TryDelete(FileOf(batchId));
    }

    private void TryDelete(string file)
    {
        try
        {
            DeleteFile(file);
        }
        catch (Exception exception)
        {
            LogException(exception, $"Could not delete {file}");
        }
    }

    private void DeleteFile(string file)
    {
        if (fileSystem.Directory.Exists(path) && fileSystem.File.Exists(file))
        {
            // Clears a read-only mark, which would make the deletion fail on Windows.
            fileSystem.File.SetAttributes(file, FileAttributes.Normal);
            fileSystem.File.Delete(file);
        }
    }

    private void DeleteEmptyFiles()
    {
        Log<FileJobStorageLog>.Trace("Deleting empty file {0}/{1}{2}.txt", path, fileName, openBatchId);
        DeleteFile(FileOf(openBatchId));
        // Files moved aside but not yet loaded keep the folder alive.
        if (fileSystem.Directory.Exists(path) && fileSystem.Directory.GetFiles(path).Length == 0)
        {
            fileSystem.Directory.Delete(path);
        }
    }

    // Whatever failed, the rest of the batch is not kept. On a full disk its file goes too, to make room.
    private void HandleOutputFailure(Exception exception, string text, T? job)
    {
        // First of all, because the stream was opened with FileShare.None and its file could not
        // be deleted on Windows while open.
        AbandonBatch();
        if (!IsDiskFull(exception))
        {
            LogException(exception, text, "Access denied. " + text);
            return;
        }

        // Subscribers are told on the main thread, while the deletion below goes on without
        // waiting for them. Jobs written to this batch earlier are deleted with its file.
        mainThreadDispatcher.Invoke(() =>
        {
            Log<FileJobStorageLog>.Info(exception, "Disk is full. {0}", text);
            OnInsufficientJobStorage?.Invoke(this, new InsufficientJobStorageEventArgs<T>(job));
        });
        try
        {
            DeleteFile(FileOf(openBatchId));
        }
        catch (Exception deleting)
        {
            Log<FileJobStorageLog>.Info(deleting, "Failed to delete possibly corrupted file {0}/{1}{2}.txt", path, fileName, openBatchId);
        }
    }
}
