using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where an object was, below its parent.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class Xform
{
    public Xform(SceneObject sceneObject)
        : this(sceneObject.Transform)
    {
    }

    public Xform(Transform transform) => Set(transform);

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; }

    public Vector3 Scale { get; set; }

    /// <summary>The object keeps its place relative to the new parent.</summary>
    public static void SetParent(SceneObject sceneObject, SceneObject? parent)
    {
        var before = new Xform(sceneObject);
        sceneObject.Transform.SetParent(parent?.Transform, keepWorldPose: false);
        before.ApplyTo(sceneObject);
    }

    public static void Reset(SceneObject sceneObject) => sceneObject.Transform.ResetLocal();

    public void Set(Transform transform) => (Position, Rotation, Scale) = (transform.LocalPosition, transform.LocalRotation, transform.LocalScale);

    public void ApplyTo(SceneObject sceneObject)
    {
        var transform = sceneObject.Transform;
        (transform.LocalPosition, transform.LocalScale, transform.LocalRotation) = (Position, Scale, Rotation);
    }
}
