namespace Spirefold.Engine;

/// <summary>An event of a component. Templates name listeners by target and method; code subscribes to <see cref="Raised"/>.</summary>
/// <remarks>Each handler that fails is logged, and the others are still called. Make it an authored member to keep its listeners.</remarks>
public sealed class AuthoredEvent
{
    private readonly List<AuthoredListener> listeners = [];

    /// <summary>Handlers of code; instances do not copy them.</summary>
    public event Action? Raised;

    public void Listen(EngineObject target, string method) => listeners.Add(new AuthoredListener(target, method));

    public void Raise()
    {
        foreach (var listener in listeners.ToArray())
        {
            listener.Call([]);
        }

        Guard.Raise(Raised);
    }
}

/// <summary>An <see cref="AuthoredEvent"/> with a value. Named methods may take it, or have no parameter.</summary>
public sealed class AuthoredEvent<T>
{
    private readonly List<AuthoredListener> listeners = [];

    /// <summary>Handlers of code; instances do not copy them.</summary>
    public event Action<T>? Raised;

    public void Listen(EngineObject target, string method) => listeners.Add(new AuthoredListener(target, method));

    public void Raise(T value)
    {
        foreach (var listener in listeners.ToArray())
        {
            listener.Call([value]);
        }

        Guard.Raise(Raised, value);
    }
}
