namespace Quarn.Core.Util;

public interface ITimerFactory
{
    /// <summary>The timer is running already.</summary>
    ITimer CreateTimerBase(TimeSpan delay, Action action);
}
