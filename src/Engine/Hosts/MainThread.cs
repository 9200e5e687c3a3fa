namespace Spirefold.Engine;

/// <summary>The one thread that scene and game logic run on: that of the host. Without one it is whichever touches the scene, one after the other.</summary>
public static class MainThread
{
    private static int threadId;
    private static bool hasHost;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>Continuations and posted work, drained once a frame. Every host has its own: what ends after its game is nobody's business.</summary>
    internal static MainThreadContext Context { get; private set; } = new();

    /// <summary>Throws on any other thread.</summary>
    public static void Require()
    {
        // Only a host pumps the context, so without one the thread keeps its own.
        if (!hasHost)
        {
            threadId = Environment.CurrentManagedThreadId;
        }

        if (!IsCurrent)
        {
            throw new InvalidOperationException("The scene belongs to the main thread.");
        }
    }

    /// <summary>Runs the action in the next drain, whichever thread asks.</summary>
    public static void Post(Action action) => Context.Post(static state => ((Action)state!)(), action);

    /// <summary>Ends on the main thread, once that much real time of the host's has passed. A cancelled one ends at once.</summary>
    public static Task Delay(TimeSpan time, CancellationToken token = default)
    {
        if (time < TimeSpan.Zero && time != Timeout.InfiniteTimeSpan)
        {
            throw new ArgumentOutOfRangeException(nameof(time), $"wrong delay: {time}");
        }

        if (token.IsCancellationRequested || time == TimeSpan.Zero)
        {
            return token.IsCancellationRequested ? Task.FromCanceled(token) : Task.CompletedTask;
        }

        var source = new TaskCompletionSource();
        var registration = token.Register(() => source.TrySetCanceled(token));
        if (time != Timeout.InfiniteTimeSpan)
        {
            Context.PostAt(Clock.Real + time.TotalSeconds, () =>
            {
                registration.Dispose();
                source.TrySetResult();
            });
        }

        return source.Task;
    }

    internal static void Claim()
    {
        (threadId, hasHost) = (Environment.CurrentManagedThreadId, true);
        SynchronizationContext.SetSynchronizationContext(Context);
    }

    internal static void Release()
    {
        (threadId, hasHost) = (0, false);
        Context = new();
        SynchronizationContext.SetSynchronizationContext(null);
    }
}
