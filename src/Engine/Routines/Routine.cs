using System.Collections;

namespace Spirefold.Engine;

/// <summary>The handle of a started routine. Ends with its steps, its host, or <see cref="Stop"/>.</summary>
public sealed class Routine
{
    private readonly Component host;
    private readonly Stack<IEnumerator> nested = [];
    private List<Routine>? waiters;
    private bool stepping;

    internal Routine(Component host, IEnumerator steps)
    {
        this.host = host;
        Steps = steps;
    }

    public bool IsRunning { get; private set; }

    internal IEnumerator Steps { get; }

    internal Wait? Waiting { get; private set; }

    internal Routine? WaitingFor { get; private set; }

    internal long WaitingSince { get; private set; }

    internal double Deadline { get; set; }

    /// <summary>Drops the steps without disposing them: started again, they go on where they were. Harmless on an ended routine.</summary>
    public void Stop()
    {
        if (IsRunning)
        {
            End();
        }
    }

    internal void Begin()
    {
        IsRunning = true;
        nested.Push(Steps);
        Resume();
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
            EngineConsole.Exception(exception, host);
            Stop();
        }
        finally
        {
            stepping = false;
        }
    }

    // True when there is something to wait for.
    private bool StepToWait()
    {
        if (!nested.Peek().MoveNext())
        {
            nested.Pop();
            if (nested.Count == 0)
            {
                Stop();
            }

            return false;
        }

        if (!IsRunning)
        {
            return true;
        }

        (Waiting, WaitingFor, WaitingSince) = (null, null, Clock.Frame);
        switch (nested.Peek().Current)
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

    private void End()
    {
        IsRunning = false;
        host.Forget(this);
        if (waiters is null)
        {
            return;
        }

        foreach (var waiter in waiters)
        {
            if (waiter.IsRunning && waiter.WaitingFor == this)
            {
                waiter.Resume();
            }
        }
    }
}
