using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>A timer on game time whose action runs on the main thread. It may be called from any thread.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class EngineTimer : Util.ITimer
{
    private readonly EngineThreadDispatcherScript script;
    private readonly Action action;

    // Touched on the main thread only.
    private DelayedCall? call;

    public EngineTimer(TimeSpan delay, Action action, EngineThreadDispatcherScript script)
    {
        this.script = script;
        this.action = action;
        RestartWithTime(delay);
    }

    public virtual void Cancel() => OnMainThread(() => call?.Cancel());

    public virtual void RestartWithTime(TimeSpan newTime) => OnMainThread(() =>
    {
        call?.Cancel();
        call = script.After((float)newTime.TotalSeconds, action);
    });

    public void RestartWithTime(float newTime) => RestartWithTime(TimeSpan.FromSeconds(newTime));

    private void OnMainThread(Action work)
    {
        if (!script.IsDestroyed)
        {
            script.Invoke(work);
        }
    }
}
