using Quarn.Core.Util;
using ITimer = Quarn.Core.Util.ITimer;

namespace Quarn.Core.CustomCoroutines;

/// <summary>Waits that many seconds from the moment a routine yields it.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class Wait(float timeInSeconds) : ICoroutineWait
{
    private ITimer? timer;
    private bool done;

    public virtual bool IsDone() => done;

    public virtual void Cancel() => timer?.Cancel();

    public virtual void NotifyWhenDone(Action callback, ThreadDispatcherBase threadDispatcher) =>
        timer = threadDispatcher.StartTimer(TimeSpan.FromSeconds(timeInSeconds), () =>
        {
            done = true;
            callback();
        });
}
