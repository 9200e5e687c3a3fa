using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Log;

/// <summary>Sends records to the remote log.</summary>
public abstract class LogServiceBase : IDisposable
{
    /// <summary>A request with one record has begun.</summary>
    public event EventHandler<LogEventArgs<Result>>? BeginLog;

    /// <summary>A request with many records has begun.</summary>
    public event EventHandler<LogEventArgs<LogBatchResult>>? BeginLogBatch;

    public bool IsDisposed { get; private set; }

    public abstract Task<Result> Log(string level, IReadOnlyDictionary<string, string> entry);

    /// <param name="entries">The records.</param>
    /// <param name="batchModifiers">What holds for all of them.</param>
    public abstract Task<LogBatchResult> Log(IReadOnlyList<LogEntry> entries, IReadOnlyDictionary<string, string>? batchModifiers = null);

    public abstract Task<Result> LogPerformance(IPerformanceMetric metric);

    public abstract Task<LogBatchResult> LogPerformance(IReadOnlyList<IPerformanceMetric> metrics);

    public void Dispose()
    {
        if (!IsDisposed)
        {
            IsDisposed = true;
            Dispose(true);
        }
    }

    protected virtual void Dispose(bool disposing)
    {
    }

    protected void RaiseBeginLog(object? sender, LogEventArgs<Result> args) => BeginLog?.Invoke(sender, args);

    protected void RaiseBeginLogBatch(object? sender, LogEventArgs<LogBatchResult> args) => BeginLogBatch?.Invoke(sender, args);
}

/// <param name="logTask">Ends with the request.</param>
/// <param name="methodName">The operation.</param>
public sealed class LogEventArgs<T>(Task<T> logTask, string methodName) : EventArgs
{
    public Task<T> LogTask { get; } = logTask;

    public string MethodName { get; } = methodName;
}

/// <summary>How a batch of records ended.</summary>
public sealed class LogBatchResult : Result
{
    public LogBatchResult(IReadOnlyList<Result> entryResults) => EntryResults = entryResults;

    public LogBatchResult(string message, ErrorInfo? innerError = null, Exception? exception = null)
        : base(new ErrorInfo(null, message, innerError, exception))
    {
    }

    /// <summary>One for each record, in their order; none when the batch did not arrive.</summary>
    public IReadOnlyList<Result> EntryResults { get; } = [];

    /// <summary>Those of the batch's records that needn't be kept. What the service has refused is offered once more after the next start.</summary>
    internal IEnumerable<T> FindDone<T>(IEnumerable<T> records) =>
        IsSuccessful ? records.Where((_, i) => i >= EntryResults.Count || EntryResults[i].IsSuccessful) : [];
}
