using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The balloon has burst: its pilot gets away with a glider, faster and faster.</summary>
internal sealed class BalloonExitEscapeAction(HotAirBalloon balloon) : CritterAction(balloon)
{
    private const float Acceleration = 1.5f;
    private const float FarAway = 60;

    protected override bool IsDone => MathF.Max(MathF.Abs(Transform.LocalPosition.X), MathF.Abs(Transform.LocalPosition.Z)) > FarAway;

    protected override void Step(float dt) =>
        Transform.LocalPosition += Vector3.Transform(Vector3.UnitZ, balloon.Heading) * (Acceleration * Elapsed * dt);

    protected override void End() => balloon.Leave();
}
