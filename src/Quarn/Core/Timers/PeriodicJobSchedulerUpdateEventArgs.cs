/*
 * Carries no data; the scheduler makes a new one per event.
 */
namespace Quarn.Core.Util;

public class PeriodicJobSchedulerUpdateEventArgs : EventArgs;
