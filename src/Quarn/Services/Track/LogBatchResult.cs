using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>One result for each call of a batch that arrived, in their order.</summary>
public sealed class LogBatchResult
{
    private LogBatchResult(IReadOnlyList<Result<LogBatchCallError>> callResults) => CallResults = callResults;

    public IReadOnlyList<Result<LogBatchCallError>> CallResults { get; }

    public static LogBatchResult Success(IReadOnlyList<Result<LogBatchCallError>> callResults) => new(callResults);
}

/// <summary>A batch did not arrive, or not as a whole.</summary>
public sealed record LogBatchError(bool IsRetryable);

/// <summary>Any other value is the service's own code.</summary>
public enum LogBatchCallError
{
    Unknown = -1,
    InternalError = -2,
}
