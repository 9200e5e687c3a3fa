using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>Moves three numbers of an object's place in the scene.</summary>
internal abstract class VectorModule(AdvancedTween owner) : TargetModule<Transform>(owner, owner.TransformTargets)
{
    public override Vector4 Offset => new(Owner.VectorOffsetValue, 0);

    public override Vector4 ValueFor(int index, Vector4 current) => new(Owner.VectorValue, 0);

    protected static Vector3 Vector(Vector4 value) => new(value.X, value.Y, value.Z);
}
