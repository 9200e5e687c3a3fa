using System.Collections;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Spirefold.Engine;
using ITimer = Quarn.Core.Util.ITimer;

namespace Quarn.Core.CustomCoroutines;

/// <summary>A routine that is stepped on a dispatcher. It may yield another routine, a task, a wait, an error, or what an adapter converts.</summary>
/// <remarks>
/// An error ends the routine, then its parents one by one, until a catch handler takes it; at the root it is reported.
/// Catch handlers need a dispatcher that runs at once what comes from its own thread.
/// </remarks>
public class CustomCoroutine
{
    // Each unfinished routine has one wrapper, so that whoever names the routine finds it again.
    private static readonly PerHost<Dictionary<IEnumerator, CustomCoroutine>> registry = new(static () => []);

    private CoroutineStack? stack;
    private ITimer? timeoutTimer;
    private float timeout;
    private bool isStartedByParent;

    public CustomCoroutine(IEnumerator wrappedEnum)
    {
        WrappedEnum = wrappedEnum;
        lock (registry.Value)
        {
            registry.Value[wrappedEnum] = this;
        }
    }

    /// <summary>Called once when the routine finishes, with the error that ended it.</summary>
    public event Action<Exception?>? FinishCallback;

    public event Action? OnRunStart;

    public event Action? OnRunEnd;

    public event Action<CustomCoroutine>? ChildStarted;

    /// <summary>Gets an error that no handler of this root routine has taken.</summary>
    public EventHandler<UnhandledCoroutineExceptionEventArgs>? UnhandledException { get; set; }

    public IReadOnlyList<ICoroutineAdapter>? CoroutineAdapters { get; set; }

    /// <summary>Set before the routine starts.</summary>
    public ThreadDispatcherBase ThreadDispatcher { get; set; } = null!;

    public IEnumerator WrappedEnum { get; }

    /// <summary>The routine that waits for this one.</summary>
    public CustomCoroutine? Parent { get; private set; }

    /// <summary>The routine that this one waits for.</summary>
    public CustomCoroutine? Child { get; private set; }

    public bool Started { get; private set; }

    /// <summary>The routine has finished.</summary>
    public bool Executed { get; private set; }

    public Exception? ExceptionThrown { get; private set; }

    /// <summary>What the last step yielded, after conversion.</summary>
    public object? Current { get; private set; }

    /// <summary>In seconds; 0 for none.</summary>
    public float Timeout
    {
        get => timeout;
        set
        {
            timeout = value;
            timeoutTimer?.Cancel();
            timeoutTimer = null;
            if (Started)
            {
                StartTimeout();
            }
        }
    }

    private bool Handled { get; set; }

    /// <summary>The wrapper of the routine: the one it has while it is unfinished, or a new one.</summary>
    public static CustomCoroutine Wrap(IEnumerator thisEnum)
    {
        lock (registry.Value)
        {
            return registry.Value.TryGetValue(thisEnum, out var wrapper) ? wrapper : new CustomCoroutine(thisEnum);
        }
    }

    public void Start()
    {
        if (!Started)
        {
            Started = true;
            StartTimeout();
            ThreadDispatcher.Invoke(() => MoveNext());
        }
    }

    /// <summary>Steps the routine until it has to wait (true) or has finished (false).</summary>
    public bool MoveNext()
    {
        while (!Executed)
        {
            try
            {
                if (!Advance())
                {
                    Finish(null);
                }
                else if (MustWait())
                {
                    return true;
                }
            }
            catch (Exception e)
            {
                Finish(e);
            }
        }

        return false;
    }

    public void Stop(Exception? exception = null) => ThreadDispatcher.Invoke(() => Finish(exception));

    /// <summary>Calls back with the error that ended the routine, if one did; at once when it has finished already.</summary>
    public CustomCoroutine OnFinished(Action<Exception?> callback)
    {
        if (Executed)
        {
            Call(ExceptionThrown);
        }
        else
        {
            FinishCallback += Call;
        }

        return this;

        void Call(Exception? exception) => ThreadDispatcher.Invoke(() => callback(exception));
    }

    public CustomCoroutine Finally(Action callback) => OnFinished(_ => callback());

    /// <summary>Takes an error of the type: the parent then goes on.</summary>
    public CustomCoroutine TryCatch<T>(Action<T, CoroutineStack> catchCallback)
        where T : Exception => OnFinished(exception =>
        {
            if (exception is T caught && !Handled)
            {
                catchCallback(caught, stack!);
                Handled = true;
            }
        });

