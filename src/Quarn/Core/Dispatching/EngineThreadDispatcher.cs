using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>Runs actions on the main thread: at once when called there, otherwise in the next frame, in the order in which they came.</summary>
/// <remarks>Made on the main thread. Its scene object stays when another scene is loaded.</remarks>
public class EngineThreadDispatcher : ThreadDispatcherBase
{
    private readonly ManualHeartBeat heartBeat = new();

    public EngineThreadDispatcher()
    {
        Script = HiddenObject.Make<EngineThreadDispatcherScript>("Engine Thread Dispatcher");
        Script.HeartBeat = heartBeat;
        Script.Destroyed += () => IsDisposed = true;
    }

    public EngineThreadDispatcherScript Script { get; }

    public override void Invoke(Action action)
    {
        if (Preconditions.False(IsDisposed, "disposed"))
        {
            Script.Invoke(action);
        }
    }

    /// <summary>Runs on game time.</summary>
    public override Util.ITimer? StartTimer(TimeSpan delay, Action action) =>
        Preconditions.False(IsDisposed, "disposed") ? Script.StartTimer(delay, action) : null;

    /// <summary>The same one on every call; it beats once a frame, after the queued actions.</summary>
    public override IHeartBeat? GenerateHeartBeat() => Preconditions.False(IsDisposed, "disposed") ? heartBeat : null;

    protected override void Dispose(bool disposing)
    {
        if (IsDisposed)
        {
            return;
        }

        IsDisposed = true;
        if (disposing)
        {
            Script.SceneObject.DestroyNow();
        }
    }
}
