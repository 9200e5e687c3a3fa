/*
 * Logs the failure of a task through a continuation that runs only when the task has faulted.
 */
using Quarn.Core.QLogger;

namespace Spirefold;

public static class TaskExceptionExtension
{
    private static readonly Action<Task> LogFailure = static task =>
    {
        // Exception is null unless the task faulted, which OnlyOnFaulted ensures. Each inner
        // exception gets its own log entry.
        foreach (var exception in task.Exception!.InnerExceptions)
        {
            Log<Task>.Error(exception.ToString());
        }
    };

    /// <summary>For a task that nobody awaits: its failure reaches the log.</summary>
    public static void LogExceptions(this Task task) =>
        task.ContinueWith(
            LogFailure, CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
}
