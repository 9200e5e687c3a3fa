using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Round things that are not of one colour all around: tents, balloons, mountains.</summary>
internal static class Facets
{
    /// <summary>Turns a profile of radius and height about the upright axis, from the bottom up; it ends in a point, or stays open.</summary>
    /// <param name="paint">Of each side and ring, from 0.</param>
    public static void Facetted(this MeshKit kit, int sides, Func<int, int, Paint> paint, params ReadOnlySpan<(float Radius, float Y)> profile)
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
            return new Vector3(sin * at.Radius, at.Y, cos * at.Radius);
        }
    }

    /// <summary>The same, in two colours by turns.</summary>
    public static void Striped(this MeshKit kit, int sides, Paint first, Paint second, params ReadOnlySpan<(float Radius, float Y)> profile) =>
        kit.Facetted(sides, (side, _) => side % 2 == 0 ? first : second, profile);
}
