namespace Spirefold.Engine;

/// <summary>Brings continuations back to the main thread, in the order in which they were posted.</summary>
internal sealed class MainThreadContext : SynchronizationContext
{
    private const int MaxRounds = 1000;

    private readonly Lock gate = new();
    private readonly PriorityQueue<Action, double> delayed = new();
    private List<(SendOrPostCallback Callback, object? State)> posted = [];
    private List<(SendOrPostCallback Callback, object? State)> running = [];

    public override void Post(SendOrPostCallback d, object? state)
    {
        lock (gate)
        {
            posted.Add((d, state));
        }
    }

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (MainThread.IsCurrent)
        {
            d(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        Post(
            _ =>
            {
                try
                {
                    d(state);
                }
                finally
                {
                    done.Set();
                }
            },
            null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs the action in the first drain at or after that moment of <see cref="Clock.Real"/>.</summary>
    public void PostAt(double moment, Action action)
    {
        lock (gate)
        {
            delayed.Enqueue(action, moment);
        }
    }

    /// <summary>Runs until nothing is left, including what is posted meanwhile.</summary>
    public void Drain()
    {
        for (var round = 0; TakePosted(); round++)
        {
            if (round == MaxRounds)
            {
                EngineConsole.Error($"Main thread work keeps posting more: stopped after {MaxRounds} rounds, the rest runs in the next frame.");
                PutBack();
                return;
            }

            foreach (var (callback, state) in running)
            {
                try
                {
                    callback(state);
                }
                catch (Exception exception)
                {
                    EngineConsole.Exception(exception, "main thread work");
                }
            }

            running.Clear();
        }
    }

    private bool TakePosted()
    {
        lock (gate)
        {
            while (delayed.TryPeek(out var action, out var moment) && moment <= Clock.Real)
            {
                delayed.Dequeue();
                posted.Add((static state => ((Action)state!)(), action));
            }

            (posted, running) = (running, posted);
            return running.Count > 0;
        }
    }

    private void PutBack()
    {
        lock (gate)
        {
            posted.InsertRange(0, running);
            running.Clear();
        }
    }
}
