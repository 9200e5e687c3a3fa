using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>Runs what other threads have queued, once a frame. What comes meanwhile runs in the next frame.</summary>
public class EngineThreadDispatcherScript : Component
{
    private readonly Lock lockObj = new();
    private Queue<Action> writeQueue = [];
    private Queue<Action> readQueue = [];

    internal event Action? Destroyed;

    public ManualHeartBeat? HeartBeat { get; set; }

    public void Invoke(Action action)
    {
        if (MainThread.IsCurrent)
        {
            ThreadDispatcherBase.RunGuarded<EngineThreadDispatcher>(action);
            return;
        }

        lock (lockObj)
        {
            writeQueue.Enqueue(action);
        }
    }

    public EngineTimer StartTimer(TimeSpan delay, Action action) => new(delay, action, this);

    protected override void OnUpdate()
    {
        lock (lockObj)
        {
            (writeQueue, readQueue) = (readQueue, writeQueue);
        }

        while (readQueue.TryDequeue(out var action))
        {
            ThreadDispatcherBase.RunGuarded<EngineThreadDispatcher>(action);
        }

        HeartBeat?.Pump();
    }

    protected override void OnDestroy() => Destroyed?.Invoke();
}
