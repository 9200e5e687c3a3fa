namespace Spirefold;

/// <summary>Plain objects that are used again and again.</summary>
public sealed class ObjectPool<T>(Action<T>? onGet = null, Action<T>? onRelease = null)
    where T : new()
{
    private readonly Stack<T> stack = [];

    public T Get()
    {
        var pooled = stack.TryPop(out var parked) ? parked : new T();
        onGet?.Invoke(pooled);
        return pooled;
    }

    /// <summary>Release an object once only: the pool does not check.</summary>
    public void Release(T pooled)
    {
        onRelease?.Invoke(pooled);
        stack.Push(pooled);
    }
}
