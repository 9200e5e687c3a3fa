using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>A timer for simulated time.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class MockTimer : TimerBase
{
    private static readonly TimeSpan TimerDisposed = Timeout.InfiniteTimeSpan;

    private TimeSpan delay = TimerDisposed;
    private TimeSpan elapsedTime;

    public MockTimer(TimeSpan delay, Action action)
        : base(action)
    {
        if (Preconditions.NotNull(action, "action"))
        {
            StartTimer(delay);
        }
    }

    public override void Cancel() => delay = TimerDisposed;

    /// <summary>Runs the action once the delay has passed, and again on every later call until the timer is cancelled or restarted.</summary>
    public void FakeUpdateDelay(TimeSpan elapsedTime)
    {
        if (!IsUsable || !Preconditions.False(delay == TimerDisposed, "timerStopped"))
        {
            return;
        }

        this.elapsedTime += elapsedTime;
        if (this.elapsedTime > delay)
        {
            TimerAction();
        }
    }

    protected override void StartTimer(TimeSpan newDelay)
    {
        delay = newDelay;
        elapsedTime = TimeSpan.Zero;
    }
}
