namespace Spirefold.Engine;

// The deadline lies in the routine, so that a wait object kept in a field restarts its time whenever it is yielded.
internal sealed class TimedWait(float seconds, bool isReal) : Wait
{
    protected internal override void Begin(Routine routine) => routine.Deadline = Now + seconds;

    protected internal override bool IsOver(Routine routine) => Now >= routine.Deadline;

    private double Now => isReal ? Clock.Real : Clock.Game;
}
