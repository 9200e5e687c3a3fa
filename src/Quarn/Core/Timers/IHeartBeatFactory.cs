namespace Quarn.Core.Util;

public interface IHeartBeatFactory
{
    /// <summary>The heartbeat is beating already.</summary>
    IHeartBeat CreateTimerHeartBeat(ThreadDispatcherBase threadDispatcher, TimeSpan delay);
}
