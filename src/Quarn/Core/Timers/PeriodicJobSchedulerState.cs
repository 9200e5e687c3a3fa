/*
 * Tells whether a scheduler is subscribed to its heartbeat or can be started.
 */
namespace Quarn.Core.Util;

public enum PeriodicJobSchedulerState
{
    Stopped = 0,
    Running = 1,
}
