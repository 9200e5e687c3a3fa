using System.Collections;

namespace Spirefold;

/// <summary>A set that announces each change.</summary>
public class ObservableHashSet<T>(IEnumerable<T> collection) : ISet<T>
{
    private HashSet<T> innerHashSet = [.. collection];

    public ObservableHashSet()
        : this([])
    {
    }

    public event EventHandler<ModifiedEventArgs>? CollectionModified;

    public int Count => innerHashSet.Count;

    public bool IsReadOnly => false;

    public bool Add(T item)
    {
        if (!innerHashSet.Add(item))
        {
            return false;
        }

        CollectionModified?.Raise(this, new ModifiedEventArgs(HashSetModification.Add, item));
        return true;
    }

    public bool Remove(T item)
    {
        if (!innerHashSet.Remove(item))
        {
            return false;
        }

        CollectionModified?.Raise(this, new ModifiedEventArgs(HashSetModification.Remove, item));
        return true;
    }

    public void Clear()
    {
        if (Count == 0)
        {
            return;
        }

        if (CollectionModified is null)
        {
            innerHashSet.Clear();
            return;
        }

        var oldItems = innerHashSet;
        innerHashSet = [];
        CollectionModified.Raise(this, new ModifiedEventArgs(HashSetModification.Clear, oldItems));
    }

    public void UnionWith(IEnumerable<T> other)
    {
        if (CollectionModified is null)
        {
            innerHashSet.UnionWith(other);
            return;
        }

        var newItems = new HashSet<T>(other);
        newItems.ExceptWith(innerHashSet);
        innerHashSet.UnionWith(newItems);
        RaiseRange(HashSetModification.AddRange, newItems);
    }

    public void IntersectWith(IEnumerable<T> other) => RemoveRange(other, static (items, other) => items.IntersectWith(other));

    public void ExceptWith(IEnumerable<T> other) => RemoveRange(other, static (items, other) => items.ExceptWith(other));

    /// <summary>For an item that changed inside.</summary>
    public void RaiseItemModified(T item)
    {
        if (!Contains(item))
        {
            throw new KeyNotFoundException();
        }

        CollectionModified?.Raise(this, new ModifiedEventArgs(HashSetModification.ItemModified, item));
    }

    public bool Contains(T item) => innerHashSet.Contains(item);

    public void CopyTo(T[] array, int arrayIndex) => innerHashSet.CopyTo(array, arrayIndex);

    public HashSet<T>.Enumerator GetEnumerator() => innerHashSet.GetEnumerator();

    public bool IsSubsetOf(IEnumerable<T> other) => innerHashSet.IsSubsetOf(other);

    public bool IsProperSubsetOf(IEnumerable<T> other) => innerHashSet.IsProperSubsetOf(other);

    public bool IsSupersetOf(IEnumerable<T> other) => innerHashSet.IsSupersetOf(other);

    public bool IsProperSupersetOf(IEnumerable<T> other) => innerHashSet.IsProperSupersetOf(other);

    public bool Overlaps(IEnumerable<T> other) => innerHashSet.Overlaps(other);

    public bool SetEquals(IEnumerable<T> other) => innerHashSet.SetEquals(other);

    void ISet<T>.SymmetricExceptWith(IEnumerable<T> other) => throw new NotImplementedException();

    void ICollection<T>.Add(T item) => throw new NotImplementedException();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void RemoveRange(IEnumerable<T> other, Action<HashSet<T>, IEnumerable<T>> remove)
    {
        if (CollectionModified is null)
        {
            remove(innerHashSet, other);
            return;
        }

        var oldItems = new HashSet<T>(innerHashSet);
        remove(innerHashSet, other);
        oldItems.ExceptWith(innerHashSet);
        RaiseRange(HashSetModification.RemoveRange, oldItems);
    }

    private void RaiseRange(HashSetModification modification, HashSet<T> items)
    {
        if (items.Count > 0)
        {
            CollectionModified?.Raise(this, new ModifiedEventArgs(modification, items));
        }
    }

    public sealed class ModifiedEventArgs : EventArgs
    {
        public ModifiedEventArgs(HashSetModification modification, T item) => (Modification, SingleItem) = (modification, item);

        public ModifiedEventArgs(HashSetModification modification, HashSet<T> items)
            : this(modification, default(T)!) => MultipleItems = items;

        public HashSetModification Modification { get; }

        /// <summary>The item concerned, where it is only one.</summary>
        public T SingleItem { get; }

        /// <summary>The items added or removed together; the listener may keep the set.</summary>
        public HashSet<T>? MultipleItems { get; }
    }
}
