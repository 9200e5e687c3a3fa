/*
 * Collects log entries and performance metrics, and passes them to another log service in batches.
 * An entry is written to the journal, then given to a batcher, which later calls Upload; Upload
 * sends through the transport and reports by its end callback whether to retry. Metrics take the
 * same way without the journal. The batch modifiers, values that go with a whole batch, are shared
 * between callers and uploads under modifiersLock, and are saved so that entries left from an
 * earlier run still have them.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Log;

/// <summary>
/// Takes records on any thread, and sends them together a little later. Log entries survive the program's end; performance records don't. That a
/// record was taken is all that its result says.
/// </summary>
public sealed class BatchedLogService : LogServiceBase
{
    private const string BatchModifiersPreferencesKey = "BatchedLogService_batchModifiers";

    private readonly LogServiceBase transport;
    private readonly NetStatusBase netStatus;
    private readonly TrackingConsent consent;
    /// <summary>
    /// Holds each entry until it was sent or dropped.
    /// </summary>
    private readonly JobJournal<LogEntry> journal;
    private readonly Batcher<LogEntry> logBatcher;
    private readonly Batcher<IPerformanceMetric> performanceBatcher;
    private readonly PreferencesBase? prefs;
    /// <summary>
    /// Guards batchModifiers and its saved copy, which callers and uploads change on different
    /// threads.
    /// </summary>
    private readonly Lock modifiersLock = new();
    /// <summary>
    /// Goes with the next batch as a whole, not just with the entries it came with.
    /// </summary>
    private Dictionary<string, string> batchModifiers;

    /// <param name="transport">Sends what this has collected.</param>
    /// <param name="netStatus">Nothing is sent while it is offline.</param>
    /// <param name="heartBeat">Whenever it beats, a batch may go.</param>
    /// <param name="settings">The limits.</param>
    /// <param name="storage">Keeps the entries.</param>
    /// <param name="queueStorage">Where the transport keeps those that wait for a player.</param>
    /// <param name="consent">Before it is given, nothing is taken.</param>
    /// <param name="prefs">Keep what holds for all entries that wait. Without them it is forgotten with the program's end.</param>
    public BatchedLogService(
        LogServiceBase transport,
        NetStatusBase netStatus,
        IHeartBeat heartBeat,
        LogSettings settings,
        IBatchedJobStorage<LogEntry> storage,
        IBatchedJobStorage<LogEntry> queueStorage,
        TrackingConsent consent,
        PreferencesBase? prefs = null)
    {
        (this.transport, this.netStatus, this.consent, this.prefs) = (transport, netStatus, consent, prefs);
        // Needs prefs, so it can't move above the assignment. It must also come before stored
        // entries are loaded, as they may be sent with these values.
        batchModifiers = ReadBatchModifiers();
        journal = new JobJournal<LogEntry>(storage);
        // The task is discarded, so the batcher learns the outcome only through end. A path in
        // Upload that doesn't call it would leave the batcher without an answer.
        logBatcher = new Batcher<LogEntry>(heartBeat, (entries, end) => _ = Upload([.. entries], end), settings.LogBatcherSettings);
        performanceBatcher = new Batcher<IPerformanceMetric>(heartBeat, (metrics, end) => _ = Upload([.. metrics], end), settings.PerformanceBatcherSettings);
        logBatcher.OnJobDropped += (_, dropped) =>
        {
            journal.Drop(dropped);
            OnCallDropped?.Invoke(this, LogEntryDroppedEventArgs.Of(dropped));
        };
        // Subscribed before anything is loaded, so that a full disk is reported from the start.
        storage.OnInsufficientJobStorage += ReportFullDisk;
        queueStorage.OnInsufficientJobStorage += ReportFullDisk;
        transport.BeginLog += RaiseBeginLog;
        transport.BeginLogBatch += RaiseBeginLogBatch;
        // Entries of earlier runs aren't loaded until consent is given, just as new ones aren't
        // taken.
        consent.WhenGiven(() =>
        {
            // Consent may come after this was disposed.
            if (!IsDisposed)
            {
                journal.Init(Add);
                // The handler must be there before Init, or loaded entries would find no listener.
                // What the transport's queue had left goes through Add, and so into this journal.
                queueStorage.OnJobLoaded += (_, left) => Add(left.Job);
                queueStorage.Init();
            }
        });
    }

    /// <summary>An entry will not be sent in this run.</summary>
    public event EventHandler<LogEntryDroppedEventArgs>? OnCallDropped;

    /// <summary>The device is full: entries are only in memory.</summary>
    public event EventHandler<InsufficientJobStorageEventArgs<LogEntry>>? OnInsufficientFileStorage;

    private bool CanSend => !IsDisposed && consent.IsGiven && netStatus.IsOnline;

    /// <summary>
    /// Bad arguments give an error result that gathers the failed checks; an entry without values
    /// is one of them. Without consent the entry is discarded, yet the result is a success.
    /// </summary>
    public override Task<Result> Log(string level, IReadOnlyDictionary<string, string> entry)
    {
        var checks = CheckUsable();
        checks.NotNullOrEmpty(level, "!string.IsNullOrEmpty(level)");
        checks.True(entry is { Count: > 0 }, "entry.Count > 0");
        if (!checks.IsSuccessful)
        {
            return Task.FromResult(Result.Error(null, checks.ErrorMessage));
        }

        if (consent.IsGiven)
        {
            Add(new LogEntry(level, entry));
        }

        return Task.FromResult(Result.Success());
    }

    public override Task<LogBatchResult> Log(IReadOnlyList<LogEntry> entries, IReadOnlyDictionary<string, string>? batchModifiers = null) =>
        Take(entries, "entries", () =>
        {
            lock (modifiersLock)
            {
                // The parameter hides the field of the same name, hence "this". A later value
                // replaces an earlier one for the same key.
                foreach (var (key, value) in batchModifiers ?? new Dictionary<string, string>())
                {
                    this.batchModifiers[key] = value;
                }

                // Saved inside the lock and before the entries are added, so that a batch that
                // leaves right after the first Add already has the new values.
                SaveBatchModifiers();
            }

            foreach (var entry in entries)
            {
                Add(entry);
            }
        });

    /// <summary>
    /// A Task&lt;LogBatchResult&gt; is no Task&lt;Result&gt;, so the await is needed for the
    /// conversion.
    /// </summary>
    public override async Task<Result> LogPerformance(IPerformanceMetric metric) => await LogPerformance([metric]);

    public override Task<LogBatchResult> LogPerformance(IReadOnlyList<IPerformanceMetric> metrics) =>
        Take(metrics, "metrics", () => performanceBatcher.Add(metrics));

    /// <summary>Sends what waits, without waiting for its turn.</summary>
    public void Flush()
    {
        // Upload still checks CanSend: while offline, a flush sends nothing and the records go on
        // waiting.
        if (!IsDisposed)
        {
            logBatcher.SendBatchImmediately();
            performanceBatcher.SendBatchImmediately();
        }
    }

    public void PauseBatchers()
    {
        logBatcher.Pause();
        performanceBatcher.Pause();
    }

    public void ResumeBatchers()
    {
        logBatcher.Resume();
        performanceBatcher.Resume();
    }

    /// <summary>
    /// The batchers go before the journal and the transport, because their uploads use both. The
    /// transport is disposed as well, so it must not be shared with others.
    /// </summary>
    protected override void Dispose(bool disposing)
    {
        transport.BeginLog -= RaiseBeginLog;
        transport.BeginLogBatch -= RaiseBeginLogBatch;
        logBatcher.Dispose();
        performanceBatcher.Dispose();
        journal.Dispose();
        transport.Dispose();
    }

    private MultiPreconditions CheckUsable()
    {
        var checks = new MultiPreconditions();
        checks.False(IsDisposed, "disposed");
        return checks;
    }

    /// <summary>
    /// Runs add only with consent, but reports one success per item either way. A null list gives
    /// an error, an empty one a success without entries.
    /// </summary>
    private Task<LogBatchResult> Take<T>(IReadOnlyList<T> items, string name, Action add)
    {
        var checks = CheckUsable();
        checks.NotNull(items, name);
        if (!checks.IsSuccessful)
        {
            return Task.FromResult(new LogBatchResult(checks.ErrorMessage));
        }

        if (consent.IsGiven)
        {
            add();
        }

        return Task.FromResult(new LogBatchResult([.. items.Select(static _ => Result.Success())]));
    }

    private void ReportFullDisk(object? sender, InsufficientJobStorageEventArgs<LogEntry> lost)
    {
        // Dispose leaves the storage events subscribed, so this check keeps them silent
        // afterwards.
        if (!IsDisposed)
        {
            OnInsufficientFileStorage?.Invoke(sender, lost);
        }
    }

    private void Add(LogEntry entry)
    {
        // Stored first: were the entry sent before it was stored, its removal would come too
        // early, and it would be sent again in the next run.
        journal.Store(entry);
        logBatcher.Add(entry);
    }

    private Dictionary<string, string> ReadBatchModifiers()
    {
        try
        {
            var stored = Json.Deserialize(prefs?.GetString(BatchModifiersPreferencesKey)) as Dictionary<string, object?>;
            // A value that isn't a string becomes "". Without preferences, or if the text is no
            // JSON object, the result is empty.
            return stored?.ToDictionary(static pair => pair.Key, static pair => pair.Value as string ?? "") ?? [];
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            Log<BatchedLogService>.Warn(exception, "What holds for the stored log entries can't be read.");
            return [];
        }
    }

    // Each line of the program's log brings the same ones.
    private void SaveBatchModifiers()
    {
        // The caller must hold modifiersLock. "is var" always matches and only names the text for
        // the comparison.
        if (prefs is not null && Json.Serialize(batchModifiers) is var text && text != prefs.GetString(BatchModifiersPreferencesKey))
        {
            prefs.SetString(BatchModifiersPreferencesKey, text);
            prefs.Save();
        }
    }

    private async Task Upload(List<LogEntry> entries, Action<BatchRetryType> end)
    {
        if (!CanSend)
        {
            // Nothing was tried, so time spent offline isn't counted as a failed attempt.
            end(BatchRetryType.UncountedRetry);
            return;
        }

        Dictionary<string, string> modifiers;
        // Takes the values and leaves an empty set, so that what callers add during the sending
        // waits for the next batch.
        lock (modifiersLock)
        {
            (modifiers, batchModifiers) = (batchModifiers, []);
        }

        var result = await Send(() => transport.Log(entries, modifiers));
        if (result is null)
        {
            lock (modifiersLock)
            {
                // Puts the values back under those that came in meanwhile, and the last one wins:
                // {a:1, b:2} taken and {a:3} added since give {a:3, b:2}.
                batchModifiers = new(modifiers.Concat(batchModifiers).GroupBy(static m => m.Key).Select(static m => m.Last()));
            }

            end(BatchRetryType.CountedRetry);
            return;
        }

        lock (modifiersLock)
        {
            // The field now holds only what came in during the sending, so this removes the sent
            // values from the preferences.
            SaveBatchModifiers();
        }

        // Only what FindDone picks leaves the journal, while None ends the batch as a whole.
        journal.Remove(result.FindDone(entries));
        end(BatchRetryType.None);
    }

    private async Task Upload(List<IPerformanceMetric> metrics, Action<BatchRetryType> end)
    {
        if (!CanSend)
        {
            end(BatchRetryType.UncountedRetry);
            return;
        }

        var result = await Send(() => transport.LogPerformance(metrics));
        // Zip stops at the shorter list, so a batch that didn't arrive logs nothing here and is
        // retried. Once it arrived, metrics refused one by one are logged and not sent again.
        foreach (var (metric, _) in metrics.Zip(result?.EntryResults ?? []).Where(static pair => !pair.Second.IsSuccessful))
        {
            Log<BatchedLogService>.Error("Log failed in batch; dropped.  {0}", metric.Metric);
        }

        end(result is null ? BatchRetryType.CountedRetry : BatchRetryType.None);
    }

    /// <summary>Null when the batch did not arrive.</summary>
    private static async Task<LogBatchResult?> Send(Func<Task<LogBatchResult>> send)
    {
        try
        {
            // Called inside the try, so an exception thrown before there is a task is caught too.
            // It ends in null like a failed result, and the caller retries.
            var result = await send();
            if (result.IsSuccessful)
            {
                return result;
            }

            Log<BatchedLogService>.Info("Error while sending logs to the Log service: {0}", result.ErrorInfo);
        }
        catch (Exception exception)
        {
            Log<BatchedLogService>.Error(exception, "Exception occurred while sending logs to the Log service.");
        }

        return null;
    }
}
