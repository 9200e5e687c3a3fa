using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>How several calls ended that were sent together.</summary>
public sealed class TrackMultiResult : Result
{
    public TrackMultiResult(IReadOnlyList<bool> callResults) => CallResults = callResults;

    public TrackMultiResult(ErrorInfo errorInfo, bool isRetryable)
        : base(errorInfo) => IsRetryable = isRetryable;

    /// <summary>One for each call, in their order; none when they did not arrive.</summary>
    public IReadOnlyList<bool> CallResults { get; } = [];

    public bool IsRetryable { get; }
}
