using Quarn.Core.Util;

namespace Quarn.Core.CustomCoroutines;

/// <summary>What a routine may yield to wait for.</summary>
public interface ICoroutineWait
{
    bool IsDone();

    void Cancel();

    void NotifyWhenDone(Action callback, ThreadDispatcherBase threadDispatcher);
}
