using System.Net;

namespace Spirefold.Engine;

/// <summary>A request body that tells how much of it has been written.</summary>
internal sealed class WebUpload(byte[] body, Action<float> report) : HttpContent
{
    private const int ChunkBytes = 64 << 10;

    protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) =>
        SerializeToStreamAsync(stream, context, CancellationToken.None);

    protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context, CancellationToken cancellationToken)
    {
        for (var start = 0; start < body.Length; start += ChunkBytes)
        {
            var count = Math.Min(ChunkBytes, body.Length - start);
            await stream.WriteAsync(body.AsMemory(start, count), cancellationToken).ConfigureAwait(false);
            report((float)((double)(start + count) / body.Length));
        }
    }

    protected override bool TryComputeLength(out long length)
    {
        length = body.Length;
        return true;
    }
}
