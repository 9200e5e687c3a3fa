namespace Quarn.Core.Util;

/// <summary>An open file of the disk.</summary>
public sealed class FileStreamInSystem(FileStream stream) : IFileStreamWrapper
{
    public Stream Stream => stream;

    public void Flush(bool toDisk) => stream.Flush(toDisk);

    public void Dispose() => stream.Dispose();
}
