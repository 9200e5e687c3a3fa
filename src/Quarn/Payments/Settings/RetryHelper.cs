/*
 * Repeats an operation until it succeeds, is canceled, is stopped or has used up its retries.
 * RunTask drives the loop: it awaits an attempt, decides from the ended task whether to go on, has
 * Report log the failure, and has WaitOut hold the loop for the current delay. ForceRetryNow and
 * Stop steer that loop from outside through shared state, the cancellation source of the delay and
 * the stop flag.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Names the logger of <see cref="RetryHelper{T}"/>.</summary>
public sealed class RetryHelper;

/// <summary>Waits out a delay.</summary>
public delegate Task TaskDelayer(TimeSpan delay, CancellationToken cancellationToken, ThreadDispatcherBase? threadDispatcher);

/// <summary>Runs an operation again while it fails, after delays that grow up to a limit. A canceled attempt is the last one.</summary>
public sealed class RetryHelper<T>
    where T : Result
{
    private readonly Func<Task<T>> task;
    private readonly int maxRetries;
    private readonly TimeSpan initialDelay;
    private readonly double retryIntervalMultiplier;
    private readonly TimeSpan maxRetryDelay;
    private readonly LoggerBase log;
    private readonly ThreadDispatcherBase? threadDispatcher;
    private readonly TaskDelayer taskDelayer;
    private readonly string name;
    /// <summary>
    /// Null outside a delay, so ForceRetryNow has no effect while an attempt runs.
    /// </summary>
    private CancellationTokenSource? retryDelay;

    /// <param name="maxRetries">After the first attempt; the largest number retries without end.</param>
    /// <param name="maxRetryDelay">Holds from the second delay on.</param>
    public RetryHelper(
        Func<Task<T>> task,
        int maxRetries,
        TimeSpan initialDelay,
        double retryIntervalMultiplier,
        TimeSpan maxRetryDelay,
        LoggerBase? log = null,
        ThreadDispatcherBase? threadDispatcher = null,
        TaskDelayer? taskDelayer = null)
    {
        var checks = new MultiPreconditions();
        checks.True(retryIntervalMultiplier >= 1, nameof(retryIntervalMultiplier));
        checks.True(maxRetryDelay >= TimeSpan.Zero, nameof(maxRetryDelay));
        checks.True(maxRetries >= 0, "For infinite retries, set maxRetries to int.MaxValue");
        checks.True(initialDelay >= TimeSpan.Zero, nameof(initialDelay));
        (this.task, this.maxRetries, this.initialDelay) = (task, maxRetries, initialDelay);
        (this.retryIntervalMultiplier, this.maxRetryDelay, this.threadDispatcher) = (retryIntervalMultiplier, maxRetryDelay, threadDispatcher);
        this.log = log ?? Log<RetryHelper>.Instance;
        this.taskDelayer = taskDelayer ?? TaskUtil.Delay;
        name = $"{task.Method.DeclaringType?.FullName}.{task.Method.Name}";
        if (retryIntervalMultiplier == 1)
        {
            this.log.Warn("Linear back-off is not recommended");
        }

        // Zero stays zero however often it is multiplied, so the retries would follow one another
        // without a pause.
        if (initialDelay == TimeSpan.Zero)
        {
            this.log.Warn("Initial retry delay should not be zero");
        }
    }

    public bool IsStopped { get; private set; }

    /// <summary>Ends as the last attempt ended.</summary>
    public async Task<T> RunTask()
    {
        var delay = initialDelay;
        for (var retries = 0; ; retries++)
        {
            var attempt = task();
            // Waits for the end only. The outcome is read from the attempt below, so that a
            // faulted one can still be retried.
            await attempt.Callback(static _ => { });
            var hasSucceeded = attempt.IsCompletedSuccessfully && attempt.Result.IsSuccessful;
            // Tested after the attempt, so one runs even when Stop came first. With maxRetries 2
            // the loop ends at retries 2, which is the third attempt.
            if (hasSucceeded || attempt.IsCanceled || IsStopped || retries >= maxRetries)
            {
                // The attempt has ended, so this hands out its result or throws its own exception.
                return await attempt;
            }

            Report(attempt, delay);
            await WaitOut(delay);
            log.InfoParams("{0}: retrying number {1} with delay time of {2}", [name, retries + 1, delay]);
            // Worked out as a double and compared before the cast, so a huge product cannot
            // overflow the ticks. From 1 second, with multiplier 2 and a limit of 5 seconds, the
            // delays are 1, 2, 4, 5, 5.
            var next = delay.Ticks * retryIntervalMultiplier;
            delay = next >= maxRetryDelay.Ticks ? maxRetryDelay : TimeSpan.FromTicks((long)next);
        }
    }

    /// <summary>Cuts the current delay short.</summary>
    public void ForceRetryNow() => retryDelay?.Cancel();

    /// <summary>The running attempt, or the one after the current delay, is the last one.</summary>
    public void Stop() => IsStopped = true;

    private async Task WaitOut(TimeSpan delay)
    {
        // A canceled source cannot be used again, so each delay gets its own.
        using var cancellation = retryDelay = new CancellationTokenSource();
        await taskDelayer(delay, cancellation.Token, threadDispatcher).Callback(static _ => { });
        // Cleared before the source is disposed at the end of the method, so ForceRetryNow does
        // not reach a disposed one.
        retryDelay = null;
    }

    private void Report(Task<T> attempt, TimeSpan delay)
    {
        var seconds = delay.TotalSeconds.ToString(CultureInfo.InvariantCulture);
        // RunTask returns on success and on cancellation, so an attempt that gets here either
        // faulted or ended with an unsuccessful result, which can be read below.
        if (attempt.IsFaulted)
        {
            log.Warn(attempt.Exception!.InnerException, "{0}: Faulted, will retry in {1} seconds.", name, seconds);
            return;
        }

        var error = attempt.Result.ErrorInfo;
        log.Warn("{0}: Failed, will retry in {1} seconds.  Error: {2}", name, seconds, error?.Error as ErrorInfo ?? error);
    }
}
