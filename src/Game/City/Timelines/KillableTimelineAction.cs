namespace Spirefold;

/// <summary>What a building does again and again, until it is killed.</summary>
public abstract class KillableTimelineAction(Timeline timeline, int coord) : ITimelineAction
{
    private bool killed;

    protected Timeline Timeline => timeline;

    /// <summary>The building's tile.</summary>
    protected int Coord => coord;

    public void TimelineAction()
    {
        if (!killed)
        {
            Run();
        }
    }

    /// <summary>A pending event runs out, and nothing happens.</summary>
    public virtual void Kill() => killed = true;

    public string DebugString() => $"{new TileCoordinates(coord)} {GetType().Name} {(killed ? "killed" : DebugDetails())}";

    protected abstract void Run();

    protected virtual string DebugDetails() => "";
}
