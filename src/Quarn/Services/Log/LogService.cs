using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Log;

/// <summary>Sends each record, or batch of them, as soon as it is told to. Until a player has signed in, it keeps some hundreds.</summary>
public sealed class LogService(ServiceClientBase serviceClient) : LogServiceBase
{
    private readonly LogQueue<LogEntry> queuedLogEntries = new("Too many log entries are queued");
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

    public override Task<LogBatchResult> Log(IReadOnlyList<LogEntry> entries, IReadOnlyDictionary<string, string>? batchModifiers = null)
    {
        var body = new Dictionary<string, object?>();
        return SendAll(entries, queuedLogEntries, "entries", $"{AppPath}/levels", "LogService.Log(entries)", body, Describe, () =>
        {
            if (batchModifiers is { Count: > 0 })
            {
                body["modifiers"] = batchModifiers.ToDictionary();
            }
        });

        static Dictionary<string, object?> Describe(LogEntry entry) =>
            new(entry.Entry.ToDictionary(static p => p.Key, static p => (object?)p.Value)) { ["level"] = entry.Level };
    }

    public override Task<Result> LogPerformance(IPerformanceMetric metric)
    {
        var checks = CheckUsable();
        checks.NotNull(metric, "metric");
        return !checks.IsSuccessful ? Task.FromResult(Result.Error(null, checks.ErrorMessage))
            : MustWait ? Task.FromResult(Keep(queuedPerformanceMetrics, [metric]))
            : Begin(SendOne($"{PerformancePath}/metric/{Uri.EscapeDataString(metric.Metric)}", metric.ToJson()), "LogService.LogPerformance(metric)");
    }

    public override Task<LogBatchResult> LogPerformance(IReadOnlyList<IPerformanceMetric> metrics) => SendAll(
        metrics,
        queuedPerformanceMetrics,
        "metrics",
        $"{PerformancePath}/metrics",
        "LogService.LogPerformance(metrics)",
        [],
        static metric => new Dictionary<string, object?>(metric.ToJson()) { ["metric"] = metric.Metric });

    protected override void Dispose(bool disposing) => serviceClient.Ready -= SendQueued;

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
        if (serviceClient.HasUserAuth && Interlocked.Exchange(ref isListening, false))
        {
            serviceClient.Ready -= SendQueued;
            Report(queuedLogEntries.TakeAll(), entries => Log(entries)).LogIfAnyErrors(Log<LogService>.Instance, "Queued log entries were lost.");
            Report(queuedPerformanceMetrics.TakeAll(), LogPerformance).LogIfAnyErrors(Log<LogService>.Instance, "Queued performance metrics were lost.");
        }
    }

    private async Task Report<T>(IReadOnlyList<T> items, Func<IReadOnlyList<T>, Task<LogBatchResult>> send)
    {
        if (items.Count > 0)
        {
            var result = await send(items);
            result.DiscardErrors();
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

    private Task<LogBatchResult> SendAll<T>(
        IReadOnlyList<T> items,
        LogQueue<T> queue,
        string name,
        string path,
        string method,
        Dictionary<string, object?> body,
        Func<T, Dictionary<string, object?>> describe,
        Action? complete = null)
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

        if (MustWait)
        {
            var kept = Keep(queue, items);
            return Task.FromResult(kept.IsSuccessful ? new LogBatchResult([.. items.Select(static _ => Result.Success())]) : new LogBatchResult(kept.ErrorInfo!.Message!));
        }

        body["data"] = items.Select(describe).ToList();
        complete?.Invoke();
        var task = Send();
        RaiseBeginLogBatch(this, new LogEventArgs<LogBatchResult>(task, method));
        return task;

        async Task<LogBatchResult> Send()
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
internal sealed class LogQueue<T>(string refusal)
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
}
