using Quarn.Core.Util;

namespace Quarn.Core.Tasks;

public static partial class QTaskExtensions
{
    /// <summary>Gives the task itself once it has ended; canceled when the time is up first. The task runs on in any case.</summary>
    public static Task<TTask> Timeout<TTask>(this TTask task, TimeSpan duration, ThreadDispatcherBase? threadDispatcher = null)
        where TTask : Task
    {
        var stop = new CancellationTokenSource();
        var delay = TaskUtil.Delay(duration, stop.Token, threadDispatcher);
        return Continue<Task<Task>, TTask>(TaskUtil.WhenAny(task, delay), ErrorRule.None, (race, source) =>
        {
            using (stop)
            {
                stop.Cancel();
            }

            if (race.Result == delay)
            {
                source.SetCanceled();
            }
            else
            {
                source.SetResult(task);
            }
        });
    }

    /// <summary>Calls back once: with false when the task has ended, with true when the time was up or forced to be up before.</summary>
    /// <remarks>The returned task is canceled in the second case, and ends as the task in the first. A timeout of zero waits for ever.</remarks>
    public static Task CallbackWithTimeout<TTask>(
        this TTask task, Action<TTask, bool> action, TimeSpan timeout, ThreadDispatcherBase? threadDispatcher = null, CancellationToken forceTimeout = default)
        where TTask : Task
    {
        if (timeout <= TimeSpan.Zero)
        {
            return task.Callback(ended => action(ended, false));
        }

        var stop = new CancellationTokenSource();
        var delay = TaskUtil.Delay(timeout, stop.Token, threadDispatcher);
        var forced = new TaskCompletionSource<bool>();
        var registration = forceTimeout.Register(() => forced.TrySetResult(true));
        return Continue<Task<Task>, bool>(TaskUtil.WhenAny(task, delay, forced.Task), ErrorRule.None, (race, source) =>
        {
            registration.Unregister();
            using (stop)
            {
                stop.Cancel();
            }

            var timedOut = race.Result != task;
            action(task, timedOut);
            if (timedOut)
            {
                source.SetCanceled();
            }
            else
            {
                source.MarshalResults(task);
            }
        });
    }

    /// <summary>The task's value, or none when it did not come in time; then the given source is canceled. Goes on in the caller's context.</summary>
    public static async Task<Option<T>> WithTimeout<T>(
        this Task<T> task, TimeSpan timeout, CancellationTokenSource? taskCancellationTokenSource = null)
        where T : class? =>
        await HasValueInTime(task, timeout, taskCancellationTokenSource) ? Option<T>.Create(await task) : default;

    /// <inheritdoc cref="WithTimeout{T}"/>
    public static async Task<T?> WithTimeoutStruct<T>(
        this Task<T> task, TimeSpan timeout, CancellationTokenSource? taskCancellationTokenSource = null)
        where T : struct =>
        await HasValueInTime(task, timeout, taskCancellationTokenSource) ? await task : null;

    private static async Task<bool> HasValueInTime(Task task, TimeSpan timeout, CancellationTokenSource? taskCancellationTokenSource)
    {
        if (timeout < TimeSpan.Zero)
        {
            throw new ArgumentOutOfRangeException(nameof(timeout), $"wrong timeout: {timeout}");
        }

        if (timeout > TimeSpan.Zero)
        {
            using var stop = new CancellationTokenSource();
            await TaskUtil.WhenAny(task, TaskUtil.Delay(timeout, stop.Token));
            stop.Cancel();
        }

        if (!task.IsCompletedSuccessfully)
        {
            taskCancellationTokenSource?.Cancel();
        }

        return task.IsCompletedSuccessfully;
    }
}
