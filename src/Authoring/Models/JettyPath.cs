using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Trodden from the village down to the jetty.</summary>
internal static class JettyPath
{
    private const float Half = 0.125f;
    private const float WornEdge = 0.045f;
    private const int Steps = 48;

    private static readonly Vector2[] Way = [new(-5.5f, -2.06f), new(-5.4f, -2.7f), new(-4.9f, -3.4f), new(-4, -3.95f), new(-3.1f, -4.4f), new(-2.6f, -4.95f), new(-2.5f, -5.4f)];

    /// <summary>And the tiles that it crosses: a building on one of them ends it.</summary>
    public static (Mesh Mesh, int[] Tiles) Make()
    {
        var (kit, tiles) = (new MeshKit(), new HashSet<int>());
        for (var step = 0; step < Steps; step++)
        {
            var (here, next) = (step * (Way.Length - 1f) / Steps, (step + 1) * (Way.Length - 1f) / Steps);
            // Sand has no worn edge.
            if (Coast.Shore(Along(here)) > Coast.Beach(Along(here)))
            {
                Lay(kit, here, next, Half + WornEdge, 0, 0xABBB62);
                foreach (var side in (ReadOnlySpan<float>)[-Half, Half])
                {
                    var place = Side(here, side);
                    tiles.Add(TileCoordinates.Index((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y)));
                }
            }

            Lay(kit, here, next, Half, 0.0006f, 0xE6D3A0);
        }

        return (kit.ToMesh("JettyPath"), [.. tiles]);
    }

    private static void Lay(MeshKit kit, float here, float next, float half, float rise, Paint paint)
    {
        Vector3 On(Vector2 place) => new(place.X, Coast.Height(place) + Coast.OnGrass - Coast.Ground + rise, place.Y);
        kit.Face(paint, On(Side(here, half)), On(Side(next, half)), On(Side(next, -half)), On(Side(here, -half)));
    }

    private static Vector2 Side(float at, float away)
    {
        var along = Vector2.Normalize(Along(at + 0.05f) - Along(at - 0.05f));
        return Along(at) + (new Vector2(-along.Y, along.X) * away * (1 + (0.25f * Noise.At(Along(at), 0.5f, 31))));
    }

    // Smoothly through all points.
    private static Vector2 Along(float at)
    {
        var i = Math.Clamp((int)MathF.Floor(at), 0, Way.Length - 2);
        var (a, b, c, d) = (Way[Math.Max(i - 1, 0)], Way[i], Way[i + 1], Way[Math.Min(i + 2, Way.Length - 1)]);
        var t = at - i;
        return 0.5f * ((2 * b) + ((c - a) * t) + (((2 * a) - (5 * b) + (4 * c) - d) * t * t) + (((3 * b) - a - (3 * c) + d) * t * t * t));
    }
}
