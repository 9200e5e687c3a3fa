namespace Spirefold.Engine;

/// <summary>A wait that game code defines; it may be yielded again after it ended.</summary>
public abstract class CustomWait : Wait
{
    public abstract bool KeepWaiting { get; }

    protected internal sealed override bool IsOver(Routine routine) => !KeepWaiting;
}
