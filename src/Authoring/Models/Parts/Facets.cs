using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Round things that are not of one colour all around: tents, balloons, mountains.</summary>
internal static class Facets
{
    /// <summary>Turns a profile of radius and height about the upright axis, from the bottom up; it ends in a point, or stays open.</summary>
    /// <param name="paint">Of each side and ring, from 0.</param>
    /// <param name="roughness">0..1: how far edges stand out, or back, as those of rocks.</param>
    public static void Facetted(this MeshKit kit, int sides, Func<int, int, Paint> paint, float roughness, params ReadOnlySpan<(float Radius, float Y)> profile)
    {
        for (var ring = 0; ring + 1 < profile.Length; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                kit.Face(paint(side, ring), On(profile[ring], side + 1), On(profile[ring + 1], side + 1), On(profile[ring + 1], side), On(profile[ring], side));
            }
        }

        Vector3 On((float Radius, float Y) at, int side)
        {
            var (sin, cos) = MathF.SinCos((side + 0.5f) * MathF.Tau / sides);
            var radius = at.Radius * (1 + (roughness * MathF.Sin((side % sides * 2.3f) + (at.Y * 5))));
            return new Vector3(sin * radius, at.Y, cos * radius);
        }
    }

    /// <summary>The same, in two colours by turns.</summary>
    public static void Striped(this MeshKit kit, int sides, Paint first, Paint second, params ReadOnlySpan<(float Radius, float Y)> profile) =>
        kit.Facetted(sides, (side, _) => side % 2 == 0 ? first : second, 0, profile);
}
