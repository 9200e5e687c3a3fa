/*
 * Tests how Batcher groups queued jobs, limits running batches, retries, drops and shuts down.
 * Time and heartbeat are under the test's control: jobs are added, then Pump or
 * SendBatchImmediately makes the batcher work. Batchers from Make record each batch as text and
 * keep its callback in running, so a batch counts as unfinished until the test calls that entry.
 */
using Quarn.Core.Util;

namespace Quarn.Tests.Core;

public sealed class BatcherTests : IDisposable
{
    private readonly ManualHeartBeat heartBeat = new();
    private readonly List<string> batches = [];
    private readonly List<Action<BatchRetryType>> running = [];
    private readonly List<string> dropped = [];

    /// <summary>
    /// The clock stands still at 1000 unless a test moves it, so no interval elapses by chance.
    /// </summary>
    public BatcherTests() => SetTime(1000);

    /// <summary>
    /// The override is static and would otherwise stay in force for tests that run later.
    /// </summary>
    public void Dispose() => TimeUtil.OverrideDateTimeUtc = null;

    [Fact]
    public void SendsFullBatchesAtOnceAndOthersAfterTheInterval()
    {
        using var batcher = Make(maxBatchSize: 2);
        batcher.Add(1);
        heartBeat.Pump();
        // Job 1 went out at once as nothing had been sent before. Job 2 has to wait, since the
        // clock hasn't moved.
        batcher.Add(2);
        heartBeat.Pump();
        Assert.Equal(["1"], batches);

        // The queue is now 2, 3, 4, which fills a batch of two. The pass this starts also sends
        // the remaining 4.
        batcher.Add([3, 4]);
        heartBeat.Pump();
        Assert.Equal(["1", "2 3", "4"], batches);

        batcher.Add(5);
        SetTime(1005);
        // At 1005 the interval of 5 is over, so it is the pause that holds job 5 back.
        // SendBatchImmediately sends it despite the pause.
        batcher.Pause();
        heartBeat.Pump();
        Assert.Equal(1, batcher.QueuedJobs);
        batcher.SendBatchImmediately();
        Assert.Equal("5", batches[^1]);
    }

    [Fact]
    public void WaitsForFreePlacesAndKeepsTheOrder()
    {
        using var batcher = Make(maxBatchSize: 1, maxConcurrentBatches: 2);
        batcher.Add([1, 2, 3]);
        heartBeat.Pump();
        batcher.Add(4);
        heartBeat.Pump();
        Assert.Equal(["1", "2"], batches);

        // Reporting the same batch twice must free one place only; otherwise job 4 would go out
        // along with 3.
        running[0](BatchRetryType.None);
        running[0](BatchRetryType.None);
        heartBeat.Pump();
        Assert.Equal(["1", "2", "3"], batches);
    }

    [Fact]
    public void LimitsAndHandlersDropJobsWithAReport()
    {
        using var batcher = Make(maxQueuedJobs: 3, maxRetries: 1);
        batcher.OnBeforeBatch += (_, e) =>
        {
            foreach (var job in e.Jobs.Where(job => job.Job == 3))
            {
                (job.IsCanceled, job.CancelReason) = (true, "flood");
            }
        };
        // Four jobs for three places: the oldest, 1, is dropped. The handler then cancels 3, which
        // leaves "2 4".
        batcher.Add([1, 2, 3, 4]);
        batcher.SendBatchImmediately();
        // An uncounted retry doesn't use up the single retry allowed. The first counted one does,
        // and the second drops both jobs.
        running[0](BatchRetryType.UncountedRetry);
        batcher.SendBatchImmediately();
        running[1](BatchRetryType.CountedRetry);
        batcher.SendBatchImmediately();
        running[2](BatchRetryType.CountedRetry);

        Assert.Equal(["2 4", "2 4", "2 4"], batches);
        Assert.Equal(["1 QueueSizeExceeded ", "3 Canceled flood", "2 MaxRetriesReached ", "4 MaxRetriesReached "], dropped);
        Assert.Equal(0, batcher.QueuedJobs);
    }

