/*
 * Serves values from a dictionary and runs the loader on a miss, all under one lock, so a slow
 * load also holds up Keys, Values and Flush on other threads.
 */
namespace Quarn.Core.Util;

/// <summary>Loads each value once and keeps the first ones up to its capacity. Lookups, with their loads, take turns.</summary>
public class AutoCache<T1, T2>(Func<T1, T2> lazyLoadFunc, int capacity)
    where T1 : notnull
{
    private readonly Lock lockObject = new();
    private readonly Dictionary<T1, T2> values = [];

    public int Capacity { get; } = capacity;

    /// <summary>A copy.</summary>
    public T1[] Keys
    {
        get
        {
            lock (lockObject)
            {
                return [.. values.Keys];
            }
        }
    }

    /// <summary>A copy.</summary>
    public T2[] Values
    {
        get
        {
            lock (lockObject)
            {
                return [.. values.Values];
            }
        }
    }

    public T2 this[T1 key]
    {
        get
        {
            lock (lockObject)
            {
                if (values.TryGetValue(key, out var value))
                {
                    return value;
                }

                value = lazyLoadFunc(key);
                // Checked after the load, as the loader may look up other keys on the same thread
                // and fill the dictionary meanwhile. Once full, nothing is evicted: an unkept key
                // is loaded again at each lookup until Flush makes room.
                if (values.Count < Capacity)
                {
                    values[key] = value;
                }

                return value;
            }
        }
    }

    public void Flush()
    {
        lock (lockObject)
        {
            values.Clear();
        }
    }
}
