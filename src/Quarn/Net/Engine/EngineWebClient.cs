/*
 * Creates EngineWebRequest objects that share this client's settings, dispatcher, rewrite hook and
 * transfer factory. Creating one sends nothing: the caller does that with Send.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.Net.EngineWebRequestImplementation;

/// <summary>The game's HTTP client.</summary>
public sealed class EngineWebClient(NetSettings settings, ThreadDispatcherBase? threadDispatcher) : WebClientBase
{
    private bool disposed;

    /// <summary>Makes the transfer for an address and a method; null leaves it to the engine.</summary>
    public Func<string, string, IEngineWebRequestProxy?>? CreateEngineWebRequestProxy { get; set; }

    public override WebRequestBase? CreateRequest(WebMethod method, string? url, byte[]? payload)
    {
        Log<EngineWebClient>.Trace("Creating request for url: {0}, method: {1}, payload size: {2}", url, method, payload?.Length ?? 0);
        // Disposal or a null address gives null instead of an exception. An empty address passes
        // here and is refused by Send.
        if (!Preconditions.False(disposed, "disposed") || !Preconditions.NotNull(url, "url"))
        {
            return null;
        }

        var request = new EngineWebRequest(RewriteHook, settings, threadDispatcher, CreateEngineWebRequestProxy)
        {
            Method = method,
            Url = url,
            Bytes = payload,
            HoldCompletion = HoldCompletion,
        };
        // Done before the caller gets the request, so nothing raised by Send can be missed.
        ForwardEvents(request);
        return request;
    }

    protected override void Dispose(bool disposing)
    {
        // Stops new requests only; nothing here touches those already handed out.
        disposed = true;
        base.Dispose(disposing);
    }
}
