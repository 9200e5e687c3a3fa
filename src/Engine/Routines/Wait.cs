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
