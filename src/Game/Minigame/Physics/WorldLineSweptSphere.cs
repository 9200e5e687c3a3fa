using System.Numerics;

namespace MinigamePhysics;

/// <summary>A wall or rail with round ends. Its ends must differ.</summary>
public sealed class WorldLineSweptSphere : CollisionShape
{
    public Vector3 a;
    public Vector3 b;
    public float radius;
    public float elastic;
    public float friction;
}
