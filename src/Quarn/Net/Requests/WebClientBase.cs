namespace Quarn.Core.Net;

/// <summary>Makes HTTP requests, and tells how all of them fare.</summary>
public abstract class WebClientBase : DisposableBase
{
    public event EventHandler<WebRequestEventArgs>? OnRequestStarted;

    public event EventHandler<WebRequestEventArgs>? OnError;

    public event EventHandler<WebRequestEventArgs>? OnSuccess;

    /// <summary>Sees each request just before it is sent, and may change it.</summary>
    public Action<WebRequestBase>? RewriteHook { get; set; }

    /// <summary>Given to the requests made from now on: a finished transfer is not reported while it holds.</summary>
    public bool HoldCompletion { get; set; }

    /// <summary>Null when the client is disposed or there is no address.</summary>
    public abstract WebRequestBase? CreateRequest(WebMethod method, string? url, byte[]? payload);

    /// <summary>A form post. Null when the client is disposed or there is no address.</summary>
    public WebRequestBase? CreateRequest(string? url, IReadOnlyDictionary<string, string>? parameters)
    {
        var request = CreateRequest(WebMethod.Post, url, null);
        if (request is not null && parameters is not null)
        {
            request.Text = string.Join('&', parameters.Select(p => $"{Uri.EscapeDataString(p.Key)}={Uri.EscapeDataString(p.Value)}"));
            request.Headers["Content-Type"] = "application/x-www-form-urlencoded";
        }

        return request;
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            (OnRequestStarted, OnError, OnSuccess) = (null, null, null);
        }
    }

    /// <summary>Hands the events of a request on to the client's own listeners.</summary>
    protected void ForwardEvents(WebRequestBase request)
    {
        request.OnRequestStarted += (sender, args) => OnRequestStarted?.Invoke(sender, args);
        request.OnError += (sender, args) => OnError?.Invoke(sender, args);
        request.OnSuccess += (sender, args) => OnSuccess?.Invoke(sender, args);
    }
}
