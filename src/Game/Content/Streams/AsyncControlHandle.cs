namespace Spirefold;

/// <summary>Stops a copy from another thread, between two chunks. Once stopped it stays so.</summary>
public sealed class AsyncControlHandle
{
    private int state;

    public AsyncControlState State
    {
        get => (AsyncControlState)Volatile.Read(ref state);
        set => Interlocked.Exchange(ref state, (int)value);
    }
}
