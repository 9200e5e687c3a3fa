/*
 * Makes timers that are already running and act on a pool thread.
 */
namespace Quarn.Core.Util;

public class ThreadedTimerFactory : ITimerFactory
{
    public ITimer CreateTimerBase(TimeSpan delay, Action action) => new ThreadedTimer(delay, action);
}
