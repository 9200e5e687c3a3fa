using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Jumps or flutters to a place, which may be higher or lower.</summary>
internal sealed class HopAction(Critter critter, Vector3 target) : CritterAction(critter)
{
    private const float Speed = 0.7f;
    private const float Gravity = 5;
    private const float ShortestWay = 0.25f;

    private Vector3 start;
    private float lift;

    public override void Begin()
    {
        start = Transform.LocalPosition;
        var way = target - start;
        var ground = new Vector2(way.X, way.Z).Length();

        // Steep jumps take their time.
        Duration = Math.Max(Math.Max(ground, ShortestWay), way.Y) / Speed;
        lift = (way.Y / Duration) + (Gravity / 2 * Duration);
        Transform.LocalRotation = Angles.LookRotation(way with { Y = 0 });
        Critter.Move(Critter.CanFly ? "fly" : "hop");
    }

    protected override void Step(float dt)
    {
        var time = Progress * Duration;
        var height = start.Y + (lift * time) - (Gravity / 2 * time * time);
        Transform.LocalPosition = Vector3.Lerp(start, target, Progress) with { Y = height };
    }
}
