namespace Quarn.Core.Net;

/// <summary>A request that has started (without a result) or ended.</summary>
public sealed class WebRequestEventArgs(WebResult? result, WebRequestBase? request) : EventArgs
{
    public WebRequestBase? Request { get; } = request;

    public WebResult? Result { get; } = result;

    public IWebResponse? Response => Result?.Response;
}
