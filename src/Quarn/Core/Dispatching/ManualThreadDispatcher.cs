using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>Keeps actions until its owner calls <see cref="ProcessQueue"/>.</summary>
/// <param name="invokeOnThisThread">Whether actions from the constructing thread run at once instead.</param>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class ManualThreadDispatcher(bool invokeOnThisThread, ITimerFactory? timerFactory = null, IHeartBeatFactory? heartBeatFactory = null)
    : PortableThreadDispatcher(timerFactory, heartBeatFactory)
{
    private readonly Lock lockObj = new();
    private readonly Queue<Action> queuedActions = [];
    private readonly Thread? thread = invokeOnThisThread ? Thread.CurrentThread : null;

    public bool HasQueuedActions => queuedActions.Count > 0;

    public override void Invoke(Action action)
    {
        if (!Preconditions.False(IsDisposed, "disposed"))
        {
            return;
        }

        if (thread == Thread.CurrentThread)
        {
            RunGuarded<ManualThreadDispatcher>(action);
            return;
        }

        lock (lockObj)
        {
            queuedActions.Enqueue(action);
        }
    }

    /// <summary>Runs queued actions on the calling thread until none is left, also those that they queue.</summary>
    public void ProcessQueue()
    {
        if (!Preconditions.False(IsDisposed, "disposed"))
        {
            return;
        }

        while (TryTake() is { } action)
        {
            RunGuarded<ManualThreadDispatcher>(action);
        }
    }

    private Action? TryTake()
    {
        lock (lockObj)
        {
            return queuedActions.TryDequeue(out var action) ? action : null;
        }
    }
}
