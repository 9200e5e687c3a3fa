/*
 * Makes heartbeats that are already beating through the given dispatcher.
 */
namespace Quarn.Core.Util;

public class TimerHeartBeatFactory : IHeartBeatFactory
{
    public IHeartBeat CreateTimerHeartBeat(ThreadDispatcherBase threadDispatcher, TimeSpan delay) => new TimerHeartBeat(threadDispatcher, delay);
}
