/*
 * Bridges one engine wait to a routine: the constructor starts a small engine routine on the given
 * runner, which yields the value and then calls Complete. Complete or FinishNow marks the wait
 * done and calls the stored callback. Cancel only stops the engine routine and calls nobody.
 */
using System.Collections;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.CustomCoroutines;

/// <summary>The engine's wait for one value. It begins at once.</summary>
public class YieldInstructionWrapper : ICoroutineWait
{
    private readonly YieldRunner runner;
    private readonly IEnumerator routine;
    private Action? callback;
    private bool done;

    public YieldInstructionWrapper(object? yieldInstruction, YieldRunner runner)
    {
        this.runner = runner;
        routine = YieldRunner.RunYieldInstruction(yieldInstruction, Complete);
        CoroutineStarted?.Invoke(routine);
        runner.StartRoutine(routine);
    }

    public static event Action<IEnumerator>? CoroutineStarted;

    public static event Action<IEnumerator>? CoroutineEnded;

    public virtual bool IsDone() => done;

    public virtual void Cancel()
    {
        if (runner.IsAlive())
        {
            runner.StopRoutine(routine);
        }
    }

    /// <summary>
    /// Keeps a single callback; a later call replaces it.
    /// </summary>
    public virtual void NotifyWhenDone(Action callback, ThreadDispatcherBase threadDispatcher) => this.callback = callback;

    public void FinishNow()
    {
        // Stops the engine routine first, so that Complete can't call back a second time.
        Cancel();
        done = true;
        callback?.Invoke();
    }

    private void Complete()
    {
        done = true;
        CoroutineEnded?.Invoke(routine);
        callback?.Invoke();
    }
}
