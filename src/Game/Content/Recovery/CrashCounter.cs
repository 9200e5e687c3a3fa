using System.Buffers.Binary;

namespace Spirefold;

/// <summary>Counts starts that did not end well, in a small file that the first good one deletes.</summary>
public sealed class CrashCounter
{
    private readonly FileRef fileRef;

    public CrashCounter(FileRef fileRef)
    {
        ArgumentNullException.ThrowIfNull(fileRef);
        Require(fileRef.FileSystem.CanCreateFiles, "fileRef's FileSystem must support creating files.");
        Require(fileRef.FileSystem.CanDeleteFiles, "fileRef's FileSystem must support deleting files.");
        this.fileRef = fileRef;
    }

    /// <summary>The new count.</summary>
    /// <exception cref="IOException">The count could not be read or stored.</exception>
    public int Increment()
    {
        using var stream = fileRef.Open(FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        Span<byte> stored = stackalloc byte[sizeof(int)];
        stored.Clear();
        if (stream.Length > 0)
        {
            stream.ReadExactly(stored);
            stream.Position = 0;
        }

        var count = BinaryPrimitives.ReadInt32LittleEndian(stored) + 1;
        BinaryPrimitives.WriteInt32LittleEndian(stored, count);
        stream.Write(stored);
        stream.Flush();
        return count;
    }

    public void Clear()
    {
        if (fileRef.Exists)
        {
            fileRef.Delete();
        }
    }

    private static void Require(bool condition, string message)
    {
        if (!condition)
        {
            throw new ArgumentException(message, nameof(fileRef));
        }
    }
}
