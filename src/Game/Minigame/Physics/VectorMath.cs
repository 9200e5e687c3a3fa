using System.Numerics;

namespace MinigamePhysics;

/// <summary>Sums in a fixed order: the engine's own may add in another one on another processor, and a drop would end elsewhere.</summary>
internal static class VectorMath
{
    private const float Nothing = 1e-5f;

    public static float Dot(Vector3 a, Vector3 b) => (a.X * b.X) + (a.Y * b.Y) + (a.Z * b.Z);

    public static float SquaredMagnitude(Vector3 v) => Dot(v, v);

    public static float Magnitude(Vector3 v) => MathF.Sqrt(Dot(v, v));

    public static Vector3 Normalized(Vector3 v)
    {
        var magnitude = Magnitude(v);
        return magnitude > Nothing ? new(v.X / magnitude, v.Y / magnitude, v.Z / magnitude) : Vector3.Zero;
    }

    public static Vector3 Cross(Vector3 a, Vector3 b) =>
        new((a.Y * b.Z) - (a.Z * b.Y), (a.Z * b.X) - (a.X * b.Z), (a.X * b.Y) - (a.Y * b.X));

    public static float Clamp01(float value) => value < 0 ? 0 : value > 1 ? 1 : value;

    public static float Lerp(float a, float b, float t) => a + ((b - a) * Clamp01(t));
}
