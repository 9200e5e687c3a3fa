namespace Spirefold.Engine;

/// <summary>A call that a component has asked for later.</summary>
public sealed class DelayedCall
{
    private readonly Component owner;
    private readonly Action action;
    private readonly float? interval;
    private readonly long madeInFrame = Clock.Frame;
    private double due;

    internal DelayedCall(Component owner, float delay, float? interval, Action action)
    {
        this.owner = owner;
        this.interval = interval;
        this.action = action;
        due = Clock.Game + delay;
    }

    public bool IsPending { get; private set; } = true;

    public void Cancel()
    {
        IsPending = false;
        owner.Forget(this);
    }

    internal void RunIfDue()
    {
        if (!IsPending || owner.IsDestroyed || Clock.Game < due || Clock.Frame == madeInFrame)
        {
            return;
        }

        if (interval is { } seconds)
        {
            due = Math.Max(due + seconds, Clock.Game);
        }
        else
        {
            Cancel();
        }

        try
        {
            action();
        }
        catch (Exception exception)
        {
            EngineConsole.Exception(exception, owner);
        }
    }
}
