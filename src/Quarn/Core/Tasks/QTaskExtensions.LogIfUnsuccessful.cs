using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.Tasks;

public static partial class QTaskExtensions
{
    /// <summary>Runs the callback if the task ended with a successful result. What else happens is logged; an unsuccessful result then counts as done.</summary>
    public static Task CallbackOrLogIfUnsuccessful<TTask>(
        this Task<TTask> task, LoggerBase logger, string loggedIfErrors, Action<Task<TTask>> successfulAction)
        where TTask : Result => task.CallbackOrLogErrors(logger, loggedIfErrors, ended =>
        {
            var successful = IsSuccessful(ended.Result, logger, loggedIfErrors);
            if (successful)
            {
                successfulAction(ended);
            }

            return successful;
        });

    public static Task CallbackOrLogIfUnsuccessful<TTask>(
        this Task<TTask> task, LoggerBase logger, string loggedIfErrors, Func<Task<TTask>, Task> successfulFunction)
        where TTask : Result => task.CallbackOrLogErrors(logger, loggedIfErrors, ended =>
            IsSuccessful(ended.Result, logger, loggedIfErrors) ? successfulFunction(ended) : Task.CompletedTask);

    public static Task CallbackOrLogIfUnsuccessful<TTask>(
        this Task<TTask> task, LoggerBase logger, string loggedIfErrors, TaskCompletionSource<bool> targetCompletionSource, Action<Task<TTask>> successfulAction)
        where TTask : Result => task.CallbackOrLogIfUnsuccessful(logger, loggedIfErrors, successfulAction).EndAt(targetCompletionSource);

    public static Task CallbackOrLogIfUnsuccessful<TTask>(
        this Task<TTask> task, LoggerBase logger, string loggedIfErrors, TaskCompletionSource<bool> targetCompletionSource, Func<Task<TTask>, Task> successfulFunction)
        where TTask : Result => task.CallbackOrLogIfUnsuccessful(logger, loggedIfErrors, successfulFunction).EndAt(targetCompletionSource);

    private static bool IsSuccessful(Result result, LoggerBase logger, string label)
    {
        if (result.IsSuccessful)
        {
            return true;
        }

        logger.Error("Task '{0}' has completed, but with unsuccessful result. {1}", label, result.ErrorInfo);
        return false;
    }
}
