/*
 * Checks the extension methods that attach a callback to a task. Callback runs it whatever the
 * outcome, while the other forms skip it on failure and forward or log the error. Callbacks run
 * synchronously on the thread that completes the task, and a task returned by a callback is
 * unwrapped. Faulted and Canceled supply the failing inputs, and RecordingLogger turns each log
 * call into one comparable line.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Tests.Core;

public sealed class TaskContinuationTests
{
    /// <summary>
    /// Shared so that tests can compare by reference and prove that the same exception was passed
    /// on, not a copy or a wrapper.
    /// </summary>
    private static readonly InvalidOperationException first = new("first");

    [Fact]
    public async Task RunsOnTheCompletingThreadAtOnce()
    {
        var source = new TaskCompletionSource<int>();
        var thread = 0;
        var next = source.Task.CallbackOrForwardErrors(ended =>
        {
            thread = Environment.CurrentManagedThreadId;
            return ended.Result + 1;
        });

        var completer = new Thread(() => source.SetResult(1));
        completer.Start();
        // SetResult runs the callback before it returns, so after the join the thread id is
        // already set.
        completer.Join();

        Assert.Equal(completer.ManagedThreadId, thread);
        Assert.Equal(2, await next);
        // On a finished task the callback runs within the call, so there is nothing to await.
        Assert.True(next.Callback(_ => { }).IsCompletedSuccessfully);
    }

    [Fact]
    public async Task ForwardsTheFirstErrorOrTheCancellation()
    {
        var called = false;
        var faulted = Faulted().CallbackOrForwardErrors(_ => called = true);
        var canceled = Canceled().CallbackOrForwardErrors(_ => called = true);

        // The source task holds two exceptions, but only the first is forwarded.
        Assert.Same(first, Assert.Single(faulted.Exception!.InnerExceptions));
        Assert.True(canceled.IsCanceled);
        Assert.False(called);
        // Plain Callback runs for a cancelled task too and can read its status.
        Assert.Equal("saw Canceled", await Canceled().Callback(ended => "saw " + ended.Status));
    }

    [Fact]
    public void LogsWhatGoesWrongUnderTheLabel()
    {
        var log = new RecordingLogger();

        Assert.True(Canceled().CallbackOrLogErrors(log, "Fetch", _ => { }).IsCanceled);
        Assert.True(Faulted().LogIfAnyErrors(log, "Fetch").IsFaulted);
        // The return type is spelled out because a lambda that only throws gives the compiler
        // nothing to infer it from.
        var failing = Task.FromResult(1).CallbackOrLogErrors(log, "Fetch", int (_) => throw first);

        Assert.Same(first, failing.Exception!.InnerException);
        // A failing callback gets a text of its own, so the log tells it apart from a failing
        // task.
        Assert.Equal(["Warn Task 'Fetch' has been canceled.", "Error Task 'Fetch' has faulted.", "Error Callback for task 'Fetch' has faulted."], log.Lines);
    }

    [Fact]
    public void AnUnsuccessfulResultIsLoggedAndCountsAsDone()
    {
        var log = new RecordingLogger();
        var called = false;

        // The unsuccessful result is logged and the callback skipped, yet the returned task
        // completes normally.
        var bad = Task.FromResult(Result.Error("why")).CallbackOrLogIfUnsuccessful(log, "Save", _ => called = true);
        // Here the callback's own task fails. The returned task takes over that fault, but the log
        // still holds only the line for "bad".
        var good = Task.FromResult(Result.Success()).CallbackOrLogIfUnsuccessful(log, "Save", _ => Faulted());

        Assert.True(bad.IsCompletedSuccessfully && !called);
        Assert.True(good.IsFaulted);
        Assert.Equal("Error Task 'Save' has completed, but with unsuccessful result. Error=why, Message=why.", Assert.Single(log.Lines));
    }

    [Fact]
    public async Task ACallbackMaySettleTheTargetItself()
    {
        var target = new TaskCompletionSource<int>();
        _ = Task.CompletedTask.CallbackOrForwardErrors(target, _ =>
        {
            // The callback settles the target with 7 first; the 8 it returns is then ignored
            // instead of causing an error.
            target.SetResult(7);
            return 8;
        });
        Assert.Equal(7, await target.Task);

        var forwarded = new TaskCompletionSource<int>();
        Assert.True(Faulted().CallbackOrForwardErrors(forwarded, _ => 8).IsFaulted);

        var done = new TaskCompletionSource<bool>();
        // A callback without a value settles a bool target with true.
        _ = Task.CompletedTask.CallbackOrForwardErrors(done, _ => Task.CompletedTask);
        Assert.True(await done.Task);
    }

    [Fact]
    public async Task ATaskFunctionIsUnwrapped()
    {
        Assert.True(Task.FromResult(Canceled()).SynchronousUnwrap().IsCanceled);
        Assert.Equal(3, await Task.CompletedTask.Callback(_ => Task.FromResult(3)));
        // A callback that returns no task at all gives a faulted task, not an exception at the
        // call.
        Assert.IsType<ArgumentException>(Task.CompletedTask.Callback(_ => (Task)null!).Exception!.InnerException);
    }

    /// <summary>
    /// WhenAll collects both exceptions in one task, which a single FromException with one error
    /// would not do.
    /// </summary>
    private static Task Faulted() => Task.WhenAll(Task.FromException(first), Task.FromException(new InvalidOperationException("second")));

    private static Task Canceled() => Task.FromCanceled(new CancellationToken(true));

    private sealed class RecordingLogger : LoggerBase
    {
        public List<string> Lines { get; } = [];

        public override bool IsEnabled(LogLevel logLevel) => true;

        public override void Log(LogLevel level, Exception? e, string? message, object?[]? substitutions) =>
            Lines.Add($"{level} {string.Format(message!, substitutions!)}");
    }
}