    [Fact]
    public void AnExceptionInAPassLosesNothing()
    {
        var fails = true;
        using var batcher = new Batcher<int>(heartBeat, (IEnumerable<int> jobs, Action<BatchRetryType> callback) =>
        {
            batches.Add(string.Join(' ', jobs));
            if (fails)
            {
                throw new InvalidOperationException();
            }

            callback(BatchRetryType.None);
        }, new BatcherSettings(100, 1, 2, 0, 3));
        EventHandler<JobBatchEventArgs<int>> failingHandler = (_, _) => throw new InvalidOperationException();
        batcher.Add([1, 2, 3]);

        batcher.OnBeforeBatch += failingHandler;
        Assert.Throws<InvalidOperationException>(batcher.SendBatchImmediately);
        batcher.OnBeforeBatch -= failingHandler;
        // The failing handler left the queue untouched, so this pass still starts with "1 2". When
        // the send function throws, its jobs go back behind 3, giving "3 1" and "2" next. The only
        // place must be free again too, or nothing more would be sent.
        Assert.Throws<InvalidOperationException>(batcher.SendBatchImmediately);
        fails = false;
        batcher.SendBatchImmediately();

        Assert.Equal(["1 2", "3 1", "2"], batches);
    }

    [Fact]
    public void NothingIsLostBetweenThreads()
    {
        var sent = new List<int>();
        var random = new Random(1);
        using var batcher = new Batcher<int>(heartBeat, (IEnumerable<int> jobs, Action<BatchRetryType> callback) =>
        {
            // Copied before the work moves to another thread.
            var batch = jobs.ToList();
            var fails = random.Next(3) == 0;
            ThreadPool.QueueUserWorkItem(_ =>
            {
                lock (sent)
                {
                    sent.AddRange(fails ? [] : batch);
                }

                // With no retries allowed, only an uncounted retry keeps the jobs of a failed
                // batch.
                callback(fails ? BatchRetryType.UncountedRetry : BatchRetryType.None);
            });
        }, new BatcherSettings(int.MaxValue, 4, 7, 0, 0));

        var producers = Enumerable.Range(0, 4).Select(p => new Thread(() =>
        {
            for (var i = 0; i < 5000; i++)
            {
                // Each producer has its own range, such as 10000 to 14999 for p = 2, so the
                // numbers are distinct and a lost or doubled job shows in the sorted comparison.
                batcher.Add((p * 5000) + i);
            }
        })).ToList();
        producers.ForEach(thread => thread.Start());
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                heartBeat.Pump();
                lock (sent)
                {
                    return sent.Count >= 20_000;
                }
            },
            TimeSpan.FromSeconds(30)));

        producers.ForEach(thread => thread.Join());
        Assert.Equal(Enumerable.Range(0, 20_000), sent.Order());
    }

    [Fact]
    public void DrainsInBatchesAndRefusesWorkAfterDisposal()
    {
        var batcher = Make(maxBatchSize: 2);
        batcher.Add([1, 2, 3]);
        Assert.Equal([[1, 2], [3]], batcher.DrainBatches());

        using var failures = new FailedChecks();
        // The refused value leaves the 3 from Make in place and is reported as a failed check
        // instead of an exception, as is work added after disposal.
        batcher.MaxRetries = -1;
        Assert.Equal(3, batcher.MaxRetries);
        batcher.Dispose();
        batcher.Add(1);
        heartBeat.Pump();
        Assert.Equal((0, 3), (batcher.QueuedJobs, failures.Count));
    }

    /// <summary>
    /// Takes seconds since the epoch, not a step forward from the present time.
    /// </summary>
    private static void SetTime(int seconds) => TimeUtil.OverrideDateTimeUtc = TimeUtil.Epoch.AddSeconds(seconds);

    /// <summary>
    /// The send function never reports back by itself, so every batch holds one of the concurrent
    /// places until the test answers it.
    /// </summary>
    private Batcher<int> Make(int maxQueuedJobs = 100, int maxConcurrentBatches = 16, int maxBatchSize = 100, int maxRetries = 3)
    {
        var settings = new BatcherSettings(maxQueuedJobs, maxConcurrentBatches, maxBatchSize, 5, maxRetries);
        var batcher = new Batcher<int>(heartBeat, (IEnumerable<int> jobs, Action<BatchRetryType> callback) =>
        {
            batches.Add(string.Join(' ', jobs));
            running.Add(callback);
        }, settings);
        batcher.OnJobDropped += (_, e) => dropped.Add($"{e.Job} {e.Cause} {e.CancelReason}");
        return batcher;
    }
}
