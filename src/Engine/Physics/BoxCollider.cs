using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A box that rays and pointers meet. It turns and grows with its object; nothing ever bounces off it.</summary>
public sealed class BoxCollider : Component
{
    private static readonly List<BoxCollider> Live = [];

    /// <summary>All that are enabled.</summary>
    public static IReadOnlyList<BoxCollider> All => Live;

    [Authored]
    public Vector3 Center { get; set; }

    [Authored]
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Only what is drawn in it is met, and not the air around a roof.</summary>
    [Authored]
    public bool IsExact { get; set; }

    /// <summary>The box along the world's axes around it.</summary>
    public Bounds Bounds => Own.Transform(Transform.WorldMatrix);

    private Bounds Own => new(Center, Size / 2);

    /// <summary>Where a ray enters it, as a distance along the ray.</summary>
    public bool Meets(Ray ray, out float distance)
    {
        distance = 0;
        if (!Bounds.Meets(ray, out _) || !Matrix4x4.Invert(Transform.WorldMatrix, out var toLocal))
        {
            return false;
        }

        // Left unscaled, the direction keeps distances as they are in the world.
        var local = new Ray(Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal));
        if (!Own.Meets(local, out distance))
        {
            return false;
        }

        if (!IsExact)
        {
            return true;
        }

        distance = float.MaxValue;
        return DrawnShape.Meets(Transform, ray, ref distance);
    }

    protected override void OnEnable() => Live.Add(this);

    protected override void OnDisable() => Live.Remove(this);
}
