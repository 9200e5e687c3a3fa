/*
 * Checks two ways of keeping tasks apart: TaskLock, which starts queued work in the order it was
 * asked for, and TaskUtil.RunExclusively, which makes work with a busy id wait and caps how many
 * ids are busy. Both tests hold the first work open with a completion source and then complete it.
 * They expect the rest to finish inside that call, so nothing is awaited.
 */
using Quarn.Core.Tasks;

namespace Quarn.Tests.Core;

public sealed class TaskLockTests
{
    [Fact]
    public void TasksTakeTurns()
    {
        var turns = new TaskLock();
        var calls = new List<string>();
        var first = new TaskCompletionSource<int>();

        var a = turns.Lock(() =>
        {
            // Queues behind the running work and ahead of b and c. Waiting for it here would never
            // end, since the lock is held until this function's task completes.
            _ = turns.Lock(() => Note("nested"));
            return first.Task;
        });
        // Throws before there is a task. The error must land in b and must not keep c from its
        // turn.
        var b = turns.Lock(Task<int> () => throw new InvalidOperationException("b"));
        var c = turns.Lock(() => Note("c"));
        a.Callback(_ => calls.Add("a"));
        Assert.Empty(calls);

        first.SetException(new InvalidOperationException("a"));

        Assert.Equal(["a", "nested", "c"], calls);
        Assert.Equal("a", a.Exception!.InnerException!.Message);
        Assert.Equal("b", b.Exception!.InnerException!.Message);
        Assert.True(c.IsCompletedSuccessfully);

        Task Note(string call)
        {
            calls.Add(call);
            return Task.CompletedTask;
        }
    }

    [Fact]
    public void OnlySoManyIdsMayBeBusy()
    {
        using var failures = new FailedChecks();
        var gate = new TaskCompletionSource();
        // Ids 0 to 255 take all 256 places. Id 7 below joins a busy one and needs no new place,
        // while 256 would be one too many.
        var busy = Enumerable.Range(0, 256).Select(i => TaskUtil.RunExclusively(() => gate.Task, $"{i}")).ToList();
        var queued = TaskUtil.RunExclusively(() => Task.CompletedTask, "7");

        var refused = TaskUtil.RunExclusively(() => Task.CompletedTask, "256");
        Assert.Equal("Too many exclusive tasks are created 256", refused.Exception!.InnerException!.Message);
        Assert.Single(failures);
        Assert.False(queued.IsCompleted);

        gate.SetResult();
        Assert.True(queued.IsCompletedSuccessfully && busy.TrueForAll(task => task.IsCompletedSuccessfully));
        // Finished work frees its id, so the name refused before is accepted now.
        Assert.True(TaskUtil.RunExclusively(() => Task.CompletedTask, "256").IsCompletedSuccessfully);
    }
}
