using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>Through the angles as plain numbers: from 350 to 10 it goes the long way round.</summary>
internal sealed class AdvancedTweenRotate(AdvancedTween owner) : VectorModule(owner)
{
    protected override Vector4 Read(Transform target) => new(target.LocalEulerAngles, 0);

    protected override void Write(Transform target, Vector4 value) => target.LocalEulerAngles = Vector(value);
}
