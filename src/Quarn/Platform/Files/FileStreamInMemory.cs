namespace Quarn.Core.Util;

/// <summary>Reads an existing file, or writes a new one, which takes its place when the stream is disposed.</summary>
public sealed class FileStreamInMemory(string path, FileMode mode, FileSystemInMemory fileSystem) : IFileStreamWrapper
{
    public Stream Stream { get; } = mode switch
    {
        FileMode.Open => new MemoryStream(fileSystem.File.ReadAllBytes(path), writable: false),
        FileMode.Create => Create(path, fileSystem),
        FileMode.CreateNew => Replace(path, fileSystem),
        _ => throw new NotImplementedException(),
    };

    public void Flush(bool toDisk) => Stream.Flush();

    public void Dispose() => Stream.Dispose();

    private static OnDisposeStream Create(string path, FileSystemInMemory fileSystem)
    {
        // A missing directory shows now, not when the stream is disposed.
        if (!fileSystem.File.Exists(path))
        {
            fileSystem.File.WriteAllBytes(path, []);
        }

        return new OnDisposeStream(stream => fileSystem.File.WriteAllBytes(path, stream.ToArray()), fileSystem.RequireSpace);
    }

    private static OnDisposeStream Replace(string path, FileSystemInMemory fileSystem)
    {
        fileSystem.File.Delete(path);
        return Create(path, fileSystem);
    }
}
