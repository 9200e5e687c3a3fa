using System.Numerics;

namespace MinigamePhysics;

/// <summary>Tells that a ball is inside, and doesn't push it. Its ends must differ.</summary>
public sealed class TriggerCylinder : CollisionShape
{
    public Vector3 a;
    public Vector3 b;
    public float radius;
}
