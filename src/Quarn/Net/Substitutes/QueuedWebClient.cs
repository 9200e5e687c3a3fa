using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>Sends the requests of another client in their order, a few at a time, and only while the device is online.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class QueuedWebClient : WebClientBase
{
    private const int MaxRequestQueueSize = 256;

    private readonly Queue<Item> requestQueue = [];
    private readonly WebClientBase wrappedClient;
    private readonly NetStatusBase netStatus;
    private readonly NetSettings settings;
    private int activeRequests;
    private bool waitingForInternet;

    public QueuedWebClient(WebClientBase wrappedClient, NetStatusBase netStatus, NetSettings settings)
    {
        (this.wrappedClient, this.netStatus, this.settings) = (wrappedClient, netStatus, settings);
        if (netStatus is Net.NetStatus)
        {
            Log<QueuedWebClient>.Info(
                "QueuedWebClient configured with the default NetStatus.  Requests will only be sent if some other process sets NetStatus.IsOnline.");
        }
    }

    public override WebRequestBase? CreateRequest(WebMethod method, string? url, byte[]? payload)
    {
        if (wrappedClient.CreateRequest(method, url, payload) is not { } wrapped)
        {
            return null;
        }

        var request = new QueuedRequest(this, wrapped);
        ForwardEvents(request);
        return request;
    }

    /// <summary>The function makes the request when its turn comes.</summary>
    public Task<WebResult> QueueDelayedRequest(Func<WebRequestBase> requestFunc)
    {
        Log<QueuedWebClient>.Trace(
            "Scheduling delayed request: {0}.{1} with {2} in the queue", requestFunc.Method.DeclaringType?.Name, requestFunc.Method.Name, requestQueue.Count);
        return Enqueue(new Item(requestFunc, new WebRequestManual(WebMethod.Get, null, null)));
    }

    private Task<WebResult> Enqueue(Item item)
    {
        if (requestQueue.Count >= MaxRequestQueueSize)
        {
            item.Fail("QueuedRequest is overflown");
            return item.Ended.Task;
        }

        requestQueue.Enqueue(item);
        Pump();
        return item.Ended.Task;
    }

    private void Pump()
    {
        Log<QueuedWebClient>.Trace("Pumping queued web requests.");
        while (activeRequests < settings.MaxConcurrentRequests && requestQueue.Count > 0)
        {
            if (!netStatus.IsOnline)
            {
                WaitForInternet();
                return;
            }

            activeRequests++;
            _ = SendAsync(requestQueue.Dequeue());
        }
    }

    private async Task SendAsync(Item item)
    {
        try
        {
            item.Ended.TrySetResult(await item.Create().Send());
        }
        catch (Exception exception)
        {
            item.Ended.TrySetException(exception);
        }

        activeRequests--;
        Log<QueuedWebClient>.Trace("Request completed, {0} still queued.", requestQueue.Count);
        Pump();
    }

    private void WaitForInternet()
    {
        if (waitingForInternet)
        {
            return;
        }

        waitingForInternet = true;
        netStatus.RunWhenOnline(
            isOnline =>
            {
                waitingForInternet = false;
                if (!isOnline)
                {
                    Purge();
                }

                Pump();
            },
            settings.WebQueueWaitForInternetTimeoutTimeSpan);
    }

    private void Purge()
    {
        var seconds = settings.WebQueueWaitForInternetTimeoutTimeSpan.TotalSeconds.ToString(CultureInfo.InvariantCulture);
        Log<QueuedWebClient>.Warn("No Internet connection available after {0} seconds.  Purging all pending requests.", seconds);
        var purged = requestQueue.ToArray();
        requestQueue.Clear();
        foreach (var item in purged)
        {
            item.Fail("No Internet connection after " + seconds);
        }
    }

    /// <summary>What is queued; the request stands for it in the result when it is never made.</summary>
    private sealed record Item(Func<WebRequestBase> Create, WebRequestBase Request)
    {
        public TaskCompletionSource<WebResult> Ended { get; } = new();

        public void Fail(string reason)
        {
            Log<QueuedWebClient>.Info("Marking request to {0} with a failure for reason: {1}", JsonSecrets.MaskQueries(Request.Url ?? ""), reason);
            Ended.TrySetResult(new WebResult(Request, null, isRetryable: true, WebError.UnknownError, reason));
        }
    }

    private sealed class QueuedRequest : WebRequestBase
    {
        private readonly QueuedWebClient client;
        private readonly WebRequestBase wrapped;
        private bool disposed;
        private bool sent;

        public QueuedRequest(QueuedWebClient client, WebRequestBase wrapped)
        {
            (this.client, this.wrapped) = (client, wrapped);
            (Url, Method, Bytes) = (wrapped.Url, wrapped.Method, wrapped.Bytes);
            (TimeoutTimeSpan, ProgressTimeoutTimeSpan) = (wrapped.TimeoutTimeSpan, wrapped.ProgressTimeoutTimeSpan);
        }

        public override TimeSpan AgeTimeSpan => wrapped.AgeTimeSpan;

        public override float Progress => wrapped.Progress;

        public override float UploadProgress => wrapped.UploadProgress;

        public override bool HasSent() => sent;

        public override async Task<WebResult> Send()
        {
            var item = new Item(PassOn, this);
            if (disposed)
            {
                item.Fail("QueuedRequest is disposed");
                return await item.Ended.Task;
            }

            Log<QueuedWebClient>.Trace("Scheduling request to: {0} with {1} items in the queue.", JsonSecrets.MaskQueries(Url ?? ""), client.requestQueue.Count);
            sent = true;
            RaiseStarted();
            var result = await client.Enqueue(item);
            RaiseEnded(result);
            return result;
        }

        protected override void Dispose(bool disposing)
        {
            if (disposing)
            {
                disposed = true;
                wrapped.Dispose();
            }

            base.Dispose(disposing);
        }

        private WebRequestBase PassOn()
        {
            (wrapped.Url, wrapped.Method, wrapped.Bytes, wrapped.HoldCompletion) = (Url, Method, Bytes, HoldCompletion);
            (wrapped.TimeoutTimeSpan, wrapped.ProgressTimeoutTimeSpan) = (TimeoutTimeSpan, ProgressTimeoutTimeSpan);
            foreach (var (name, value) in Headers)
            {
                wrapped.Headers[name] = value;
            }

            return wrapped;
        }
    }
}
