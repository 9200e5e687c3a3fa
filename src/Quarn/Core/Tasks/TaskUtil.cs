using Quarn.Core.EngineUtil;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.Tasks;

public static partial class TaskUtil
{
    private static readonly Lock threadDispatcherLock = new();
    private static readonly PerHost<ThreadDispatcherBase?> cachedThreadDispatcher = new();

    public static Task Delay(TimeSpan delay, ThreadDispatcherBase? threadDispatcher = null) =>
        Delay(delay, CancellationToken.None, threadDispatcher);

    /// <summary>Ends on the dispatcher's thread, which is the main one when none is given. The time is that of the host or, without one, the system's.</summary>
    public static Task Delay(TimeSpan delay, CancellationToken cancellationToken, ThreadDispatcherBase? threadDispatcher = null)
    {
        var dispatcher = ChooseDispatcher(threadDispatcher);
        var source = new TaskCompletionSource<bool>();
        var elapsed = Host.IsPlaying ? MainThread.Delay(delay, cancellationToken) : Task.Delay(delay, cancellationToken);
        elapsed.Callback(ended =>
        {
            if (!dispatcher.IsDisposed)
            {
                dispatcher.Invoke(() => End(source, ended));
            }

            // One that was disposed meanwhile has dropped the action.
            if (dispatcher.IsDisposed)
            {
                End(source, ended);
            }
        });
        return source.Task;
    }

    /// <summary>Runs work that needs nothing but this machine on a worker thread. A headless host's frames wait for it.</summary>
    public static Task<T> RunOnWorker<T>(Func<Task<T>> work) => LocalWork.Run(work);

    /// <inheritdoc cref="RunOnWorker{T}"/>
    public static Task RunOnWorker(Action work) => LocalWork.Run(() =>
    {
        work();
        return Task.FromResult(true);
    });

    public static Task<Task> WhenAny(params Task[] tasks) => Task.WhenAny(tasks);

    public static Task<Task> WhenAny(IEnumerable<Task> tasks) => Task.WhenAny(tasks);

    public static Task<Task<TResult>> WhenAny<TResult>(params Task<TResult>[] tasks) => Task.WhenAny(tasks);

    public static Task<Task<TResult>> WhenAny<TResult>(IEnumerable<Task<TResult>> tasks) => Task.WhenAny(tasks);

    public static Task WhenAll(params Task[] tasks) => Task.WhenAll(tasks);

    public static Task WhenAll(IEnumerable<Task> tasks) => Task.WhenAll(tasks);

    public static Task<TResult[]> WhenAll<TResult>(params Task<TResult>[] tasks) => Task.WhenAll(tasks);

    public static Task<TResult[]> WhenAll<TResult>(IEnumerable<Task<TResult>> tasks) => Task.WhenAll(tasks);

    /// <summary>Ends what runs on the engine's behalf, and forgets exclusive tasks and the default dispatcher.</summary>
    public static void Cleanup()
    {
        EngineTaskUtil.Cleanup();
        lock (exclusiveTasks.Value)
        {
            exclusiveTasks.Value.Clear();
        }

        lock (threadDispatcherLock)
        {
            cachedThreadDispatcher.Value = null;
        }
    }

    /// <summary>The first dispatcher that is given or made becomes the default until it is disposed.</summary>
    private static ThreadDispatcherBase ChooseDispatcher(ThreadDispatcherBase? given)
    {
        lock (threadDispatcherLock)
        {
            if (cachedThreadDispatcher.Value is null or { IsDisposed: true })
            {
                cachedThreadDispatcher.Value = given ?? (Host.IsPlaying && MainThread.IsCurrent ? new EngineThreadDispatcher() : null);
            }

            return given ?? cachedThreadDispatcher.Value ?? new ImmediateThreadDispatcher();
        }
    }

    private static void End(TaskCompletionSource<bool> source, Task ended)
    {
        if (ended.IsCanceled)
        {
            source.TrySetCanceled();
        }
        else
        {
            source.TrySetResult(true);
        }
    }
}
