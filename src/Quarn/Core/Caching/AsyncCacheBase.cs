using Quarn.Core.Util;

namespace Quarn.Core.Tasks;

/// <summary>A bounded cache that drops the least recently used, fetches what is missing, and keeps the newer of two values.</summary>
public abstract class AsyncCacheBase<TKey, TValue>(int max)
    where TKey : notnull
{
    public const int DefaultMax = 1024;

    private readonly Lock lockObject = new();
    private readonly Dictionary<TKey, CacheOptimization> cache = new(max);

    // The most recently used key comes first.
    private readonly LinkedList<TKey> list = [];

    protected AsyncCacheBase()
        : this(DefaultMax)
    {
    }

    public virtual int Count
    {
        get
        {
            lock (lockObject)
            {
                return cache.Count;
            }
        }
    }

    /// <summary>The cached value, or the fetched one. Two callers that miss the same key both fetch.</summary>
    public virtual Task<Option<TValue>> Get(TKey key)
    {
        var cached = GetDirect(key);
        return cached.IsSet
            ? Task.FromResult(cached)
            : Fetch(key).CallbackOrForwardErrors(fetched => fetched.Result.Map(value => Store(key, value)));
    }

    /// <summary>The values that the cache or one fetch for all missing keys has.</summary>
    public virtual Task<IReadOnlyDictionary<TKey, TValue>> Get(ISet<TKey> keys)
    {
        Dictionary<TKey, TValue> found;
        lock (lockObject)
        {
            found = FindAll(keys);
        }

        if (found.Count == keys.Count)
        {
            return Task.FromResult<IReadOnlyDictionary<TKey, TValue>>(found);
        }

        var missing = keys.Where(key => !found.ContainsKey(key)).ToHashSet();
        return Fetch(missing).CallbackOrForwardErrors(fetched => StoreMissing(missing, fetched.Result, found));
    }

    public virtual Option<TValue> GetDirect(TKey key)
    {
        lock (lockObject)
        {
            return TryTouch(key, out var value) ? Option<TValue>.Some(value) : default;
        }
    }

    public virtual IReadOnlyDictionary<TKey, TValue> GetDirect(ISet<TKey> keys)
    {
        lock (lockObject)
        {
            return FindAll(keys);
        }
    }

    /// <summary>Whether the value was stored: an older one is not.</summary>
    public virtual bool Update(TKey key, TValue updated)
    {
        lock (lockObject)
        {
            if (cache.Count >= max && !cache.ContainsKey(key))
            {
                EvictLeastUsed();
            }

            return Put(key, updated);
        }
    }

    /// <summary>The keys whose value was stored. Room is made for every update, also where a key is cached already.</summary>
    public virtual ISet<TKey> Update(IReadOnlyDictionary<TKey, TValue>? updates)
    {
        var stored = new HashSet<TKey>();
        if (updates is null or { Count: 0 })
        {
            return stored;
        }

        lock (lockObject)
        {
            while (cache.Count > Math.Max(max - updates.Count, 0))
            {
                EvictLeastUsed();
            }

            foreach (var (key, updated) in updates)
            {
                if (Put(key, updated))
                {
                    stored.Add(key);
                }
            }
        }

        return stored;
    }

    public virtual void Evict(TKey key)
    {
        lock (lockObject)
        {
            if (cache.Remove(key, out var entry))
            {
                list.Remove(entry.ListNode);
            }
        }
    }

    public virtual void EvictAll()
    {
        lock (lockObject)
        {
            cache.Clear();
            list.Clear();
        }
    }

    protected abstract Task<Option<TValue>> Fetch(TKey key);

    protected abstract Task<IReadOnlyDictionary<TKey, TValue>> Fetch(ISet<TKey> keys);

    /// <summary>Whether the other value should replace the original. Called under the cache's lock.</summary>
    protected abstract bool IsNewer(TValue original, TValue other);

    /// <summary>Meanwhile another value may have come, and the newer one counts.</summary>
    private TValue Store(TKey key, TValue fetched)
    {
        lock (lockObject)
        {
            Update(key, fetched);
            return cache[key].Value;
        }
    }

    private IReadOnlyDictionary<TKey, TValue> StoreMissing(
        HashSet<TKey> missing, IReadOnlyDictionary<TKey, TValue> fetched, Dictionary<TKey, TValue> found)
    {
        lock (lockObject)
        {
            Update(fetched);
            foreach (var key in missing)
            {
                if (cache.TryGetValue(key, out var entry))
                {
                    found.Add(key, entry.Value);
                }
            }
        }

        return found;
    }

    private Dictionary<TKey, TValue> FindAll(ISet<TKey> keys)
    {
        var found = new Dictionary<TKey, TValue>(keys.Count);
        foreach (var key in keys)
        {
            if (TryTouch(key, out var value))
            {
                found.Add(key, value);
            }
        }

        return found;
    }

    private bool TryTouch(TKey key, out TValue value)
    {
        var isCached = cache.TryGetValue(key, out var entry);
        if (isCached)
        {
            Touch(entry);
        }

        value = entry.Value;
        return isCached;
    }

    private void Touch(CacheOptimization entry)
    {
        list.Remove(entry.ListNode);
        list.AddFirst(entry.ListNode);
    }

    private bool Put(TKey key, TValue value)
    {
        if (!cache.TryGetValue(key, out var entry))
        {
            cache[key] = new CacheOptimization(list.AddFirst(key), value);
            return true;
        }

        Touch(entry);
        if (!IsNewer(entry.Value, value))
        {
            return false;
        }

        cache[key] = entry with { Value = value };
        return true;
    }

    private void EvictLeastUsed()
    {
        if (list.Last is { } leastUsed)
        {
            Evict(leastUsed.Value);
        }
    }

    private readonly record struct CacheOptimization(LinkedListNode<TKey> ListNode, TValue Value);
}
