/*
 * Puts tracking calls and events into a normal or a high priority queue, each with its own
 * storage, from which they are uploaded in batches. New ones enter through Send or, for the Log
 * methods, through Take, and both ways end in AddNew, which adds the app load id, the batch stamp
 * and the player. Events of an earlier run enter through ReadBack and Load once consent is given,
 * and keep the stamp they have. The two paths meet in Add, where the flood limit and the name
 * check decide whether the queue gets the event. Nothing is queued before consent or after
 * Dispose.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>
/// The tracking service that the game talks to. Two queues, one for what matters most, go out once in a while. What is in them is on the device
/// too, until the service has it: no kill and no lost answer costs an event, and by its uuid and index the service knows one that comes again.
/// </summary>
public sealed partial class BatchedTrackService : BatchedTrackServiceBase
{
    private const string Thrown = "Exception has been thrown in BatchedTrackService.";
    private const string Disposed = "BatchedTrackService is disposed";
    private const string BatchesFlood = "BatchesSentMaxFloodControl";
    private const string CallsFlood = "CallsSentMaxFloodControl";

    /// <summary>
    /// Matched against TrackType by QueueOf. The set compares ordinally, so upper and lower case
    /// must agree with the type that the factory gives the call.
    /// </summary>
    private static readonly HashSet<string> HighPriorityCalls =
    [
        "install", "installSendKey", "uninstall", "session", "milestone", "level", "payment", "economy", "language", "demographic",
        "socialNetworkTransition",
    ];

    /// <summary>
    /// Finished tasks that Send hands out again and again. Taken is also the answer while consent
    /// is missing, so a caller sees success although nothing was queued.
    /// </summary>
    private static readonly Task<Result> Taken = Task.FromResult(Result.Success());
    private static readonly Task<Result> Refused = Task.FromResult(Result.Error(TrackEventDroppedCause.PreconditionFailed, "Precondition failed"));
    private static readonly Task<Result> Closed = Task.FromResult(Result.Error(TrackEventDroppedCause.ServiceDisposed, Disposed));

    private readonly TrackServiceBase transport;
    private readonly ServiceClientBase serviceClient;
    private readonly NetStatusBase netStatus;
    private readonly TrackSettings settings;
    private readonly TrackAppLoadIdProviderBase appLoadIdProvider;
    private readonly TrackHooks trackHooks;
    private readonly TrackingConsent consent;
    private readonly TrackQueue normalQueue;
    private readonly TrackQueue highQueue;
    private readonly FloodWindow batchesSent = new();
    private readonly FloodWindow callsSent = new();
    /// <summary>
    /// Counts the events that reach Add, for both queues together: a burst of normal events also
    /// uses up the room of high priority ones.
    /// </summary>
    private readonly FloodWindow callsQueued = new();
    /// <summary>
    /// Read without a lock by callers on other threads, so it is volatile to let them see the
    /// change that Dispose makes.
    /// </summary>
    private volatile bool disposed;

    public BatchedTrackService(
        TrackServiceBase transport,
        ServiceClientBase serviceClient,
        NetStatusBase netStatus,
        IHeartBeat heartBeat,
        TrackSettings settings,
        IBatchedJobStorage<TrackEventBase> normalPriorityStorage,
        IBatchedJobStorage<TrackEventBase> highPriorityStorage,
        TrackAppLoadIdProviderBase appLoadIdProvider,
        TrackHooks trackHooks,
        TrackingConsent consent)
    {
        (this.transport, this.serviceClient, this.netStatus, this.settings) = (transport, serviceClient, netStatus, settings);
        (this.appLoadIdProvider, this.trackHooks, this.consent) = (appLoadIdProvider, trackHooks, consent);
        normalQueue = MakeQueue(settings.NormalPrioritySettings, normalPriorityStorage, isHighPriority: false, eventsPerUuid: 50);
        highQueue = MakeQueue(settings.HighPrioritySettings, highPriorityStorage, isHighPriority: true, eventsPerUuid: 100);
        // ReadBack uses both queue fields, so they have to be set before it is handed over. A
        // callback that ran at once would otherwise meet null.
        consent.WhenGiven(ReadBack);

        TrackQueue MakeQueue(BatcherSettings limits, IBatchedJobStorage<TrackEventBase> storage, bool isHighPriority, int eventsPerUuid)
        {
            // The upload callback needs the queue that is still being constructed. It captures the
            // variable and not its value, so it finds the finished queue as long as the first
            // upload starts after the assignment.
            TrackQueue? queue = null;
            queue = new TrackQueue(
                heartBeat, (events, end) => Upload(queue!, [.. events], end).LogIfAnyErrors(Log<BatchedTrackService>.Instance, "Upload"), limits, storage, isHighPriority, eventsPerUuid);
            // The handlers capture isHighPriority, which is how the shared ControlFlood and
            // ReportDropped learn whose jobs they were given.
            queue.Batcher.OnBeforeBatch += (_, args) => ControlFlood(args.Jobs, isHighPriority);
            queue.Batcher.OnJobDropped += (_, args) => ReportDropped(args, isHighPriority);
            return queue;
        }
    }

    public override event EventHandler<CancelableTrackBatchEventArgs>? OnBeforeSend;

    public override event EventHandler<TrackBatchEventArgs>? OnAfterSent;

    public override event EventHandler<OnBatchFlushEventArgs>? OnBatchFlush;

    public override event EventHandler<TrackEventDroppedEventArgs>? OnTrackEventDropped;

    public override event EventHandler<TrackEventEventArgs>? OnTrackEventLoaded;

    /// <summary>
    /// Two separate reads, so the sum may be slightly off while events move in another thread.
    /// </summary>
    public override int WaitingEvents => normalQueue.Journal.Count + highQueue.Journal.Count;

    /// <summary>
    /// Null before consent and after Dispose, so the provider is not asked for an id in either
    /// state.
    /// </summary>
    public override long? AppLoadId => IsOpen ? appLoadIdProvider.ColdAppLoadId(this) : null;

    public override long? CurrentAppLoadId => IsOpen ? appLoadIdProvider.CurrentAppLoadId(this) : null;

    /// <summary>
    /// The common gate for queueing and app load ids. Members that just pass a request on to the
    /// transport look at disposed alone.
    /// </summary>
    private bool IsOpen => !disposed && consent.IsGiven;

    public override void SendImmediately()
    {
        if (IsOpen)
        {
            // The high priority queue goes first, so its batch is started before the normal one.
            highQueue.Batcher.SendBatchImmediately();
            normalQueue.Batcher.SendBatchImmediately();
        }
    }

    public override void PauseBatchers()
    {
        normalQueue.Batcher.Pause();
        highQueue.Batcher.Pause();
    }

    public override void ResumeBatchers()
    {
        normalQueue.Batcher.Resume();
        highQueue.Batcher.Resume();
    }

    /// <summary>
    /// Calls can be built before consent is given, since the gate for queueing comes later, in Take
    /// and Send.
    /// </summary>
    public override JsonTrackCallFactory? GetTrackCallFactory() => disposed ? null : transport.GetTrackCallFactory();

    public override long? InitializeAppLoadId(string? action = "DeprecatedAPI", bool analyticsTriggered = false) =>
        IsOpen ? appLoadIdProvider.InitializeAppLoadId(this, action, analyticsTriggered) : null;

    public override long? RefreshAppLoadId(string? action = "DeprecatedAPI", bool analyticsTriggered = false) =>
        IsOpen ? appLoadIdProvider.RefreshAppLoadId(this, action, analyticsTriggered) : null;

    public override Task<TrackMultiResult> LogMulti(IReadOnlyList<TrackCallBase> trackCalls)
    {
        // Take returns null for success, and then each call gets a true. This says that the list
        // was accepted: with three calls of which Add drops one for flooding, the result still
        // holds three trues, and the loss is told through OnTrackEventDropped.
        var problem = Take(trackCalls, AddCall, "LogMulti called with {0} calls.");
        return Task.FromResult(problem is null ? new TrackMultiResult([.. trackCalls.Select(static _ => true)]) : new TrackMultiResult(problem, isRetryable: false));
    }

    public override Task<TrackMultiResult> LogMultiCount(IReadOnlyList<TrackCallBase> trackCalls) => LogMulti(trackCalls);

    public override Task<Result<LogBatchResult, LogBatchError>> LogBatch(IReadOnlyList<TrackCallBase> trackCalls)
    {
        var problem = Take(trackCalls, AddCall, "LogBatch called with {0} calls.");
        // An error here concerns the whole list. It is marked as not retryable, and calls that
        // stood before a failing one may be queued already, so sending the list again would queue
        // those twice.
        return Task.FromResult(problem is null
            ? Result<LogBatchResult, LogBatchError>.Success(LogBatchResult.Success([.. trackCalls.Select(static _ => Result<LogBatchCallError>.Success())]))
            : Result<LogBatchResult, LogBatchError>.Error(new LogBatchError(IsRetryable: false), problem.Message, problem));
    }

    public override Task<Result<TrackEventError>> LogEvent(TrackEventBase? trackEvent)
    {
        Log<BatchedTrackService>.Trace("LogEvent called with eventName: {0}, eventVersion: {1}", trackEvent?.EventName, trackEvent?.EventVersion);
        // A null event travels as a list with one null item, which passes the list check in Take
        // and is stopped by the type check in AddNew. The trace text is null because the line
        // above has logged the call.
        var problem = Take([trackEvent!], AddNew, null);
        return Task.FromResult(problem is null
            ? Result<TrackEventError>.Success()
            : Result<TrackEventError>.Error(TrackEventError.UnknownTrackEventError, problem.Message, problem));
    }

    public override Task<Result<LogEventsResult, LogEventsError>> LogEvents(IReadOnlyList<TrackEventBase> trackEvents)
    {
        var problem = Take(trackEvents, AddNew, "LogEvents called with {0} calls.");
        return Task.FromResult(problem is null
            ? Result<LogEventsResult, LogEventsError>.Success(LogEventsResult.Success([.. trackEvents.Select(static _ => Result<TrackEventError>.Success())]))
            : Result<LogEventsResult, LogEventsError>.Error(new LogEventsError(IsRetryable: false), problem.Message, problem));
    }

    /// <summary>
    /// Needs an answer from the service, so it bypasses the queues and goes straight to the
    /// transport.
    /// </summary>
    public override Task<AnalyticsFlowResult> GetAnalyticsFlow(string? appId) =>
        disposed ? Task.FromResult(new AnalyticsFlowResult(new ErrorInfo(null, Disposed))) : transport.GetAnalyticsFlow(appId);

    public override Task<AnalyticsFlowResult> GetSandboxAndAnalyticsFlow(string? appId) =>
        disposed ? Task.FromResult(new AnalyticsFlowResult(new ErrorInfo(null, Disposed))) : transport.GetSandboxAndAnalyticsFlow(appId);

    /// <summary>What waits comes back with the next start.</summary>
    public override void Dispose()
    {
        if (!disposed)
        {
            // Set before the queues are disposed, so that calls arriving meanwhile are turned away
            // and do not reach a disposed queue. It also makes a second Dispose do nothing.
            disposed = true;
            normalQueue.Dispose();
            highQueue.Dispose();
        }
    }

    protected override Task<Result> Send(
        TrackApi api, Func<JsonTrackCallFactory, JsonTrackCall?> create, string? trace, object? detail1, object? detail2)
    {
        // Checked before create runs, so no call is built for a closed service. After Dispose the
        // caller gets an error, before consent a success.
        if (!IsOpen)
        {
            return disposed ? Closed : Taken;
        }

        try
        {
            if (trace is null)
            {
                Log<BatchedTrackService>.Trace("{0} called.", api.Operation);
            }
            else
            {
                Log<BatchedTrackService>.Trace(trace, detail1, detail2);
            }

            // The factory methods return null when a required value fails its check, for example a
            // milestone call without a milestone. Nothing is stamped or queued then.
            if (create(transport.GetTrackCallFactory()!) is not { } call)
            {
                return Refused;
            }

            AddCall(call);
            return Taken;
        }
        catch (Exception exception)
        {
            // Covers create, the queueing and listeners that run within it, so a failure there
            // reaches the caller as an error result and not as an exception.
            Log<BatchedTrackService>.Error(exception, Thrown);
            return Task.FromResult(Result.Error(null, Thrown, null, exception));
        }
    }

    /// <summary>Waits until the player is signed in.</summary>
    protected override async Task<Result> SendForPlayer(TrackApi api, Pid? player, Func<JsonTrackCallFactory, Pid?, JsonTrackCall?> create)
    {
        if (IsOpen)
        {
            // A closed service skips the wait, as Send will turn the call away anyway. Send checks
            // again afterwards, so a Dispose during the wait still ends in the closed result.
            await serviceClient.WaitForReady();
        }

        // A player named by the caller wins over the one in the session. The session is read after
        // the wait, because it may have no player id earlier. With neither, create yields null and
        // Send answers Refused.
        var sender = player ?? (serviceClient.Session is { HasPlayerId: true } session ? session.PlayerId : null);
        return await Send(api, calls => sender is null ? null : create(calls, sender), null, null, null);
    }

    protected internal override Task<SendKeyResult> RequestSendKey(string operation, Func<JsonFragment, bool> write) =>
        disposed ? Task.FromResult(new SendKeyResult(new ErrorInfo(null, Disposed))) : transport.RequestSendKey(operation, write);

    private static bool IsValid(TrackEvent trackEvent)
    {
        // Catches names that are null, empty or contain a zero character. The event is then logged
        // and left out, without raising OnTrackEventDropped.
        var problem = string.IsNullOrEmpty(trackEvent.EventName) ? "Track name is null or empty"
            : trackEvent.EventName.Contains('\0') ? "Track type contains char(s) with code 0x00 : " + trackEvent.EventName
            : null;
        if (problem is not null)
        {
            Log<BatchedTrackService>.Error(problem);
        }

        return problem is null;
    }

    /// <summary>Null when all were taken.</summary>
    private ErrorInfo? Take<T>(IReadOnlyList<T> items, Action<T> add, string? trace)
    {
        // The order of the checks decides the answer: disposal comes before a null list, and a
        // null list is an error even without consent.
        if (disposed)
        {
            return new ErrorInfo(TrackEventDroppedCause.ServiceDisposed, Disposed);
        }

        if (!Preconditions.NotNull(items, "items"))
        {
            return new ErrorInfo(TrackEventDroppedCause.PreconditionFailed, "Precondition failed");
        }

        // Null means success, so without consent the items are discarded and the caller is not
        // troubled with it.
        if (!consent.IsGiven)
        {
            return null;
        }

        try
        {
            // Items are added one by one with no way back. If the third of five throws, the first
            // two stay queued, the last two are not tried, and the whole list is reported as
            // failed.
            foreach (var item in items)
            {
                add(item);
            }

            if (trace is not null)
            {
                Log<BatchedTrackService>.Trace(trace, items.Count);
            }

            return null;
        }
        catch (Exception exception)
        {
            Log<BatchedTrackService>.Error(exception, Thrown);
            return new ErrorInfo(null, Thrown, null, exception);
        }
    }

    private void AddCall(TrackCallBase call)
    {
        // Calls of another type are skipped here without an exception, so the rest of the list in
        // Take goes on.
        if (Preconditions.True(call is JsonTrackCall, "call is JsonTrackCall"))
        {
            AddNew(new TrackEvent((JsonTrackCall)call));
        }
    }

    private void AddNew(TrackEventBase added)
    {
        if (!Preconditions.True(added is TrackEvent, "trackEventBase is TrackEvent"))
        {
            return;
        }

        var trackEvent = (TrackEvent)added;
        trackEvent.Data.Maybe("appLoadId", appLoadIdProvider.CurrentAppLoadId(this)?.ToString(CultureInfo.InvariantCulture));
        // Taken from the queue that will hold the event, since each queue gives out its own
        // stamps. This happens before the checks in Add, so an event that is dropped there has
        // used up its stamp.
        var stamp = QueueOf(trackEvent).TakeStamp();
        trackEvent.BatchUuidAndIndex(stamp.Uuid, stamp.Index);
        if (trackEvent.TrackCall is { } call)
        {
            (call.BatchUuid, call.BatchIndex) = stamp;
            // Raised before the flood and name checks, so it counts calls that were made,
            // including those that Add then drops.
            trackHooks.RaiseTrackCallsGenerated(call.TrackType, 1);
        }

        NamePlayer(trackEvent);
        Add(trackEvent);
    }

    private void NamePlayer(TrackEvent trackEvent)
    {
        // Without a signed-in player the event stays unnamed, which Load relies on to name it in a
        // later run.
        if (!transport.IsThisDraft4Strategy && serviceClient.Session is { HasPlayerId: true } session)
        {
            trackEvent.Data.Put("playerId", session.PlayerId.ToString());
        }
    }

    private void Add(TrackEvent trackEvent)
    {
        var queue = QueueOf(trackEvent);
        // FloodWindow.Add returns how many are beyond the limit. With a limit of 3 and 3 counted,
        // one more returns 1 and is dropped; once those are older than FloodTime it returns 0 and
        // passes. A limit or time of zero or less switches the control off. An event with a bad
        // name still takes up a place.
        if (callsQueued.Add(1, settings.MaxCallsQueuedBeforeFlood, settings.FloodTime) > 0)
        {
            OnTrackEventDropped?.Invoke(this, new(trackEvent, queue.IsHighPriority, TrackEventDroppedCause.CallsQueuedMaxFloodControl, null));
        }
        else if (IsValid(trackEvent))
        {
            queue.Add(trackEvent);
        }
    }

    /// <summary>
    /// Either the event's own flag or the type of its call is enough for the high queue. A new
    /// event is asked about twice, for its stamp and in Add, and both answers must agree, or it
    /// would carry a stamp of the other queue.
    /// </summary>
    private TrackQueue QueueOf(TrackEventBase trackEvent) =>
        trackEvent.HighPriority || (trackEvent.TrackCall?.TrackType is { } type && HighPriorityCalls.Contains(type)) ? highQueue : normalQueue;

    private void ReadBack()
    {
        // Consent may be given after the service was disposed, and the journals must not be read
        // then.
        if (!disposed)
        {
            normalQueue.Journal.Init(Load);
            highQueue.Journal.Init(Load);
        }
    }

    /// <summary>An event of an earlier run. It belongs to the player who was signed in then, if there was one.</summary>
    private void Load(TrackEventBase stored)
    {
        var trackEvent = (TrackEvent)stored;
        // Searches the written JSON for the exact name with its quotes and colon, so a member such
        // as fromPlayerId does not count as a match. Without this check, an event of one player
        // would be credited to whoever is signed in now.
        if (!trackEvent.SerializeData().Contains("\"playerId\":", StringComparison.Ordinal))
        {
            NamePlayer(trackEvent);
        }

        // Goes to Add and not to AddNew: a fresh stamp would make the service take a repeated
        // event for a new one. Reloaded events count towards the flood limit like new ones.
        Add(trackEvent);
        OnTrackEventLoaded?.Invoke(this, new TrackEventEventArgs(trackEvent));
    }
}
