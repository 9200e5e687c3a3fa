namespace Quarn.Core.Util;

/// <summary>Pairs in the order they were added; a key may come more than once.</summary>
public class KeyValueList<TKey, TValue> : List<KeyValuePair<TKey, TValue>>
{
    public void Add(TKey key, TValue value) => Add(new(key, value));
}
