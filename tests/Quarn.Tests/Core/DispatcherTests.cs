/*
 * Checks the dispatchers, which decide on what thread and when an action runs, and the timers and
 * periodic jobs built around them. The engine dispatcher runs actions from other threads when the
 * host steps a frame; the single-thread one has a bounded queue; the manual one waits for
 * ProcessQueue. Time comes from stepped frames, an overridden clock or, for threaded timers, real
 * waiting. OnOtherThread joins its thread, so its action has finished when it returns.
 */
using Quarn.Core.EngineUtil;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Tests.Core;

public sealed class DispatcherTests
{
    [Fact]
    public void TheMainThreadRunsWhatOtherThreadsSendInTheirOrder()
    {
        using var host = new HeadlessHost();
        using var dispatcher = new EngineThreadDispatcher();
        // Each thread has its own list because order is checked within one thread's actions, not
        // between threads.
        var received = Enumerable.Range(0, 4).Select(_ => new List<int>()).ToArray();
        var threads = received.Select(list => new Thread(() =>
        {
            for (var i = 0; i < 1000; i++)
            {
                // The copy is needed: the lambdas run after the loop has ended and would otherwise
                // all see the shared i, by then 1000.
                var number = i;
                dispatcher.Invoke(() => list.Add(number));
            }
        })).ToList();

        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        Assert.All(received, Assert.Empty);
        host.Step();

        Assert.All(received, list => Assert.Equal(Enumerable.Range(0, 1000), list));
    }

    [Fact]
    public void AFrameRunsItsQueueThenBeatsOnce()
    {
        using var host = new HeadlessHost();
        var dispatcher = new EngineThreadDispatcher();
        var calls = new List<string>();
        dispatcher.GenerateHeartBeat()!.HeartBeat += () => calls.Add("beat");

        OnOtherThread(() =>
        {
            // An action that throws must not keep the ones queued behind it from running.
            dispatcher.Invoke(() => throw new InvalidOperationException());
            // This action is queued from another thread while the frame's queue is already
            // running, so it waits for the next frame and comes after the first beat.
            dispatcher.Invoke(() => OnOtherThread(() => dispatcher.Invoke(() => calls.Add("later"))));
            dispatcher.Invoke(() => calls.Add("queued"));
        });
        // On the main thread Invoke runs the action directly, ahead of those already queued.
        dispatcher.Invoke(() => calls.Add("at once"));
        host.Step(2);
        Assert.Equal(["at once", "queued", "beat", "later", "beat"], calls);

        using var failures = new FailedChecks();
        dispatcher.Dispose();
        dispatcher.Invoke(() => calls.Add("refused"));
        Assert.Null(dispatcher.StartTimer(TimeSpan.Zero, () => { }));
        // Both calls after Dispose are refused with a failed check, and the list keeps its five
        // entries.
        Assert.Equal((2, 5), (failures.Count, calls.Count));
    }

    [Fact]
    public void EngineTimersRunOnGameTime()
    {
        using var host = new HeadlessHost { FrameSeconds = 0.1 };
        using var dispatcher = new EngineThreadDispatcher();
        var fired = 0;
        var timer = dispatcher.StartTimer(TimeSpan.FromSeconds(1), () => fired++)!;

        host.Step(5);
        // The restart comes after 0.5 seconds and counts from zero again: nine more frames make
        // 0.9 seconds, two further ones 1.1, and the timer fires once.
        timer.RestartWithTime(TimeSpan.FromSeconds(1));
        host.Step(9);
        Assert.Equal(0, fired);
        host.Step(2);
        Assert.Equal(1, fired);

        timer.RestartWithTime(TimeSpan.FromSeconds(1));
        OnOtherThread(timer.Cancel);
        host.Step(20);
        Assert.Equal(1, fired);
    }

