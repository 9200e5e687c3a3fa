namespace Spirefold.Engine;

internal sealed class EndOfFrameWait : Wait
{
    protected internal override void Begin(Routine routine) => routine.Deadline = RoutineScheduler.FrameEnds + 1;

    // The end of the frame has a step of its own.
    protected internal override bool IsOver(Routine routine) => false;
}
