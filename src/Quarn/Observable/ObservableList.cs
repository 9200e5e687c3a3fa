using System.Collections;

namespace Spirefold;

/// <summary>A list that announces each change, so that a listener can repeat it on a mirror. The comparer decides only whether setting an item changes it.</summary>
public partial class ObservableList<T> : IList<T>
{
    private List<T> innerList;

    public ObservableList(IEqualityComparer<T>? comparer = null)
        : this([], comparer)
    {
    }

    public ObservableList(int capacity, IEqualityComparer<T>? comparer = null)
        : this(new List<T>(capacity), comparer)
    {
    }

    public ObservableList(IEnumerable<T> collection, IEqualityComparer<T>? comparer = null)
        : this(new List<T>(collection), comparer)
    {
    }

    private ObservableList(List<T> innerList, IEqualityComparer<T>? comparer)
    {
        this.innerList = innerList;
        Comparer = comparer ?? EqualityComparer<T>.Default;
    }

    public event EventHandler<ModifiedEventArgs>? CollectionModified;

    public int Count => innerList.Count;

    public bool IsReadOnly => false;

    protected IEqualityComparer<T> Comparer { get; }

    public T this[int index]
    {
        get => innerList[index];
        set
        {
            var oldItem = innerList[index];
            if (Comparer.Equals(value, oldItem))
            {
                return;
            }

            innerList[index] = value;
            CollectionModified?.Raise(this, new ModifiedEventArgs(ListModification.Set, oldItem, value, index));
        }
    }

    public void Add(T item)
    {
        innerList.Add(item);
        CollectionModified?.Raise(this, new ModifiedEventArgs(ListModification.Add, item, innerList.Count - 1));
    }

    /// <summary>An empty sequence is announced too.</summary>
    public void AddRange(IEnumerable<T> collection)
    {
        var index = innerList.Count;
        innerList.AddRange(collection);
        CollectionModified?.Raise(this, new ModifiedEventArgs(ListModification.AddRange, innerList[index..], index));
    }

    public void Insert(int index, T item)
    {
        innerList.Insert(index, item);
        CollectionModified?.Raise(this, new ModifiedEventArgs(ListModification.Insert, item, index));
    }

    public bool Remove(T item)
    {
        var index = innerList.IndexOf(item);
        if (index < 0)
        {
            return false;
        }

        RemoveAt(index);
        return true;
    }

    public void RemoveAt(int index)
    {
        var item = innerList[index];
        innerList.RemoveAt(index);
        CollectionModified?.Raise(this, new ModifiedEventArgs(ListModification.Remove, item, index));
    }

    /// <summary>Announces each removed item on its own.</summary>
    public int RemoveAll(Predicate<T> predicate)
    {
        if (CollectionModified is null)
        {
            return innerList.RemoveAll(predicate);
        }

        var oldCount = Count;
        for (var i = 0; i < Count;)
        {
            if (predicate(innerList[i]))
            {
                RemoveAt(i);
            }
            else
            {
                i++;
            }
        }

        return oldCount - Count;
    }

    public void Clear()
    {
        if (innerList.Count == 0)
        {
            return;
        }

        if (CollectionModified is null)
        {
            innerList.Clear();
            return;
        }

        var oldItems = innerList;
        innerList = [];
        CollectionModified.Raise(this, new ModifiedEventArgs(ListModification.Clear, oldItems, -1));
    }

    /// <summary>For an item that changed inside.</summary>
    public void RaiseItemModified(int index)
    {
        var item = innerList[index];
        CollectionModified?.Raise(this, new ModifiedEventArgs(ListModification.ItemModified, item, index));
    }

    public bool Contains(T item) => innerList.Contains(item);

    public int IndexOf(T item) => innerList.IndexOf(item);

    public int BinarySearch(T val) => innerList.BinarySearch(val);

    public int BinarySearch(T val, IComparer<T> comparer) => innerList.BinarySearch(val, comparer);

    public void CopyTo(T[] array, int arrayIndex) => innerList.CopyTo(array, arrayIndex);

    public List<T>.Enumerator GetEnumerator() => innerList.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public sealed class ModifiedEventArgs : EventArgs
    {
        public ModifiedEventArgs(ListModification modification, T item, int index) =>
            (Modification, SingleItem, Index) = (modification, item, index);

        public ModifiedEventArgs(ListModification modification, T oldItem, T newItem, int index)
            : this(modification, newItem, index) => OldItem = oldItem;

        public ModifiedEventArgs(ListModification modification, List<T> items, int index)
            : this(modification, default(T)!, index) => MultipleItems = items;

        public ListModification Modification { get; }

        /// <summary>What <see cref="ListModification.Set"/> replaced.</summary>
        public T? OldItem { get; }

        /// <summary>The item concerned, where it is only one.</summary>
        public T SingleItem { get; }

        /// <summary>The items of <see cref="ListModification.AddRange"/> and <see cref="ListModification.Clear"/>; the listener may keep the list.</summary>
        public List<T>? MultipleItems { get; }

        /// <summary>-1 for <see cref="ListModification.Clear"/>.</summary>
        public int Index { get; }
    }
}
