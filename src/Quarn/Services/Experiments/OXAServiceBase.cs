/*
 * Sets the contract for asking about experiments: Assignments tells the variants, and LogEvents
 * reports what came of them. The payload of an assignment is meant to go back in the events of its
 * experiment, so assignments come first. Each operation has a short form, which OXAService
 * forwards to the longer one with the production environment.
 */
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Oxa;

public interface IOXAService
{
    Task<AssignmentsResult> Assignments(IEnumerable<string> experiments, IDictionary<string, string>? attributes, Qid? user, string? clientIp);

    Task<AssignmentsResult> Assignments(
        IEnumerable<string> experiments,
        IDictionary<string, string>? attributes,
        Qid? user,
        OXAEnvironment environment,
        bool includeGamewideExperiments,
        string? clientIp);

    /// <summary>
    /// The result is by experiment, not by event: in OXAService two answers for the same experiment
    /// end in one entry, the later one.
    /// </summary>
    Task<LogEventsResult> LogEvents(IEnumerable<OXAEvent> events, Qid? user, string? clientIp);

    Task<LogEventsResult> LogEvents(IEnumerable<OXAEvent> events, Qid? user, OXAEnvironment environment, string? clientIp);
}

/// <summary>
/// Which variant of an experiment a player gets, and what came of it. The game has its variants from the game server, and doesn't ask here.
/// </summary>
public abstract class OXAServiceBase : IOXAService
{
    public abstract Task<AssignmentsResult> Assignments(
        IEnumerable<string> experiments, IDictionary<string, string>? attributes, Qid? user, string? clientIp);

    public abstract Task<AssignmentsResult> Assignments(
        IEnumerable<string> experiments,
        IDictionary<string, string>? attributes,
        Qid? user,
        OXAEnvironment environment,
        bool includeGamewideExperiments,
        string? clientIp);

    public abstract Task<LogEventsResult> LogEvents(IEnumerable<OXAEvent> events, Qid? user, string? clientIp);

    public abstract Task<LogEventsResult> LogEvents(IEnumerable<OXAEvent> events, Qid? user, OXAEnvironment environment, string? clientIp);
}
