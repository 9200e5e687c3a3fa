using Quarn.Core.QLogger;

namespace Quarn.Core.Tasks;

/// <summary>What a continuation does about a task that was canceled or failed, and about its own callback failing.</summary>
internal readonly struct ErrorRule
{
    private readonly bool forwards;
    private readonly LoggerBase? logger;
    private readonly string? label;
    private readonly bool logsCallback;

    private ErrorRule(LoggerBase? logger, string? label, bool logsCallback)
    {
        forwards = true;
        this.logger = logger;
        this.label = label;
        this.logsCallback = logsCallback;
    }

    /// <summary>The callback runs however the task ended.</summary>
    public static ErrorRule None => default;

    /// <summary>The returned task ends as the source did, without the callback.</summary>
    public static ErrorRule Forward => new(null, null, false);

    /// <summary>As <see cref="Forward"/>, with a log line for every error; a caller may drop the returned task.</summary>
    public static ErrorRule Log(LoggerBase logger, string label) => new(logger, label, logsCallback: true);

    /// <summary>As <see cref="Log"/>, but what the callback throws is left to the returned task.</summary>
    public static ErrorRule LogSource(LoggerBase logger, string label) => new(logger, label, logsCallback: false);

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
            var error = ended.Exception!.InnerExceptions[0];
            logger?.Error(error, "Task '{0}' has faulted.", label);
            Fail(error, source);
        }

        return true;
    }

    public void CallbackFailed<T>(Exception e, TaskCompletionSource<T> source)
    {
        if (logsCallback)
        {
            logger!.Error(e, "Callback for task '{0}' has faulted.", label);
        }

        Fail(e, source);
    }

    private void Fail<T>(Exception e, TaskCompletionSource<T> source)
    {
        source.SetException(e);
        if (logger is not null)
        {
            // Reading the errors marks them as observed.
            _ = source.Task.Exception;
        }
    }
}
