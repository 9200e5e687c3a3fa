namespace Quarn.Core.ProtoBuf;

/// <summary>Collects the elements of a repeated field. Most hold one or two, so nothing is allocated beyond the array itself.</summary>
public struct ArrayBuilder<T>
{
    private T[]? items;
    private int count;

    public void Add(T item)
    {
        items ??= new T[1];
        if (count == items.Length)
            Array.Resize(ref items, 2 * count);
        items[count++] = item;
    }

    public T[] ToArray()
    {
        Array.Resize(ref items, count);
        return items;
    }
}
