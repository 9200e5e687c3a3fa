namespace Spirefold.Engine;

/// <summary>Resumes routines whose wait is over, and makes the delayed calls that are due.</summary>
internal static class RoutineScheduler
{
    private static readonly List<Routine> Routines = [];
    private static readonly List<DelayedCall> Calls = [];

    public static void Begin(Routine routine)
    {
        routine.Begin();
        if (routine.IsRunning)
        {
            Routines.Add(routine);
        }
    }

    public static void Add(DelayedCall call) => Calls.Add(call);

    /// <summary>Routines started meanwhile have run their first step already, and wait for the next frame.</summary>
    public static void RunFrame()
    {
        var calls = Calls.Count;
        for (var i = 0; i < calls; i++)
        {
            Calls[i].RunIfDue();
        }

        Calls.RemoveAll(static c => !c.IsPending);

        var routines = Routines.Count;
        for (var i = 0; i < routines; i++)
        {
            var routine = Routines[i];
            if (routine.IsRunning && routine.WaitingFor is null && routine.WaitingSince < Clock.Frame
                && (routine.Waiting is null || HasEnded(routine, routine.Waiting)))
            {
                routine.Resume();
            }
        }

        Routines.RemoveAll(static r => !r.IsRunning);
    }

    /// <summary>Waits for the end of the frame that begin in here end with the next frame.</summary>
    public static void RunEndOfFrame()
    {
        var routines = Routines.Count;
        for (var i = 0; i < routines; i++)
        {
            if (Routines[i] is { IsRunning: true, Waiting: EndOfFrameWait } routine)
            {
                routine.Resume();
            }
        }
    }

    private static bool HasEnded(Routine routine, Wait wait)
    {
        try
        {
            return wait.IsOver(routine);
        }
        catch (Exception exception)
        {
            EngineConsole.Exception(exception, null);
            routine.Stop();
            return false;
        }
    }
}
