using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where an object is below its parent.</summary>
internal readonly record struct LocalPose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static LocalPose Of(Transform at) => new(at.LocalPosition, at.LocalRotation, at.LocalScale);

    public void ApplyTo(Transform target)
    {
        target.LocalPosition = Position;
        target.LocalRotation = Rotation;
        target.LocalScale = Scale;
    }
}
