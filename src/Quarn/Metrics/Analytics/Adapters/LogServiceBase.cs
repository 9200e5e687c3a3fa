using Quarn.Core.Util;
using Quarn.Qdk.Services.Log;

namespace Quarn.Metrics.Analytics.Adapters;

/// <summary>Where the analytics service reports how well the program runs. It never waits for an answer.</summary>
public abstract class LogServiceBase
{
    /// <summary>The remote log has begun a request with one record.</summary>
    public event EventHandler<LogEventArgs<Result>>? BeginLog;

    /// <summary>The remote log has begun a request with many records.</summary>
    public event EventHandler<LogEventArgs<LogBatchResult>>? BeginLogBatch;

    /// <summary>From now on the two events stay silent.</summary>
    public virtual void ClearTelemetryEvents()
    {
    }

    public abstract void LogPerformance(LogPerformanceBuilder builder);

    public abstract void LogLoadTime(LogLoadTimeBuilder builder);

    public abstract void LogCrash(LogCrashBuilder builder);

    /// <summary>What is reported until <see cref="EndBatch"/> goes together.</summary>
    public abstract void StartBatch();

    public abstract void EndBatch();

    protected void RaiseBeginLog(object? sender, LogEventArgs<Result> args) => BeginLog?.Invoke(sender, args);

    protected void RaiseBeginLogBatch(object? sender, LogEventArgs<LogBatchResult> args) => BeginLogBatch?.Invoke(sender, args);
}
