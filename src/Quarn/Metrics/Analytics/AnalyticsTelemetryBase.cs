namespace Quarn.Metrics.Analytics;

public enum CodeFlowState
{
    Success,
    Failure,

    /// <summary>It never ended.</summary>
    Missing,
}

/// <summary>One operation that is being timed; 0 when it was refused.</summary>
public readonly record struct RecordedEventId(uint Id);

/// <summary>One operation whose outcome is awaited; 0 when it was refused.</summary>
public readonly record struct CodeFlowId(uint Id);

/// <summary>
/// Measures the program's own operations: how long they take, and how they end. Only statistics are reported. False means refused, with a log line.
/// </summary>
public abstract class AnalyticsTelemetryBase : IDisposable
{
    /// <summary>Whether it would take anything now.</summary>
    public abstract bool IsActive { get; }

    public abstract void Dispose();

    /// <param name="eventUserData">Tells events of the same name apart.</param>
    public abstract bool BeginRecordedEvent(string eventName, string? eventUserData, out RecordedEventId eventId);

    public bool BeginRecordedEvent(string eventName, out RecordedEventId eventId) => BeginRecordedEvent(eventName, null, out eventId);

    public abstract bool EndRecordedEvent(RecordedEventId eventId);

    /// <summary>An operation that the caller has timed.</summary>
    public abstract bool OnRecordedEvent(string eventName, string? eventUserData, TimeSpan eventDuration);

    public bool OnRecordedEvent(string eventName, TimeSpan eventDuration) => OnRecordedEvent(eventName, null, eventDuration);

    public abstract bool BeginCodeFlow(string codeFlowName, string? codeFlowUserData, out CodeFlowId codeFlowId);

    public abstract bool EndCodeFlowWithSuccess(CodeFlowId codeFlowId, string? codeFlowSuccessInfo);

    public abstract bool EndCodeFlowWithFailure(CodeFlowId codeFlowId, string? codeFlowErrorInfo);
}
