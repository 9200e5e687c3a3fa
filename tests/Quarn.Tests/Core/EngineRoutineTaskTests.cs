/*
 * Checks the bridge between engine routines and tasks: a task completes, faults or is cancelled
 * along with its routine. The routines advance only when the host steps. Their number is limited,
 * and Cleanup cancels those still waiting and makes room again.
 */
using System.Collections;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Quarn.Tests.Core;

public sealed class EngineRoutineTaskTests
{
    [Fact]
    public void ATaskEndsWithItsRoutine()
    {
        using var host = new HeadlessHost();
        using var stop = new CancellationTokenSource();
        var steps = 0;

        var ending = EngineTaskUtil.RunEngineCoroutine(Steps(3));
        var failing = EngineTaskUtil.RunEngineCoroutine(Steps(1, fails: true));
        var canceled = EngineTaskUtil.RunEngineCoroutine(Steps(9), stop.Token);
        host.Step(2);
        Assert.False(ending.IsCompleted);
        Assert.Equal("step", failing.Exception!.InnerException!.Message);

        // The task is cancelled at once, without a further frame.
        stop.Cancel();
        Assert.True(canceled.IsCanceled);
        // The three-step routine has counted its last step by now, so a later change could only
        // come from the cancelled one.
        var before = steps;
        host.Step(5);
        Assert.True(ending.IsCompletedSuccessfully);
        Assert.Equal(before, steps);

        IEnumerator Steps(int count, bool fails = false)
        {
            for (var i = 0; i < count; i++)
            {
                steps++;
                yield return null;
            }

            if (fails)
            {
                throw new InvalidOperationException("step");
            }
        }
    }

    [Fact]
    public void RoutinesAreLimitedAndTheirWaitersAreToldOfTheEnd()
    {
        using var host = new HeadlessHost();
        using var failures = new FailedChecks();
        // Fills all 256 places; the next routine gets a faulted task or null, with one failed
        // check each.
        var waiting = Enumerable.Range(0, 256).Select(_ => EngineTaskUtil.RunEngineCoroutine(Forever())).ToList();

        Assert.True(EngineTaskUtil.RunEngineCoroutine(Forever()).IsFaulted);
        Assert.Null(EngineTaskUtil.ToEngineCoroutine(Task.CompletedTask));
        Assert.Equal(2, failures.Count);

        EngineTaskUtil.Cleanup();
        Assert.All(waiting, task => Assert.True(task.IsCanceled));
        // A place is free again after Cleanup, and the routine for a completed task has already
        // ended.
        Assert.False(EngineTaskUtil.ToEngineCoroutine(Task.CompletedTask)!.IsRunning);

        static IEnumerator Forever()
        {
            while (true)
            {
                yield return null;
            }
        }
    }
}
