namespace Spirefold.Engine;

/// <summary>Resumes routines whose wait is over, and makes the delayed calls that are due.</summary>
internal static class RoutineScheduler
{
    private static readonly List<Routine> Routines = [];
    private static readonly List<DelayedCall> Calls = [];

    /// <summary>Ends of frames so far; the one in progress counts.</summary>
    public static long FrameEnds { get; private set; }

    public static void Begin(Routine routine)
    {
        routine.Begin();
        if (routine.IsRunning)
        {
            Routines.Add(routine);
        }
    }

    public static void Add(DelayedCall call) => Calls.Add(call);

    /// <summary>Those that waited ended with their components.</summary>
    public static void Clear()
    {
        Routines.Clear();
        Calls.Clear();
    }

    /// <summary>Routines started meanwhile have run their first step already, and wait for the next frame.</summary>
    public static void RunFrame()
    {
        var calls = Calls.Count;
        for (var i = 0; i < calls; i++)
        {
            Calls[i].RunIfDue();
        }

        Calls.RemoveAll(static c => !c.IsPending);
        ResumeDue();
        Routines.RemoveAll(static r => !r.IsRunning);
    }

    public static void RunEndOfFrame()
    {
        FrameEnds++;
        var routines = Routines.Count;
        for (var i = 0; i < routines; i++)
        {
            if (Routines[i] is { IsRunning: true, Waiting: EndOfFrameWait } routine && routine.Deadline <= FrameEnds)
            {
                routine.Resume();
            }
        }
    }

    private static void ResumeDue()
    {
        var routines = Routines.Count;
        for (var i = 0; i < routines; i++)
        {
            var routine = Routines[i];
            try
            {
                if (routine.IsRunning && routine.IsDue())
                {
                    routine.Resume();
                }
            }
            catch (Exception exception)
            {
                routine.Fail(exception);
            }
        }
    }
}
