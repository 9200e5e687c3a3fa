/*
 * Answers questions about remote files with HEAD requests and opens them as HttpFileStreams, all
 * over one shared HttpClient. Requests made here go through Send, which applies the time limit,
 * turns a timeout into an IOException and lets an error status out as an HttpRequestException.
 * FileExists builds on that difference to tell a missing file from a failing host. Writing,
 * deleting and listing are refused.
 */
using System.Net;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A content host: one address for each file, to be read only. For worker threads, since every question waits for an answer.</summary>
public sealed class HttpFileSystem : FileSystem
{
    private readonly HttpClient client;

    public HttpFileSystem(DlcFrameworkConfig config, string remoteUriRoot, int timeoutForRequestsInMilliseconds, int timeoutForReadWriteInMilliseconds)
        : base(config)
    {
        // GetFullPath puts its own slash between root and path, so one at the end here would be
        // doubled.
        RemoteUriRoot = remoteUriRoot.TrimEnd('/');
        (TimeoutForRequestsInMilliseconds, TimeoutForReadWriteInMilliseconds) = (timeoutForRequestsInMilliseconds, timeoutForReadWriteInMilliseconds);

        // Digests and lengths are those of the files as they are published, so nothing may be unpacked on the way.
        client = new HttpClient(new SocketsHttpHandler
        {
            AutomaticDecompression = DecompressionMethods.None,
            SslOptions = { RemoteCertificateValidationCallback = new SslCertificateValidator(config).ValidateCertificate },
            Proxy = new SystemProxy(),
            UseCookies = false,
        })
        {
            // The client's own limit is off so that the token in Send alone decides.
            // HttpClient.Timeout can't be changed after the first request, whereas
            // TimeoutForRequestsInMilliseconds can.
            Timeout = Timeout.InfiniteTimeSpan,
        };
    }

    public string RemoteUriRoot { get; }

    /// <summary>Until a request is answered.</summary>
    public int TimeoutForRequestsInMilliseconds { get; set; }

    /// <summary>Until the next bytes of an answer.</summary>
    public int TimeoutForReadWriteInMilliseconds { get; }

    public override bool CanCreateFiles => false;

    public override bool CanDeleteFiles => false;

    public override bool CanListAllFiles => false;

    public override bool CanGetFreeDiskSpace => false;

    public override bool CanSeek => true;

    public override string GetFullPath(string relativePath) => $"{RemoteUriRoot}/{relativePath}";

    /// <summary>
    /// Only a status of 200 counts as present. 404, 410, 301 and 302 mean absent; another error
    /// status, such as 500, or a timeout goes on to the caller as an exception, so that a host in
    /// trouble isn't taken for a missing file.
    /// </summary>
    public override bool FileExists(string relativePath)
    {
        try
        {
            using var response = Send(new HttpRequestMessage(HttpMethod.Head, GetFullPath(relativePath)));
            return response.StatusCode == HttpStatusCode.OK;
        }
        catch (HttpRequestException exception) when (exception.StatusCode is HttpStatusCode.NotFound or HttpStatusCode.Gone or HttpStatusCode.Moved or HttpStatusCode.Found)
        {
            return false;
        }
    }

    /// <summary>-1 when the host doesn't say.</summary>
    public override long GetFileLength(string relativePath)
    {
        // HEAD brings the headers without the file itself.
        using var response = Send(new HttpRequestMessage(HttpMethod.Head, GetFullPath(relativePath)));
        return response.Content.Headers.ContentLength ?? -1;
    }

    /// <summary>
    /// Takes exactly the combination that FileRef.CopyTo uses for its source; a different share
    /// mode is refused as well.
    /// </summary>
    public override Stream Open(string relativePath, FileMode fileMode, FileAccess fileAccess, FileShare fileShare) =>
        (fileMode, fileAccess, fileShare) == (FileMode.Open, FileAccess.Read, FileShare.None)
            ? new HttpFileStream(this, GetFullPath(relativePath))
            : throw new NotSupportedException("HttpFileSystem currently only supports FileMode.Open, FileAccess.Read, FileShare.None");

    public override void DeleteFile(string relativePath) => throw new NotSupportedException();

    public override List<FileRef> ListAllFiles() => throw new NotSupportedException();

    public override long GetFreeDiskSpace() => throw new NotSupportedException();

    /// <summary>The answer's head; its body is still to be read. An error status is an exception.</summary>
    internal HttpResponseMessage Send(HttpRequestMessage request)
    {
        Config.Logger.Trace("{0} {1}: HTTP request starting...", request.Method, request.RequestUri);
        // Limits the wait for the headers only: it is disposed when Send returns, before the
        // caller reads the body. A value of -1 waits without end, and 0 cancels at once.
        using var limit = new CancellationTokenSource(TimeoutForRequestsInMilliseconds);
        try
        {
            // ResponseHeadersRead returns before the body has come, so a large file is not
            // gathered in memory. The caller has to dispose the response.
            var response = client.Send(request, HttpCompletionOption.ResponseHeadersRead, limit.Token);
            Config.Logger.Trace("{0} {1}: Got response: HttpStatusCode.{2} ({3})", request.Method, request.RequestUri, response.StatusCode, (int)response.StatusCode);
            return response.EnsureSuccessStatusCode();
        }
        catch (OperationCanceledException exception)
        {
            // Callers thus meet a timeout as an I/O failure and not as a cancellation they never
            // asked for.
            throw new IOException($"{request.RequestUri} did not answer.", exception);
        }
    }

    protected override void Dispose(bool disposing)
    {
        // Checked before the base call, which sets IsDisposed; a second Dispose leaves the client
        // alone.
        if (disposing && !IsDisposed)
        {
            client.Dispose();
        }

        base.Dispose(disposing);
    }
}
