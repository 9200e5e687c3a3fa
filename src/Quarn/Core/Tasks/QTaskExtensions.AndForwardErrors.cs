/*
 * Forwards each overload to the CallbackOrForwardErrors of the same shape, so a change there
 * changes both names. The callback runs only after a successful task; a canceled or failed one
 * skips it and passes its outcome to the returned task. Overloads with a target completion source
 * return that source's task.
 */
namespace Quarn.Core.Tasks;

public static partial class QTaskExtensions
{
    /// <summary>Another name of <c>CallbackOrForwardErrors</c>.</summary>
    public static Task CallbackAndForwardErrors<TTask>(this TTask task, Action<TTask> ranToCompletionAction)
        where TTask : Task => task.CallbackOrForwardErrors(ranToCompletionAction);

    public static Task<TReturnTask> CallbackAndForwardErrors<TTask, TReturnTask>(
        this TTask task, Func<TTask, TReturnTask> ranToCompletionFunction)
        where TTask : Task => task.CallbackOrForwardErrors(ranToCompletionFunction);

    /// <summary>
    /// The returned task ends only when the function's own task has ended, and takes over its
    /// cancellation or first error.
    /// </summary>
    public static Task CallbackAndForwardErrors<TTask>(this TTask task, Func<TTask, Task> ranToCompletionFunction)
        where TTask : Task => task.CallbackOrForwardErrors(ranToCompletionFunction);

    public static Task<TReturnTask> CallbackAndForwardErrors<TTask, TReturnTask>(
        this TTask task, Func<TTask, Task<TReturnTask>> ranToCompletionFunction)
        where TTask : Task => task.CallbackOrForwardErrors(ranToCompletionFunction);

    public static Task CallbackAndForwardErrors<TTask>(
        this TTask task, TaskCompletionSource<bool> targetCompletionSource, Action<TTask> ranToCompletionAction)
        where TTask : Task => task.CallbackOrForwardErrors(targetCompletionSource, ranToCompletionAction);

    /// <summary>
    /// The target gets the function's value, unless it has been completed by then.
    /// </summary>
    public static Task<TReturnTask> CallbackAndForwardErrors<TTask, TReturnTask>(
        this TTask task, TaskCompletionSource<TReturnTask> targetCompletionSource, Func<TTask, TReturnTask> ranToCompletionFunction)
        where TTask : Task => task.CallbackOrForwardErrors(targetCompletionSource, ranToCompletionFunction);

    /// <summary>
    /// The target becomes true once the function's task has succeeded.
    /// </summary>
    public static Task CallbackAndForwardErrors<TTask>(
        this TTask task, TaskCompletionSource<bool> targetCompletionSource, Func<TTask, Task> ranToCompletionFunction)
        where TTask : Task => task.CallbackOrForwardErrors(targetCompletionSource, ranToCompletionFunction);

    public static Task<TReturnTask> CallbackAndForwardErrors<TTask, TReturnTask>(
        this TTask task, TaskCompletionSource<TReturnTask> targetCompletionSource, Func<TTask, Task<TReturnTask>> ranToCompletionFunction)
        where TTask : Task => task.CallbackOrForwardErrors(targetCompletionSource, ranToCompletionFunction);
}
