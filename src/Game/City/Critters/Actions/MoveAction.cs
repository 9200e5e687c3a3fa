using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Walks a few steps.</summary>
internal sealed class MoveAction(Critter critter, Vector3 target) : CritterAction(critter)
{
    private const float Speed = 0.22f;

    private Vector3 start;

    public override void Begin()
    {
        start = Transform.LocalPosition;
        Duration = Vector3.Distance(start, target) / Speed;
        Transform.LocalRotation = Angles.LookRotation((target - start) with { Y = 0 });
        Critter.Move("walk");
    }

    protected override void Step(float dt) => Transform.LocalPosition = Vector3.Lerp(start, target, Progress);
}
