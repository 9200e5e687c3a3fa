/*
 * Times named operations and follows code flows to their outcome, so that both can be counted by
 * game phase, user data and name. A begin method stores an entry under a new id in begunEvents or
 * begunFlows; the matching end method removes it and hands its key to Record or CountOutcome, so a
 * second end with the same id is refused. OnHeartBeat gives up entries that nobody ended, oldest
 * first, relying on both tables keeping the order of insertion. BeginProcessing belongs at the
 * program's start, since it starts the timers of both reports.
 */
using System.Diagnostics;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;

namespace Quarn.Metrics.Analytics;

/// <summary>For the main thread only.</summary>
public sealed partial class AnalyticsTelemetry : AnalyticsTelemetryBase
{
    private readonly long created = Stopwatch.GetTimestamp();
    private readonly SharedState state;
    private readonly AnalyticsHooks hooks;

    // Both in the order in which they began.
    private readonly OrderedDictionary<RecordedEventId, BegunEvent> begunEvents = [];
    private readonly OrderedDictionary<CodeFlowId, BegunFlow> begunFlows = [];
    /// <summary>
    /// Shared by events and flows. NextId turns the wrap-around from 4294967295 to 0 into 1,
    /// because 0 stands for a refused id.
    /// </summary>
    private uint lastId;
    private TimeSpan lastHeartBeat;
    private bool disposed;

    public AnalyticsTelemetry(SharedState sharedState, AnalyticsHooks hooks)
    {
        (state, this.hooks) = (sharedState, hooks);
        // Comes after the assignment of state, because Settings reads through it. GetBucket gives
        // an index, so one more makes room for the bucket of the longest time itself.
        bucketCount = GetBucket(Settings.MaxRecordedEventTime) + 1;
        if (Settings.LogServiceAnalyticsRequired && state.LogServiceFacade is { } log)
        {
            log.BeginLog += MeasureLogCall;
            log.BeginLogBatch += MeasureLogCall;
        }
    }

    /// <summary>A clock that nobody sets; a test may bring its own.</summary>
    public Func<TimeSpan>? ElapsedTimeFunction { get; set; }

    public override bool IsActive => !disposed && state.HasStarted;

    private AnalyticsSettings Settings => state.Settings;

    /// <summary>
    /// Begin times and ends must come from the same clock, so ElapsedTimeFunction should be set
    /// before anything is begun. It is independent of state.UtcNow, which serves the report timers.
    /// </summary>
    private TimeSpan Elapsed => ElapsedTimeFunction?.Invoke() ?? Stopwatch.GetElapsedTime(created);

    public override bool BeginRecordedEvent(string eventName, string? eventUserData, out RecordedEventId eventId)
    {
        eventId = default;
        // The single | runs each check even after another has failed, so one call can log several
        // problems. A refused call leaves the id at its default, 0.
        if (!IsReady(nameof(BeginRecordedEvent))
            | !Preconditions.False(string.IsNullOrEmpty(eventName), "EventName can't be null or empty.")
            | !HasRoom(begunEvents.Count, Settings.TelemetryRecordEventLimit, "TelemetryRecordEventLimit"))
        {
            return false;
        }

        eventId = new RecordedEventId(NextId());
        // Phase and user data are taken now, so the event counts for the place where it began,
        // even if the player has moved on when it ends.
        begunEvents.Add(eventId, new BegunEvent(new EventKey(state.CurrentGamePhase, state.CurrentUserData, eventName, eventUserData ?? ""), Elapsed));
        return true;
    }

    public override bool EndRecordedEvent(RecordedEventId eventId)
    {
        // An id that was ended before, or that OnHeartBeat has discarded, is no longer in the
        // table and fails this check; nothing is recorded then.
        if (!IsReady(nameof(EndRecordedEvent)) || !Preconditions.True(begunEvents.Remove(eventId, out var begun), "Analytics Telemetry: EndRecordedEvent('unknown')"))
        {
            return false;
        }

        Record(begun!.Key, begun.Age(Elapsed));
        return true;
    }

