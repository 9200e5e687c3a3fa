using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.Tasks;

/// <summary>Continuations that run at once on the thread that completes the task, or inside the call when it has ended already.</summary>
/// <remarks>
/// No operation throws over the task or the callback: their first error ends up in the returned task. Work for the main
/// thread goes through a dispatcher.
/// </remarks>
public static partial class QTaskExtensions
{
    /// <summary>Ends like the task, with a log line if that is a cancellation or an error.</summary>
    public static Task LogIfAnyErrors(this Task task, LoggerBase logger, string loggedIfErrors) =>
        task.CallbackOrLogErrors(logger, loggedIfErrors, static _ => { });

    /// <inheritdoc cref="LogIfAnyErrors(Task, LoggerBase, string)"/>
    public static Task<TTask> LogIfAnyErrors<TTask>(this Task<TTask> task, LoggerBase logger, string loggedIfErrors) =>
        task.CallbackOrLogErrors(logger, loggedIfErrors, static ended =>
        {
            (ended.Result as Result)?.PreventUncheckedError();
            return ended;
        });

    public static Task SynchronousUnwrap(this Task<Task> task) => task.CallbackOrForwardErrors(static outer => outer.Result);

    public static Task<TTask> SynchronousUnwrap<TTask>(this Task<Task<TTask>> task) =>
        task.CallbackOrForwardErrors(static outer => outer.Result);

    /// <summary>Ends the target as the task ended. A task without a value of the type gives the default.</summary>
    public static void MarshalResults<T>(this TaskCompletionSource<T> targetCompletionSource, Task srcTask)
    {
        if (!srcTask.IsCompleted)
        {
            throw new InvalidOperationException("The source task was not completed");
        }

        if (srcTask.IsCanceled)
        {
            targetCompletionSource.SetCanceled();
        }
        else if (srcTask.IsFaulted)
        {
            targetCompletionSource.SetException(FirstError(srcTask));
        }
        else
        {
            targetCompletionSource.SetResult(srcTask is Task<T> typed ? typed.Result : default!);
        }
    }

    public static Task<TReturnTask> ContinueWithGeneric<TTask, TReturnTask>(
        this Task<TTask> task, Func<Task<TTask>, TReturnTask> continuationFunction, TaskContinuationOptions options) =>
        task.ContinueWith(continuationFunction, CancellationToken.None, options, TaskScheduler.Default);

    /// <summary>Blocks until the task ends or the time is up, whichever comes first; how it ended is for others to read.</summary>
    public static void SafeWait(this Task task, TimeSpan timeout)
    {
        try
        {
            task.Wait(timeout);
        }
        catch (AggregateException)
        {
        }
    }

    private static Exception FirstError(Task task) => task.Exception!.InnerExceptions[0];

    private static void WhenEnded<TTask>(TTask task, Action<TTask> continuation)
        where TTask : Task =>
        task.ContinueWith(
            (_, state) => continuation((TTask)state!), task, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);

    /// <summary>The one road of all families: the rule sees the ended task first, then the callback settles the returned task.</summary>
    private static Task<TReturnTask> Continue<TTask, TReturnTask>(
        TTask task, ErrorRule rule, Action<TTask, TaskCompletionSource<TReturnTask>> callback)
        where TTask : Task
    {
        var source = new TaskCompletionSource<TReturnTask>();
        WhenEnded(task, ended =>
        {
            if (rule.Stops(ended, source))
            {
                return;
            }

            try
            {
                callback(ended, source);
            }
            catch (Exception e)
            {
                rule.CallbackFailed(e, source);
            }
        });
        return source.Task;
    }

    private static Task Run<TTask>(TTask task, ErrorRule rule, Action<TTask> action)
        where TTask : Task => Continue<TTask, bool>(task, rule, (ended, source) =>
        {
            action(ended);
            source.SetResult(true);
        });

    private static Task<TReturnTask> Run<TTask, TReturnTask>(TTask task, ErrorRule rule, Func<TTask, TReturnTask> function)
        where TTask : Task => Continue<TTask, TReturnTask>(task, rule, (ended, source) => source.SetResult(function(ended)));

    private static Task<TReturnTask> RunTask<TTask, TReturnTask>(TTask task, ErrorRule rule, Func<TTask, Task<TReturnTask>> function)
        where TTask : Task => Continue<TTask, TReturnTask>(task, rule, (ended, source) =>
        {
            var inner = function(ended) ?? throw new ArgumentException("The callback returned no task.", nameof(function));
            WhenEnded(inner, source.MarshalResults);
        });

    private static Task<bool> RunTask<TTask>(TTask task, ErrorRule rule, Func<TTask, Task> function)
        where TTask : Task => RunTask<TTask, bool>(task, rule, ended => ToValue(function(ended))!);

    /// <summary>True once the task is done.</summary>
    private static Task<bool>? ToValue(Task? task) => task?.CallbackOrForwardErrors(static _ => true);

    /// <summary>Passes the outcome on, unless the callback has settled the target itself.</summary>
    private static Task<T> EndAt<T>(this Task task, TaskCompletionSource<T> target)
    {
        WhenEnded(task, ended =>
        {
            if (!target.Task.IsCompleted)
            {
                target.MarshalResults(ended);
            }
        });
        return target.Task;
    }
}
