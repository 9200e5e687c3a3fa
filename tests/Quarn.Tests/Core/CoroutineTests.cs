/*
 * Checks coroutines on a headless host whose frames, 0.1 seconds each, the test steps by hand. The
 * routines write to a shared log, which also takes unhandled exceptions with their coroutine
 * stack. Each test begins routines, steps the host and compares the log at chosen points, so the
 * order of entries is what is being verified.
 */
using System.Collections;
using Quarn.Core.CustomCoroutines;
using Quarn.Core.EngineUtil;
using Spirefold.Engine;
using Wait = Quarn.Core.CustomCoroutines.Wait;

namespace Quarn.Tests.Core;

public sealed class CoroutineTests : IDisposable
{
    private readonly HeadlessHost host = new() { FrameSeconds = 0.1 };
    private readonly Coroutines coroutines;
    private readonly List<string> log = [];

    public CoroutineTests()
    {
        coroutines = new Coroutines(new EngineThreadDispatcher(), EngineCoroutines.CreateAdapter());
        coroutines.UnhandledException += (_, e) => log.Add($"unhandled {e.Exception.Message}\n{e.Stack}");
    }

    public void Dispose()
    {
        // The coroutines go first, while the host that runs them still exists.
        coroutines.Dispose();
        host.Dispose();
    }

    [Fact]
    public void WhatEndsAtOnceDoesNotCostAFrame()
    {
        coroutines.Begin(Run());
        // No frame has passed yet: Begin runs the routine through the finished child and the
        // completed task up to the first null.
        Assert.Equal(["child", "task", "before frame"], log);
        host.Step();
        Assert.Equal("after frame", log[^1]);
        // Twelve frames are 1.2 seconds, enough for the one-second wait with some margin.
        host.Step(12);
        Assert.Equal("after second", log[^1]);

        IEnumerator Run()
        {
            yield return Note("child");
            yield return Task.CompletedTask;
            log.Add("task");
            log.Add("before frame");
            yield return null;
            log.Add("after frame");
            // The full name is needed because Wait alone means the custom coroutine type here.
            yield return Spirefold.Engine.Wait.Seconds(1);
            log.Add("after second");
        }
    }

    [Fact]
    public void AnErrorEndsItsParentsUntilItIsHandled()
    {
        coroutines.Begin(Parent(Fail()));
        // The parent never resumes, so there is one entry. Split by lines it holds the message, a
        // heading, then the innermost routine at index 2 and its parent at index 3.
        Assert.StartsWith("unhandled why\nCoroutine stack trace:\n\t", Assert.Single(log));
        Assert.Contains("Fail", log[0].Split('\n')[2]);
        Assert.Contains(" **\t", log[0].Split('\n')[3]);

        log.Clear();
        // The exception is handled inside the child, so to the parent the child ended normally.
        coroutines.Begin(Parent(Fail().TryCatch<InvalidOperationException>(e => log.Add("caught " + e.Message))));
        Assert.Equal(["caught why", "parent went on"], log);

        log.Clear();
        coroutines.Begin(Parent(Task.FromException(new InvalidOperationException("task"))));
        // A yielded object of an unsupported kind ends the routine with an error that names it.
        coroutines.Begin(Parent(5));
        Assert.StartsWith("unhandled task", log[0]);
        Assert.StartsWith("unhandled Unexpected object returned from custom coroutine: 5", log[1]);

        static IEnumerator Fail()
        {
            yield return Task.CompletedTask;
            throw new InvalidOperationException("why");
        }
    }

    [Fact]
    public void ATimeoutStopsAllThatWasWaitedForBeforeTheParentGoesOn()
    {
        var inner = Parent(new Wait(5));
        var child = Parent(inner);
        // The limit of two seconds is set on the middle routine, but it must also end the inner
        // one and its five-second wait.
        child.OnTimeout(2, _ => log.Add("timeout"));
        inner.Finally(() => log.Add("inner ended"));
        coroutines.Begin(Parent(child));

        host.Step(18);
        Assert.Empty(log);
        // In total 7.8 seconds pass, more than the inner wait. Had it survived the timeout,
        // further "parent went on" entries would appear.
        host.Step(60);
        Assert.Equal(["inner ended", "timeout", "parent went on"], log);
    }

    [Fact]
    public void ExclusiveRoutinesOfATypeTakeTurns()
    {
        coroutines.Begin(Alone("a"));
        coroutines.Begin(Alone("b"));
        host.Step(3);
        Assert.Equal(["a starts", "a ends", "b starts", "b ends"], log);

        IEnumerator Alone(string name)
        {
            // The turn lasts from here until the routine ends, across the frame in between, so "b"
            // can't start within it.
            yield return coroutines.Exclusive();
            log.Add($"{name} starts");
            yield return null;
            log.Add($"{name} ends");
        }
    }

    private IEnumerator Parent(object child)
    {
        yield return child;
        log.Add("parent went on");
    }

    private IEnumerator Note(string text)
    {
        log.Add(text);
        yield break;
    }
}
