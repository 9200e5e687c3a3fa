using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A see-through instance, to be drawn from back to front.</summary>
/// <param name="Cover">The circle that it covers on the picture: middle and radius, at a distance of 1.</param>
internal readonly record struct BlendedInstance(Batch Batch, int Index, float Distance, Vector3 Cover) : IComparable<BlendedInstance>
{
    /// <summary>In place of an index: the whole batch, in its own order.</summary>
    public const int All = -1;

    public int CompareTo(BlendedInstance other)
    {
        var byOrder = Batch.Key.SortingOrder.CompareTo(other.Batch.Key.SortingOrder);
        return byOrder != 0 ? byOrder : other.Distance.CompareTo(Distance);
    }

    public bool Overlaps(in BlendedInstance other)
    {
        var (x, y, reach) = (Cover.X - other.Cover.X, Cover.Y - other.Cover.Y, Cover.Z + other.Cover.Z);
        return (x * x) + (y * y) < reach * reach;
    }
}
