/*
 * Carries one HTTP request through one or more transfers. Send checks the state, lets the rewrite
 * hook change the request, starts the clock and goes to TransferAsync, through the dispatcher if
 * there is one. TransferAsync makes a new EngineWebRequestWrapper for each attempt, and RunAsync
 * judges how it ended: a WebResult is final, null asks for another attempt. Statuses and failure
 * texts become a WebError in ResultOf and ErrorOf. The attempts share sentTime, so retries don't
 * extend the timeout.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net.Profiling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.Net.EngineWebRequestImplementation;

/// <summary>
/// A request over the engine's transfers. After a failure of the link it is sent again at once, a few times, all within one overall timeout.
/// Everything but <see cref="Send"/> belongs to the main thread, where it also ends.
/// </summary>
public sealed partial class EngineWebRequest : WebRequestBase
{
    private readonly Action<WebRequestBase>? rewriteHook;
    private readonly ThreadDispatcherBase? threadDispatcher;
    private readonly Func<string, string, IEngineWebRequestProxy?>? createTransfer;
    /// <summary>
    /// Counts the attempts after the first: 2 allows three transfers, 0 just one.
    /// </summary>
    private readonly int maxRetries;
    private float sentTime;
    /// <summary>
    /// Not reset, so a request can be sent once, even if its address then proves to be invalid.
    /// </summary>
    private bool sent;
    private bool disposed;

    public EngineWebRequest(
        Action<WebRequestBase>? rewriteHook,
        NetSettings settings,
        ThreadDispatcherBase? threadDispatcher,
        Func<string, string, IEngineWebRequestProxy?>? createTransfer)
    {
        this.rewriteHook = rewriteHook;
        this.threadDispatcher = threadDispatcher;
        this.createTransfer = createTransfer;
        maxRetries = settings.MaxInternalErrorRetries;
        TimeoutTimeSpan = settings.DefaultTimeoutTimeSpan;
        ProgressTimeoutTimeSpan = settings.DefaultProgressTimeoutTimeSpan;
    }

    /// <summary>Raised for each low-level failure, before the next attempt.</summary>
    public event EventHandler<InternalWebErrorEventArgs>? OnInternalWebError;

    /// <summary>The transfer under way, or the last one. A test may answer in its place.</summary>
    internal EngineWebRequestWrapper? Attempt { get; private set; }

    /// <summary>
    /// Reaches the transfer under way at once; later attempts take the value when they are made.
    /// </summary>
    public override bool HoldCompletion
    {
        get => base.HoldCompletion;
        set
        {
            base.HoldCompletion = value;
            if (Attempt is not null)
            {
                Attempt.HoldCompletion = value;
            }
        }
    }

    public override TimeSpan AgeTimeSpan => TimeSpan.FromSeconds(TimeUtil.CurrentTime - sentTime);

    /// <summary>
    /// Belongs to the current attempt, so it can fall back when a retry begins. It is 0 before the
    /// first attempt and after disposal.
    /// </summary>
    public override float Progress => disposed ? 0 : Attempt?.DownloadProgress ?? 0;

    public override float UploadProgress => disposed ? 0 : Attempt?.UploadProgress ?? 0;

    private string LoggedUrl => JsonSecrets.MaskQueries(Url ?? "");

    /// <summary>
    /// A timeout of zero or less means no limit. Reaching the limit exactly counts as timed out.
    /// </summary>
    private bool HasTimedOut => TimeoutTimeSpan > TimeSpan.Zero && AgeTimeSpan >= TimeoutTimeSpan;

    public override bool HasSent() => sent && !disposed;

    public override Task<WebResult> Send()
    {
        // A refused call comes back as a finished task with a failure, not as an exception. It
        // leaves sent as it was, so a request that lacked only its URL can still be sent once it
        // has one.
        var checks = default(MultiPreconditions);
        checks.False(disposed, "disposed");
        checks.False(sent, "sent");
        checks.NotNullOrEmpty(Url, "No URL specified for web request.");
        if (!checks.IsSuccessful)
        {
            return Task.FromResult(Failure(WebError.UnknownError, checks.ErrorMessage));
        }

        Log<EngineWebRequest>.Trace("Sending HTTP request.");
        sent = true;
        // Has to run before the address is parsed, as it may change Url. The clock starts after
        // it, so its time isn't counted.
        rewriteHook?.Invoke(this);
        sentTime = TimeUtil.CurrentTime;
        Uri address;
        try
        {
            // Relative addresses such as "items/1" throw and end here, before the start is
            // announced. AbsoluteUri later gives the escaped form, with a space in the path as
            // %20.
            address = new Uri(Url!, UriKind.Absolute);
        }
        catch (UriFormatException exception)
        {
            return Task.FromResult(Failure(WebError.UnknownError, $"The URL given was not valid: {Url}.  Exception: {exception}"));
        }

        RaiseStarted();
        return threadDispatcher is null ? TransferAsync(address.AbsoluteUri) : OnDispatcher(threadDispatcher, address.AbsoluteUri);
    }

    /// <summary>For logs: without secrets.</summary>
    public override string ToString()
    {
        var text = new StringBuilder($"{Method} {LoggedUrl}");
        if (Bytes is not null)
        {
            // An encoded payload wouldn't be readable as text, so only its size is shown.
            text.Append(Headers.ContainsKey("Content-Encoding") ? $"  Encoded Payload: {Bytes.Length} bytes" : $"  Payload: {JsonSecrets.Mask(Text!)}");
        }

        return text.Append('\n').AppendHeaders("request.header", Headers).ToString();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && !disposed)
        {
            // Set before the attempt is disposed, so that the progress properties no longer read
            // from it.
            disposed = true;
            Attempt?.Dispose();
            OnInternalWebError = null;
        }

        base.Dispose(disposing);
    }

    private Task<WebResult> OnDispatcher(ThreadDispatcherBase dispatcher, string address)
    {
        // The outer task ends when the transfer has been started, the inner one when it is over.
        // Unwrap joins them, so the caller waits for the result and also gets its exceptions.
        var started = new TaskCompletionSource<Task<WebResult>>();
        dispatcher.Invoke(() => started.SetResult(TransferAsync(address)));
        return started.Task.Unwrap();
    }

    private async Task<WebResult> TransferAsync(string address)
    {
        // Ends only by a return. With maxRetries at 2, retries runs through 2, 1 and 0, and at 0
        // RunAsync no longer answers null.
        for (var retries = maxRetries; ; retries--)
        {
            // Tested before each attempt, because waiting for the dispatcher or earlier attempts
            // may have used up the time.
            if (HasTimedOut)
            {
                Log<EngineWebRequest>.Info("Request timed out before it could be sent: {0}", LoggedUrl);
                return TimedOut();
            }

            // Gets only what is left of the overall timeout, in whole seconds: with a limit of 30
            // and 12.4 gone, 17.6 becomes 18. Rounding up also keeps a last 0.3 from becoming 0,
            // the value passed when there is no limit.
            Attempt = new EngineWebRequestWrapper(address, Method, Headers, Bytes, createTransfer)
            {
                HoldCompletion = HoldCompletion,
                Timeout = TimeoutTimeSpan > TimeSpan.Zero ? (int)Math.Ceiling((TimeoutTimeSpan - AgeTimeSpan).TotalSeconds) : 0,
                ProgressTimeout = ProgressTimeoutTimeSpan.TotalSeconds,
            };
            var result = await RunAsync(Attempt, retries);
            if (result is not null)
            {
                RaiseEnded(result);
                return result;
            }

            // Only an attempt that is to be replaced is disposed here. The last one stays in
            // Attempt until the request itself is disposed.
            Attempt.Dispose();
        }
    }

    // Null when the request is to be sent again.
    private async Task<WebResult?> RunAsync(EngineWebRequestWrapper running, int retries)
    {
        bool isDone;
        try
        {
            isDone = await running.Run();
        }
        catch (OperationCanceledException)
        {
            Log<EngineWebRequest>.Info("Request canceled for: {0}", LoggedUrl);
            return Failure(WebError.Canceled, "Request canceled.");
        }

        // Asked before isDone, so that running out of the overall time isn't reported as a lack of
        // progress. Timeouts and cancellations return before the test for resending and so aren't
        // retried here.
        if (running.HasTimedOut)
        {
            Log<EngineWebRequest>.Info("Request timed out: {0}", LoggedUrl);
            return TimedOut();
        }

        if (!isDone)
        {
            var seconds = Seconds(ProgressTimeoutTimeSpan);
            Log<EngineWebRequest>.Info("Request made no progress for {0} seconds and timed out: {1}", seconds, LoggedUrl);
            return Failure(WebError.ProgressTimeout, $"Request made no progress for {seconds} seconds and timed out.");
        }

        if (PlatformFailure.IsWorthResending(running.Error))
        {
            return GiveUpOrResend(running.Error!, retries);
        }

        var result = ResultOf(running);
        Log<EngineWebRequest>.Trace("Request to {0} finished, result: {1}", LoggedUrl, result);
        return result;
    }

    private WebResult? GiveUpOrResend(string failure, int retries)
    {
        Log<EngineWebRequest>.Info("Detected low-level network error, retries left: {0}", retries);
        // Raised for the last failure too; the final argument tells subscribers whether retries
        // are left.
        OnInternalWebError?.Invoke(this, new InternalWebErrorEventArgs(this, failure, retries > 0));
        if (retries > 0)
        {
            return null;
        }

        Log<EngineWebRequest>.Warn("Not retrying after low-level network error.");
        return Failure(PlatformFailure.Classify(failure), "Gave up retrying after low-level network error: " + failure);
    }

    private WebResult ResultOf(EngineWebRequestWrapper ended)
    {
        var code = ended.ResponseCode > 0 ? ended.ResponseCode : RecoverStatus(ended);
        // The body of an error status is kept even if the engine reports a failure, since it may
        // explain the status. Below 400 a failure drops the body: with 200 and a broken link, text
        // and bytes are null.
        var hasBody = code > 399 || string.IsNullOrEmpty(ended.Error);
        var (text, bytes) = hasBody ? (ended.DownloadedText, ended.DownloadedBytes) : (null, null);
        var response = new BasicWebResponse(Math.Max(code, 0), text, bytes, ended.ResponseHeaders);
        NetworkProfiler.RegisterNetworkIncomingTransfer(Url!, (ulong)(bytes?.Length ?? 0));

        var error = ErrorOf(PlatformFailure.Classify(ended.Error), code);
        if (error == WebError.None)
        {
            return new WebResult(this, response);
        }

        // Only marks the result for the caller; nothing is sent again from here. A 503 is marked
        // whatever the error, a plain 404 or 500 is not.
        var isRetryable = code is 502 or 503 or 504
            || error is WebError.NoInternet or WebError.NoDns or WebError.Timeout or WebError.ProgressTimeout or WebError.NetworkingError;
        return new WebResult(this, response, isRetryable, error, ended.Error);
    }

    private WebError ErrorOf(WebError failure, int code)
    {
        // The order of the arms matters: an unknown failure stays unknown with 200 or no status,
        // and becomes Status with any other, such as 302. A known failure holds below 400, so
        // NoDns with 0 stays NoDns, while 404 gives Status even without a failure.
        var error = failure switch
        {
            WebError.UnknownError when code is 200 or < 1 => WebError.UnknownError,
            WebError.UnknownError => WebError.Status,
            _ => code < 400 ? failure : WebError.Status,
        };
        // An unknown failure after the time has run out is taken for a timeout, which also makes
        // the result retryable.
        return error == WebError.UnknownError && HasTimedOut ? WebError.Timeout : error;
    }

    // Some platforms report a status only in a header of that name, or at the start of the failure text.
    private static int RecoverStatus(EngineWebRequestWrapper ended)
    {
        // Used only when the engine gave no positive code. The header wins: "HTTP/1.1 404 Not
        // Found" gives 404, and a line that doesn't match is tried whole. Without the header, a
        // failure such as "404: Not Found" gives its first three characters. If those aren't a
        // number, the engine's own code is returned.
        string? candidate = null;
        if (ended.ResponseHeaders?.TryGetValue("STATUS", out var line) == true)
        {
            candidate = StatusLine().Match(line) is { Success: true } match ? match.Groups[1].Value : line;
        }
        else if (ended.Error is { Length: > 4 } failure && failure[3] == ':')
        {
            candidate = failure[..3];
        }

        return StringUtil.TryParseInvariant(candidate, out int status) ? status : ended.ResponseCode;
    }

    /// <summary>
    /// The space before the digits keeps the protocol version out of the match.
    /// </summary>
    [GeneratedRegex("HTTP.* ([0-9]+)")]
    private static partial Regex StatusLine();

    private WebResult TimedOut() => Failure(WebError.Timeout, $"Request timed out after {Seconds(TimeoutTimeSpan)} seconds.");

    private WebResult Failure(WebError error, string message) => new(this, null, isRetryable: true, error, message);

    /// <summary>
    /// Invariant, so 1.5 is written with a point in any locale.
    /// </summary>
    private static string Seconds(TimeSpan time) => time.TotalSeconds.ToString(CultureInfo.InvariantCulture);
}
