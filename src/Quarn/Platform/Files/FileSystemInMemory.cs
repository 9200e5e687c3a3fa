namespace Quarn.Core.Util;

/// <summary>Files in a tree of dictionaries, on a disk that can be full at will. For one thread at a time.</summary>
public partial class FileSystemInMemory : IFileSystem
{
    private readonly State state;

    /// <param name="root">A tree to start with: a name leads to a file's byte array, or to another such dictionary.</param>
    /// <param name="cwd">What relative paths start from; the root by default.</param>
    public FileSystemInMemory(Dictionary<string, object>? root = null, string? cwd = null)
    {
        state = new State(root ?? [], cwd ?? State.Separator);
        Directory = new FileSystemDirectoryInMemory(state);
        File = new FileSystemFileInMemory(state);
    }

    public IFileSystemDirectory Directory { get; }

    public IFileSystemFile File { get; }

    /// <summary>While true, only empty files can be written.</summary>
    public bool StorageIsFull
    {
        get => state.StorageIsFull;
        set => state.StorageIsFull = value;
    }

    public IFileStreamWrapper FileStream(string path, FileMode mode) => new FileStreamInMemory(path, mode, this);

    public IFileStreamWrapper FileStream(string path, FileMode mode, FileAccess access, FileShare share) => FileStream(path, mode);

    internal void RequireSpace() => state.RequireSpace();
}
