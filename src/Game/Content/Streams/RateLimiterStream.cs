using System.Diagnostics;

namespace Spirefold;

/// <summary>Hands bytes on, and holds its writer up while the average since the first write is above a limit.</summary>
public sealed class RateLimiterStream : WriteOnlyStream
{
    private readonly Stopwatch stopwatch = new();

    public RateLimiterStream()
    {
    }

    public RateLimiterStream(Stream stream)
    {
        ArgumentNullException.ThrowIfNull(stream);
        Stream = stream.CanWrite ? stream : throw new ArgumentException("Stream must support writing.");
    }

    /// <summary>The destination. It stays open, and may change between two writes.</summary>
    public Stream? Stream { get; set; }

    public long AmountWritten { get; private set; }

    public long CurrentBytesPerSecond { get; private set; }

    /// <summary>0 for no limit.</summary>
    public long LimitToBytesPerSecond { get; set; }

    private Stream Destination => Stream ?? throw new InvalidOperationException("RateLimiterStream.Stream must be assigned.");

    public override void Write(ReadOnlySpan<byte> buffer)
    {
        stopwatch.Start();
        Destination.Write(buffer);
        AmountWritten += buffer.Length;
        while (IsTooFast())
        {
            Thread.Sleep(1);
        }
    }

    public override void Flush() => Destination.Flush();

    private bool IsTooFast()
    {
        CurrentBytesPerSecond = (long)(AmountWritten / Math.Max(stopwatch.Elapsed.TotalSeconds, 1e-7));
        return LimitToBytesPerSecond > 0 && CurrentBytesPerSecond > LimitToBytesPerSecond;
    }
}
