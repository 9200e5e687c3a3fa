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

    /// <param name="model">That of the building: it grows, and the part with it.</param>
    /// <param name="rise">How high the lot lies.</param>
    public SceneObject AddTo(SceneObject model, float rise, Material material)
    {
        // A lot is built with its street at -z, and a building that is not turned looks towards +z.
        var hub = new SceneObject("Hub", model);
        (hub.Transform.LocalPosition, hub.Transform.LocalEulerAngles) = (new Vector3(-Place.X, Place.Y + rise, -Place.Z), new Vector3(0, 180, 0));

        var kit = new MeshKit();
        Build(kit);
        var part = new SceneObject(Name, hub);
        part.Add<MeshFilter>().Mesh = kit.ToMesh(Name, onGround: false);
        part.Add<MeshRenderer>().SharedMaterial = material;
        var player = part.Add<ClipPlayer>();
        (player.Clips, player.PlaysWhenEnabled) = ([Clip], true);
        return part;
    }
}
