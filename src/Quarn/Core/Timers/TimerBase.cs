/*
 * Keeps a timer's action and disposed state, while subclasses supply the clock through StartTimer.
 * This constructor starts nothing, so a subclass does that in its own.
 */
using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

public abstract class TimerBase(Action action) : DisposableBase, ITimer
{
    private bool disposed;

    protected Action TimerAction { get; } = action;

    /// <summary>False, with a log line, after disposal.</summary>
    protected bool IsUsable => Preconditions.False(disposed, "disposed");

    public virtual void Cancel() => _ = IsUsable;

    public virtual void RestartWithTime(TimeSpan newTime)
    {
        if (IsUsable)
        {
            Cancel();
            StartTimer(newTime);
        }
    }

    public void RestartWithTime(float newTime) => RestartWithTime(TimeSpan.FromSeconds(newTime));

    protected abstract void StartTimer(TimeSpan newDelay);

    protected override void Dispose(bool disposing)
    {
        if (disposing && !disposed)
        {
            // Cancel comes before the flag is set, because it checks IsUsable and would otherwise
            // report a disposed timer.
            Cancel();
        }

        disposed = true;
    }
}
