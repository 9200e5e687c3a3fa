using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Something under a pointer. The camera is the one that shows it; the distance counts from there.</summary>
public readonly record struct PointerHit(SceneObject? SceneObject, Camera? Camera, Vector3 Point, float Distance);
