namespace Spirefold;

/// <summary>Runs actions at points of its own clock, whenever its owner calls <see cref="Update"/>.</summary>
public abstract class Scheduler
{
    /// <summary>The clock's reading.</summary>
    public abstract TimeSpan Elapsed { get; }

    /// <summary>Runs the action within the call when it is due already.</summary>
    public abstract ScheduleResult Schedule(ScheduledAction scheduledAction);

    public abstract CancelResult Cancel(ScheduledAction scheduledAction);

    public abstract void Update();
}
