/*
 * Checks delays and timeouts that run on the clock of a headless host. A test either steps that
 * clock by hand or lets host.Run drive a task to its result. The shared pending task stays
 * unfinished unless a test completes it, so the time limit decides the outcome.
 */
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Tests.Core;

public sealed class TaskTimeoutTests : IDisposable
{
    private static readonly TimeSpan soon = TimeSpan.FromMilliseconds(5);
    /// <summary>
    /// For limits that must not run out during a test.
    /// </summary>
    private static readonly TimeSpan late = TimeSpan.FromMinutes(5);

    private readonly HeadlessHost host = new();
    private readonly TaskCompletionSource<string?> pending = new();

    public void Dispose()
    {
        // Runs while the host still exists, so the order of these two calls matters.
        TaskUtil.Cleanup();
        host.Dispose();
    }

    [Fact]
    public void ADelayEndsOnTheMainThread()
    {
        var onMainThread = false;
        host.Run(() => TaskUtil.Delay(soon).Callback(_ => onMainThread = MainThread.IsCurrent));
        Assert.True(onMainThread);
    }

    [Fact]
    public void TimeIsThatOfTheHost()
    {
        var delay = TaskUtil.Delay(TimeSpan.FromMinutes(2));
        var timeout = pending.Task.Timeout(TimeSpan.FromMinutes(2));
        // 119 seconds fall one short of the two minutes, and the next step reaches 121. A delay
        // then ends in success, a timeout in cancellation.
        host.StepSeconds(119);
        Assert.False(delay.IsCompleted || timeout.IsCompleted);
        host.StepSeconds(2);
        Assert.True(delay.IsCompletedSuccessfully && timeout.IsCanceled);
    }

    [Fact]
    public void ADelayEndsAlsoWhenItsDispatcherHasGone()
    {
        var dispatcher = new DisposedByInvoke();
        host.Run(() => TaskUtil.Delay(soon, dispatcher));
        // The dispatcher disposed itself during the first delay without running the action, yet
        // that delay ended. This one must end without calling Invoke at all, so the count stays at
        // 1.
        host.Run(() => TaskUtil.Delay(soon, dispatcher));
        Assert.Equal(1, dispatcher.Calls);
    }

    [Fact]
    public void ATaskRacesItsTimeout()
    {
        var ended = Task.FromResult<string?>("a");
        // A finished task wins even against a zero limit and comes back as the same instance.
        Assert.Same(ended, host.Run(() => ended.Timeout(TimeSpan.Zero)));
        Assert.True(host.Run(() => pending.Task.Timeout(soon).Callback(race => race.IsCanceled)));
    }

    [Fact]
    public void ACallbackLearnsWhetherTheTimeWasUp()
    {
        var calls = new List<string>();
        using var force = new CancellationTokenSource();
        var forced = pending.Task.CallbackWithTimeout((task, timedOut) => calls.Add($"{task.IsCompleted} {timedOut}"), late, forceTimeout: force.Token);
        var inTime = pending.Task.CallbackWithTimeout((task, timedOut) => calls.Add($"{task.IsCompleted} {timedOut}"), late);
        // Zero means no limit here, unlike in WithTimeoutStruct below, where it gives up at once.
        var endless = pending.Task.CallbackWithTimeout((task, timedOut) => calls.Add($"{task.IsCompleted} {timedOut}"), TimeSpan.Zero);

        // The token acts as if the time were up: the callback runs at once with an unfinished
        // task, and the returned task is cancelled.
        force.Cancel();
        Assert.Equal(["False True"], calls);
        Assert.True(forced.IsCanceled);

        pending.SetException(new InvalidOperationException("why"));
        // The forced callback has had its one call and gets no second when the task ends; the
        // other two learn that it ended in time.
        Assert.Equal(["False True", "True False", "True False"], calls);
        Assert.Equal("why", inTime.Exception!.InnerException!.Message);
        // With a limit, the returned task passes the failure on; without one it succeeds although
        // the pending task failed.
        Assert.True(endless.IsCompletedSuccessfully);
    }

    [Fact]
    public void AValueThatComesTooLateIsNone()
    {
        using var work = new CancellationTokenSource();
        Assert.True(host.Run(() => pending.Task.WithTimeout(soon, work)).IsEmpty);
        // Running out of time also cancels the source handed in, which lets the work itself stop.
        Assert.True(work.IsCancellationRequested);
        Assert.Null(host.Run(() => new TaskCompletionSource<int>().Task.WithTimeoutStruct(TimeSpan.Zero)));
        Assert.Equal(5, host.Run(() => Task.FromResult(5).WithTimeoutStruct(late)));
        Assert.StartsWith(
            "wrong timeout: -00:00:01",
            Assert.Throws<ArgumentOutOfRangeException>(() => host.Run(() => pending.Task.WithTimeout(TimeSpan.FromSeconds(-1)))).Message);
    }

    /// <summary>
    /// Drops the action and disposes itself, like a dispatcher that goes away just as a delay wants
    /// to end on it. It offers no timer either.
    /// </summary>
    private sealed class DisposedByInvoke : ThreadDispatcherBase
    {
        public int Calls { get; private set; }

        public override void Invoke(Action action)
        {
            Calls++;
            Dispose();
        }

        public override Quarn.Core.Util.ITimer? StartTimer(TimeSpan delay, Action action) => null;

        public override IHeartBeat? GenerateHeartBeat() => null;

        protected override void Dispose(bool disposing) => IsDisposed = true;
    }
}
