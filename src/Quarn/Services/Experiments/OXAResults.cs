/*
 * Carries the experiment service's answers at two levels. An outer result holds either a
 * dictionary by experiment or the error of the whole request, and each entry in that dictionary is
 * again a success or an error of its own. OXAService builds them from the JSON answer. A caller
 * has to look at the outer result first, since its dictionary is null on an error, and then at the
 * entry.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Oxa;

public sealed class AssignmentsResult : Result<OXAServiceError>
{
    public AssignmentsResult(IDictionary<string, OXAAssignmentResult> assignments) => Assignments = assignments;

    public AssignmentsResult(ErrorInfo<OXAServiceError> errorInfo)
        : base(errorInfo)
    {
    }

    /// <summary>By experiment.</summary>
    public IDictionary<string, OXAAssignmentResult>? Assignments { get; }
}

public sealed class OXAAssignmentResult : Result<AssignmentError>
{
    /// <summary>A success in any case; with bad arguments one that says nothing.</summary>
    public OXAAssignmentResult(string? experiment, string? variant, string? payload, IDictionary<string, string>? variables)
    {
        var checks = new MultiPreconditions();
        checks.True(!string.IsNullOrEmpty(experiment), "!string.IsNullOrEmpty(experiment)");
        checks.True(!string.IsNullOrEmpty(variant), "!string.IsNullOrEmpty(variant)");
        // Null passes, for an experiment without a payload; just the empty text fails.
        checks.True(payload != "", "payload != String.Empty");
        checks.NotNull(variables, "variables");
        // The four properties are set together or not at all: an empty variant leaves even a good
        // experiment name null.
        if (checks.IsSuccessful)
        {
            (Experiment, Variant, Payload, Variables) = (experiment, variant, payload, variables);
        }
    }

    public OXAAssignmentResult(ErrorInfo<AssignmentError> errorInfo)
        : base(errorInfo)
    {
    }

    public string? Experiment { get; }

    public string? Variant { get; }

    /// <summary>Comes back with each event of this experiment.</summary>
    public string? Payload { get; }

    public IDictionary<string, string>? Variables { get; }
}

public sealed class LogEventsResult : Result<OXAServiceError>
{
    public LogEventsResult(IDictionary<string, Result<LogEventError>> loggedEvents) => LoggedEvents = loggedEvents;

    public LogEventsResult(ErrorInfo<OXAServiceError> errorInfo)
        : base(errorInfo)
    {
    }

    /// <summary>By experiment.</summary>
    public IDictionary<string, Result<LogEventError>>? LoggedEvents { get; }
}
