using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>Moves a single number.</summary>
internal abstract class FloatModule<T>(AdvancedTween owner, List<T> targets) : TargetModule<T>(owner, targets)
    where T : Component
{
    public override Vector4 Offset => new(Owner.FloatOffsetValue, 0, 0, 0);

    public override Vector4 ValueFor(int index, Vector4 current) => new(Owner.FloatValue, 0, 0, 0);

    protected abstract float Get(T target);

    protected abstract void Set(T target, float value);

    protected override Vector4 Read(T target) => new(Get(target), 0, 0, 0);

    protected override void Write(T target, Vector4 value) => Set(target, value.X);
}
