using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

internal sealed class AdvancedTweenScale(AdvancedTween owner) : VectorModule(owner)
{
    protected override Vector4 Read(Transform target) => new(target.LocalScale, 0);

    protected override void Write(Transform target, Vector4 value) => target.LocalScale = Vector(value);
}
