using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Spirefold;

/// <summary>A map that announces each change.</summary>
public class ObservableDictionary<TKey, TValue> : IDictionary<TKey, TValue>, IReadOnlyDictionary<TKey, TValue>, IDictionary
    where TKey : notnull
{
    public ObservableDictionary(IEqualityComparer<TKey>? keyComparer = null, IEqualityComparer<TValue>? valueComparer = null)
        : this(0, keyComparer, valueComparer)
    {
    }

    public ObservableDictionary(int capacity, IEqualityComparer<TKey>? comparer = null, IEqualityComparer<TValue>? valueComparer = null)
        : this(new Dictionary<TKey, TValue>(capacity, comparer), valueComparer)
    {
    }

    public ObservableDictionary(
        IDictionary<TKey, TValue> dictionary, IEqualityComparer<TKey>? comparer = null, IEqualityComparer<TValue>? valueComparer = null)
        : this(new Dictionary<TKey, TValue>(dictionary, comparer), valueComparer)
    {
    }

    private ObservableDictionary(Dictionary<TKey, TValue> innerDictionary, IEqualityComparer<TValue>? valueComparer)
    {
        InnerDictionary = innerDictionary;
        ValueComparer = valueComparer ?? EqualityComparer<TValue>.Default;
    }

    public event EventHandler<ModifiedEventArgs>? CollectionModified;

    public int Count => InnerDictionary.Count;

    public bool IsReadOnly => false;

    public Dictionary<TKey, TValue>.KeyCollection Keys => InnerDictionary.Keys;

    public Dictionary<TKey, TValue>.ValueCollection Values => InnerDictionary.Values;

    public IEqualityComparer<TKey> Comparer => InnerDictionary.Comparer;

    protected Dictionary<TKey, TValue> InnerDictionary { get; }

    /// <summary>Decides whether a write under a present key changes anything.</summary>
    protected IEqualityComparer<TValue> ValueComparer { get; }

    public TValue this[TKey key]
    {
        get => InnerDictionary[key];
        set
        {
            if (!InnerDictionary.TryGetValue(key, out var oldValue))
            {
                Add(key, value);
            }
            else if (!ValueComparer.Equals(oldValue, value))
            {
                InnerDictionary[key] = value;
                CollectionModified?.Raise(this, new ModifiedEventArgs(DictionaryModification.Set, key, oldValue, value));
            }
        }
    }

    public void Add(TKey key, TValue value)
    {
        InnerDictionary.Add(key, value);
        CollectionModified?.Raise(this, new ModifiedEventArgs(DictionaryModification.Add, key, value));
    }

    /// <summary>Writes the pairs that differ, and announces them together with their former values.</summary>
    public void AddRange(IEnumerable<KeyValuePair<TKey, TValue>> collection)
    {
        List<KeyValuePair<TKey, TValue>>? changes = null;
        foreach (var (key, value) in collection)
        {
            if (InnerDictionary.TryGetValue(key, out var oldValue) && EqualityComparer<TValue>.Default.Equals(oldValue, value))
            {
                continue;
            }

            InnerDictionary[key] = value;
            if (CollectionModified is not null)
            {
                (changes ??= []).Add(new KeyValuePair<TKey, TValue>(key, oldValue!));
            }
        }

        if (changes is not null)
        {
            CollectionModified?.Raise(this, new ModifiedEventArgs(DictionaryModification.AddRange, changes));
        }
    }

    /// <summary>Announced even when the new contents equal the old.</summary>
    public void ReplaceWith(IEnumerable<KeyValuePair<TKey, TValue>> collection)
    {
        var oldItems = CollectionModified is null ? null : InnerDictionary.ToList();
        InnerDictionary.Clear();
        foreach (var (key, value) in collection)
        {
            InnerDictionary[key] = value;
        }

        if (oldItems is not null)
        {
            CollectionModified?.Raise(this, new ModifiedEventArgs(DictionaryModification.ReplaceRange, oldItems));
        }
    }

    public bool Remove(TKey key)
    {
        if (!InnerDictionary.Remove(key, out var value))
        {
            return false;
        }

        CollectionModified?.Raise(this, new ModifiedEventArgs(DictionaryModification.Remove, key, value));
        return true;
    }

    public void Clear()
    {
        if (Count == 0)
        {
            return;
        }

        var oldItems = CollectionModified is null ? null : InnerDictionary.ToList();
        InnerDictionary.Clear();
        if (oldItems is not null)
        {
            CollectionModified?.Raise(this, new ModifiedEventArgs(DictionaryModification.Clear, oldItems));
        }
    }

    /// <summary>For a key that changed inside.</summary>
    public void RaiseKeyModified(TKey key) => RaiseModified(DictionaryModification.KeyModified, key);

    /// <summary>For a value that changed inside.</summary>
    public void RaiseValueModified(TKey key) => RaiseModified(DictionaryModification.ValueModified, key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => InnerDictionary.TryGetValue(key, out value);

    public bool ContainsKey(TKey key) => InnerDictionary.ContainsKey(key);

    public bool ContainsValue(TValue value)
    {
        foreach (var held in InnerDictionary.Values)
        {
            if (ValueComparer.Equals(held, value))
            {
                return true;
            }
        }

        return false;
    }

    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => InnerDictionary.GetEnumerator();

    ICollection<TKey> IDictionary<TKey, TValue>.Keys => Keys;

    ICollection<TValue> IDictionary<TKey, TValue>.Values => Values;

    IEnumerable<TKey> IReadOnlyDictionary<TKey, TValue>.Keys => Keys;

    IEnumerable<TValue> IReadOnlyDictionary<TKey, TValue>.Values => Values;

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> item) => InnerDictionary.Contains(item);

    void ICollection<KeyValuePair<TKey, TValue>>.CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)InnerDictionary).CopyTo(array, arrayIndex);

    // Whatever value the key holds.
    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    object? IDictionary.this[object key]
    {
        get => this[(TKey)key];
        set => this[(TKey)key] = (TValue)value!;
    }

    ICollection IDictionary.Keys => Keys;

    ICollection IDictionary.Values => Values;

    bool IDictionary.IsFixedSize => false;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => ((ICollection)InnerDictionary).SyncRoot;

    void IDictionary.Add(object key, object? value) => Add((TKey)key, (TValue)value!);

    bool IDictionary.Contains(object key) => key is TKey typed && ContainsKey(typed);

    void IDictionary.Remove(object key) => Remove((TKey)key);

    IDictionaryEnumerator IDictionary.GetEnumerator() => ((IDictionary)InnerDictionary).GetEnumerator();

    void ICollection.CopyTo(Array array, int index) => ((ICollection)InnerDictionary).CopyTo(array, index);

    private void RaiseModified(DictionaryModification modification, TKey key)
    {
        var value = InnerDictionary[key];
        CollectionModified?.Raise(this, new ModifiedEventArgs(modification, key, value));
    }

    public sealed class ModifiedEventArgs : EventArgs
    {
        public ModifiedEventArgs(DictionaryModification modification, TKey key, TValue value) =>
            (Modification, Key, SingleValue) = (modification, key, value);

        public ModifiedEventArgs(DictionaryModification modification, TKey key, TValue oldValue, TValue newValue)
            : this(modification, key, newValue) => OldValue = oldValue;

        public ModifiedEventArgs(DictionaryModification modification, List<KeyValuePair<TKey, TValue>> multipleItems)
            : this(modification, default!, default(TValue)!) => MultipleItems = multipleItems;

        public DictionaryModification Modification { get; }

        /// <summary>The key concerned, where it is only one.</summary>
        public TKey Key { get; }

        /// <summary>What <see cref="DictionaryModification.Set"/> replaced.</summary>
        public TValue? OldValue { get; }

        /// <summary>The value written, removed or held under <see cref="Key"/>.</summary>
        public TValue SingleValue { get; }

        /// <summary>For the kinds that concern several pairs: what they were before. The listener may keep the list.</summary>
        public List<KeyValuePair<TKey, TValue>>? MultipleItems { get; }
    }
}
