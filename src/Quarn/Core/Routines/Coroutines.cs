using System.Collections;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.CustomCoroutines;

/// <summary>Begins routines on one dispatcher, with the same adapters for them and all their children. Owns both.</summary>
public class Coroutines : IDisposable
{
    private readonly Dictionary<Type, CustomCoroutine> exclusiveRoutines = [];
    private readonly ThreadDispatcherBase threadDispatcher = null!;
    private readonly IReadOnlyList<ICoroutineAdapter>? coroutineAdapters;
    private CustomCoroutine? running;
    private bool disposed;

    public Coroutines(ThreadDispatcherBase threadDispatcher, params IReadOnlyList<ICoroutineAdapter>? coroutineAdapters)
    {
        if (Preconditions.NotNull(threadDispatcher, "threadDispatcher"))
        {
            this.threadDispatcher = threadDispatcher;
            this.coroutineAdapters = coroutineAdapters;
        }
    }

    /// <summary>Gets errors that no routine has handled; without a listener they are logged.</summary>
    public event EventHandler<UnhandledCoroutineExceptionEventArgs>? UnhandledException;

    /// <summary>Null after disposal.</summary>
    public CustomCoroutine? Begin(IEnumerator coroutine)
    {
        var checks = new MultiPreconditions();
        checks.False(disposed, "disposed");
        checks.NotNull(coroutine, "coroutine");
        return checks.IsSuccessful ? Begin(CustomCoroutine.Wrap(coroutine)) : null;
    }

    /// <inheritdoc cref="Begin(IEnumerator)"/>
    public CustomCoroutine? Begin(CustomCoroutine coroutine)
    {
        if (!Preconditions.False(disposed, "disposed"))
        {
            return null;
        }

        if (!coroutine.Started)
        {
            SetUp(coroutine);
            coroutine.Start();
        }

        return coroutine;
    }

    /// <summary>Yielded first by a routine: lets it go on when no routine of its type runs that has yielded this, and otherwise once that one has finished.</summary>
    public IEnumerator Exclusive()
    {
        if (!Preconditions.False(disposed, "disposed"))
        {
            yield break;
        }

        var producer = running!.Parent!;
        var type = producer.WrappedEnum.GetType();
        if (exclusiveRoutines.TryGetValue(type, out var registered))
        {
            var wait = new WaitForNotify();
            registered.Finally(wait.Notify);
            yield return wait;
        }
        else
        {
            exclusiveRoutines[type] = producer;
            producer.Finally(() => exclusiveRoutines.Remove(type));
        }
    }

    public void Dispose()
    {
        Log<Coroutines>.Trace("Coroutines.Dispose called.");
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposing && !disposed)
        {
            foreach (var adapter in coroutineAdapters ?? [])
            {
                (adapter as IDisposable)?.Dispose();
            }

            threadDispatcher.Dispose();
        }

        disposed = true;
    }

    private void SetUp(CustomCoroutine coroutine)
    {
        coroutine.CoroutineAdapters = coroutineAdapters;
        coroutine.UnhandledException = Report;
        coroutine.ThreadDispatcher = threadDispatcher;
        coroutine.OnRunStart += () => running = coroutine;
        coroutine.OnRunEnd += () => running = null;
        coroutine.ChildStarted += SetUp;
    }

    private void Report(object? sender, UnhandledCoroutineExceptionEventArgs e)
    {
        if (UnhandledException is not null)
        {
            UnhandledException(sender, e);
        }
        else
        {
            Log<Coroutines>.Error(e.Exception, "Unhandled coroutine exception: {0}", e.Stack);
        }
    }
}
