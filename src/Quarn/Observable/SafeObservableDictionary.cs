namespace Spirefold;

/// <summary>Reads a missing key as the default value; seen as its base or through an interface, it fails there like any other map.</summary>
public class SafeObservableDictionary<TKey, TValue> : ObservableDictionary<TKey, TValue>
    where TKey : notnull
{
    public new TValue? this[TKey key]
    {
        get => TryGetValue(key, out var value) ? value : default;
        set => base[key] = value!;
    }
}
