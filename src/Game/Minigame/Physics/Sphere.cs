using System.Numerics;

namespace MinigamePhysics;

/// <summary>A ball that moves in the plane z = 0.</summary>
public sealed class Sphere : CollisionShape
{
    private const float StandsStill = 1e-4f;
    private const float DegreesPerTurn = 60;

    public float radius;
    public float mass;
    public float elastic;
    public float friction;

    /// <summary>Moment of inertia.</summary>
    public float I;

    public Vector3 previous;
    public Vector3 position;

    /// <summary>Only to draw it.</summary>
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>Before damping. It moves the ball at the next step.</summary>
    public Vector3 previousVelocity;

    /// <summary>After damping. Contacts look at it.</summary>
    public Vector3 velocity;

    public Vector3 avel;
    public Vector3 force;
    public Vector3 torque;

    /// <summary>0 for no limit.</summary>
    public float maxSpeed;

    public Vector3 velocityDamp;

    /// <summary>0 for no limit.</summary>
    public float maxAvel;

    public float avelDamp;

    /// <summary>Where it would be without contacts.</summary>
    public Vector3 Sample(float dt) => position + (previousVelocity * dt) + (force * 0.5f / mass * dt * dt);

    public void Integrate(float dt)
    {
        previous = position;
        position = Sample(dt) with { Z = 0 };
        previousVelocity = (force / mass * dt) + velocity;
        velocity = previousVelocity * velocityDamp;
        force = Vector3.Zero;
        LimitSpeed();
        Spin(dt);
    }

    private void LimitSpeed()
    {
        var speed = VectorMath.Magnitude(velocity);
        if (maxSpeed > 0 && speed > maxSpeed)
        {
            velocity = velocity / speed * maxSpeed;
        }
    }

    private void Spin(float dt)
    {
        avel = (avel + (dt * (torque / I))) * avelDamp;
        torque = Vector3.Zero;
        var speed = VectorMath.Magnitude(avel);
        if (speed <= StandsStill)
        {
            return;
        }

        var axis = avel / speed;
        if (maxAvel > 0 && speed > maxAvel)
        {
            avel = axis * maxAvel;
        }

        var turn = Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(speed * dt * DegreesPerTurn));
        rotation = Quaternion.Normalize(Quaternion.Concatenate(rotation, turn));
    }
}
