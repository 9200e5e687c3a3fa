using System.Collections;

namespace Spirefold;

/// <remarks>For callers that don't know the type: an item of another one is an invalid cast, and leaves the list as it was.</remarks>
public partial class ObservableList<T> : IList
{
    bool IList.IsFixedSize => false;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => this;

    object? IList.this[int index]
    {
        get => this[index];
        set => this[index] = (T)value!;
    }

    int IList.Add(object? value)
    {
        Add((T)value!);
        return Count - 1;
    }

    void IList.Insert(int index, object? value) => Insert(index, (T)value!);

    void IList.Remove(object? value)
    {
        if (((IList)innerList).IndexOf(value) is >= 0 and var index)
        {
            RemoveAt(index);
        }
    }

    bool IList.Contains(object? value) => ((IList)innerList).Contains(value);

    int IList.IndexOf(object? value) => ((IList)innerList).IndexOf(value);

    void ICollection.CopyTo(Array array, int index) => ((ICollection)innerList).CopyTo(array, index);
}
