using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>Runs actions one at a time, in the order in which they came, on pool threads. What comes while the queue is full is dropped.</summary>
public class SingleThreadDispatcher : PortableThreadDispatcher
{
    public const int DefaultMaxQueueSize = 1000;

    private readonly Lock queueLock = new();
    private readonly int maxQueueSize;
    private int queueSize;
    private Task lastTask = Task.CompletedTask;
    private volatile Thread? threadRunning;

    public SingleThreadDispatcher(
        int maxQueueSize = DefaultMaxQueueSize, ITimerFactory? timerFactory = null, IHeartBeatFactory? heartBeatFactory = null)
        : base(timerFactory, heartBeatFactory) => this.maxQueueSize = maxQueueSize;

    /// <summary>The wait time has no effect: nobody waits for a place in the queue.</summary>
    public SingleThreadDispatcher(int maxQueueSize, TimeSpan? semaphoreMaxWaitTime)
        : this(maxQueueSize)
    {
    }

    /// <summary>1 while an action is running or waiting, otherwise 0.</summary>
    public int Count => LastTask.IsCompleted ? 0 : 1;

    private Task LastTask
    {
        get
        {
            lock (queueLock)
            {
                return lastTask;
            }
        }
    }

    /// <summary>From inside an action of this dispatcher, runs the new one at once.</summary>
    public override void Invoke(Action action)
    {
        if (!Preconditions.False(IsDisposed, "disposed"))
        {
            return;
        }

        if (threadRunning == Thread.CurrentThread)
        {
            RunGuarded<SingleThreadDispatcher>(action);
            return;
        }

        lock (queueLock)
        {
            if (queueSize < maxQueueSize)
            {
                queueSize++;
                lastTask = lastTask.ContinueWith(_ => RunQueued(action), TaskScheduler.Default);
            }
        }
    }

    /// <summary>Blocks until every accepted action has run; not so from inside an action, which would wait for itself.</summary>
    public virtual void WaitToFinish()
    {
        if (threadRunning != Thread.CurrentThread)
        {
            LastTask.Wait();
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && !IsDisposed)
        {
            WaitToFinish();
        }

        IsDisposed = true;
    }

    private void RunQueued(Action action)
    {
        threadRunning = Thread.CurrentThread;
        RunGuarded<SingleThreadDispatcher>(action);
        threadRunning = null;
        lock (queueLock)
        {
            queueSize--;
        }
    }
}
