using Quarn.Core.QLogger;

namespace Quarn.Core.Tasks;

/// <summary>What a continuation does about a task that was canceled or failed, and about its own callback failing.</summary>
internal readonly struct ErrorRule
{
    private readonly bool forwards;
    private readonly LoggerBase? logger;
    private readonly string? label;

    private ErrorRule(LoggerBase? logger, string? label)
    {
        forwards = true;
        this.logger = logger;
        this.label = label;
    }

    /// <summary>The callback runs however the task ended.</summary>
    public static ErrorRule None => default;

    /// <summary>The returned task ends as the source did, without the callback.</summary>
    public static ErrorRule Forward => new(null, null);

    /// <summary>As <see cref="Forward"/>; and since every error gets a log line, a caller may drop the returned task.</summary>
    public static ErrorRule Log(LoggerBase logger, string label) => new(logger, label);

    public bool Stops<T>(Task ended, TaskCompletionSource<T> source)
    {
        if (!forwards || ended.IsCompletedSuccessfully)
        {
            return false;
        }

        if (ended.IsCanceled)
        {
            logger?.Warn("Task '{0}' has been canceled.", label);
            source.SetCanceled();
        }
        else
        {
            Fail(ended.Exception!.InnerExceptions[0], "Task '{0}' has faulted.", source);
        }

        return true;
    }

    public void CallbackFailed<T>(Exception e, TaskCompletionSource<T> source) =>
        Fail(e, "Callback for task '{0}' has faulted.", source);

    private void Fail<T>(Exception e, string message, TaskCompletionSource<T> source)
    {
        logger?.Error(e, message, label);
        source.SetException(e);
        if (logger is not null)
        {
            // Reading the errors marks them as observed.
            _ = source.Task.Exception;
        }
    }
}
