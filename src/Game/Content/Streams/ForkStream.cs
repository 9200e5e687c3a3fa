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

    public override void Write(ReadOnlySpan<byte> buffer)
    {
        foreach (var stream in streams)
        {
            stream.Write(buffer);
        }
    }

    public override void Flush() => Array.ForEach(streams, static stream => stream.Flush());
}