    public override bool OnRecordedEvent(string eventName, string? eventUserData, TimeSpan eventDuration)
    {
        if (!IsReady(nameof(OnRecordedEvent)))
        {
            return false;
        }

        // With no begin to look back to, the event counts for the phase and user data at the time
        // of this call.
        Record(new EventKey(state.CurrentGamePhase, state.CurrentUserData, eventName, eventUserData ?? ""), eventDuration);
        return true;
    }

    public override bool BeginCodeFlow(string codeFlowName, string? codeFlowUserData, out CodeFlowId codeFlowId)
    {
        codeFlowId = default;
        if (!IsReady(nameof(BeginCodeFlow))
            | !Preconditions.False(string.IsNullOrEmpty(codeFlowName), "CodeFlowName can't be null or empty.")
            | !HasRoom(begunFlows.Count, Settings.TelemetryCodeFlowLimit, "TelemetryCodeFlowLimit"))
        {
            return false;
        }

        codeFlowId = new CodeFlowId(NextId());
        begunFlows.Add(codeFlowId, new BegunFlow(new EventKey(state.CurrentGamePhase, state.CurrentUserData, codeFlowName, codeFlowUserData ?? ""), Elapsed));
        return true;
    }

    public override bool EndCodeFlowWithSuccess(CodeFlowId codeFlowId, string? codeFlowSuccessInfo) =>
        EndCodeFlow(codeFlowId, CodeFlowState.Success, codeFlowSuccessInfo, nameof(EndCodeFlowWithSuccess));

    /// <summary>
    /// The error text is checked first. Without one the flow isn't ended: it stays in begunFlows,
    /// where a later call can still end it or OnHeartBeat marks it as missing.
    /// </summary>
    public override bool EndCodeFlowWithFailure(CodeFlowId codeFlowId, string? codeFlowErrorInfo) =>
        Preconditions.False(string.IsNullOrEmpty(codeFlowErrorInfo), "CodeFlowError can't be null or empty.")
        && EndCodeFlow(codeFlowId, CodeFlowState.Failure, codeFlowErrorInfo, nameof(EndCodeFlowWithFailure));

    /// <summary>The program has started: the intervals of the reports begin anew.</summary>
    public void BeginProcessing()
    {
        eventReports.Start(state.UtcNow);
        flowReports.Start(state.UtcNow);
    }

    /// <summary>Gives up what was begun long ago. Call it as often as you like.</summary>
    public void OnHeartBeat()
    {
        var now = Elapsed;
        if (now - lastHeartBeat < Settings.TelemetryHeartBeatPeriod)
        {
            return;
        }

        lastHeartBeat = now;
        // Only the front entry needs a look, as an event begun earlier is at least as old as those
        // behind it. Discard removes entry 0, without which this loop would not end.
        while (begunEvents.Count > 0 && begunEvents.GetAt(0).Value.Age(now) >= Settings.DiscardRecordedEventTimeSpan)
        {
            Discard(begunEvents.GetAt(0).Value.Key);
        }

        // Flows keep no record of pauses, so unlike for events, time in the background counts
        // toward this limit.
        while (begunFlows.Count > 0 && now - begunFlows.GetAt(0).Value.Begun >= Settings.MissingCodeFlowTimeSpan)
        {
            Miss(begunFlows.GetAt(0).Value.Key, now);
        }
    }

    public void OnAppPaused()
    {
        foreach (var begun in begunEvents.Values)
        {
            begun.Paused = Elapsed;
        }
    }

    /// <summary>Time in the background doesn't count.</summary>
    public void OnAppResumed()
    {
        foreach (var begun in begunEvents.Values)
        {
            // An event without a pause, such as one begun in the background, falls back to the
            // current time and adds practically nothing.
            begun.InBackground += Elapsed - (begun.Paused ?? Elapsed);
            begun.Paused = null;
        }
    }

