using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// The square of ground that the shadow map covers. A point above the ground lies on the map where its own line from the sun ends,
/// so all that share a line share a texel, and only their heights decide who shades whom.
/// </summary>
internal readonly record struct ShadowArea(Vector2 Center, float Side, Vector2 SunSlope)
{
    public Rect Rect => new(Center.X - (Side / 2), Center.Y - (Side / 2), Side, Side);

    public static Vector2 SlopeOf(Vector3 towardsSun) => new Vector2(towardsSun.X, towardsSun.Z) / towardsSun.Y;

    public static Vector2 Project(Vector3 world, Vector2 sunSlope) => new Vector2(world.X, world.Z) - (sunSlope * world.Y);

    /// <summary>The part of the ground that the shadow of anything inside the sphere lies on.</summary>
    public static Rect Footprint(Vector4 sphere, Vector2 sunSlope)
    {
        var center = Project(new Vector3(sphere.X, sphere.Y, sphere.Z), sunSlope);
        var reach = sphere.W * (Vector2.One + Vector2.Abs(sunSlope));
        return Rect.FromCorners(center - reach, center + reach);
    }

    /// <summary>Moved by as many whole texels as come nearest.</summary>
    public ShadowArea MovedBy(Vector2 way, int texels)
    {
        var texel = Side / texels;
        return this with { Center = Center + (Vector2.Round(way / texel) * texel) };
    }

    /// <summary>True when both may show the same ground in texels that are alike.</summary>
    public bool SharesTexelsWith(ShadowArea other) => Side == other.Side && SunSlope == other.SunSlope && Rect.Overlaps(other.Rect);

    /// <summary>From the world to the map's clip space. Depth plays no part.</summary>
    public Matrix4x4 ToClip()
    {
        var scale = 2 / Side;
        return new Matrix4x4(
            scale, 0, 0, 0,
            -SunSlope.X * scale, -SunSlope.Y * scale, 0, 0,
            0, scale, 0, 0,
            -Center.X * scale, -Center.Y * scale, 0, 1);
    }
}
