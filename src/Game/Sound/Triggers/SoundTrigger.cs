using Spirefold.Engine;

namespace Spirefold;

/// <summary>Does something to the sounds when its object appears, goes or ends. When the whole game ends, it keeps quiet.</summary>
public abstract class SoundTrigger : Component
{
    private bool gameIsShuttingDown;

    protected sealed override void OnQuit() => gameIsShuttingDown = true;

    protected sealed override void OnDisable()
    {
        if (!gameIsShuttingDown)
        {
            CancelDelayedCalls();
            OnHidden();
        }
    }

    protected sealed override void OnDestroy()
    {
        if (!gameIsShuttingDown)
        {
            OnGone();
        }
    }

    protected virtual void OnHidden() { }

    protected virtual void OnGone() { }
}
