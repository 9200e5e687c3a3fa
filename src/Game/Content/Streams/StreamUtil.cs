/*
 * Moves bytes in chunks, either from one stream to another or towards the front of the same
 * stream.
 */
namespace Spirefold;

public static class StreamUtil
{
    private const int BufferSize = 1024;

    /// <summary>Copies all that is left. A chunk that was read when the stop came is not written.</summary>
    public static void Copy(Stream source, Stream destination, StreamCopyArgs streamCopyArgs)
    {
        Require(source.CanRead, "Source stream must support reading.");
        Require(destination.CanWrite, "Destination stream must support writing.");
        var buffer = streamCopyArgs.Buffer ?? new byte[BufferSize];
        // Copying starts at the source's current position, so callers that want the whole file
        // must rewind it first.
        while (source.Read(buffer, 0, buffer.Length) is > 0 and var count)
        {
            // Without a handle the pattern doesn't match, and the copy runs to the end.
            if (streamCopyArgs.AsyncControlHandle is { State: not AsyncControlState.Run } handle)
            {
                throw new AsyncControlException("Operation cancelled.", handle.State);
            }

            destination.Write(buffer, 0, count);
        }
    }

    /// <summary>Leaves only the bytes from the offset on.</summary>
    public static void ShiftAndTruncate(Stream stream, long offset, long count, byte[]? buffer)
    {
        Require(stream.CanRead, "Stream must support reading.");
        Require(stream.CanWrite, "Stream must support writing.");
        Require(stream.CanSeek, "Stream must support seeking.");
        buffer ??= new byte[BufferSize];
        // Going front to back, each write lands before the bytes still to be read, so nothing is
        // overwritten too early. With offset 3 and count 4, bytes 3 to 6 become 0 to 3.
        for (var moved = 0L; moved < count;)
        {
            stream.Position = offset + moved;
            // A read may return less than asked for, so the loop goes by what really came.
            var read = stream.Read(buffer, 0, (int)Math.Min(buffer.Length, count - moved));
            if (read == 0)
            {
                throw new EndOfStreamException("Unexpected end of stream.");
            }

            stream.Position = moved;
            stream.Write(buffer, 0, read);
            moved += read;
        }

        // Cuts off the old tail only after all the bytes have moved.
        stream.SetLength(count);
    }

    private static void Require(bool condition, string message)
    {
        if (!condition)
        {
            throw new InvalidOperationException(message);
        }
    }
}
