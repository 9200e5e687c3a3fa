namespace Quarn.Core.Util;

/// <summary>Raises an event at a fixed interval while it runs.</summary>
public abstract class PeriodicJobSchedulerBase : DisposableBase
{
    public abstract event EventHandler<PeriodicJobSchedulerUpdateEventArgs>? OnUpdate;

    public abstract TimeSpan Interval { get; set; }

    public abstract PeriodicJobSchedulerState State { get; }

    /// <summary>The first event comes after the initial delay, or on the next beat. False when it was running.</summary>
    public abstract bool Start(TimeSpan? initialDelay = null);

    /// <summary>False when it was not running.</summary>
    public abstract bool Stop();
}
