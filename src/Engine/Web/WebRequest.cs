using System.Text;

namespace Spirefold.Engine;

/// <summary>
/// One transfer, over HTTP or from a local file. The work runs on other threads; the outcome arrives with a frame, on the main thread,
/// and a routine can wait for it.
/// </summary>
public sealed class WebRequest(string url, string method = "GET") : AsyncOperation, IDisposable
{
    /// <summary>The <see cref="Error"/> of a transfer that took longer than its <see cref="Timeout"/>.</summary>
    public const string TimeoutError = "Request timeout";

    private readonly Dictionary<string, string> headers = [];
    private WebTransfer? transfer;
    private WebReply reply = WebReply.None;

    /// <summary>An http, https or file address, or the plain path of a file.</summary>
    public string Url { get; } = url;

    public string Method { get; } = method;

    public byte[]? Body { get; set; }

    /// <summary>Whole seconds for everything together; 0 sets no limit.</summary>
    public int Timeout { get; set; }

    /// <summary>A longer reply over HTTP is a failed transfer.</summary>
    public int MaxReplyBytes { get; set; } = 256 << 20;

    /// <summary>Of a reply without a known length it only tells that something arrives.</summary>
    public override float Progress => IsDone ? 1 : transfer?.DownloadProgress ?? 0;

    public float UploadProgress => transfer?.UploadProgress ?? 0;

    /// <summary>True when the transfer is complete and the server reports no error.</summary>
    public bool Succeeded => IsDone && Error.Length == 0 && StatusCode < 400;

    /// <summary>0 when there was no answer. A local file that could be read counts as 200.</summary>
    public int StatusCode => reply.StatusCode;

    /// <summary>Why the transfer failed; empty when it is complete, whatever its status.</summary>
    public string Error => reply.Error;

    /// <summary>Names without regard to case; null when there was no answer.</summary>
    public IReadOnlyDictionary<string, string>? ResponseHeaders => reply.Headers;

    /// <summary>Null until the transfer is complete, and when it failed; empty when the file or reply is.</summary>
    public byte[]? Bytes => reply.Body;

    public string? Text => reply.Body is { } body ? reply.Encoding.GetString(body) : null;

    public void SetHeader(string name, string value) => headers[name] = value;

    public WebRequest Send()
    {
        if (transfer is not null)
        {
            throw new InvalidOperationException("The request has been sent already.");
        }

        transfer = new WebTransfer(this, headers);
        _ = RunAsync(transfer);
        return this;
    }

    /// <summary>Aborts a transfer under way, which then ends as failed. What has arrived stays readable.</summary>
    public void Dispose() => transfer?.Abort();

    private async Task RunAsync(WebTransfer running)
    {
        var outcome = await (running.IsLocal ? LocalWork.Run(running.RunAsync) : Task.Run(running.RunAsync)).ConfigureAwait(false);
        MainThread.Post(() =>
        {
            reply = outcome;
            Complete();
        });
    }
}
