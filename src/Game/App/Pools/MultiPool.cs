namespace Spirefold;

/// <summary>Pools of objects, one for each key.</summary>
public abstract class MultiPool<TKey, TObject> : IDisposable
{
    /// <summary>Makes one object ahead, and parks it.</summary>
    public abstract void Allocate(TKey? key);

    public abstract TObject? Get(TKey? key);

    public abstract void Return(TObject? pooled);

    public abstract void Dispose();
}

public static class MultiPoolExtensions
{
    public static void Allocate<TKey, TObject>(this MultiPool<TKey, TObject> pool, TKey? key, int count)
    {
        for (var i = 0; i < count; i++)
        {
            pool.Allocate(key);
        }
    }
}
