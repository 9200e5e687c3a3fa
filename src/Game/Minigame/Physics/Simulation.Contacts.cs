using System.Numerics;
using static MinigamePhysics.VectorMath;

namespace MinigamePhysics;

/// <summary>A contact counts while the ball approaches or slides along, not when it leaves.</summary>
public sealed partial class Simulation
{
    private const float SameCentre = 1e-7f;

    /// <summary>Whether a ball would touch something after that time.</summary>
    public bool Test(float collisionTime)
    {
        foreach (var sphere in points)
        {
            if (TestAll(sphere, sphere.Sample(collisionTime)))
            {
                return true;
            }
        }

        return false;
    }

    public static bool Test(Sphere sphere, Vector3 position, WorldPlane plane) =>
        Dot(position, plane.normal) - plane.w - sphere.radius < 0 && !(Dot(plane.normal, sphere.velocity) > 0);

    public static bool Test(Sphere sphere, Vector3 position, WorldSphere peg) =>
        Touches(sphere, position - peg.position, peg.radius);

    /// <summary>The nearest point is the position's, the distance the ball's own: stored tables depend on it.</summary>
    public static bool Test(Sphere sphere, Vector3 position, WorldLineSweptSphere rail) =>
        Touches(sphere, sphere.position - Nearest(rail, position), rail.radius);

    public static void Collide(Sphere sphere, WorldPlane plane, float dt)
    {
        if (Test(sphere, sphere.position, plane))
        {
            sphere.OnCollide?.Invoke(plane, -plane.normal);
            plane.OnCollide?.Invoke(sphere, plane.normal);
            Impulse(sphere, plane.elastic, plane.friction, plane.normal, dt);
        }
    }

    public static void Collide(Sphere sphere, WorldSphere peg, float dt)
    {
        var offset = sphere.position - peg.position;
        if (Touches(sphere, offset, peg.radius))
        {
            Tell(sphere, peg, offset);
            Impulse(sphere, peg.elastic, peg.friction, Normalized(offset), dt);
        }
    }

    public static void Collide(Sphere sphere, WorldLineSweptSphere rail, float dt)
    {
        var offset = sphere.position - Nearest(rail, sphere.position);
        if (Touches(sphere, offset, rail.radius))
        {
            Tell(sphere, rail, offset);
            Impulse(sphere, rail.elastic, rail.friction, Normalized(offset), dt);
        }
    }

    public static void Collide(Sphere sphere, TriggerCylinder trigger)
    {
        if (Overlaps(sphere, trigger))
        {
            sphere.OnTrigger?.Invoke(trigger);
            trigger.OnTrigger?.Invoke(sphere);
        }
    }

    /// <summary>Bounce, friction and spin of one contact, spread over the step that follows.</summary>
    public static void Impulse(Sphere sphere, float elastic, float friction, Vector3 normal, float dt)
    {
        var (mass, radius, velocity) = (sphere.mass, sphere.radius, sphere.velocity);
        var restitution = (sphere.elastic + elastic) * 0.5f;
        var grip = (sphere.friction + friction) * 0.5f;
        var towards = -Dot(velocity, normal) * -normal;
        var along = velocity - towards;
        var push = (1 + restitution) * Magnitude(towards) * mass;
        var sliding = along - (Normalized(Cross(sphere.avel, normal)) * Magnitude(sphere.avel) * radius);
        var drag = MathF.Min(grip * push, Magnitude(sliding) * mass);
        var change = (normal * (push / mass)) - (Normalized(sliding) * (drag / mass));
        sphere.force += change * mass / dt;
        sphere.torque += Normalized(Cross(sliding, towards)) * (drag / sphere.I) * radius * sphere.I / dt;
    }

    private bool TestAll(Sphere sphere, Vector3 position)
    {
        foreach (var plane in worldPlanes)
        {
            if (Test(sphere, position, plane))
            {
                return true;
            }
        }

        foreach (var peg in worldSpheres)
        {
            if (Test(sphere, position, peg))
            {
                return true;
            }
        }

        foreach (var rail in worldLineSweptSpheres)
        {
            if (Test(sphere, position, rail))
            {
                return true;
            }
        }

        return false;
    }

    private static void Tell(Sphere sphere, CollisionShape other, Vector3 offset)
    {
        sphere.OnCollide?.Invoke(other, -offset);
        other.OnCollide?.Invoke(sphere, offset);
    }

    private static bool Touches(Sphere sphere, Vector3 offset, float radius)
    {
        var reach = radius + sphere.radius;
        var distance = SquaredMagnitude(offset);
        return distance <= reach * reach && distance >= SameCentre && !(Dot(sphere.velocity, offset) > 0);
    }

    private static Vector3 Nearest(WorldLineSweptSphere rail, Vector3 position)
    {
        var core = rail.b - rail.a;
        return rail.a + (core * Clamp01(Dot(position - rail.a, core) / SquaredMagnitude(core)));
    }

    private static bool Overlaps(Sphere sphere, TriggerCylinder trigger)
    {
        var reach = sphere.radius * sphere.radius;
        var position = sphere.position;
        if (SquaredMagnitude(position - trigger.a) <= reach)
        {
            return true;
        }

        var axis = trigger.b - trigger.a;
        var t = Dot(position - trigger.a, axis) / SquaredMagnitude(axis);
        var beside = position - (trigger.a + (axis * t));
        if (SquaredMagnitude(beside) > trigger.radius * trigger.radius)
        {
            beside = beside * trigger.radius / Magnitude(beside);
        }

        return SquaredMagnitude(position - (trigger.a + (axis * Clamp01(t)) + beside)) <= reach;
    }
}
