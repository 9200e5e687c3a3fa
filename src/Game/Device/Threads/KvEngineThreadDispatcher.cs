using System.Runtime.ExceptionServices;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Runs on the main thread what other threads hand it: once a frame, in the order in which it came.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class KvEngineThreadDispatcher : Component
{
    private static readonly Lock Gate = new();
    private static readonly PerHost<KvEngineThreadDispatcher?> Current = new(static () => null);
    private static readonly PerHost<Queue<Action>> WriteQueue = new(static () => []);

    private readonly Queue<Action> readQueue = [];

    /// <summary>Call it on the main thread, before anybody waits for a call.</summary>
    public static void Initialize()
    {
        if (Current.Value == null)
        {
            Current.Value = new SceneObject(nameof(KvEngineThreadDispatcher)).Add<KvEngineThreadDispatcher>();
        }
    }

    /// <summary>Returns at once. What is asked for while the frame's calls run comes with the next frame.</summary>
    public static void Invoke(Action action)
    {
        lock (Gate)
        {
            WriteQueue.Value.Enqueue(action);
        }
    }

    /// <summary>Returns when the action has run, and throws what it throws. Never wait on the main thread for a thread that waits here.</summary>
    public static void Await(Action action) => Await(() =>
    {
        action();
        return true;
    });

    public static T Await<T>(Func<T> func)
    {
        if (MainThread.IsCurrent)
        {
            return func();
        }

        using var hasRun = new ManualResetEventSlim();
        var (result, failure) = (default(T)!, (ExceptionDispatchInfo?)null);
        Invoke(() =>
        {
            try
            {
                result = func();
            }
            catch (Exception exception)
            {
                failure = ExceptionDispatchInfo.Capture(exception);
            }

            hasRun.Set();
        });
        hasRun.Wait();
        failure?.Throw();
        return result;
    }

    protected override void OnUpdate()
    {
        lock (Gate)
        {
            // After an exception the last frame's calls are still to be done.
            if (readQueue.Count == 0)
            {
                while (WriteQueue.Value.TryDequeue(out var action))
                {
                    readQueue.Enqueue(action);
                }
            }
        }

        while (readQueue.TryDequeue(out var next))
        {
            next();
        }
    }
}
