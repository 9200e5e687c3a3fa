namespace Quarn.Core.Util;

/// <summary>Runs its action on a pool thread.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class ThreadedTimer : TimerBase
{
    private Timer? timer;

    public ThreadedTimer(TimeSpan delay, Action action)
        : base(action) => StartTimer(delay);

    public override void Cancel()
    {
        base.Cancel();
        timer?.Dispose();
    }

    protected override void StartTimer(TimeSpan newDelay)
    {
        // This constructor makes the timer hold itself: it also fires when nobody keeps it.
        timer = new Timer(_ => ThreadDispatcherBase.RunGuarded<SingleThreadDispatcher>(TimerAction));
        timer.Change(newDelay, Timeout.InfiniteTimeSpan);
    }
}
