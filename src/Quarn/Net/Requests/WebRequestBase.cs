using System.Text;

namespace Quarn.Core.Net;

/// <summary>One HTTP request. Its owner disposes it; the response stays readable.</summary>
public abstract class WebRequestBase : DisposableBase
{
    public event EventHandler<WebRequestEventArgs>? OnRequestStarted;

    /// <summary>Raised just before the task of <see cref="Send"/> ends, as is <see cref="OnSuccess"/>.</summary>
    public event EventHandler<WebRequestEventArgs>? OnError;

    public event EventHandler<WebRequestEventArgs>? OnSuccess;

    public string? Url { get; set; }

    public WebMethod Method { get; set; }

    /// <summary>Filled by the caller before sending.</summary>
    public Dictionary<string, string> Headers { get; } = [];

    /// <summary>The limit for everything together, re-sends included; zero sets none.</summary>
    public TimeSpan TimeoutTimeSpan { get; set; }

    /// <summary>How long a transfer may stand still; zero sets no limit.</summary>
    public TimeSpan ProgressTimeoutTimeSpan { get; set; }

    public byte[]? Bytes { get; set; }

    /// <summary>The body as UTF-8 text.</summary>
    public virtual string? Text
    {
        get => Bytes is null ? null : Encoding.UTF8.GetString(Bytes);
        set => Bytes = value is null ? null : Encoding.UTF8.GetBytes(value);
    }

    /// <summary>While it is true a finished transfer is not reported.</summary>
    public virtual bool HoldCompletion { get; set; }

    /// <summary>Since the request was sent.</summary>
    public abstract TimeSpan AgeTimeSpan { get; }

    /// <summary>Of the download, 0..1.</summary>
    public abstract float Progress { get; }

    public abstract float UploadProgress { get; }

    /// <summary>Once for each request. Failures come as a result.</summary>
    public abstract Task<WebResult> Send();

    public abstract bool HasSent();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            (OnRequestStarted, OnError, OnSuccess) = (null, null, null);
        }
    }

    protected void RaiseStarted() => OnRequestStarted?.Invoke(this, new WebRequestEventArgs(null, this));

    protected void RaiseEnded(WebResult result) =>
        (result.PeekSuccessful() ? OnSuccess : OnError)?.Invoke(this, new WebRequestEventArgs(result, this));
}
