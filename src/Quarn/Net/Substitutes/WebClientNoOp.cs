namespace Quarn.Core.Net;

/// <summary>For a program without a network: every request fails at once, as if there were no internet.</summary>
public sealed class WebClientNoOp : WebClientBase
{
    public override WebRequestBase CreateRequest(WebMethod method, string? url, byte[]? payload)
    {
        var request = new WebRequestManual(method, url, payload);
        ForwardEvents(request);
        request.SetError(isRetryable: false, WebError.NoInternet, "WebClientNoOp always returning WebError.NoInternet");
        return request;
    }
}
