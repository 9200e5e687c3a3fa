using System.Collections;

namespace Spirefold.Engine;

/// <summary>The handle of a started routine. Ends with its steps, its host, or <see cref="Stop"/>.</summary>
public sealed class Routine
{
    private readonly Component host;
    private readonly Stack<IEnumerator> nested = [];
    private List<Routine>? waiters;
    private bool hasBegun;
    private bool hasEnded;
    private bool stepping;

    internal Routine(Component host, IEnumerator? steps)
    {
        this.host = host;
        Steps = steps;
    }

    public bool IsRunning => hasBegun && !hasEnded && !host.IsDestroyed;

    internal IEnumerator? Steps { get; }

    internal Wait? Waiting { get; private set; }

    internal Routine? WaitingFor { get; private set; }

    internal long WaitingSince { get; private set; }

    /// <summary>What the wait counts in: seconds of its clock, or ends of frames.</summary>
    internal double Deadline { get; set; }

    /// <summary>Drops the steps without disposing them: started again, they go on where they were. Harmless on an ended routine.</summary>
    public void Stop()
    {
        if (!hasEnded)
        {
            hasEnded = true;
            host.Forget(this);
        }
    }

    internal void Begin()
    {
        hasBegun = true;
        nested.Push(Steps!);
        Resume();
    }

    /// <summary>Whether the wait that the last step began is over.</summary>
    internal bool IsDue()
    {
        if (WaitingFor is not null)
        {
            return !WaitingFor.IsRunning;
        }

        return WaitingSince < Clock.Frame && (Waiting is null || Waiting.IsOver(this));
    }

    /// <summary>Runs to the next wait.</summary>
    internal void Resume()
    {
        if (stepping)
        {
            return;
        }

        stepping = true;
        try
        {
            while (IsRunning && !StepToWait())
            {
            }
        }
        catch (Exception exception)
        {
            Fail(exception);
        }
        finally
        {
            stepping = false;
        }
    }

    internal void Fail(Exception exception)
    {
        EngineConsole.Exception(exception, host);
        Stop();
    }

    // True when there is something to wait for.
    private bool StepToWait()
    {
        var steps = nested.Peek();
        if (!steps.MoveNext())
        {
            nested.Pop();
            if (nested.Count == 0)
            {
                Stop();
                ResumeWaiters();
            }

            return false;
        }

        (Waiting, WaitingFor, WaitingSince) = (null, null, Clock.Frame);
        switch (steps.Current)
        {
            case Wait wait:
                Waiting = wait;
                wait.Begin(this);
                return true;
            case Routine { IsRunning: false }:
                return false;
            case Routine other:
                WaitingFor = other;
                (other.waiters ??= []).Add(this);
                return true;
            case IEnumerator inner:
                nested.Push(inner);
                return false;
            default:
                return true;
        }
    }

    // Those who wait go on in the same frame. After a stop from outside the scheduler finds them.
    private void ResumeWaiters()
    {
        foreach (var waiter in waiters ?? [])
        {
            if (waiter.IsRunning && waiter.WaitingFor == this)
            {
                waiter.Resume();
            }
        }
    }
}
