using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>
/// Tells the handlers of an event. What one of them throws reaches whoever made the change, and ends it there. Where a change has to come
/// to its end whatever its listeners do, it is made inside of <see cref="Outlast"/>: all are told, and what they throw is logged.
/// </summary>
public static class Listeners
{
    private static readonly LoggerBase Log = LoggerFactory.Instance.ForType(typeof(Listeners));

    [ThreadStatic]
    private static int outlasting;

    /// <summary>Until the answer is disposed, for changes on this thread.</summary>
    public static Scope Outlast()
    {
        outlasting++;
        return default;
    }

    public static void Raise<T>(this EventHandler<T> handlers, object? sender, T change)
    {
        if (outlasting == 0)
        {
            handlers(sender, change);
        }
        else
        {
            CallEach(handlers, handler => handler(sender, change));
        }
    }

    public static void Raise<T>(this Action<T> handlers, T change)
    {
        if (outlasting == 0)
        {
            handlers(change);
        }
        else
        {
            CallEach(handlers, handler => handler(change));
        }
    }

    /// <summary>For events of other forms.</summary>
    public static void Raise<THandler>(this THandler handlers, Action<THandler> call)
        where THandler : Delegate
    {
        if (outlasting == 0)
        {
            call(handlers);
        }
        else
        {
            CallEach(handlers, call);
        }
    }

    private static void CallEach<THandler>(THandler handlers, Action<THandler> call)
        where THandler : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler);
            }
            catch (Exception exception)
            {
                Log.Error(exception, "{0} failed over a change that others rely on.", handler.Method.DeclaringType?.FullName);
            }
        }
    }

    public readonly ref struct Scope
    {
        public void Dispose() => outlasting--;
    }
}
