using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.Tasks;

public static partial class QTaskExtensions
{
    /// <summary>Runs the callback if the task ended with a successful result. Otherwise that is logged, and an unsuccessful result counts as done.</summary>
    /// <remarks>An error of the callback is only in the returned task.</remarks>
    public static Task CallbackOrLogIfUnsuccessful<TTask>(
        this Task<TTask> task, LoggerBase logger, string loggedIfErrors, Action<Task<TTask>> successfulAction)
        where TTask : Result => RunIfSuccessful(task, logger, loggedIfErrors, successfulAction);

    public static Task CallbackOrLogIfUnsuccessful<TTask>(
        this Task<TTask> task, LoggerBase logger, string loggedIfErrors, Func<Task<TTask>, Task> successfulFunction)
        where TTask : Result => RunIfSuccessful(task, logger, loggedIfErrors, successfulFunction);

    /// <summary>Also ends the target, with false for an unsuccessful result, unless the callback does that itself.</summary>
    public static Task CallbackOrLogIfUnsuccessful<TTask>(
        this Task<TTask> task, LoggerBase logger, string loggedIfErrors, TaskCompletionSource<bool> targetCompletionSource, Action<Task<TTask>> successfulAction)
        where TTask : Result => RunIfSuccessful(task, logger, loggedIfErrors, successfulAction).EndAt(targetCompletionSource);

    public static Task CallbackOrLogIfUnsuccessful<TTask>(
        this Task<TTask> task, LoggerBase logger, string loggedIfErrors, TaskCompletionSource<bool> targetCompletionSource, Func<Task<TTask>, Task> successfulFunction)
        where TTask : Result => RunIfSuccessful(task, logger, loggedIfErrors, successfulFunction).EndAt(targetCompletionSource);

    private static Task<bool> RunIfSuccessful<TTask>(Task<TTask> task, LoggerBase logger, string label, Action<Task<TTask>> action)
        where TTask : Result => RunIfSuccessful(task, logger, label, ended =>
        {
            action(ended);
            return Task.CompletedTask;
        });

    private static Task<bool> RunIfSuccessful<TTask>(Task<TTask> task, LoggerBase logger, string label, Func<Task<TTask>, Task> function)
        where TTask : Result => RunTask<Task<TTask>, bool>(task, ErrorRule.LogSource(logger, label), ended =>
        {
            if (ended.Result.IsSuccessful)
            {
                return ToValue(function(ended))!;
            }

            logger.Error("Task '{0}' has completed, but with unsuccessful result. {1}", label, ended.Result.ErrorInfo);
            return Task.FromResult(false);
        });
}
