namespace Spirefold;

/// <summary>One file of a batch, and where it may be found.</summary>
public sealed class BatchEntry : IDisposable
{
    private bool isDisposed;

    // Workers write it, the game reads it.
    private volatile BatchEntryState state;

    public BatchEntry(
        DlcFrameworkConfig config,
        ManifestGroup group,
        ManifestFile file,
        FileRef? uncompressedFileRef,
        FileRef? compressedFileRef,
        FileRef? streamingAssetsFileRef,
        FileRef? cdnFileRef)
    {
        ArgumentNullException.ThrowIfNull(config);
        (Config, Group, File) = (config, group, file);
        (UncompressedFileRef, CompressedFileRef, StreamingAssetsFileRef, CdnFileRef) = (uncompressedFileRef, compressedFileRef, streamingAssetsFileRef, cdnFileRef);
        LoadableFileRef = streamingAssetsFileRef;
    }

    public DlcFrameworkConfig Config { get; }

    /// <summary>The one through which the file came in first.</summary>
    public ManifestGroup Group { get; }

    public ManifestFile File { get; }

    /// <summary>The plain local copy.</summary>
    public FileRef? UncompressedFileRef { get; }

    public FileRef? CompressedFileRef { get; }

    /// <summary>Where the program's own files lie.</summary>
    public FileRef? StreamingAssetsFileRef { get; }

    public FileRef? CdnFileRef { get; }

    /// <summary>What the game's loaders read.</summary>
    public FileRef? LoadableFileRef { get; set; }

    public BatchEntryState State
    {
        get => state;
        set => state = value;
    }

    /// <summary>Whether this entry holds the file in the table of active files.</summary>
    public bool IsAcquired { get; private set; }

    public Exception? FetchException { get; set; }

    /// <summary>What copied and checked the file last.</summary>
    public Pipeline? Pipeline { get; set; }

    public bool HasValidHash => Pipeline?.HasValidHash == true;

    public static FileRef? GetFirstFileRefThatExists(params ReadOnlySpan<FileRef?> fileRefs)
    {
        foreach (var fileRef in fileRefs)
        {
            if (fileRef?.Exists == true)
            {
                return fileRef;
            }
        }

        return null;
    }

    public TransferProgress GetProgress() => Pipeline?.GetProgress() ?? new TransferProgress(0, File.Size);

    public AcquireResult TryAcquire()
    {
        if (IsAcquired)
        {
            return AcquireResult.AlreadyAcquiredByThisBatchEntry;
        }

        var result = Config.ActiveFileTable!.TryAcquire(File);
        IsAcquired = result is AcquireResult.Success_RefCountIsOne or AcquireResult.Success_RefCountIsGreaterThanOne;
        return result;
    }

    public ReleaseResult TryRelease()
    {
        if (!IsAcquired)
        {
            return ReleaseResult.NotAcquiredByThisBatchEntry;
        }

        IsAcquired = false;
        return Config.ActiveFileTable!.TryRelease(File);
    }

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            TryRelease();
        }
    }

    public override string ToString() => (UncompressedFileRef ?? CompressedFileRef)?.FullPath ?? File.Path ?? "";
}
