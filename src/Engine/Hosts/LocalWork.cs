namespace Spirefold.Engine;

/// <summary>
/// Work of this machine on other threads, such as reading a file. It takes real time, of which a headless host's clock knows nothing,
/// so that one waits for it before each frame. Whatever waits for the world outside does not belong here.
/// </summary>
public static class LocalWork
{
    // Who needs longer is stuck, or waits for the main thread.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private static readonly List<Task> UnderWay = [];

    /// <summary>Runs it on a worker thread. What follows it on the main thread is posted before the next frame of a headless host.</summary>
    public static Task<T> Run<T>(Func<Task<T>> work)
    {
        var result = new TaskCompletionSource<T>();
        Track(Task.Run(async () =>
        {
            try
            {
                result.SetResult(await work().ConfigureAwait(false));
            }
            catch (Exception exception)
            {
                result.SetException(exception);
            }
        }));
        return result.Task;
    }

    /// <inheritdoc cref="Run{T}(Func{Task{T}})"/>
    public static Task<T> Run<T>(Func<T> work) => Run(() => Task.FromResult(work()));

    /// <summary>Waits for all that is under way.</summary>
    internal static void Await()
    {
        while (Current() is { Length: > 0 } tasks)
        {
            if (!Task.WaitAll(tasks, Patience))
            {
                EngineConsole.Warning("Work on another thread takes too long: frames go on without it.");
                Forget(tasks);
            }
        }
    }

    private static void Track(Task task)
    {
        lock (UnderWay)
        {
            UnderWay.Add(task);
        }

        task.ContinueWith(static ended => Forget(ended), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
    }

    private static void Forget(params Task[] tasks)
    {
        lock (UnderWay)
        {
            UnderWay.RemoveAll(tasks.Contains);
        }
    }

    private static Task[] Current()
    {
        lock (UnderWay)
        {
            // Asked in every frame, nearly always for nothing.
            return UnderWay.Count == 0 ? [] : [.. UnderWay.Where(static t => !t.IsCompleted)];
        }
    }
}
