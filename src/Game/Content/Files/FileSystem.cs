/*
 * Sets the contract that FileRef works against, whether the files lie on a disk, on a host or in
 * memory. The Can properties let a caller ask before it tries an operation that would throw. Paths
 * go in relative to the root, and GetFullPath turns one into the string by which FileRefs are
 * compared.
 */
namespace Spirefold;

/// <summary>A place where content lies. Paths are relative to its root. What it can't do throws <see cref="NotSupportedException"/>.</summary>
public abstract class FileSystem : IDisposable
{
    protected FileSystem(DlcFrameworkConfig config)
    {
        ArgumentNullException.ThrowIfNull(config);
        Config = config;
    }

    public DlcFrameworkConfig Config { get; }

    public abstract bool CanCreateFiles { get; }

    public abstract bool CanDeleteFiles { get; }

    public abstract bool CanListAllFiles { get; }

    public abstract bool CanGetFreeDiskSpace { get; }

    /// <summary>Whether the streams opened here can seek.</summary>
    public abstract bool CanSeek { get; }

    protected bool IsDisposed { get; private set; }

    public abstract void DeleteFile(string relativePath);

    public abstract bool FileExists(string relativePath);

    public abstract long GetFileLength(string relativePath);

    public abstract List<FileRef> ListAllFiles();

    public abstract string GetFullPath(string relativePath);

    public abstract long GetFreeDiskSpace();

    public abstract Stream Open(string relativePath, FileMode fileMode, FileAccess fileAccess, FileShare fileShare);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// An override has to look at IsDisposed before it calls this, since afterwards it is true and
    /// the override's own cleanup would be skipped.
    /// </summary>
    protected virtual void Dispose(bool disposing) => IsDisposed = true;
}
