using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>A part of a building that never rests, with a mesh of its own.</summary>
/// <param name="Place">On the lot: where it is built at, and what it turns about.</param>
/// <param name="Clip">All parts of a building begin together, so that clips of the same length stay in step.</param>
internal sealed record MovingPart(string Name, Vector3 Place, Action<MeshKit> Build, AnimationClip Clip)
{
    /// <summary>It goes round and round, once in so many seconds; backwards below 0.</summary>
    public static MovingPart Turning(string name, Vector3 place, float seconds, Action<MeshKit> build) =>
        new(name, place, build, new AnimationClip("Turn") { Loops = true }.Animate("", AnimatedValue.Yaw, Curve.Line(0, 0, MathF.Abs(seconds), seconds < 0 ? -360 : 360)));

    public Mesh Model()
    {
        var kit = new MeshKit();
        Build(kit);
        return kit.ToMesh(Name, onGround: false);
    }
}
