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
}
