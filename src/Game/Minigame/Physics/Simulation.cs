using System.Numerics;

namespace MinigamePhysics;

/// <summary>
/// Balls among pegs and walls, in whole steps of a sixtieth of a second. The same start ends the same way everywhere,
/// and tables in the game data rely on that: the order of shapes and of every sum is part of the result.
/// </summary>
public sealed partial class Simulation
{
    public const float Step = 1f / 60;

    private const float ShortestStep = 1e-5f;

    public readonly List<Sphere> points = [];
    public readonly List<WorldPlane> worldPlanes = [];
    public readonly List<WorldSphere> worldSpheres = [];
    public readonly List<WorldLineSweptSphere> worldLineSweptSpheres = [];
    public readonly List<TriggerCylinder> triggers = [];
    public Vector3 gravity;

    /// <summary>Seconds that were received and don't fill a step yet.</summary>
    public float time;

    public void Update(float dt)
    {
        time += dt;
        while (time >= Step)
        {
            for (var sum = 0f; sum < Step;)
            {
                var subStep = FindSubStep(Step - sum);
                Advance(subStep);
                time -= subStep;
                sum += subStep;
            }
        }
    }

    /// <summary>All that remains, or the shortest half of a half of it that still ends in a contact.</summary>
    private float FindSubStep(float remaining)
    {
        var (last, candidate) = (remaining, remaining);
        while (Test(candidate))
        {
            if (candidate <= ShortestStep)
            {
                return candidate;
            }

            (last, candidate) = (candidate, candidate * 0.5f);
        }

        return last;
    }

    private void Advance(float dt)
    {
        foreach (var sphere in points)
        {
            sphere.velocity += gravity * dt;
        }

        foreach (var sphere in points)
        {
            CollideWithAll(sphere, dt);
        }

        foreach (var sphere in points)
        {
            sphere.Integrate(dt);
        }
    }

    private void CollideWithAll(Sphere sphere, float dt)
    {
        foreach (var plane in worldPlanes)
        {
            Collide(sphere, plane, dt);
        }

        foreach (var peg in worldSpheres)
        {
            Collide(sphere, peg, dt);
        }

        foreach (var rail in worldLineSweptSpheres)
        {
            Collide(sphere, rail, dt);
        }

        foreach (var trigger in triggers)
        {
            Collide(sphere, trigger);
        }
    }
}
