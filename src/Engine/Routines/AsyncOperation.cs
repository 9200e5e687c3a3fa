namespace Spirefold.Engine;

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
        Guard.Raise(handlers);
    }
}
