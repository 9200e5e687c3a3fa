namespace Spirefold.Engine;

/// <summary>A see-through instance, to be drawn from back to front.</summary>
internal readonly record struct BlendedInstance(Batch Batch, int Index, float Distance) : IComparable<BlendedInstance>
{
    /// <summary>In place of an index: the whole batch, in its own order.</summary>
    public const int All = -1;

    public int CompareTo(BlendedInstance other)
    {
        var byOrder = Batch.Key.SortingOrder.CompareTo(other.Batch.Key.SortingOrder);
        return byOrder != 0 ? byOrder : other.Distance.CompareTo(Distance);
    }
}
