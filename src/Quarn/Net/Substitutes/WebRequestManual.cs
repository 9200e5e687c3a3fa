using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>A request that nobody transfers: its outcome is set by code, before or after it is sent.</summary>
public sealed class WebRequestManual : WebRequestBase
{
    private readonly TaskCompletionSource<WebResult> ended = new();
    private float? sentTime;
    private WebResult? result;

    public WebRequestManual(WebMethod method, string? url, byte[]? bytes) => (Method, Url, Bytes) = (method, url, bytes);

    public override TimeSpan AgeTimeSpan => TimeSpan.FromSeconds(TimeUtil.CurrentTime - (sentTime ?? 0));

    public override float Progress => ended.Task.IsCompleted ? 1 : 0;

    public override float UploadProgress => HasSent() ? 1 : 0;

    public void SetError(bool isRetryable, WebError error, string message) =>
        SetResult(new WebResult(this, null, isRetryable, error, message));

    public void SetSuccess(IWebResponse response) => SetResult(new WebResult(this, response));

    public override Task<WebResult> Send()
    {
        RaiseStarted();
        sentTime = TimeUtil.CurrentTime;
        EndWhenKnown();
        return ended.Task;
    }

    public override bool HasSent() => sentTime is not null;

    private void SetResult(WebResult outcome)
    {
        result = outcome;
        EndWhenKnown();
    }

    // The first outcome counts.
    private void EndWhenKnown()
    {
        if (HasSent() && result is not null && !ended.Task.IsCompleted)
        {
            RaiseEnded(result);
            ended.TrySetResult(result);
        }
    }
}
