/*
 * Attaches callbacks that run after success, failure and cancellation alike, so a callback must
 * check the task itself; what it throws fails the returned task.
 */
namespace Quarn.Core.Tasks;

public static partial class QTaskExtensions
{
    /// <summary>Runs the callback however the task ended.</summary>
    public static Task Callback<TTask>(this TTask task, Action<TTask> action)
        where TTask : Task => Run(task, ErrorRule.None, action);

    /// <summary>
    /// Reading Result of a failed task in the function throws, so the returned task fails too.
    /// </summary>
    public static Task<TReturnTask> Callback<TTask, TReturnTask>(this TTask task, Func<TTask, TReturnTask> function)
        where TTask : Task => Run(task, ErrorRule.None, function);

    public static Task Callback<TTask>(this TTask task, Func<TTask, Task> function)
        where TTask : Task => RunTask(task, ErrorRule.None, function);

    public static Task<TReturnTask> Callback<TTask, TReturnTask>(this TTask task, Func<TTask, Task<TReturnTask>> function)
        where TTask : Task => RunTask<TTask, TReturnTask>(task, ErrorRule.None, function);
}
