using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A box along the axes.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public Vector3 Size => Extents * 2;

    public Vector3 Min => Center - Extents;

    public Vector3 Max => Center + Extents;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    /// <summary>The smallest box around all points; a point box at the origin for none.</summary>
    public static Bounds Around(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
        {
            return default;
        }

        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }

        return FromCorners(min, max);
    }

    public Bounds Including(Bounds other) => FromCorners(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Bounds Including(Vector3 point) => FromCorners(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public bool Contains(Vector3 point)
    {
        var offset = Vector3.Abs(point - Center);
        return offset.X <= Extents.X && offset.Y <= Extents.Y && offset.Z <= Extents.Z;
    }

    public bool Overlaps(Bounds other)
    {
        var gap = Vector3.Abs(other.Center - Center) - (Extents + other.Extents);
        return gap.X <= 0 && gap.Y <= 0 && gap.Z <= 0;
    }

    /// <summary>The box around this one after the transformation.</summary>
    public Bounds Transform(in Matrix4x4 m)
    {
        var extents =
            (Vector3.Abs(new Vector3(m.M11, m.M12, m.M13)) * Extents.X)
            + (Vector3.Abs(new Vector3(m.M21, m.M22, m.M23)) * Extents.Y)
            + (Vector3.Abs(new Vector3(m.M31, m.M32, m.M33)) * Extents.Z);
        return new Bounds(Vector3.Transform(Center, m), extents);
    }

    /// <summary>The distance along the ray to its entry, 0 from inside.</summary>
    public bool Meets(Ray ray, out float distance)
    {
        var nearest = 0f;
        var farthest = float.PositiveInfinity;
        for (var axis = 0; axis < 3; axis++)
        {
            var offset = Center[axis] - ray.Origin[axis];
            var direction = ray.Direction[axis];
            if (direction == 0)
            {
                if (MathF.Abs(offset) > Extents[axis])
                {
                    distance = 0;
                    return false;
                }

                continue;
            }

            var middle = offset / direction;
            var half = MathF.Abs(Extents[axis] / direction);
            nearest = MathF.Max(nearest, middle - half);
            farthest = MathF.Min(farthest, middle + half);
        }

        distance = nearest;
        return nearest <= farthest;
    }
}
