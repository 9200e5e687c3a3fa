/*
 * Turns builders into metrics and sends them to the remote log, one by one or as a batch. The
 * three Log methods all go through Report, which copies the builder's values into a LogMetric and
 * then either sends it or, between StartBatch and EndBatch, adds it to the list. EndBatch sends
 * the list in one request. No request is awaited, so callers learn of requests only through the
 * two events, which are passed on from the remote log.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Log;
using RemoteLog = Quarn.Qdk.Services.Log.LogServiceBase;

namespace Quarn.Metrics.Analytics.Adapters;

/// <summary>Reports to the remote log.</summary>
public sealed class QdkLogServiceAdapter : LogServiceBase
{
    private readonly RemoteLog logService;
    /// <summary>
    /// Has to be at least 1: Report removes the first record once the count reaches the limit, and
    /// at 0 the list would still be empty.
    /// </summary>
    private readonly int batchLimit;
    private readonly List<IPerformanceMetric> batch = [];
    private bool isBatching;

    /// <param name="logService">Outlives this.</param>
    /// <param name="batchLimit">Beyond it a batch loses its oldest records.</param>
    public QdkLogServiceAdapter(RemoteLog logService, int batchLimit)
    {
        (this.logService, this.batchLimit) = (logService, batchLimit);
        // The remote log's events now lead to this object's own, and keep it reachable from the
        // remote log until ClearTelemetryEvents.
        logService.BeginLog += RaiseBeginLog;
        logService.BeginLogBatch += RaiseBeginLogBatch;
    }

    public override void ClearTelemetryEvents()
    {
        // Delegates are matched by object and method, so this finds the constructor's handlers,
        // and a second call changes nothing.
        logService.BeginLog -= RaiseBeginLog;
        logService.BeginLogBatch -= RaiseBeginLogBatch;
    }

    public override void LogPerformance(LogPerformanceBuilder builder) => Report(builder);

    public override void LogLoadTime(LogLoadTimeBuilder builder) => Report(builder);

    public override void LogCrash(LogCrashBuilder builder) => Report(builder);

    public override void StartBatch()
    {
        // A second start is reported, and the running batch keeps what it has.
        if (Preconditions.False(isBatching, "mBatchMode"))
        {
            isBatching = true;
        }
    }

    public override void EndBatch()
    {
        if (!Preconditions.True(isBatching, "mBatchMode"))
        {
            return;
        }

        isBatching = false;
        if (batch.Count > 0)
        {
            // The request gets an array of its own, because the list is cleared for the next batch
            // before the call.
            IPerformanceMetric[] together = [.. batch];
            batch.Clear();
            logService.LogPerformance(together).DiscardErrors();
        }
    }

    private void Report(LogBuilderBase builder)
    {
        // Made before the choice below, so a waiting record keeps the values of this moment even
        // if the caller changes the builder afterwards.
        var metric = new LogMetric(builder);
        if (!isBatching)
        {
            logService.LogPerformance(metric).DiscardErrors();
            return;
        }

        // Makes room before adding, so the count never passes the limit: with a limit of 3,
        // records A, B, C and a new D leave B, C, D.
        if (batch.Count >= batchLimit)
        {
            Log<QdkLogServiceAdapter>.Warn("mPerformanceMetricsList has reached its batching limit of {0}. Removing oldest metric.", batchLimit);
            batch.RemoveAt(0);
        }

        batch.Add(metric);
    }

    /// <summary>The builder's values at this moment.</summary>
    private sealed class LogMetric : IPerformanceMetric
    {
        private readonly Dictionary<string, object?> json = [];

        public LogMetric(LogBuilderBase builder)
        {
            // Collects the checks, so that each bad shared value is tested and not just the first.
            // One failure leaves out all the shared fields.
            var checks = new MultiPreconditions();
            checks.False(string.IsNullOrEmpty(builder.Category), "string.IsNullOrEmpty(builder.Category)");
            checks.False(string.IsNullOrEmpty(builder.GamePhase), "string.IsNullOrEmpty(builder.GamePhase)");
            checks.False(string.IsNullOrEmpty(builder.AppVersion), "string.IsNullOrEmpty(builder.AppVersion)");
            checks.True(builder.MemoryUsageMB >= 0, "builder.MemoryUsageMB >= 0");
            if (checks.IsSuccessful)
            {
                Metric = builder.MetricName;
                WriteCommon(builder);
            }

            // Runs whatever the checks above found, since the subclass judges its own values.
            builder.WriteOwn(json);
        }

        public string Metric { get; } = "";

        public Dictionary<string, object?> ToJson() => json;

        private void WriteCommon(LogBuilderBase builder)
        {
            json["category"] = builder.Category;
            json["gamePhase"] = builder.GamePhase;
            json["appVersion"] = builder.AppVersion;
            json["memUsageMB"] = builder.MemoryUsageMB;
            // Written even when null, unlike the facts below, which get a key only if they are
            // known.
            json["sessionId"] = builder.SessionId;
            (string Key, object? Value)[] known =
            [
                ("deviceModel", builder.DeviceModel), ("clientId", (int?)builder.ClientId), ("deviceMemoryMB", builder.DeviceMemoryMB), ("carrierName", builder.CarrierName),
            ];
            // A zero counts as known: 0 MB of device memory is sent, null is not.
            foreach (var (key, value) in known.Where(static fact => fact.Value is not null))
            {
                json[key] = value;
            }
        }
    }
}
