using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Log;

/// <summary>Sends each record, or batch of them, as soon as it is told to. Until a player has signed in, it keeps some hundreds.</summary>
/// <param name="serviceClient">Knows whether somebody has signed in.</param>
/// <param name="storage">Keeps entries that wait for that. Its owner opens it, and logs again what the last run has left.</param>
/// <param name="consent">While it is withdrawn, what waits goes on waiting.</param>
public sealed class LogService(ServiceClientBase serviceClient, IBatchedJobStorage<LogEntry>? storage = null, TrackingConsent? consent = null) : LogServiceBase
{
    private readonly LogQueue<LogEntry> queuedLogEntries = new("Too many log entries are queued", storage is null ? null : new JobJournal<LogEntry>(storage));
    private readonly LogQueue<IPerformanceMetric> queuedPerformanceMetrics = new("Too many performance metrics are queued");
    private bool isListening;

    /// <summary>The service has answered to what was kept.</summary>
    public event EventHandler<QueuedLogResultEventArgs>? QueuedLogResultsReceived;

    /// <summary>Keeps nothing: all is sent at once, whether or not anybody has signed in.</summary>
    public bool QueuesDisabled { get; set; }

    private bool MustWait => !QueuesDisabled && !serviceClient.HasUserAuth;

    private string AppPath => $"log/v1/app/{serviceClient.Settings.QuarnAppId}";

    private string PerformancePath => string.Create(
        CultureInfo.InvariantCulture, $"{AppPath}/perf/sn/{(int)(serviceClient.Session?.Snid ?? 0)}/client/{(int)DeviceInformation.Get().GetClientId()}");

    public override Task<Result> Log(string level, IReadOnlyDictionary<string, string> entry)
    {
        var checks = CheckUsable();
        checks.NotNullOrEmpty(level, "!string.IsNullOrEmpty(level)");
        checks.True(entry is { Count: > 0 }, "entry.Count > 0");
        return !checks.IsSuccessful ? Task.FromResult(Result.Error(null, checks.ErrorMessage))
            : MustWait ? Task.FromResult(Keep(queuedLogEntries, [new LogEntry(level, entry)]))
            : Begin(SendOne($"{AppPath}/level/{Uri.EscapeDataString(level)}", entry.ToDictionary(static p => p.Key, static p => (object?)p.Value)), "LogService.Log(level, entry)");
    }

    public override Task<LogBatchResult> Log(IReadOnlyList<LogEntry> entries, IReadOnlyDictionary<string, string>? batchModifiers = null) =>
        Take(entries, "entries", queuedLogEntries, () => Send(entries, batchModifiers));

    public override Task<Result> LogPerformance(IPerformanceMetric metric)
    {
        var checks = CheckUsable();
        checks.NotNull(metric, "metric");
        return !checks.IsSuccessful ? Task.FromResult(Result.Error(null, checks.ErrorMessage))
            : MustWait ? Task.FromResult(Keep(queuedPerformanceMetrics, [metric]))
            : Begin(SendOne($"{PerformancePath}/metric/{Uri.EscapeDataString(metric.Metric)}", metric.ToJson()), "LogService.LogPerformance(metric)");
    }

    public override Task<LogBatchResult> LogPerformance(IReadOnlyList<IPerformanceMetric> metrics) =>
        Take(metrics, "metrics", queuedPerformanceMetrics, () => Send(metrics));

    protected override void Dispose(bool disposing)
    {
        serviceClient.Ready -= SendQueued;
        queuedLogEntries.Dispose();
    }

    private static string Describe(IDictionary<string, object?> error) => string.Create(
        CultureInfo.InvariantCulture,
        $"Error: [ Category = {error.GetString("category", "<none>")}, Code = {error.GetInt("code")}, Details = {error.GetString("details", "<none>")}, Message = {error.GetString("message", "<none>")} ]");

    private static Result Judge(Dictionary<string, object?> entry)
    {
        if (entry.GetIntOrThrow("status_code") == 0)
        {
            return Result.Success();
        }

        return Result.Error(null, entry.GetDictionary("error_data") is { Count: > 0 } error ? Describe(error) : entry.GetString("error_data", ""));
    }

    private Result Keep<T>(LogQueue<T> queue, IReadOnlyList<T> items)
        where T : class
    {
        var result = queue.Add(items);
        if (!Interlocked.Exchange(ref isListening, true))
        {
            serviceClient.Ready += SendQueued;
        }

        // Somebody may have signed in meanwhile.
        SendQueued(this, EventArgs.Empty);
        return result;
    }

    private void SendQueued(object? sender, EventArgs args)
    {
        if (serviceClient.HasUserAuth && consent is not { IsGiven: false } && Interlocked.Exchange(ref isListening, false))
        {
            serviceClient.Ready -= SendQueued;
            Send(queuedLogEntries, entries => Send(entries)).LogIfAnyErrors(Log<LogService>.Instance, "Queued log entries were lost.");
            Send(queuedPerformanceMetrics, Send).LogIfAnyErrors(Log<LogService>.Instance, "Queued performance metrics were lost.");
        }
    }

