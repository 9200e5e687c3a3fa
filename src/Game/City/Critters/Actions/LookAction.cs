using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Turns to some other side.</summary>
internal sealed class LookAction(Critter critter) : CritterAction(critter)
{
    private const float DegreesPerSecond = 180;

    private Quaternion start;
    private Quaternion end;

    public override void Begin()
    {
        var degrees = SharedRandom.Float(-180, 180);
        start = Transform.LocalRotation;
        end = Angles.FromEuler(0, Transform.LocalEulerAngles.Y + degrees, 0);
        Duration = MathF.Abs(degrees) / DegreesPerSecond;
        Critter.Move("walk");
    }

    protected override void Step(float dt) => Transform.LocalRotation = Quaternion.Slerp(start, end, Progress);
}
