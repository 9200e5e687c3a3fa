namespace Quarn.Core.Util;

/// <summary>The disk.</summary>
public class FileSystem : IFileSystem
{
    public IFileSystemDirectory Directory { get; } = new FileSystemDirectory();

    public IFileSystemFile File { get; } = new FileSystemFile();

    public IFileStreamWrapper FileStream(string path, FileMode mode) => new FileStreamInSystem(new FileStream(path, mode));

    public IFileStreamWrapper FileStream(string path, FileMode mode, FileAccess access, FileShare share) =>
        new FileStreamInSystem(new FileStream(path, mode, access, share));
}
