namespace Spirefold;

public enum ScheduleResult
{
    /// <summary>It was due, ran, and is not kept.</summary>
    Executed = 0,
    Scheduled = 1,
    ExecutedAndScheduled = 2,
}
