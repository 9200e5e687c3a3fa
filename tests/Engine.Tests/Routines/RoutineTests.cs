using System.Collections;

namespace Spirefold.Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly HeadlessHost host = new() { FrameSeconds = 0.1 };
    private readonly List<string> log = [];
    private readonly Component owner = new SceneObject("owner").Add<Owner>();

    public void Dispose() => host.Dispose();

    [Fact]
    public void RunsToItsFirstWaitAtOnceAndHonoursEveryWait()
    {
        var routine = owner.StartRoutine(Steps());
        Assert.Equal(["begun"], log);

        host.Step();
        Assert.Equal(["begun", "frame"], log);
        host.Step(2);
        Assert.Equal("frame", log[^1]);
        host.Step();
        Assert.Equal("0.25 s", log[^1]);
        host.Step();
        Assert.Equal(["inner", "outer", "end of frame"], log[^3..]);
        Assert.False(routine.IsRunning);

        IEnumerator Steps()
        {
            log.Add("begun");
            yield return null;
            log.Add("frame");
            yield return Wait.Seconds(0.25f);
            log.Add("0.25 s");
            yield return owner.StartRoutine(Inner());
            log.Add("outer");
            yield return Wait.EndOfFrame;
            log.Add("end of frame");
        }

        IEnumerator Inner()
        {
            yield return null;
            log.Add("inner");
        }
    }

    [Fact]
    public void EndsWithItsHostAndGoesOnWhereItWasStopped()
    {
        var steps = Count();
        var routine = owner.StartRoutine(steps);
        host.Step();
        owner.Enabled = false;
        host.Step();
        Assert.Equal(["0", "1", "2"], log);

        owner.SceneObject.Active = false;
        Assert.False(routine.IsRunning);
        host.Step();
        Assert.False(owner.StartRoutine(Count()).IsRunning);
        Assert.Equal(3, log.Count);

        owner.SceneObject.Active = true;
        owner.StartRoutine(steps);
        Assert.Equal("3", log[^1]);

        IEnumerator Count()
        {
            for (var i = 0; ; i++)
            {
                log.Add($"{i}");
                yield return null;
            }
        }
    }

    [Fact]
    public void NothingStepsOnBehalfOfWhatIsMarkedForDestruction()
    {
        var other = new SceneObject("other").Add<Owner>();
        var doomed = other.StartRoutine(Forever());
        var waiter = owner.StartRoutine(WaitFor(doomed));
        owner.After(0, other.SceneObject.Destroy);
        host.Step();
        Assert.False(doomed.IsRunning);
        Assert.Equal(["step", "over"], log);
        Assert.False(waiter.IsRunning);

        IEnumerator Forever()
        {
            while (true)
            {
                log.Add("step");
                yield return null;
            }
        }

        IEnumerator WaitFor(Routine awaited)
        {
            yield return awaited;
            log.Add("over");
        }
    }

    [Fact]
    public void AnEndOfFrameWaitNeverEndsInTheStepThatItBeganIn()
    {
        var first = owner.StartRoutine(EndOfFrame());
        owner.StartRoutine(Second());
        host.Step();
        Assert.Equal(["end of frame"], log);
        host.Step();
        Assert.Equal(["end of frame", "end of next"], log);

        IEnumerator EndOfFrame()
        {
            yield return Wait.EndOfFrame;
            log.Add("end of frame");
        }

        IEnumerator Second()
        {
            yield return first;
            yield return Wait.EndOfFrame;
            log.Add("end of next");
        }
    }

    [Fact]
    public void DelayedCallsRunOnGameTimeAndEndWithTheirComponent()
    {
        owner.After(0, () => log.Add("after 0"));
        owner.Every(0.2f, () => log.Add("every"));
        owner.SceneObject.Active = false;
        Assert.Empty(log);
        host.Step(4);
        Assert.Equal(["after 0", "every", "every"], log);

        Clock.Scale = 0;
        host.Step(4);
        Assert.Equal(3, log.Count);

        Clock.Scale = 1;
        owner.DestroyNow();
        host.Step(4);
        Assert.Equal(3, log.Count);
    }

    [Fact]
    public void ContinuationsComeBackToTheMainThread()
    {
        var thread = Environment.CurrentManagedThreadId;
        host.Run(async () =>
        {
            await Task.Run(() => { });
            Assert.Equal(thread, Environment.CurrentManagedThreadId);
            await Assert.ThrowsAsync<InvalidOperationException>(() => Task.Run(() => new SceneObject()));
        });
    }

    private sealed class Owner : Component;
}
