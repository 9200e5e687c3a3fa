using System.Collections;
using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.Tasks;

/// <summary>Tasks that wait for engine routines, and routines that wait for tasks. For the main thread.</summary>
public static class EngineTaskUtil
{
    private const int MaxEngineCoroutines = 256;

    private static readonly Lock engineCoroutinesLock = new();

    // Each running routine with what tells its waiter that it will not end by itself.
    private static readonly Dictionary<IEnumerator, Action> engineCoroutines = [];

    public static IEngineTaskRunner Runner => EngineTaskRunnerComponent.GetOrCreateInstance();

    /// <summary>Runs the routine; the task ends with it, fails with the exception of a step, or is canceled at once by the token.</summary>
    public static Task RunEngineCoroutine(IEnumerator coroutine, CancellationToken cancellationToken = default)
    {
        var runner = Runner;
        var source = new TaskCompletionSource<bool>();
        CancellationTokenRegistration registration = default;
        IEnumerator routine = null!;
        routine = EngineCoroutineRunner(coroutine, End, cancellationToken);
        if (!AddEngineCoroutine(routine, () => source.TrySetCanceled()))
        {
            return Task.FromException(new InvalidOperationException("Too many Engine coroutines are created."));
        }

        registration = cancellationToken.Register(() =>
        {
            RemoveEngineCoroutine(routine);
            source.TrySetCanceled();
        });
        runner.RunCoroutine(routine);
        return source.Task;

        void End(Exception? e)
        {
            registration.Unregister();
            RemoveEngineCoroutine(routine);
            _ = e is null ? source.TrySetResult(true) : source.TrySetException(e);
        }
    }

    /// <summary>Steps the routine until it ends, throws or the token is canceled, and then calls back once, with the exception if there is one.</summary>
    public static IEnumerator EngineCoroutineRunner(IEnumerator coroutine, Action<Exception?> callback, CancellationToken token)
    {
        while (!token.IsCancellationRequested)
        {
            try
            {
                if (!coroutine.MoveNext())
                {
                    break;
                }
            }
            catch (Exception e)
            {
                callback(e);
                yield break;
            }

            yield return coroutine.Current;
        }

        callback(null);
    }

    /// <summary>Starts a routine that ends with the task or after the timeout; how the task ended is for others to read. Null when too many run.</summary>
    public static Routine? ToEngineCoroutine(Task task, TimeSpan? timeout = null) =>
        ToEngineCoroutineInternal(task, timeout) is { } routine ? Runner.RunCoroutine(routine) : null;

    /// <summary>The same routine, not started.</summary>
    public static IEnumerator? ToEngineCoroutineInternal(Task task, TimeSpan? timeout = null)
    {
        IEnumerator routine = null!;
        routine = WaitFor(task, () => RemoveEngineCoroutine(routine), timeout);
        return AddEngineCoroutine(routine, static () => { }) ? routine : null;
    }

    /// <summary>Steps every running routine once, beside the engine's own steps.</summary>
    public static void PumpEngineCoroutines()
    {
        foreach (var routine in Running())
        {
            routine.MoveNext();
        }
    }

    /// <summary>Ends all routines; tasks that wait for them are canceled.</summary>
    public static void Cleanup()
    {
        EngineTaskRunnerComponent.Cleanup();
        CancelAll();
    }

    internal static void CancelAll()
    {
        Action[] cancels;
        lock (engineCoroutinesLock)
        {
            cancels = [.. engineCoroutines.Values];
            engineCoroutines.Clear();
        }

        foreach (var cancel in cancels)
        {
            cancel();
        }
    }

    private static IEnumerator WaitFor(Task task, Action onComplete, TimeSpan? timeout)
    {
        var start = TimeUtil.CurrentDateTime();
        while (!task.IsCompleted && !(TimeUtil.CurrentDateTime() - start > timeout))
        {
            yield return null;
        }

        onComplete();
    }

    private static IEnumerator[] Running()
    {
        lock (engineCoroutinesLock)
        {
            return [.. engineCoroutines.Keys];
        }
    }

    private static bool AddEngineCoroutine(IEnumerator routine, Action cancel)
    {
        lock (engineCoroutinesLock)
        {
            var count = engineCoroutines.Count;
            return Preconditions.False(count >= MaxEngineCoroutines, "Too many Engine coroutines are created {0}", count)
                && engineCoroutines.TryAdd(routine, cancel);
        }
    }

    private static void RemoveEngineCoroutine(IEnumerator routine)
    {
        lock (engineCoroutinesLock)
        {
            engineCoroutines.Remove(routine);
        }
    }
}
