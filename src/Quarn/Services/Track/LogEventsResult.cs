using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>One result for each event of an upload that arrived, in their order.</summary>
public sealed class LogEventsResult
{
    private LogEventsResult(IReadOnlyList<Result<TrackEventError>> eventResults) => EventResults = eventResults;

    public IReadOnlyList<Result<TrackEventError>> EventResults { get; }

    public static LogEventsResult Success(IReadOnlyList<Result<TrackEventError>> eventResults) => new(eventResults);
}

/// <summary>An upload did not arrive, or not as a whole.</summary>
public sealed record LogEventsError(bool IsRetryable);