    private async Task Send<T>(LogQueue<T> queue, Func<IReadOnlyList<T>, Task<LogBatchResult>> send)
        where T : class
    {
        var items = queue.TakeAll();
        if (items.Count > 0)
        {
            var result = await send(items);
            result.DiscardErrors();
            queue.Forget(result.FindDone(items));
            QueuedLogResultsReceived?.Invoke(this, new QueuedLogResultEventArgs(result));
        }
    }

    private MultiPreconditions CheckUsable()
    {
        var checks = new MultiPreconditions();
        checks.False(IsDisposed, "disposed");
        return checks;
    }

    private Task<Result> Begin(Task<Result> task, string method)
    {
        RaiseBeginLog(this, new LogEventArgs<Result>(task, method));
        return task;
    }

    private async Task<Result> SendOne(string path, Dictionary<string, object?> body)
    {
        var answer = await serviceClient.RequestJson(path, WebMethod.Post, body).CallbackDisposeRequestOnSuccess();
        if (answer.IsSuccessful)
        {
            return Result.Success();
        }

        var error = (Json.Deserialize(answer.Response?.Text ?? "") as Dictionary<string, object?>)?.GetDictionary("error_data");
        return Result.Error(null, error is null ? "Internal error." : Describe(error), answer.ErrorInfo);
    }

    private Task<LogBatchResult> Take<T>(IReadOnlyList<T> items, string name, LogQueue<T> queue, Func<Task<LogBatchResult>> send)
        where T : class
    {
        var checks = CheckUsable();
        checks.NotNull(items, name);
        if (!checks.IsSuccessful)
        {
            return Task.FromResult(new LogBatchResult(checks.ErrorMessage));
        }

        if (items.Count == 0)
        {
            return Task.FromResult(new LogBatchResult([]));
        }

        if (!MustWait)
        {
            return send();
        }

        var kept = Keep(queue, items);
        return Task.FromResult(kept.IsSuccessful ? new LogBatchResult([.. items.Select(static _ => Result.Success())]) : new LogBatchResult(kept.ErrorInfo!.Message!));
    }

    private Task<LogBatchResult> Send(IReadOnlyList<LogEntry> entries, IReadOnlyDictionary<string, string>? modifiers = null)
    {
        var body = new Dictionary<string, object?>
        {
            ["data"] = entries.Select(static e => new Dictionary<string, object?>(e.Entry.ToDictionary(static p => p.Key, static p => (object?)p.Value)) { ["level"] = e.Level }).ToList(),
        };
        if (modifiers is { Count: > 0 })
        {
            body["modifiers"] = modifiers.ToDictionary();
        }

        return SendAll($"{AppPath}/levels", body, "LogService.Log(entries)");
    }

    private Task<LogBatchResult> Send(IReadOnlyList<IPerformanceMetric> metrics) => SendAll(
        $"{PerformancePath}/metrics",
        new() { ["data"] = metrics.Select(static m => new Dictionary<string, object?>(m.ToJson()) { ["metric"] = m.Metric }).ToList() },
        "LogService.LogPerformance(metrics)");

    private Task<LogBatchResult> SendAll(string path, Dictionary<string, object?> body, string method)
    {
        var task = Request();
        RaiseBeginLogBatch(this, new LogEventArgs<LogBatchResult>(task, method));
        return task;

        async Task<LogBatchResult> Request()
        {
            var answer = await serviceClient.RequestJson(path, WebMethod.Post, body).CallbackDisposeRequestOnSuccess();
            return answer.IsSuccessful
                ? new LogBatchResult([.. answer.ResponseValue.GetListOrThrow<Dictionary<string, object?>>("data").Select(Judge)])
                : new LogBatchResult("Internal error occurred.", answer.ErrorInfo);
        }
    }
}

public sealed class QueuedLogResultEventArgs(LogBatchResult result) : EventArgs
{
    public LogBatchResult Result { get; } = result;
}

/// <summary>Records that came before anybody had signed in. Any thread may use it.</summary>
/// <param name="refusal">What is said when it is full.</param>
/// <param name="journal">Has them until they are sent, so that they outlive the program.</param>
internal sealed class LogQueue<T>(string refusal, JobJournal<T>? journal = null) : IDisposable
    where T : class
{
    private const int MostItems = 256;

    private readonly Lock gate = new();
    private List<T> items = [];

    /// <summary>Takes all of them, or none.</summary>
    public Result Add(IReadOnlyList<T> more)
    {
        lock (gate)
        {
            if (items.Count + more.Count > MostItems)
            {
                return Result.Error(null, refusal);
            }

            items.AddRange(more);
            foreach (var item in more)
            {
                journal?.Store(item);
            }

            return Result.Success();
        }
    }

    public IReadOnlyList<T> TakeAll()
    {
        lock (gate)
        {
            var all = items;
            items = [];
            return all;
        }
    }

    /// <summary>They have arrived.</summary>
    public void Forget(IEnumerable<T> sent) => journal?.Remove(sent);

    public void Dispose() => journal?.Dispose();
}
