namespace Quarn.Core.Net;

/// <summary>A low-level network failure within a request.</summary>
public sealed class InternalWebErrorEventArgs(WebRequestBase request, string error, bool willRetry) : EventArgs
{
    public WebRequestBase Request { get; } = request;

    public string Error { get; } = error;

    public bool WillRetry { get; } = willRetry;
}
