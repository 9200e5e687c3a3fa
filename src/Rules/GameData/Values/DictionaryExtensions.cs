namespace Spirefold;

public static class DictionaryExtensions
{
    /// <summary>The value under the key, made when it is first asked for.</summary>
    public static TValue GetOrAdd<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key)
        where TKey : notnull
        where TValue : new()
    {
        if (!dictionary.TryGetValue(key, out var value))
        {
            value = new TValue();
            dictionary.Add(key, value);
        }

        return value;
    }

    /// <summary>Removes the entries that match, and says how many there were.</summary>
    public static int RemoveAll<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, Func<KeyValuePair<TKey, TValue>, bool> predicate)
        where TKey : notnull
    {
        ArgumentNullException.ThrowIfNull(dictionary);
        ArgumentNullException.ThrowIfNull(predicate);
        var keys = dictionary.Where(predicate).Select(static e => e.Key).ToList();
        keys.ForEach(key => dictionary.Remove(key));
        return keys.Count;
    }
}
