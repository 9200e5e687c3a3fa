using System.Numerics;

namespace MinigamePhysics;

/// <summary>A peg.</summary>
public sealed class WorldSphere : CollisionShape
{
    public float radius;
    public float elastic;
    public float friction;
    public Vector3 position;
}
