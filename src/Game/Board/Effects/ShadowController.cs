using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A flat shadow that goes and turns along with something, and stays on the ground.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ShadowController : Component
{
    private LocalPose rest;
    private LocalPose targetRest;

    [Authored] public Transform? Target { get; set; }

    /// <summary>It grows with the target, too.</summary>
    [Authored] public bool MirrorScale { get; set; }

    protected override void OnAwake()
    {
        if (Target is not null)
        {
            (rest, targetRest) = (LocalPose.Of(Transform), LocalPose.Of(Target));
        }
    }

    protected override void OnLateUpdate()
    {
        if (Target is not { } target || target == null)
        {
            return;
        }

        var way = target.LocalPosition - targetRest.Position;
        Transform.LocalPosition = rest.Position + (way with { Y = 0 });
        var turn = HeadingOf(target.LocalRotation) - HeadingOf(targetRest.Rotation);
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn) * rest.Rotation;
        if (MirrorScale)
        {
            // It lies in its own x and y.
            Transform.LocalScale = rest.Scale * new Vector3(target.LocalScale.X, target.LocalScale.Z, 1);
        }
    }

    private static float HeadingOf(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        return MathF.Atan2(forward.X, forward.Z);
    }
}
