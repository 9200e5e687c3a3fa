/*
 * Passes each write and flush to its streams one after another, in the order they were given.
 */
namespace Spirefold;

/// <summary>Writes the same bytes to several streams, which stay open.</summary>
public sealed class ForkStream : WriteOnlyStream
{
    private readonly Stream[] streams;

    public ForkStream(params Stream[] streams)
    {
        for (var i = 0; i < streams.Length; i++)
        {
            ArgumentNullException.ThrowIfNull(streams[i], $"streams[{i}]");
            if (!streams[i].CanWrite)
            {
                throw new ArgumentException($"streams[{i}] must be writable.");
            }
        }

        this.streams = streams;
    }

    /// <summary>
    /// An empty list gets through the constructor and fails here, at the first write or flush.
    /// </summary>
    private Stream[] Streams => streams.Length > 0
        ? streams
        : throw new InvalidOperationException("You must add one or more Streams to a ForkStream before using it.");

    public override void Write(ReadOnlySpan<byte> buffer)
    {
        // If one stream throws, those after it don't get this chunk, so the order matters to
        // callers that catch.
        foreach (var stream in Streams)
        {
            stream.Write(buffer);
        }
    }

    public override void Flush() => Array.ForEach(Streams, static stream => stream.Flush());
}
