using System.Numerics;

namespace Spirefold.Engine;

/// <summary>One speck of an effect, in the space that the effect lives in.</summary>
internal struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float Lifetime;
    public float Size;

    /// <summary>Degrees, and degrees a second.</summary>
    public float Turn;
    public float Spin;
    public Color Color;

    public readonly float Progress => Lifetime > 0 ? Age / Lifetime : 1;
}
