namespace Spirefold.Engine;

/// <summary>An event of a component. Templates name listeners by target and method; code subscribes to <see cref="Raised"/>.</summary>
/// <remarks>Each handler that fails is logged, and the others are still called. Make it an authored member to keep its listeners.</remarks>
public sealed class AuthoredEvent
{
    private readonly List<AuthoredListener> listeners = [];
    private Action? raised;

    /// <summary>Handlers of code. No instance would have them, so a template refuses them.</summary>
    public event Action? Raised
    {
        add => raised += Template.RequireLive(value);
        remove => raised -= value;
    }

    public void Listen(EngineObject target, string method) => listeners.Add(new AuthoredListener(target, method));

    public void Raise()
    {
        foreach (var listener in listeners.ToArray())
        {
            listener.Call([]);
        }

        Guard.Raise(raised);
    }
}

/// <summary>An <see cref="AuthoredEvent"/> with a value. Named methods may take it, or have no parameter.</summary>
public sealed class AuthoredEvent<T>
{
    private readonly List<AuthoredListener> listeners = [];
    private Action<T>? raised;

    /// <summary>Handlers of code. No instance would have them, so a template refuses them.</summary>
    public event Action<T>? Raised
    {
        add => raised += Template.RequireLive(value);
        remove => raised -= value;
    }

    public void Listen(EngineObject target, string method) => listeners.Add(new AuthoredListener(target, method));

    public void Raise(T value)
    {
        foreach (var listener in listeners.ToArray())
        {
            listener.Call([value]);
        }

        Guard.Raise(raised, value);
    }
}
