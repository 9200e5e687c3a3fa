using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A half-line; its direction has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + (Direction * distance);

    /// <summary>Where the ray meets the horizontal plane of that height, if it does.</summary>
    public bool MeetsPlane(float height, out Vector3 point)
    {
        var distance = (height - Origin.Y) / Direction.Y;
        if (!(distance >= 0) || !float.IsFinite(distance))
        {
            point = default;
            return false;
        }

        point = At(distance) with { Y = height };
        return true;
    }
}