    public override void Dispose()
    {
        if (disposed)
        {
            return;
        }

        disposed = true;
        if (state.LogServiceFacade is { } log)
        {
            log.ClearTelemetryEvents();
            log.BeginLog -= MeasureLogCall;
            log.BeginLogBatch -= MeasureLogCall;
        }
    }

    /// <summary>
    /// The limit itself is already too many: with a limit of 10, the tenth entry is accepted and
    /// the eleventh refused.
    /// </summary>
    private static bool HasRoom(int count, int limit, string name) =>
        count < limit || Preconditions.True(false, "The {0} of {1} has been reached", name, limit);

    private bool IsReady(string operation) =>
        disposed ? Preconditions.False(disposed, $"AnalyticsTelemetry was already disposed when calling {operation}()") : state.CheckStarted(operation);

    /// <summary>Never 0.</summary>
    private uint NextId() => lastId = Math.Max(1, unchecked(lastId + 1));

    private bool EndCodeFlow(CodeFlowId id, CodeFlowState outcome, string? info, string operation)
    {
        if (!IsReady(operation))
        {
            return false;
        }

        // An unknown id is only an info line here, not a failed check, because OnHeartBeat may
        // have given the flow up as missing before its end came.
        if (!begunFlows.Remove(id, out var begun))
        {
            Log<AnalyticsTelemetry>.Info("Analytics Telemetry: {0}('unknown') was already removed", operation);
            return false;
        }

        var key = begun.Key;
        CountOutcome(key, outcome, info, mayReport: true);
        hooks.Raise(new CodeFlowEventArgs(key.Phase, key.UserData, key.Name, key.NameUserData, outcome, info));
        return true;
    }

    private void Discard(EventKey key)
    {
        Log<AnalyticsTelemetry>.Warn(
            "Recorded event '{0}' was begun but not ended after {1} seconds. Presumed leaking. Discarding.",
            key.Name,
            Settings.DiscardRecordedEventTimeSpan.TotalSeconds);
        // Removes the front entry, so the key passed in must be that of entry 0. It goes before
        // the hook is raised, so that a handler finds the table already without it.
        begunEvents.RemoveAt(0);
        hooks.Raise(new DiscardedRecordedEventArgs(key.Phase, key.UserData, key.Name, key.NameUserData));
    }

    private void Miss(EventKey key, TimeSpan now)
    {
        Log<AnalyticsTelemetry>.Warn(
            "Code flow '{0}' was begun but not ended after {1} seconds. State will be marked as missing.",
            key.Name,
            Settings.MissingCodeFlowTimeSpan.TotalSeconds);
        begunFlows.RemoveAt(0);
        // Only the last overdue flow of a beat may set off a report, so that one report covers
        // them all. With a limit of 60 s and flows begun at 0, 5 and 50 s, a beat at 70 s marks
        // the first two, and the second may report because the third is only 20 s old.
        var isLast = begunFlows.Count == 0 || now - begunFlows.GetAt(0).Value.Begun < Settings.MissingCodeFlowTimeSpan;
        CountOutcome(key, CodeFlowState.Missing, null, mayReport: isLast);
        hooks.Raise(new MissingCodeFlowEventArgs(key.Phase, key.UserData, key.Name, key.NameUserData));
    }

    /// <summary>Where the player was, and what was measured.</summary>
    private readonly record struct EventKey(GamePhase Phase, string UserData, string Name, string NameUserData);

    private sealed record BegunFlow(EventKey Key, TimeSpan Begun);

    private sealed class BegunEvent(EventKey key, TimeSpan begun)
    {
        public EventKey Key { get; } = key;

        public TimeSpan? Paused { get; set; }

        public TimeSpan InBackground { get; set; }

        /// <summary>
        /// While paused, the age stands still at the moment of the pause. An event begun at 10 s,
        /// paused at 15 s and resumed at 45 s has 30 s in the background, so its age at 50 s is 50
        /// - 10 - 30 = 10 s.
        /// </summary>
        public TimeSpan Age(TimeSpan now) => (Paused ?? now) - begun - InBackground;
    }
}
