namespace Quarn.Metrics.Analytics;

/// <summary>Many events in one table, each found by the type of what it carries. Any thread may use it.</summary>
internal sealed class EventTable
{
    private readonly Lock gate = new();
    private readonly Dictionary<Type, Delegate> handlers = [];

    public void Add<T>(EventHandler<T> handler)
    {
        lock (gate)
        {
            handlers[typeof(T)] = Delegate.Combine(handlers.GetValueOrDefault(typeof(T)), handler);
        }
    }

    public void Remove<T>(EventHandler<T> handler)
    {
        lock (gate)
        {
            if (Delegate.Remove(handlers.GetValueOrDefault(typeof(T)), handler) is { } others)
            {
                handlers[typeof(T)] = others;
            }
            else
            {
                handlers.Remove(typeof(T));
            }
        }
    }

    /// <summary>Null when nobody listens.</summary>
    public EventHandler<T>? Find<T>()
    {
        lock (gate)
        {
            return (EventHandler<T>?)handlers.GetValueOrDefault(typeof(T));
        }
    }
}