    [Fact]
    public void ASingleThreadDispatcherRunsAcceptedActionsInOrder()
    {
        var dispatcher = new SingleThreadDispatcher(3);
        var calls = new List<string>();
        using var gate = new ManualResetEventSlim();

        // Blocks the worker so that the queue fills up. This action counts towards the limit of
        // three too, so "dropped" is the fourth and is discarded.
        dispatcher.Invoke(gate.Wait);
        dispatcher.Invoke(() =>
        {
            // Called on the dispatcher's own thread, this runs at once, before "third", which was
            // queued earlier.
            dispatcher.Invoke(() => calls.Add("inner"));
            // Waiting from inside an action must return though that action is still running;
            // otherwise the thread would wait for itself.
            dispatcher.WaitToFinish();
            calls.Add("outer");
        });
        dispatcher.Invoke(() => calls.Add("third"));
        dispatcher.Invoke(() => calls.Add("dropped"));
        gate.Set();
        // Dispose returns only after the accepted actions have run, so the list can be read right
        // away.
        dispatcher.Dispose();

        Assert.Equal(["inner", "outer", "third"], calls);
        dispatcher.Invoke(() => calls.Add("refused"));
        Assert.Equal((3, 0), (calls.Count, dispatcher.Count));
    }

    [Fact]
    public void AManualDispatcherRunsWhatItsActionsQueue()
    {
        // With false even a call from the owning thread is queued, so nothing runs before
        // ProcessQueue, which also takes what its actions add.
        var dispatcher = new ManualThreadDispatcher(invokeOnThisThread: false);
        var calls = 0;
        dispatcher.Invoke(() => dispatcher.Invoke(() => calls++));
        Assert.Equal(0, calls);
        dispatcher.ProcessQueue();
        Assert.Equal((1, false), (calls, dispatcher.HasQueuedActions));
    }

    [Fact]
    public void ATimerThatNobodyHoldsFiresAndCanRunAgain()
    {
        using var fired = new SemaphoreSlim(0);
        // Started in a separate method so that no local variable here keeps the timer reachable
        // during the collection.
        StartUnheld(fired);
        GC.Collect();
        Assert.True(fired.Wait(5000));

        // The minute can't elapse within the five-second waits below, so each release comes from a
        // restart.
        var timer = new ThreadedTimer(TimeSpan.FromMinutes(1), () => fired.Release());
        timer.RestartWithTime(0.001f);
        Assert.True(fired.Wait(5000));
        timer.RestartWithTime(0.001f);
        Assert.True(fired.Wait(5000));

        timer.Dispose();
        using var failures = new FailedChecks();
        timer.RestartWithTime(0);
        Assert.False(fired.Wait(20));
        Assert.Single(failures);
    }

    [Fact]
    public void APeriodicJobRunsOnTheFirstBeatAfterItsInterval()
    {
        var heartBeat = new ManualHeartBeat();
        using var scheduler = new PeriodicJobScheduler(heartBeat, new PeriodicJobSchedulerSettings.Builder().Build()!);
        var runs = new List<int>();
        var second = 0;
        scheduler.OnUpdate += (_, _) => runs.Add(second);
        try
        {
            Assert.True(BeatAt(0) && scheduler.Start(TimeSpan.FromSeconds(10)) && !scheduler.Start());
            // The first run comes on the first beat past 10 seconds, at 11. Later runs need 60
            // seconds since the previous actual run: 70 is 59 after 11, 75 runs, 134 is 59 after
            // 75, and 135 runs.
            Assert.True(BeatAt(9) && BeatAt(11) && BeatAt(70) && BeatAt(75) && BeatAt(134) && BeatAt(135));
            Assert.Equal([11, 75, 135], runs);
        }
        finally
        {
            // The clock override is static and would otherwise leak into other tests.
            TimeUtil.OverrideDateTimeUtc = null;
        }

        // Returns true so that beats can be chained in one assertion, in order.
        bool BeatAt(int time)
        {
            second = time;
            TimeUtil.OverrideDateTimeUtc = TimeUtil.Epoch.AddSeconds(time);
            heartBeat.Pump();
            return true;
        }
    }

    private static void StartUnheld(SemaphoreSlim fired) =>
        new ImmediateThreadDispatcher().StartTimer(TimeSpan.FromMilliseconds(50), () => fired.Release());

    private static void OnOtherThread(Action action)
    {
        var thread = new Thread(() => action());
        thread.Start();
        thread.Join();
    }
}
