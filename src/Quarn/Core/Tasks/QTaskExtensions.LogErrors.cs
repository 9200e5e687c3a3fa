/*
 * Chains work onto a task with ErrorRule.Log, for callers that may not look at the returned task.
 * A canceled source is logged as a warning and a failed one as an error; then the callback is
 * skipped and the returned task ends the same way. What the callback throws is logged too and
 * fails the returned task. Overloads with a target hand the outcome on through EndAt.
 */
using Quarn.Core.QLogger;

namespace Quarn.Core.Tasks;

public static partial class QTaskExtensions
{
    /// <summary>Runs the callback if the task ran to completion; a cancellation or an error of either is logged under the label.</summary>
    public static Task CallbackOrLogErrors<TTask>(
        this TTask task, LoggerBase logger, string loggedIfErrors, Action<TTask> ranToCompletionAction)
        where TTask : Task => Run(task, ErrorRule.Log(logger, loggedIfErrors), ranToCompletionAction);

    public static Task<TReturnTask> CallbackOrLogErrors<TTask, TReturnTask>(
        this TTask task, LoggerBase logger, string loggedIfErrors, Func<TTask, TReturnTask> ranToCompletionFunction)
        where TTask : Task => Run(task, ErrorRule.Log(logger, loggedIfErrors), ranToCompletionFunction);

    /// <summary>
    /// The log covers what the function throws itself, or its returning null; an error inside the
    /// task it returns goes to the returned task without a log line.
    /// </summary>
    public static Task CallbackOrLogErrors<TTask>(
        this TTask task, LoggerBase logger, string loggedIfErrors, Func<TTask, Task> ranToCompletionFunction)
        where TTask : Task => RunTask(task, ErrorRule.Log(logger, loggedIfErrors), ranToCompletionFunction);

    public static Task<TReturnTask> CallbackOrLogErrors<TTask, TReturnTask>(
        this TTask task, LoggerBase logger, string loggedIfErrors, Func<TTask, Task<TReturnTask>> ranToCompletionFunction)
        where TTask : Task => RunTask<TTask, TReturnTask>(task, ErrorRule.Log(logger, loggedIfErrors), ranToCompletionFunction);

    /// <summary>Also ends the target, unless the callback does that itself.</summary>
    public static Task CallbackOrLogErrors<TTask>(
        this TTask task, LoggerBase logger, string loggedIfErrors, TaskCompletionSource<bool> targetCompletionSource, Action<TTask> ranToCompletionAction)
        where TTask : Task => Run(task, ErrorRule.Log(logger, loggedIfErrors), ranToCompletionAction).EndAt(targetCompletionSource);

    /// <summary>
    /// When the source failed, the log line is written before the target ends.
    /// </summary>
    public static Task<TReturnTask> CallbackOrLogErrors<TTask, TReturnTask>(
        this TTask task, LoggerBase logger, string loggedIfErrors, TaskCompletionSource<TReturnTask> targetCompletionSource, Func<TTask, TReturnTask> ranToCompletionFunction)
        where TTask : Task => Run(task, ErrorRule.Log(logger, loggedIfErrors), ranToCompletionFunction).EndAt(targetCompletionSource);

    /// <summary>
    /// The target becomes true after the inner task succeeds, not when the function returns.
    /// </summary>
    public static Task CallbackOrLogErrors<TTask>(
        this TTask task, LoggerBase logger, string loggedIfErrors, TaskCompletionSource<bool> targetCompletionSource, Func<TTask, Task> ranToCompletionFunction)
        where TTask : Task => RunTask(task, ErrorRule.Log(logger, loggedIfErrors), ranToCompletionFunction).EndAt(targetCompletionSource);

    /// <summary>
    /// When the function completes the target itself, the caller sees that value at once, even
    /// while the inner task still runs.
    /// </summary>
    public static Task<TReturnTask> CallbackOrLogErrors<TTask, TReturnTask>(
        this TTask task, LoggerBase logger, string loggedIfErrors, TaskCompletionSource<TReturnTask> targetCompletionSource, Func<TTask, Task<TReturnTask>> ranToCompletionFunction)
        where TTask : Task => RunTask<TTask, TReturnTask>(task, ErrorRule.Log(logger, loggedIfErrors), ranToCompletionFunction).EndAt(targetCompletionSource);
}
