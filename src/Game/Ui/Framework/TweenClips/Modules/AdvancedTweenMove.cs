using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>To a place among its siblings, or to where another object is when it begins.</summary>
internal sealed class AdvancedTweenMove(AdvancedTween owner) : VectorModule(owner)
{
    public override bool CanBeRelative => !FollowsObject;

    protected override bool IsComplete => !FollowsObject || Owner.TransformValue != null;

    private bool FollowsObject => Owner.TargetValueType == AdvancedTween.ValueType.Transform;

    public override Vector4 ValueFor(int index, Vector4 current)
    {
        if (!FollowsObject)
        {
            return base.ValueFor(index, current);
        }

        var place = Owner.TransformValue!.Position;
        return new Vector4(Targets[index].Parent?.ToLocal(place) ?? place, 0);
    }

    protected override Vector4 Read(Transform target) => new(target.LocalPosition, 0);

    protected override void Write(Transform target, Vector4 value) => target.LocalPosition = Vector(value);
}
