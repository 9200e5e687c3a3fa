/*
 * Presents a file on an HTTP host as a seekable, read-only stream. The constructor asks only for
 * the headers, to learn the length; the first Read opens the body, and later ones go on along the
 * same response. Setting Position or seeking replaces that response with one that starts at the
 * new offset. The response, body, length and position belong together, and MakeWebRequest renews
 * them as a group.
 */
using System.Net;
using System.Net.Http.Headers;

namespace Spirefold;

/// <summary>
/// A file of the content host. Moving the position asks for the file anew, from there on. For worker threads: every operation waits for the host,
/// but no longer than its time limits.
/// </summary>
public sealed class HttpFileStream : Stream
{
    private readonly HttpFileSystem host;
    private readonly string uri;
    private readonly CancellationTokenSource disposal = new();
    private HttpResponseMessage? response;
    private Stream? body;
    private long length;
    private long position;

    internal HttpFileStream(HttpFileSystem host, string uri)
    {
        (this.host, this.uri) = (host, uri);
        using var head = host.Send(new HttpRequestMessage(HttpMethod.Head, uri));
        length = head.Content.Headers.ContentLength ?? -1;
    }

    public override bool CanRead => true;

    public override bool CanSeek => true;

    public override bool CanWrite => false;

    /// <summary>What the host's latest answer holds; -1 when it doesn't say.</summary>
    public override long Length => length;

    /// <exception cref="SeekFailedException">The host ignored the request, and sends the whole file.</exception>
    public override long Position
    {
        get => position;
        set
        {
            // Setting the position it already has costs no request, and the open body stays in
            // use.
            if (value != position)
            {
                MakeWebRequest(value);
            }
        }
    }

    public override int Read(byte[] buffer, int offset, int count)
    {
        // True before the first read, and after a seek whose answer had to be thrown away.
        if (body is null)
        {
            MakeWebRequest(position);
        }

        // A synchronous read would have no time limit.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(disposal.Token);
        // The limit is for this one read and not for the whole file, so a long transfer may go on
        // as long as bytes keep coming.
        limit.CancelAfter(host.TimeoutForReadWriteInMilliseconds);
        try
        {
            var read = body!.ReadAsync(buffer.AsMemory(offset, count), limit.Token).AsTask().GetAwaiter().GetResult();
            position += read;
            return read;
        }
        catch (OperationCanceledException exception)
        {
            // Both the time limit and a Dispose from another thread end the read this way.
            throw new IOException($"{uri} stopped sending.", exception);
        }
    }

    /// <summary>From the end it counts backwards.</summary>
    public override long Seek(long offset, SeekOrigin origin) => Position = origin switch
    {
        SeekOrigin.Begin => offset,
        SeekOrigin.Current => position + offset,
        _ => length - offset,
    };

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Flush() => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            // Cancelling first lets a read that still waits come to an end before its response is
            // disposed.
            disposal.Cancel();
            CleanupResponse();
        }

        base.Dispose(disposing);
    }

    private void MakeWebRequest(long resumeAtOffset)
    {
        CleanupResponse();
        var request = new HttpRequestMessage(HttpMethod.Get, uri);
        if (resumeAtOffset > 0)
        {
            // Without an end, the range runs to the end of the file.
            request.Headers.Range = new RangeHeaderValue(resumeAtOffset, null);
        }

        response = host.Send(request);
        body = response.Content.ReadAsStream();
        // A partial answer counts only what it sends: a file of 1000 bytes asked for from 400 on
        // gives 600.
        length = response.Content.Headers.ContentLength ?? -1;
        // The status alone isn't enough: the part must also start at the offset that was asked
        // for, or the bytes would be taken for others.
        if (response.StatusCode == HttpStatusCode.PartialContent && response.Content.Headers.ContentRange?.From == resumeAtOffset)
        {
            position = resumeAtOffset;
            return;
        }

        // An answer with the whole file stays open, so after the exception a caller can read on
        // from 0.
        position = 0;
        if (response.StatusCode == HttpStatusCode.PartialContent)
        {
            // A part that starts elsewhere fits no known position, so it is dropped.
            CleanupResponse();
        }

        if (resumeAtOffset > 0)
        {
            throw new SeekFailedException($"Attempted to resume at offset {resumeAtOffset}, but got an unexpected response.");
        }
    }

    private void CleanupResponse()
    {
        body?.Dispose();
        response?.Dispose();
        (body, response) = (null, null);
    }
}
