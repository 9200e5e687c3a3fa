using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Log;

/// <summary>Sends each record, or batch of them, as soon as it is told to. It needs a signed-in player.</summary>
public sealed class LogService(ServiceClientBase serviceClient) : LogServiceBase
{
    private string AppPath => $"log/v1/app/{serviceClient.Settings.QuarnAppId}";

    private string PerformancePath => string.Create(
        CultureInfo.InvariantCulture, $"{AppPath}/perf/sn/{(int)(serviceClient.Session?.Snid ?? 0)}/client/{(int)DeviceInformation.Get().GetClientId()}");

    public override Task<Result> Log(string level, IReadOnlyDictionary<string, string> entry)
    {
        var checks = CheckUsable();
        checks.NotNullOrEmpty(level, "!string.IsNullOrEmpty(level)");
        checks.True(entry is { Count: > 0 }, "entry.Count > 0");
        return checks.IsSuccessful
            ? Begin(SendOne($"{AppPath}/level/{Uri.EscapeDataString(level)}", entry.ToDictionary(static p => p.Key, static p => (object?)p.Value)), "LogService.Log(level, entry)")
            : Task.FromResult(Result.Error(null, checks.ErrorMessage));
    }

    public override Task<LogBatchResult> Log(IReadOnlyList<LogEntry> entries, IReadOnlyDictionary<string, string>? batchModifiers = null)
    {
        var body = new Dictionary<string, object?>();
        return SendAll(entries, "entries", $"{AppPath}/levels", "LogService.Log(entries)", body, Describe, () =>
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
        return checks.IsSuccessful
            ? Begin(SendOne($"{PerformancePath}/metric/{Uri.EscapeDataString(metric.Metric)}", metric.ToJson()), "LogService.LogPerformance(metric)")
            : Task.FromResult(Result.Error(null, checks.ErrorMessage));
    }

    public override Task<LogBatchResult> LogPerformance(IReadOnlyList<IPerformanceMetric> metrics) => SendAll(
        metrics,
        "metrics",
        $"{PerformancePath}/metrics",
        "LogService.LogPerformance(metrics)",
        [],
        static metric => new Dictionary<string, object?>(metric.ToJson()) { ["metric"] = metric.Metric });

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
