/*
 * Lets several handles read and write one shared in-memory stream, each at its own place. Every
 * read or write takes the common lock, moves the shared stream to this handle's position, does its
 * work and then advances that position. The access mode is enforced here, while the share mode is
 * only reported. Closing a handle raises Closed and leaves the shared bytes open for the others.
 */
namespace Spirefold;

/// <summary>One handle on a file in memory, with a position of its own. All handles on a file share its bytes and its lock.</summary>
public sealed class RamFileStream(Stream stream, FileAccess fileAccess, FileShare fileShare, Lock lockObj) : Stream
{
    private long position;

    public event EventHandler? Closed;

    public FileAccess FileAccess => fileAccess;

    public FileShare FileShare => fileShare;

    public override bool CanRead => fileAccess.HasFlag(FileAccess.Read) && stream.CanRead;

    public override bool CanWrite => fileAccess.HasFlag(FileAccess.Write) && stream.CanWrite;

    public override bool CanSeek => stream.CanSeek;

    public override long Length => stream.Length;

    public override long Position
    {
        get => position;
        set => Seek(value, SeekOrigin.Begin);
    }

    public override int Read(byte[] buffer, int offset, int count)
    {
        Require(CanRead, "reading");
        lock (lockObj)
        {
            // Another handle may have moved the shared stream since. If this one has read 4 bytes
            // and another then writes at 10, the next read here must still start at 4. Setting the
            // position and reading need the same lock, or a handle could slip in between.
            stream.Position = position;
            var read = stream.Read(buffer, offset, count);
            position += read;
            return read;
        }
    }

    public override void Write(byte[] buffer, int offset, int count)
    {
        Require(CanWrite, "writing");
        lock (lockObj)
        {
            stream.Position = position;
            stream.Write(buffer, offset, count);
            position += count;
        }
    }

    public override void Flush()
    {
        Require(CanWrite, "writing");
        lock (lockObj)
        {
            stream.Flush();
        }
    }

    /// <summary>
    /// An offset from the current place is turned into one from the beginning: at position 10, an
    /// offset of 5 seeks to 15.
    /// </summary>
    public override long Seek(long offset, SeekOrigin origin)
    {
        lock (lockObj)
        {
            // The bytes' own position is that of the last one who read or wrote.
            return position = stream.Seek(origin == SeekOrigin.Current ? position + offset : offset, origin == SeekOrigin.Current ? SeekOrigin.Begin : origin);
        }
    }

    public override void SetLength(long value)
    {
        Require(CanWrite, "writing");
        lock (lockObj)
        {
            stream.SetLength(value);
        }
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        if (disposing)
        {
            // The shared stream isn't disposed, since it doesn't belong to one handle.
            Closed?.Invoke(this, EventArgs.Empty);
        }
    }

    private static void Require(bool condition, string what)
    {
        if (!condition)
        {
            throw new IOException($"This stream does not support {what}.");
        }
    }
}