    public CustomCoroutine TryCatch<T>(Action<T> catchCallback)
        where T : Exception => TryCatch<T>((caught, _) => catchCallback(caught));

    public override string ToString() => WrappedEnum.GetType().FullName!;

    private bool Advance()
    {
        Child = null;
        OnRunStart?.Invoke();
        var hasYielded = WrappedEnum.MoveNext();
        OnRunEnd?.Invoke();
        Current = hasYielded ? Convert(WrappedEnum.Current) : null;
        return hasYielded;
    }

    private object? Convert(object? yielded) =>
        CoroutineAdapters?.Select(adapter => adapter.Convert(yielded)).FirstOrDefault(wait => wait is not null) ?? yielded;

    /// <summary>Waits for what was yielded. False when that is over already, or has ended this routine.</summary>
    private bool MustWait()
    {
        switch (Current)
        {
            case CustomCoroutine child:
                return MustWaitFor(child);
            case IEnumerator steps:
                return MustWaitFor(Wrap(steps));
            case Exception error:
                Finish(error);
                return false;
            case Task task:
                return MustWaitFor(WaitOf(task));
            case ICoroutineWait wait:
                return MustWaitFor(wait);
            default:
                throw new InvalidOperationException($"Unexpected object returned from custom coroutine: {Current}");
        }
    }

    private bool MustWaitFor(CustomCoroutine child)
    {
        (Current, Child, child.Parent) = (child, child, this);
        ChildStarted?.Invoke(child);
        child.isStartedByParent = true;
        child.Start();
        child.isStartedByParent = false;
        return !child.Executed;
    }

    private bool MustWaitFor(ICoroutineWait wait)
    {
        Current = wait;
        if (wait.IsDone() || Executed)
        {
            return false;
        }

        if (wait is ICoroutineWaitWithCRObject resumer)
        {
            resumer.SetCoroutineObject(this);
        }
        else
        {
            wait.NotifyWhenDone(() => ThreadDispatcher.Invoke(() => MoveNext()), ThreadDispatcher);
        }

        return true;
    }

    private WaitForNotify WaitOf(Task task)
    {
        var wait = new WaitForNotify();
        task.Callback(_ => ThreadDispatcher.Invoke(() =>
        {
            if (task.IsCompletedSuccessfully)
            {
                wait.Notify();
            }
            else
            {
                Finish(task.Exception?.InnerExceptions[0] ?? new OperationCanceledException("Task was canceled"));
            }
        }));
        return wait;
    }

    private void StartTimeout()
    {
        if (timeout != 0 && !Executed)
        {
            timeoutTimer = ThreadDispatcher.StartTimer(TimeSpan.FromSeconds(timeout), () => Finish(new CoroutineTimeoutException(this)));
        }
    }

    /// <param name="goesOn">Whether the parents learn of the end: not when one of them is being stopped itself.</param>
    private void Finish(Exception? exception, bool goesOn = true)
    {
        if (Executed)
        {
            return;
        }

        timeoutTimer?.Cancel();
        timeoutTimer = null;
        (Current as ICoroutineWait)?.Cancel();
        (Executed, ExceptionThrown) = (true, exception);
        Child?.Finish(null, goesOn: false);
        stack = new CoroutineStack(this);
        RunFinishCallbacks();
        lock (registry.Value)
        {
            registry.Value.Remove(WrappedEnum);
        }

        if (ExceptionThrown is not null && !Handled)
        {
            PassOn(ExceptionThrown);
        }
        else if (goesOn && !isStartedByParent)
        {
            ResumeParent();
        }
    }

    private void RunFinishCallbacks()
    {
        try
        {
            FinishCallback?.Invoke(ExceptionThrown);
        }
        catch (Exception e)
        {
            (ExceptionThrown, Handled) = (e, false);
        }
    }

    private void ResumeParent()
    {
        var parent = Parent;
        while (parent is { Executed: true })
        {
            parent = parent.Parent;
        }

        parent?.MoveNext();
    }

    private void PassOn(Exception exception)
    {
        if (Parent is not null)
        {
            Parent.Finish(exception);
        }
        else if (UnhandledException is not null)
        {
            UnhandledException(this, new UnhandledCoroutineExceptionEventArgs(exception, stack!));
        }
        else
        {
            Log<CustomCoroutine>.Error(exception, "Unhandled coroutine exception: {0}", stack);
        }
    }
}
