namespace Spirefold;

/// <summary>Values of one type by name, kept as plain objects. One of another type is an <see cref="InvalidCastException"/>.</summary>
public sealed class SODictionary<T> : Dictionary<string, object?>
{
    public new T this[string key]
    {
        get => (T)base[key]!;
        set => base[key] = value;
    }

    public void Add(string key, T value) => base.Add(key, value);

    public bool TryGetValue(string key, out T? value)
    {
        var isThere = base.TryGetValue(key, out var found);
        value = (T?)found;
        return isThere;
    }
}
