using System.Numerics;
using MinigamePhysics;

namespace Spirefold;

/// <summary>The ball's body.</summary>
public static class BallShell
{
    private const float MaxSpeed = 700;
    private const float MaxSpin = 18;
    private const float SwingPush = 5;

    public static Sphere Create(PachinkoBoard board) => new()
    {
        radius = board.BallRadius,
        mass = 1,
        I = board.BallRadius * (board.BallRadius * 0.4f),
        elastic = board.BallBounce,
        friction = board.BallFriction,
        position = board.DropPosition,
        maxSpeed = MaxSpeed,
        velocityDamp = new(1, 1, 0),
        maxAvel = MaxSpin,
        avelDamp = 1,
    };

    /// <summary>Puts it somewhere with the speed of its swing.</summary>
    public static void Update(Sphere body, Vector3 previous, Vector3 position, float momentum, float step)
    {
        var velocity = (position - previous) / step;
        (body.previous, body.position) = (previous, position);
        body.avel = VectorMath.Normalized(velocity);
        body.velocity = body.previousVelocity = velocity * momentum * SwingPush;
        body.rotation = Quaternion.Identity;
        body.force = body.torque = Vector3.Zero;
    }
}
