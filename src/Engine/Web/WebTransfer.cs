using System.Buffers;
using System.Net;
using System.Text;

namespace Spirefold.Engine;

/// <summary>The part of a <see cref="WebRequest"/> that runs on other threads. Every failure becomes a text.</summary>
internal sealed class WebTransfer
{
    private const int ChunkBytes = 64 << 10;

    private static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        Proxy = new SystemProxy(),
        UseCookies = false,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private readonly string url;
    private readonly string method;
    private readonly byte[] body;
    private readonly int maxReplyBytes;
    private readonly int timeout;
    private readonly KeyValuePair<string, string>[] headers;
    private readonly CancellationTokenSource limit = new();
    private volatile bool aborted;
    private volatile float downloadProgress;
    private volatile float uploadProgress;

    public WebTransfer(WebRequest request, IEnumerable<KeyValuePair<string, string>> headers)
    {
        (url, method, body, maxReplyBytes, timeout) = (request.Url, request.Method, request.Body ?? [], request.MaxReplyBytes, request.Timeout);
        this.headers = [.. headers];
    }

    public float DownloadProgress => downloadProgress;

    public float UploadProgress => uploadProgress;

    /// <summary>It only reads a file.</summary>
    public bool IsLocal => FilePath() is not null;

    public void Abort()
    {
        aborted = true;
        limit.Cancel();
    }

    public async Task<WebReply> RunAsync()
    {
        if (timeout > 0)
        {
            limit.CancelAfter(TimeSpan.FromSeconds(timeout));
        }

        var reply = await FetchAsync().ConfigureAwait(false);
        limit.CancelAfter(Timeout.InfiniteTimeSpan);
        return reply;
    }

    private Task<WebReply> FetchAsync()
    {
        if (FilePath() is { } path)
        {
            return ReadFileAsync(path);
        }

        return Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? TransferAsync(address)
            : Task.FromResult(WebReply.Failed(WebFailure.BadAddress));
    }

    private string? FilePath() =>
        url.StartsWith("file:", StringComparison.OrdinalIgnoreCase) && Uri.TryCreate(url, UriKind.Absolute, out var address) ? address.LocalPath
        : Path.IsPathRooted(url) ? url
        : null;

    private async Task<WebReply> ReadFileAsync(string path)
    {
        try
        {
            var content = await File.ReadAllBytesAsync(path, limit.Token).ConfigureAwait(false);
            return new WebReply(200, "", new Dictionary<string, string>(), content, Encoding.UTF8);
        }
        catch (Exception exception)
        {
            return WebReply.Failed(Describe(exception, path));
        }
    }

    private async Task<WebReply> TransferAsync(Uri address)
    {
        var (status, received) = (0, (Dictionary<string, string>?)null);
        try
        {
            using var message = Message(address);
            using var response = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit.Token).ConfigureAwait(false);
            uploadProgress = 1;
            (status, received) = ((int)response.StatusCode, HeadersOf(response));
            var content = await ReadBodyAsync(response.Content).ConfigureAwait(false);
            return new WebReply(status, "", received, content, EncodingOf(response.Content));
        }
        catch (Exception exception)
        {
            return WebReply.Failed(Describe(exception, address.Host), status, received);
        }
    }

    private HttpRequestMessage Message(Uri address)
    {
        var message = new HttpRequestMessage(new HttpMethod(method), address);
        if (body.Length > 0)
        {
            message.Content = new WebUpload(body, progress => uploadProgress = progress);
        }

        foreach (var (name, value) in headers)
        {
            if (!message.Headers.TryAddWithoutValidation(name, value))
            {
                message.Content?.Headers.TryAddWithoutValidation(name, value);
            }
        }

        return message;
    }

    private static Dictionary<string, string> HeadersOf(HttpResponseMessage response)
    {
        var all = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, values) in response.Headers.NonValidated.Concat(response.Content.Headers.NonValidated))
        {
            all[name] = values.ToString();
        }

        return all;
    }

    // The announced length may be a lie, so it only sizes the first buffer, and no more than one chunk.
    private async Task<byte[]> ReadBodyAsync(HttpContent content)
    {
        var announced = content.Headers.ContentLength;
        using var all = new MemoryStream((int)Math.Min(announced ?? 0, ChunkBytes));
        await using var stream = await content.ReadAsStreamAsync(limit.Token).ConfigureAwait(false);
        var chunk = ArrayPool<byte>.Shared.Rent(ChunkBytes);
        try
        {
            int count;
            while ((count = await stream.ReadAsync(chunk, limit.Token).ConfigureAwait(false)) > 0)
            {
                if (all.Length + count > maxReplyBytes)
                {
                    throw new InvalidDataException($"The reply is longer than {maxReplyBytes} bytes.");
                }

                all.Write(chunk, 0, count);
                downloadProgress = announced > 0
                    ? (float)((double)all.Length / announced.Value)
                    : (float)(Math.Log2(1 + all.Length) / 32);
            }
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(chunk);
        }

        return all.Length == all.Capacity ? all.GetBuffer() : all.ToArray();
    }

    private static Encoding EncodingOf(HttpContent content)
    {
        try
        {
            return content.Headers.ContentType?.CharSet is { Length: > 0 } name ? Encoding.GetEncoding(name.Trim('"')) : Encoding.UTF8;
        }
        catch (ArgumentException)
        {
            return Encoding.UTF8;
        }
    }

    private string Describe(Exception exception, string target) =>
        aborted ? "Request aborted"
        : limit.IsCancellationRequested ? WebRequest.TimeoutError
        : WebFailure.Describe(exception, target);
}
