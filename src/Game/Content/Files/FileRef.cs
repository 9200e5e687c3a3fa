/*
 * Ties a path to the file system it belongs to, so that callers can pass a file around without
 * knowing where it lies. Reading, deleting and opening are handed to the file system with the
 * relative Path, while equality and hashing use FullPath, which is worked out once in the
 * constructor. That makes a FileRef usable as a key in a set, as BulkFileDeleter does.
 */
namespace Spirefold;

/// <summary>One file of a file system. Two are equal when their full paths are.</summary>
public sealed class FileRef : IEquatable<FileRef>
{
    public FileRef(FileSystem fileSystem, string path)
    {
        ArgumentNullException.ThrowIfNull(fileSystem);
        ArgumentNullException.ThrowIfNull(path);
        FileSystem = fileSystem;
        Path = path;
        FullPath = fileSystem.GetFullPath(path);
    }

    public FileSystem FileSystem { get; }

    /// <summary>From the file system's root on.</summary>
    public string Path { get; }

    public string FullPath { get; }

    /// <summary>
    /// Asked anew at each call, as is Length, so the answer can change between two reads.
    /// </summary>
    public bool Exists => FileSystem.FileExists(Path);

    public long Length => FileSystem.GetFileLength(Path);

    public static bool operator ==(FileRef? left, FileRef? right) => left is null ? right is null : left.Equals(right);

    public static bool operator !=(FileRef? left, FileRef? right) => !(left == right);

    public void Delete() => FileSystem.DeleteFile(Path);

    public Stream Open(FileMode fileMode, FileAccess fileAccess, FileShare fileShare) => FileSystem.Open(Path, fileMode, fileAccess, fileShare);

    /// <summary>Replaces the destination. What was written of it stays when the copy is stopped.</summary>
    public void CopyTo(FileRef dest, StreamCopyArgs streamCopyArgs = default)
    {
        // The source is opened first: if it is missing, this throws before FileMode.Create has
        // emptied the destination.
        using var source = Open(FileMode.Open, FileAccess.Read, FileShare.None);
        using var destination = dest.Open(FileMode.Create, FileAccess.Write, FileShare.None);
        StreamUtil.Copy(source, destination, streamCopyArgs);
    }

    /// <summary>The stream stays open.</summary>
    public void CopyTo(Stream dest, StreamCopyArgs streamCopyArgs = default)
    {
        using var source = Open(FileMode.Open, FileAccess.Read, FileShare.None);
        StreamUtil.Copy(source, dest, streamCopyArgs);
    }

    /// <summary>
    /// Compares ordinally and ignores which FileSystem object is behind it. GetHashCode must go by
    /// the same string, or sets would miss equal files.
    /// </summary>
    public bool Equals(FileRef? other) => other is not null && FullPath == other.FullPath;

    public override bool Equals(object? obj) => Equals(obj as FileRef);

    public override int GetHashCode() => FullPath.GetHashCode(StringComparison.Ordinal);

    public override string ToString() => FullPath;
}
