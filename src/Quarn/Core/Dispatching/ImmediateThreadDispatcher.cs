using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>Runs every action at once on the calling thread.</summary>
public class ImmediateThreadDispatcher(ITimerFactory? timerFactory = null, IHeartBeatFactory? heartBeatFactory = null)
    : PortableThreadDispatcher(timerFactory, heartBeatFactory)
{
    public override void Invoke(Action action)
    {
        if (Preconditions.False(IsDisposed, "disposed"))
        {
            RunGuarded<ImmediateThreadDispatcher>(action);
        }
    }

    /// <summary>The action runs on the timer's thread, also when this dispatcher has gone by then.</summary>
    public override ITimer? StartTimer(TimeSpan delay, Action action) =>
        Preconditions.False(IsDisposed, "disposed") ? TimerFactory.CreateTimerBase(delay, action) : null;
}
