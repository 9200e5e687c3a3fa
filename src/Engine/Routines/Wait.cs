namespace Spirefold.Engine;

/// <summary>What a routine may yield besides null (the next frame), another routine or nested steps.</summary>
public abstract class Wait
{
    /// <summary>Ends with this frame; begun at the end of a frame, with the next one.</summary>
    public static Wait EndOfFrame { get; } = new EndOfFrameWait();

    /// <summary>Game time; ends in the next frame at the earliest.</summary>
    public static Wait Seconds(float seconds) => new TimedWait(seconds, isReal: false);

    public static Wait RealSeconds(float seconds) => new TimedWait(seconds, isReal: true);

    /// <summary>Asked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition);

    /// <summary>Asked once a frame while a routine waits. Several routines may wait for one object.</summary>
    protected internal abstract bool IsOver(Routine routine);

    protected internal virtual void Begin(Routine routine) { }
}

/// <summary>A wait that game code defines; it may be yielded again after it ended.</summary>
public abstract class CustomWait : Wait
{
    public abstract bool KeepWaiting { get; }

    protected internal sealed override bool IsOver(Routine routine) => !KeepWaiting;
}

/// <summary>Work that the engine does over some frames. <see cref="Completed"/> is raised on the main thread.</summary>
public abstract class AsyncOperation : Wait
{
    private Action? completed;

    /// <summary>Raised at once for a handler that comes after the end.</summary>
    public event Action Completed
    {
        add
        {
            if (IsDone)
            {
                value();
            }
            else
            {
                completed += value;
            }
        }
        remove => completed -= value;
    }

    public bool IsDone { get; private set; }

    /// <summary>0..1.</summary>
    public virtual float Progress => IsDone ? 1 : 0;

    protected internal sealed override bool IsOver(Routine routine) => IsDone;

    protected void Complete()
    {
        IsDone = true;
        var handlers = completed;
        completed = null;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception exception)
            {
                EngineConsole.Exception(exception, handler.Target);
            }
        }
    }
}

internal sealed class ConditionWait(Func<bool> condition) : CustomWait
{
    public override bool KeepWaiting => !condition();
}

internal sealed class EndOfFrameWait : Wait
{
    protected internal override void Begin(Routine routine) => routine.Deadline = RoutineScheduler.FrameEnds + 1;

    // The end of the frame has a step of its own.
    protected internal override bool IsOver(Routine routine) => false;
}

// The deadline lies in the routine, so that a wait object kept in a field restarts its time whenever it is yielded.
internal sealed class TimedWait(float seconds, bool isReal) : Wait
{
    protected internal override void Begin(Routine routine) => routine.Deadline = Now + seconds;

    protected internal override bool IsOver(Routine routine) => Now >= routine.Deadline;

    private double Now => isReal ? Clock.Real : Clock.Game;
}
