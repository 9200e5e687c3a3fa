/*
 * Tracks whether the network can be reached, from two sources: the outcomes of the web client's
 * requests, passed to the base class as notifications, and a check of its own. ActiveCheck starts
 * that check, CheckAsync looks the host up and connects, and Finish stores the outcome through the
 * thread dispatcher. One check counts at a time: activeCheck holds its token source, and starting
 * another check or disposing cancels it, upon which Abandon completes its task with false.
 */
using System.Net;
using System.Net.Sockets;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>Listens to a web client; its own check looks the services' host up and opens a connection to it.</summary>
public class NetStatus : NetStatusCommon
{
    private readonly WebClientBase webClient;
    private readonly IDnsResolver dnsResolver;
    private CancellationTokenSource? activeCheck;
    private bool disposed;

    public NetStatus(WebClientBase webClient, ThreadDispatcherBase threadDispatcher, NetSettings settings, IDnsResolver? dnsResolver = null)
        : base(settings, threadDispatcher)
    {
        this.webClient = webClient;
        this.dnsResolver = dnsResolver ?? new DnsResolver();
        webClient.OnRequestStarted += HandleOnRequestStarted;
        webClient.OnSuccess += HandleOnSuccess;
        webClient.OnError += HandleOnError;
    }

    /// <summary>Makes every check of its own report offline.</summary>
    public bool ForceFailPeriodicCheck { get; set; }

    protected override Task ActiveCheck()
    {
        Log<NetStatus>.Trace("Started active check");
        // Cancel runs the old check's Abandon right here, so its task has ended before the new
        // check begins.
        Supersede(activeCheck);
        var running = activeCheck = new CancellationTokenSource();
        var result = new TaskCompletionSource<bool>();
        // The token reaches neither the lookup nor the connection. Those run on after a cancel,
        // and Finish drops what they find.
        running.Token.Register(() => Abandon(result));
        // Not awaited: CheckAsync catches its own exceptions and reports through result.
        _ = CheckAsync(running, result);
        return result.Task;
    }

    /// <summary>Whether a connection can be opened. Nothing is sent on it.</summary>
    protected virtual async Task<bool> TestConnect(string host, int port, TimeSpan timeout)
    {
        using var client = new TcpClient { NoDelay = true };
        using var limit = new CancellationTokenSource(timeout);
        try
        {
            await client.ConnectAsync(host, port, limit.Token);
            return true;
        }
        catch (Exception exception)
        {
            Log<NetStatus>.Error("EndConnect thrown an exception: {0}", exception.Message);
            return false;
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
        {
            return;
        }

        disposed = true;
        // Set before the base class is disposed, and once only, thanks to the flag above.
        IsOnline = false;
        base.Dispose(disposing);
        if (disposing)
        {
            Supersede(activeCheck);
            webClient.OnRequestStarted -= HandleOnRequestStarted;
            webClient.OnSuccess -= HandleOnSuccess;
            webClient.OnError -= HandleOnError;
        }
    }

    private static void Supersede(CancellationTokenSource? check)
    {
        check?.Cancel();
        check?.Dispose();
    }

    /// <summary>
    /// Without a request the timeout is given as zero.
    /// </summary>
    private void HandleOnRequestStarted(object? sender, WebRequestEventArgs args) =>
        NotifyRequestStarted(args.Request?.TimeoutTimeSpan ?? TimeSpan.Zero);

    private void HandleOnSuccess(object? sender, WebRequestEventArgs args) => NotifyRequestSuccess(args);

    // An answer of any kind, an error status too, proves that there is a network.
    private void HandleOnError(object? sender, WebRequestEventArgs args)
    {
        // These kinds count against the network. A 503, by contrast, comes as WebError.Status and
        // is reported as a success.
        if (args.Result?.ErrorInfo?.Error.ErrorType
            is WebError.NoDns or WebError.NoInternet or WebError.Timeout or WebError.ProgressTimeout or WebError.SslError)
        {
            NotifyRequestError();
        }
        else
        {
            NotifyRequestSuccess(args);
        }
    }

    private void Abandon(TaskCompletionSource<bool> result)
    {
        Log<NetStatus>.Trace("canceling ActiveCheck, treating operation as failed / offline");
        // Disposing also cancels the check, and IsOnline must not be set on a disposed object.
        if (!IsDisposed)
        {
            IsOnline = false;
        }

        // Try, because the check may have completed the task already; the first result stands.
        result.TrySetResult(false);
    }

    private async Task CheckAsync(CancellationTokenSource running, TaskCompletionSource<bool> result)
    {
        try
        {
            var limit = Settings.ActiveCheckTimeoutTimeSpan;
            var address = (await GetIpAddress(Settings.ActiveCheckUrl ?? "").WithTimeout(limit)).ValueOrDefault;
            // Without an address no connection is tried. The lookup and the connection each get
            // the full limit, so with 10 seconds a check can take about 20.
            var isConnected = address is not null
                && await TestConnect(address.ToString(), Settings.ActiveCheckPort, limit).WithTimeoutStruct(limit) == true;
            // The awaits above may resume on another thread, so the shared state is changed
            // through the dispatcher.
            ThreadDispatcher.Invoke(() => Finish(running, result, isConnected && !ForceFailPeriodicCheck));
        }
        catch (Exception exception)
        {
            Log<NetStatus>.Error("ActiveCheck callback thrown an exception: {0}", exception.Message);
            result.TrySetResult(false);
        }
    }

    // What a superseded check found out is old news.
    private void Finish(CancellationTokenSource running, TaskCompletionSource<bool> result, bool isConnected)
    {
        // The task needs no result here if the check was superseded, as Abandon has already
        // completed it.
        if (IsDisposed || activeCheck != running)
        {
            return;
        }

        // Cleared before the source is disposed, or the next Supersede would call Cancel on a
        // disposed source, which throws.
        activeCheck = null;
        running.Dispose();
        IsOnline = isConnected;
        result.TrySetResult(isConnected);
        Log<NetStatus>.Debug("Active check finished, IsOnline: {0}", isConnected);
    }

    // IPv4 only. Null when the host has no such address, or cannot be looked up.
    private async Task<IPAddress?> GetIpAddress(string host)
    {
        // An address written as such needs no lookup and isn't filtered by family.
        if (IPAddress.TryParse(host, out var literal))
        {
            return literal;
        }

        try
        {
            // Takes the first IPv4 address in the resolver's order; Find gives null when there is
            // none.
            return Array.Find(await dnsResolver.GetHostAddressesAsync(host), static a => a.AddressFamily == AddressFamily.InterNetwork);
        }
        catch (Exception exception)
        {
            Log<NetStatus>.Debug(exception, "No address for {0}.", host);
            return null;
        }
    }
}
