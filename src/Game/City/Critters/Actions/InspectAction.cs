using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Looks at the player for as long as the player looks at its park.</summary>
internal sealed class InspectAction(Animal animal) : CritterAction(animal)
{
    private const float Haste = 6;

    protected override bool IsDone => !animal.IsInspected;

    public override void Begin() => Critter.Move("look");

    protected override void Step(float dt)
    {
        if (UIContext.Instance.CityCamera is { } camera)
        {
            var towardsPlayer = Angles.LookRotation((camera.Transform.Position - Transform.Position) with { Y = 0 });
            Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, towardsPlayer, 1 - MathF.Exp(-Haste * dt));
        }
    }
}
