using System.Numerics;

namespace MinigamePhysics;

/// <param name="direction">Away from the shape that is told, not of unit length.</param>
public delegate void CollideDelegate(CollisionShape other, Vector3 direction);

public delegate void TriggerDelegate(CollisionShape other);

public abstract class CollisionShape
{
    /// <summary>A peg's currency or a zone's name; null for what has none.</summary>
    public string? id;

    public CollideDelegate? OnCollide;
    public TriggerDelegate? OnTrigger;
}
