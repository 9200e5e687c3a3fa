/*
 * Collects one entry for each manifest file and records how fetching them ended. Single files,
 * groups and dependencies all go through AddFile, which works only while the state is NotStarted.
 * The state is moved on from outside, and MarkComplete closes the batch once no entry is open.
 * Disposing it gives back the holds that its entries took through their own TryAcquire.
 */
namespace Spirefold;

/// <summary>Content files that must be there together. It grows until it is handed over for fetching.</summary>
public sealed class Batch : IDisposable
{
    private const string TooLate = "New entries cannot be added to a batch after it has started being fetched.";

    /// <summary>
    /// Finds a file that is already in; the list beside it keeps the order of adding. AddFile has
    /// to fill both together.
    /// </summary>
    private readonly Dictionary<ManifestFile, BatchEntry> entryByFile = [];
    private readonly List<BatchEntry> entries = [];
    private bool isDisposed;

    // Workers write it, the game reads it.
    private volatile BatchState state;

    public Batch(DlcFrameworkConfig config, string name)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(name);
        (Config, Name) = (config, name);
    }

    /// <summary>
    /// Raised by SetPriorityAndReschedule when the number really changes. Setting Priority directly
    /// tells nobody.
    /// </summary>
    public event EventHandler? PriorityChanged;

    public DlcFrameworkConfig Config { get; }

    public string Name { get; }

    public IReadOnlyList<BatchEntry> Entries => entries;

    /// <summary>Set it before the batch is scheduled, and by <see cref="SetPriorityAndReschedule"/> afterwards.</summary>
    public int Priority { get; set; }

    public BatchState State
    {
        get => state;
        set => state = value;
    }

    public bool EncounteredErrors { get; private set; }

    /// <summary>Whether new entries may be fetched from the content host.</summary>
    public bool EnableCDN { get; set; } = true;

    /// <summary>The file's entry, old or new.</summary>
    /// <param name="results">Takes the new ones.</param>
    public BatchEntry AddFile(ManifestGroup group, ManifestFile file, ICollection<BatchEntry>? results = null)
    {
        // Checked before the lookup, so after the start even a file that is already in the batch
        // throws.
        if (State != BatchState.NotStarted)
        {
            Config.Logger.Error(TooLate);
            throw new InvalidOperationException(TooLate);
        }

        // A known file keeps the group it first came with, and isn't reported in results again. So
        // results holds what this call added, not all that it asked for.
        if (!entryByFile.TryGetValue(file, out var entry))
        {
            // The places are fixed here. Changing EnableCDN later affects the files added after
            // that, not the entries already made.
            entry = new BatchEntry(
                Config,
                group,
                file,
                file.MakeUncompressedFileRef(Config.PersistentDataFileSystem),
                file.MakeCompressedFileRef(Config.PersistentDataFileSystem),
                file.MakeCompressedOrUncompressedFileRef(Config.StreamingAssetsFileSystem),
                EnableCDN ? file.MakeCompressedOrUncompressedFileRef(Config.CdnFileSystem) : null);
            entryByFile.Add(file, entry);
            entries.Add(entry);
            results?.Add(entry);
        }

        return entry;
    }

    /// <summary>
    /// A group without a file list adds nothing.
    /// </summary>
    public void AddGroup(ManifestGroup group, ICollection<BatchEntry>? results = null) => group.Files?.ForEach(file => AddFile(group, file, results));

    /// <summary>
    /// The group goes first, so a file that a dependency shares with it lands in results and not in
    /// dependencyResults.
    /// </summary>
    public void AddGroupAndDependencies(ManifestGroup group, ICollection<BatchEntry>? results = null, ICollection<BatchEntry>? dependencyResults = null)
    {
        ArgumentNullException.ThrowIfNull(group);
        AddGroup(group, results);
        AddDependencies(group, dependencyResults);
    }

    /// <summary>
    /// Takes this one file of the group, but whole groups of dependencies. The file's own entry is
    /// returned, not put into dependencyResults.
    /// </summary>
    public BatchEntry AddFileAndDependencies(ManifestGroup group, ManifestFile file, ICollection<BatchEntry>? dependencyResults = null)
    {
        ArgumentNullException.ThrowIfNull(group);
        ArgumentNullException.ThrowIfNull(file);
        var entry = AddFile(group, file);
        AddDependencies(group, dependencyResults);
        return entry;
    }

    /// <summary>
    /// An entry without a pipeline counts as 0 of its file's size, so the total covers the whole
    /// batch before any transfer begins.
    /// </summary>
    public TransferProgress GetProgress() => entries.Aggregate(default(TransferProgress), static (sum, entry) => sum + entry.GetProgress());

    public void SetPriorityAndReschedule(int priority)
    {
        if (Priority != priority)
        {
            Priority = priority;
            Config.Logger.Trace("{0} changed priority to: {1}", this, priority);
            PriorityChanged?.Invoke(this, EventArgs.Empty);
        }
    }

    /// <summary>Throws while an entry is still open. Failed entries don't keep the batch from being complete.</summary>
    public void MarkComplete()
    {
        // An open entry throws before the state is set, so the batch stays as it was, though a
        // failed entry met earlier has already set EncounteredErrors. An empty batch completes at
        // once.
        foreach (var entry in entries)
        {
            if (entry.State is BatchEntryState.Unknown or BatchEntryState.Pending)
            {
                throw new InvalidOperationException($"Batch.MarkComplete was called while one or more BatchEntries were still in the {entry.State} state!");
            }

            if (entry.State == BatchEntryState.FailedToFetch)
            {
                Config.Logger.Error("BatchEntry Failed: {0}", entry);
                EncounteredErrors = true;
            }
        }

        if (EncounteredErrors)
        {
            Config.Logger.Error("Batch FAILED: {0}", Name);
        }
        else
        {
            Config.Logger.Trace("Batch succeeded: {0}", Name);
        }

        // Stays last: the state is volatile, so a thread that reads Complete also sees the
        // EncounteredErrors written before it.
        State = BatchState.Complete;
    }

    /// <summary>Lets go of every file.</summary>
    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            entries.ForEach(static entry => entry.Dispose());
        }
    }

    public override string ToString() => Name;

    private void AddDependencies(ManifestGroup group, ICollection<BatchEntry>? results)
    {
        // A set that loses nothing keeps its order.
        var dependencies = new HashSet<ManifestGroup>();
        // The set drops groups reached by more than one way, such as two dependencies that share a
        // third.
        group.GetRecursiveDependencies(dependencies);
        foreach (var dependency in dependencies)
        {
            AddGroup(dependency, results);
        }
    }
}
