using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where animals can be in a park. Places are counted from the middle of its tile, as it stands after one quarter turn.</summary>
public sealed partial class ParkOffset : DataAsset
{
    /// <summary>What animals walk around.</summary>
    [Authored]
    public ParkCollider[] Colliders { get; set; } = [];

    /// <summary>Perches.</summary>
    [Authored]
    public Vector3[] FlyToPoints { get; set; } = [];

    /// <summary>Where an animal shows itself that walks.</summary>
    [Authored]
    public Vector3 InspectOffsetGround { get; set; }

    /// <summary>Where an animal shows itself that flies.</summary>
    [Authored]
    public Vector3 InspectOffsetFly { get; set; }

    public Vector3 GetInspectOffset(bool canFly, int rotation) => RotatePoint(canFly ? InspectOffsetFly : InspectOffsetGround, rotation);

    private static Vector3 RotatePoint(Vector3 point, int rotation) => rotation switch
    {
        0 => new(-point.Z, point.Y, point.X),
        1 => point,
        2 => new(point.Z, point.Y, -point.X),
        3 => new(-point.X, point.Y, -point.Z),
        _ => default,
    };
}
