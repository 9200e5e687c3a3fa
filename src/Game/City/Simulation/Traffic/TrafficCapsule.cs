using System.Numerics;

namespace Spirefold;

/// <summary>A body on the ground: a line with air around it.</summary>
/// <param name="Center">In the ground plane: x, and z as y.</param>
/// <param name="Axis">From the centre to the front end of the line.</param>
internal readonly record struct TrafficCapsule(Vector2 Center, Vector2 Axis)
{
    public static TrafficCapsule Lerp(in TrafficCapsule a, in TrafficCapsule b, float t) =>
        new(Vector2.Lerp(a.Center, b.Center, t), Vector2.Lerp(a.Axis, b.Axis, t));

    /// <summary>Whether two bodies come closer than that.</summary>
    public static bool Collide(in TrafficCapsule a, in TrafficCapsule b, float reach)
    {
        var (a0, a1, b0, b1) = (a.Center - a.Axis, a.Center + a.Axis, b.Center - b.Axis, b.Center + b.Axis);
        var nearest = MathF.Min(
            MathF.Min(DistanceSqr(a0, b0, b1), DistanceSqr(a1, b0, b1)),
            MathF.Min(DistanceSqr(b0, a0, a1), DistanceSqr(b1, a0, a1)));
        return nearest < reach * reach || Cross(a0, a1, b0, b1);
    }

    private static float DistanceSqr(Vector2 point, Vector2 a, Vector2 b)
    {
        var line = b - a;
        var t = Math.Clamp(Vector2.Dot(point - a, line) / Math.Max(line.LengthSquared(), float.Epsilon), 0, 1);
        return Vector2.DistanceSquared(point, a + (line * t));
    }

    private static bool Cross(Vector2 a0, Vector2 a1, Vector2 b0, Vector2 b1) =>
        Side(a0, a1, b0) * Side(a0, a1, b1) < 0 && Side(b0, b1, a0) * Side(b0, b1, a1) < 0;

    private static float Side(Vector2 from, Vector2 to, Vector2 point) =>
        ((to.X - from.X) * (point.Y - from.Y)) - ((to.Y - from.Y) * (point.X - from.X));
}
