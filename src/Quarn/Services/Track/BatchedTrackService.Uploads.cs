/*
 * Decides what becomes of queued tracking events. ControlFlood lets handlers cancel jobs and then
 * cancels those above the sending limits; Upload sends a batch and tells the queue through its end
 * callback whether to try again; ReportDropped translates the queue's notice of a lost job into
 * the service's own event. The flood counters are shared by both priorities.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

// What happens to the events of a queue when their turn has come.
public sealed partial class BatchedTrackService
{
    private async Task Upload(TrackQueue queue, IReadOnlyList<TrackEventBase> events, Action<BatchRetryType> end)
    {
        // Nothing has been sent yet, so this retry does not count as an attempt. Each path through
        // the method calls end before it raises the flush event.
        if (!IsOpen || !netStatus.IsOnline || !serviceClient.HasUserAuth || serviceClient.Session is not { HasPlayerId: true })
        {
            end(BatchRetryType.UncountedRetry);
            RaiseOnBatchFlush(false, queue);
            return;
        }

        // What belongs to a new run's id waits its turn too, also when this is the first that needs the id.
        appLoadIdProvider.CurrentAppLoadId(this);
        foreach (var call in events.Select(static e => e.TrackCall).OfType<TrackCallBase>())
        {
            call.Tag |= TrackCallTag.ProcessedThroughBatchedTrackService;
        }

        var hasArrived = await Deliver(events);
        if (hasArrived)
        {
            // Events leave the journal only once they are settled; after a failed delivery they
            // stay in it for the next attempt.
            queue.Journal.Remove(events);
            end(BatchRetryType.None);
            OnAfterSent?.Invoke(this, new TrackBatchEventArgs(events, queue.IsHighPriority));
        }
        else
        {
            end(BatchRetryType.CountedRetry);
        }

        RaiseOnBatchFlush(hasArrived, queue);
    }

    /// <summary>Also true for what the service will never take.</summary>
    private async Task<bool> Deliver(IReadOnlyList<TrackEventBase> events)
    {
        try
        {
            var result = await transport.LogEvents(events);
            // An error that is not retryable counts as settled, because sending the same events
            // again would not help.
            return result.IsSuccessful || !result.ErrorValue.IsRetryable;
        }
        catch (Exception exception)
        {
            Log<BatchedTrackService>.Info(exception, "An upload has failed, and will be tried again.");
            return false;
        }
    }

    /// <summary>
    /// Silent after disposal. A handler's exception is logged here and does not reach Upload.
    /// </summary>
    private void RaiseOnBatchFlush(bool success, TrackQueue queue)
    {
        if (disposed)
        {
            return;
        }

        try
        {
            OnBatchFlush?.Invoke(this, new OnBatchFlushEventArgs(success, queue.IsHighPriority));
        }
        catch (Exception exception)
        {
            Log<BatchedTrackService>.Error(exception, "OnBatchFlush() failed");
        }
    }

    private void ControlFlood(IReadOnlyList<CancelableJob<TrackEventBase>> jobs, bool isHighPriority)
    {
        // Handlers go first, so that jobs they cancel do not use up the limit on calls.
        OnBeforeSend?.Invoke(this, new CancelableTrackBatchEventArgs(jobs, isHighPriority));
        // A batch over the limit is canceled whole, and its calls are not added to callsSent.
        if (batchesSent.Add(1, settings.MaxBatchesSentBeforeFlood, settings.FloodTime) > 0)
        {
            Cancel(jobs, BatchesFlood);
            return;
        }

        var going = jobs.Where(static job => !job.IsCanceled).ToList();
        var over = callsSent.Add(going.Count, settings.MaxCallsSentBeforeFlood, settings.FloodTime);
        // The newest places give way: with ten jobs going and three over, the first seven stay and
        // the last three are canceled.
        Cancel(going.TakeLast(over), CallsFlood);

        // Skips jobs that are already canceled, so a handler's own reason is not overwritten.
        static void Cancel(IEnumerable<CancelableJob<TrackEventBase>> jobs, string reason)
        {
            foreach (var job in jobs.Where(static job => !job.IsCanceled))
            {
                (job.IsCanceled, job.CancelReason) = (true, reason);
            }
        }
    }

    private void ReportDropped(JobDroppedEventArgs<TrackEventBase> dropped, bool isHighPriority)
    {
        // Order matters: the queue's own causes win over any reason text. The two flood reasons
        // become causes without a text, and only other cancellations pass their reason on.
        var (cause, reason) = (dropped.Cause, dropped.CancelReason) switch
        {
            (JobDroppedCause.QueueSizeExceeded, _) => (TrackEventDroppedCause.QueueSizeExceeded, null),
            (JobDroppedCause.MaxRetriesReached, _) => (TrackEventDroppedCause.MaxRetriesReached, null),
            (_, CallsFlood) => (TrackEventDroppedCause.CallsSentMaxFloodControl, null),
            (_, BatchesFlood) => (TrackEventDroppedCause.BatchesSentMaxFloodControl, null),
            var (_, given) => (TrackEventDroppedCause.Canceled, given),
        };
        OnTrackEventDropped?.Invoke(this, new TrackEventDroppedEventArgs(dropped.Job, isHighPriority, cause, reason));
    }
}
