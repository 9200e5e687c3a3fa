using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A collider that a ray meets, and where it does.</summary>
public readonly record struct RayHit(BoxCollider Collider, Vector3 Point, float Distance);
