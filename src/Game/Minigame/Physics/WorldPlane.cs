using System.Numerics;

namespace MinigamePhysics;

/// <summary>An endless wall: the points p with p · normal = w.</summary>
public sealed class WorldPlane : CollisionShape
{
    public Vector3 normal;
    public float w;
    public float elastic;
    public float friction;
}
