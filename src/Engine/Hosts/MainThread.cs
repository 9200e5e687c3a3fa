namespace Spirefold.Engine;

/// <summary>The one thread that scene and game logic run on: that of the host, or before there is one, the first that touches the scene.</summary>
public static class MainThread
{
    private static int threadId;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>Continuations and posted work, drained once a frame.</summary>
    internal static MainThreadContext Context { get; } = new();

    /// <summary>Throws on any other thread.</summary>
    public static void Require()
    {
        if (threadId == 0)
        {
            Claim();
        }

        if (!IsCurrent)
        {
            throw new InvalidOperationException("The scene belongs to the main thread.");
        }
    }

    /// <summary>Runs the action in the next drain, whichever thread asks.</summary>
    public static void Post(Action action) => Context.Post(static state => ((Action)state!)(), action);

    internal static void Claim()
    {
        threadId = Environment.CurrentManagedThreadId;
        SynchronizationContext.SetSynchronizationContext(Context);
    }
}
