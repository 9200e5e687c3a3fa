namespace Spirefold;

/// <summary>Keeps its actions in the order in which they were scheduled, and runs those that are due in that order.</summary>
public abstract class UnsortedListScheduler : Scheduler
{
    private readonly List<ScheduledAction> list = [];
    private TimeSpan? minimum;

    public override ScheduleResult Schedule(ScheduledAction scheduledAction)
    {
        var now = Elapsed;
        var result = ScheduleResult.Scheduled;
        if (now >= scheduledAction.Time)
        {
            scheduledAction.Action();
            if (scheduledAction.GetNextRepeatTime(now) is not { } next)
            {
                return ScheduleResult.Executed;
            }

            scheduledAction = scheduledAction.At(next);
            result = ScheduleResult.ExecutedAndScheduled;
        }

        list.Add(scheduledAction);
        FindMinimum();
        return result;
    }

    public override CancelResult Cancel(ScheduledAction scheduledAction)
    {
        if (!list.Remove(scheduledAction))
        {
            return CancelResult.WasNotScheduled;
        }

        FindMinimum();
        return CancelResult.Cancelled;
    }

    /// <summary>An action that throws stops the pass and stays; those that ran before it are done.</summary>
    public override void Update()
    {
        var now = Elapsed;
        if (minimum is not null && now >= minimum)
        {
            RunDue(now);
        }
    }

    // Apart, so that an update with nothing to do allocates nothing.
    private void RunDue(TimeSpan now)
    {
        try
        {
            // Actions may schedule and cancel while they run.
            foreach (var due in list.FindAll(a => now >= a.Time))
            {
                if (list.Contains(due))
                {
                    due.Action();
                    Rearm(due, now);
                }
            }
        }
        finally
        {
            FindMinimum();
        }
    }

    private void Rearm(ScheduledAction done, TimeSpan now)
    {
        var index = list.IndexOf(done);
        if (index < 0)
        {
            return;
        }

        if (done.GetNextRepeatTime(now) is { } next)
        {
            list[index] = done.At(next);
        }
        else
        {
            list.RemoveAt(index);
        }
    }

    private void FindMinimum() => minimum = list.Count == 0 ? null : list.Min(static a => a.Time);
}
