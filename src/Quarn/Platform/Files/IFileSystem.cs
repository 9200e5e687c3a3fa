namespace Quarn.Core.Util;

/// <summary>Files as code that stores them sees them: on the disk, or in memory.</summary>
public interface IFileSystem
{
    IFileSystemDirectory Directory { get; }

    IFileSystemFile File { get; }

    IFileStreamWrapper FileStream(string path, FileMode mode);

    IFileStreamWrapper FileStream(string path, FileMode mode, FileAccess access, FileShare share);
}
