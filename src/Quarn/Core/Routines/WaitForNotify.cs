using Quarn.Core.Util;

namespace Quarn.Core.CustomCoroutines;

/// <summary>Waits until somebody calls <see cref="Notify"/>, and calls back each time that happens.</summary>
public class WaitForNotify : ICoroutineWait
{
    private bool notified;

    private event Action? Notified;

    public void Notify()
    {
        notified = true;
        Notified?.Invoke();
    }

    public virtual bool IsDone() => notified;

    public virtual void Cancel()
    {
    }

    public virtual void NotifyWhenDone(Action callback, ThreadDispatcherBase threadDispatcher) => Notified += callback;
}
