/*
 * Keeps a table from path to Entry, where an Entry owns the stream with a file's bytes and the
 * list of handles now open on it. Open finds or creates the entry, and the entry then decides by
 * the share flags whether the new handle is compatible with the others. A closing handle reports
 * back through Closed and leaves the list, which frees the file for others. Two locks are in play:
 * the table's is taken first, then the entry's, and that order must be kept to avoid a deadlock.
 */
namespace Spirefold;

/// <summary>Files in memory, for tools and tests. Who opens one shares it, or is refused, as with files on a disk.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class RamFileSystem(DlcFrameworkConfig config, string name) : FileSystem(config)
{
    private readonly Lock lockObj = new();
    /// <summary>
    /// Case is ignored, so "A.bin" and "a.bin" are one file, listed in the spelling under which it
    /// was added.
    /// </summary>
    private readonly Dictionary<string, Entry> entries = new(StringComparer.OrdinalIgnoreCase);

    public string Name => name;

    /// <summary>
    /// A plain number to be set by the user; writing files doesn't lower it.
    /// </summary>
    public long FreeDiskSpace { get; set; } = long.MaxValue;

    public bool AllowCreateFiles { get; set; } = true;

    public bool AllowSeeking { get; set; } = true;

    /// <summary>Makes what holds a new file's bytes.</summary>
    public Func<string, Stream> CreateStreamHandler { get; set; } = static _ => new MemoryStream();

    public override bool CanCreateFiles => AllowCreateFiles;

    public override bool CanDeleteFiles => true;

    public override bool CanListAllFiles => true;

    public override bool CanGetFreeDiskSpace => true;

    public override bool CanSeek => AllowSeeking;

    /// <summary>The file takes the stream over.</summary>
    public void AddCustomStream(string relativePath, Stream customStream)
    {
        // AllowCreateFiles is not asked here: it governs Open alone. The stream is disposed with
        // the file system while its entry is in the table.
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        lock (lockObj)
        {
            if (!entries.TryAdd(relativePath, new Entry(GetFullPath(relativePath), customStream)))
            {
                throw new IOException("Cannot add custom stream; a file already exists at that path.");
            }
        }
    }

    public int GetOpenFileHandleCount()
    {
        lock (lockObj)
        {
            return entries.Values.Sum(static entry => entry.HandleCount);
        }
    }

    /// <summary>
    /// The name is part of the path, and FileRefs are compared by it, so two systems of the same
    /// name yield equal FileRefs for the same path.
    /// </summary>
    public override string GetFullPath(string relativePath) => $"ramfs://{name}/{relativePath}";

    public override bool FileExists(string relativePath) => Find(relativePath) is not null;

    public override long GetFileLength(string relativePath) => (Find(relativePath) ?? throw new FileNotFoundException("File does not exist.")).Length;

    public override long GetFreeDiskSpace() => FreeDiskSpace;

    public override List<FileRef> ListAllFiles()
    {
        lock (lockObj)
        {
            return [.. entries.Keys.Select(path => new FileRef(this, path))];
        }
    }

    /// <summary>Who has the file open and allowed it goes on with what is in it.</summary>
    public override void DeleteFile(string relativePath)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        lock (lockObj)
        {
            if (!entries.TryGetValue(relativePath, out var entry))
            {
                throw new FileNotFoundException("Cannot delete file; it does not exist.");
            }

            // With no handle open the mask holds all flags, so an unopened file can be deleted.
            // One handle without FileShare.Delete is enough to refuse.
            if (!entry.ShareMask.HasFlag(FileShare.Delete))
            {
                throw new IOException($"Cannot delete file '{GetFullPath(relativePath)}'; it is currently open.");
            }

            // Only the table forgets the entry. Its stream is not disposed, so open handles keep
            // working, though GetOpenFileHandleCount no longer counts them.
            entries.Remove(relativePath);
        }
    }

    public override Stream Open(string relativePath, FileMode fileMode, FileAccess fileAccess, FileShare fileShare)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (fileMode == FileMode.Append)
        {
            throw new NotSupportedException("RamFileSystem does not support FileMode.Append.");
        }

        lock (lockObj)
        {
            // Lookup and creation happen under one lock, or two threads could each create the same
            // file.
            if (!entries.TryGetValue(relativePath, out var entry))
            {
                entries[relativePath] = entry = Create(relativePath, fileMode);
            }
            else if (fileMode == FileMode.CreateNew)
            {
                throw new IOException($"Cannot CreateNew file: {GetFullPath(relativePath)}; it already exists.");
            }

            // Create empties a new file too, so a stream from CreateStreamHandler must support
            // SetLength.
            return entry.Open(fileAccess, fileShare, isEmptied: fileMode is FileMode.Create or FileMode.Truncate);
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && !IsDisposed)
        {
            lock (lockObj)
            {
                // Closes the open handles as well, through Entry.Dispose.
                foreach (var entry in entries.Values)
                {
                    entry.Dispose();
                }

                entries.Clear();
            }
        }

        base.Dispose(disposing);
    }

    private Entry Create(string relativePath, FileMode fileMode)
    {
        var path = GetFullPath(relativePath);
        // These two modes need a file that exists. Open has already ruled out Append, so
        // CreateNew, Create and OpenOrCreate are left to go on.
        if (fileMode is FileMode.Open or FileMode.Truncate)
        {
            throw new FileNotFoundException($"Cannot {fileMode} file: {path}; it does not exist.", path);
        }

        return AllowCreateFiles ? new Entry(path, CreateStreamHandler(relativePath)) : throw new IOException("AllowCreateFiles is false.");
    }

    /// <summary>
    /// The lock ends with the lookup, so the entry may be deleted from the table before the caller
    /// uses it.
    /// </summary>
    private Entry? Find(string relativePath)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        lock (lockObj)
        {
            return entries.GetValueOrDefault(relativePath);
        }
    }

    private sealed class Entry(string fullPath, Stream content) : IDisposable
    {
        private const FileShare Everything = FileShare.ReadWrite | FileShare.Delete | FileShare.Inheritable;

        /// <summary>
        /// Guards the handles and is passed to each RamFileStream, since they all work on the same
        /// content.
        /// </summary>
        private readonly Lock lockObj = new();
        private readonly List<RamFileStream> handles = [];

        public int HandleCount
        {
            get
            {
                lock (lockObj)
                {
                    return handles.Count;
                }
            }
        }

        public long Length => content.Length;

        /// <summary>What all who have the file open allow others.</summary>
        public FileShare ShareMask
        {
            get
            {
                lock (lockObj)
                {
                    // Starts with all flags and keeps those that each handle grants: Read and
                    // ReadWrite together leave Read.
                    return handles.Aggregate(Everything, static (mask, handle) => mask & handle.FileShare);
                }
            }
        }

        public RamFileStream Open(FileAccess fileAccess, FileShare fileShare, bool isEmptied)
        {
            lock (lockObj)
            {
                // The flags of reading and writing are the same numbers in both.
                var accessMask = handles.Aggregate(default(FileAccess), static (mask, handle) => mask | handle.FileAccess);
                // What is asked for must be allowed by all present handles. If one shares Read
                // (1), asking for ReadWrite (3) leaves 3 & ~1 = 2, which is refused.
                if (((int)fileAccess & ~(int)ShareMask) != 0)
                {
                    throw new IOException($"Cannot open the file '{fullPath}' with FileAccess.{fileAccess} because is it currently open with FileShare.{ShareMask}");
                }

                // The reverse check: the newcomer must allow what others already do. With a reader
                // present (1), FileShare.None gives 1 & ~0 = 1, which is refused.
                if (((int)accessMask & ~(int)fileShare) != 0)
                {
                    throw new IOException($"Cannot open the file '{fullPath}' with Fileshare.{fileShare} because is it currently open with FileAccess.{accessMask}");
                }

                var handle = new RamFileStream(content, fileAccess, fileShare, lockObj);
                handle.Closed += OnClosed;
                handles.Add(handle);
                // Comes after both checks, so a refused call leaves the content as it was.
                if (isEmptied)
                {
                    content.SetLength(0);
                }

                return handle;
            }
        }

        public void Dispose()
        {
            lock (lockObj)
            {
                // Disposing a handle can lead to OnClosed, which removes it from the list; the
                // copy keeps the loop valid. The lock is held already, and the same thread may
                // enter it again.
                foreach (var handle in handles.ToArray())
                {
                    handle.Dispose();
                }

                content.Dispose();
            }
        }

        private void OnClosed(object? sender, EventArgs args)
        {
            lock (lockObj)
            {
                handles.Remove((RamFileStream)sender!);
            }
        }
    }
}
