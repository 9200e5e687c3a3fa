using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Drifts across the city, to the place that lies opposite, and then rises out of sight.</summary>
internal sealed class BalloonAction(HotAirBalloon balloon, Vector3 target) : CritterAction(balloon)
{
    private const float Speed = 0.8f;
    private const float Sway = 0.1f;
    private const float Rise = 0.4f;
    private const float HighestSeen = 20;

    private Vector3 start;
    private float height;

    protected override bool IsDone => balloon.HasPopped || height > HighestSeen;

    public override void Begin()
    {
        start = Transform.LocalPosition;
        Duration = Vector3.Distance(start, target) / Speed;
        balloon.Heading = Angles.LookRotation(target - start);
        Transform.LocalRotation = balloon.Heading;
    }

    protected override void Step(float dt)
    {
        var past = Math.Max(0, Elapsed - Duration);
        height = Rise * past * past;
        Transform.LocalPosition = start + ((target - start) * (Elapsed / Duration)) + new Vector3(0, height + (Sway * MathF.Sin(Elapsed)), 0);
    }

    protected override void End()
    {
        if (!balloon.HasPopped)
        {
            balloon.Leave();
        }
    }
}
