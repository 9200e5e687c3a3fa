/*
 * Chains work onto a task with ErrorRule.Forward: a canceled or failed source skips the callback
 * and settles the returned task the same way, with only the first of several errors. Run serves
 * callbacks that are finished when they return, RunTask those that hand back a task to wait for.
 * The overloads with a target pass that outcome on through EndAt and return the target's task.
 */
namespace Quarn.Core.Tasks;

public static partial class QTaskExtensions
{
    /// <summary>Runs the callback if the task ran to completion; otherwise the returned task ends as the task did.</summary>
    public static Task CallbackOrForwardErrors<TTask>(this TTask task, Action<TTask> ranToCompletionAction)
        where TTask : Task => Run(task, ErrorRule.Forward, ranToCompletionAction);

    public static Task<TReturnTask> CallbackOrForwardErrors<TTask, TReturnTask>(
        this TTask task, Func<TTask, TReturnTask> ranToCompletionFunction)
        where TTask : Task => Run(task, ErrorRule.Forward, ranToCompletionFunction);

    /// <summary>
    /// A null from the function fails the returned task with an ArgumentException.
    /// </summary>
    public static Task CallbackOrForwardErrors<TTask>(this TTask task, Func<TTask, Task> ranToCompletionFunction)
        where TTask : Task => RunTask(task, ErrorRule.Forward, ranToCompletionFunction);

    /// <summary>
    /// If the function's task ends with 5, the returned task gives 5, not a nested task.
    /// </summary>
    public static Task<TReturnTask> CallbackOrForwardErrors<TTask, TReturnTask>(
        this TTask task, Func<TTask, Task<TReturnTask>> ranToCompletionFunction)
        where TTask : Task => RunTask<TTask, TReturnTask>(task, ErrorRule.Forward, ranToCompletionFunction);

    /// <summary>Also ends the target, unless the callback does that itself.</summary>
    public static Task CallbackOrForwardErrors<TTask>(
        this TTask task, TaskCompletionSource<bool> targetCompletionSource, Action<TTask> ranToCompletionAction)
        where TTask : Task => Run(task, ErrorRule.Forward, ranToCompletionAction).EndAt(targetCompletionSource);

    /// <summary>
    /// If the callback has completed the target already, that value stays and the function's is
    /// dropped.
    /// </summary>
    public static Task<TReturnTask> CallbackOrForwardErrors<TTask, TReturnTask>(
        this TTask task, TaskCompletionSource<TReturnTask> targetCompletionSource, Func<TTask, TReturnTask> ranToCompletionFunction)
        where TTask : Task => Run(task, ErrorRule.Forward, ranToCompletionFunction).EndAt(targetCompletionSource);

    /// <summary>
    /// The target gets true when the inner task succeeds, otherwise its cancellation or error.
    /// </summary>
    public static Task CallbackOrForwardErrors<TTask>(
        this TTask task, TaskCompletionSource<bool> targetCompletionSource, Func<TTask, Task> ranToCompletionFunction)
        where TTask : Task => RunTask(task, ErrorRule.Forward, ranToCompletionFunction).EndAt(targetCompletionSource);

    public static Task<TReturnTask> CallbackOrForwardErrors<TTask, TReturnTask>(
        this TTask task, TaskCompletionSource<TReturnTask> targetCompletionSource, Func<TTask, Task<TReturnTask>> ranToCompletionFunction)
        where TTask : Task => RunTask<TTask, TReturnTask>(task, ErrorRule.Forward, ranToCompletionFunction).EndAt(targetCompletionSource);
}
