namespace Spirefold.Engine;

/// <summary>
/// Static state that belongs to one game. It is made at its first use, by any thread, and goes with the host. Without a host, as on a
/// server, it stays.
/// </summary>
public sealed class PerHost<T>(Func<T> create)
{
    private readonly Lock gate = new();
    private volatile Holder? held;

    /// <summary>Begins with the type's default value.</summary>
    public PerHost()
        : this(static () => default!)
    {
    }

    public T Value
    {
        get
        {
            if (held is { } known)
            {
                return known.Value;
            }

            lock (gate)
            {
                return held is { } made ? made.Value : Keep(create());
            }
        }

        set
        {
            lock (gate)
            {
                Keep(value);
            }
        }
    }

    private T Keep(T value)
    {
        if (held is null)
        {
            Host.AtEnd(() => held = null);
        }

        held = new Holder(value);
        return value;
    }

    private sealed record Holder(T Value);
}
