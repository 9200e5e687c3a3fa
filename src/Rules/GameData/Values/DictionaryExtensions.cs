namespace Spirefold;

public static class DictionaryExtensions
{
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
