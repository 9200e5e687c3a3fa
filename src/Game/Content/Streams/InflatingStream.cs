using System.IO.Compression;

namespace Spirefold;

/// <summary>Compressed bytes go in, and what they stand for is written on at once. The destination stays open.</summary>
/// <exception cref="InvalidDataException">From a write: the bytes are damaged.</exception>
public sealed class InflatingStream : WriteOnlyStream
{
    private readonly Feed feed = new();
    private readonly ZLibStream inflater;
    private readonly Stream destination;
    private readonly byte[] buffer = new byte[16 << 10];

    public InflatingStream(Stream destination)
    {
        this.destination = destination;
        inflater = new ZLibStream(feed, CompressionMode.Decompress);
    }

    public override void Write(ReadOnlySpan<byte> compressed)
    {
        feed.Fill(compressed);
        while (inflater.Read(buffer) is > 0 and var count)
        {
            destination.Write(buffer.AsSpan(0, count));
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            inflater.Dispose();
        }

        base.Dispose(disposing);
    }

    /// <summary>The inflater can only read. When nothing is left it is told that the stream ended, and asks again after the next bytes.</summary>
    private sealed class Feed : MemoryStream
    {
        public void Fill(ReadOnlySpan<byte> bytes)
        {
            SetLength(0);
            Write(bytes);
            Position = 0;
        }
    }
}
