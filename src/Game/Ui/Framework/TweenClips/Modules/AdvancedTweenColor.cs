using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>The colour of images, texts or sprites.</summary>
internal sealed class AdvancedTweenColor<T>(AdvancedTween owner, List<T> targets, Func<T, Color> get, Action<T, Color> set)
    : TargetModule<T>(owner, targets)
    where T : Component
{
    public override Vector4 Offset => Owner.ColorOffsetValue;

    public override bool CanBeRelative => false;

    public override Vector4 ValueFor(int index, Vector4 current) => Owner.ColorValue;

    protected override Vector4 Read(T target) => get(target);

    protected override void Write(T target, Vector4 value) => set(target, value);
}
