/*
 * Turns lists of points into flat strips of sand that follow the height of the coast, and notes
 * which tiles they cross. Tread walks a way in small steps; for each, Lay asks Side for the edges,
 * and Side asks Along for the smooth line between the points. Positions on a way are counted in
 * points, so 1.5 is halfway between the second and the third.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Trodden paths from the village: to the jetty, the mill and the fields, and out into the land.</summary>
internal static class Tracks
{
    /// <summary>
    /// Half the width of the sand, before Side varies it; the worn edge adds to it on both sides.
    /// </summary>
    private const float Half = 0.115f;
    private const float WornEdge = 0.045f;
    private const int StepsBetween = 8;

    private static readonly (string Name, Vector2[] Way)[] Ways =
    [
        ("ToTheJetty", [new(-5.5f, -2.06f), new(-5.35f, -2.6f), new(-4.8f, -3.2f), new(-4.4f, -3.8f), new(-4.2f, -4.6f)]),
        ("ToTheMill", [new(-5.5f, 2.06f), new(-5.4f, 2.8f), new(-5.6f, 3.7f), new(-6.1f, 4.6f), new(-6, 5.5f), new(-5.6f, 6.2f)]),
        ("Westwards", [new(-9.2f, 1.5f), new(-9.75f, 1.65f), new(-10.5f, 1.9f), new(-11.6f, 1.8f), new(-13, 1.2f), new(-14.2f, 0.3f), new(-15.1f, -2), new(-15.9f, -4.2f)]),
        ("ToThePaddock", [new(-9.65f, 1.5f), new(-9.5f, 0.6f), new(-9.4f, -0.2f), new(-8.7f, -0.6f), new(-7.8f, -0.65f), new(-7.35f, -0.95f), new(-7.3f, -1.5f)]),
        ("Eastwards", [new(-0.8f, -1.5f), new(0.2f, -1.45f), new(1.3f, -1.8f), new(2.6f, -2.5f), new(4.1f, -2.4f), new(5.8f, -2.6f), new(7.4f, -3.4f), new(9.2f, -4.6f)]),
    ];

    /// <summary>Each with the tiles that it crosses: a building on one of them ends it.</summary>
    public static IReadOnlyList<(string Name, Mesh Mesh, int[] Tiles)> All { get; } = [.. Ways.Select(static w => Tread(w.Name, w.Way))];

    /// <summary>
    /// Five points have four gaps of 8 steps each, so 32 steps.
    /// </summary>
    private static (string Name, Mesh Mesh, int[] Tiles) Tread(string name, Vector2[] way)
    {
        var (kit, tiles, steps) = (new MeshKit(), new HashSet<int>(), (way.Length - 1) * StepsBetween);
        for (var step = 0; step < steps; step++)
        {
            var (here, next) = ((float)step / StepsBetween, (step + 1f) / StepsBetween);
            // Sand has no worn edge.
            if (Coast.Shore(Along(way, here)) > Coast.Beach(Along(way, here)))
            {
                Lay(kit, way, here, next, Half + WornEdge, 0, 0xABBB62);
                // Both edges of the sand are looked up, since a track can lie across two tiles.
                // Floor, not a plain cast, is right below zero: -5.5 belongs to -6. The set drops
                // repeated tiles.
                foreach (var side in (ReadOnlySpan<float>)[-Half, Half])
                {
                    var place = Side(way, here, side);
                    tiles.Add(TileCoordinates.Index((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y)));
                }
            }

            // Raised by 0.0006 over the worn edge, so that the two strips do not lie in the same
            // plane.
            Lay(kit, way, here, next, Half, 0.0006f, 0xE6D3A0);
        }

        return (name, kit.ToMesh(name), [.. tiles]);
    }

    private static void Lay(MeshKit kit, Vector2[] way, float here, float next, float half, float rise, Paint paint)
    {
        // A place is flat, with its Y as the z of the scene, and the height is taken at each
        // corner, so the strip follows slopes.
        Vector3 On(Vector2 place) => new(place.X, Coast.Height(place) + Coast.OnGrass - Coast.Ground + rise, place.Y);
        kit.Face(paint, On(Side(way, here, half)), On(Side(way, next, half)), On(Side(way, next, -half)), On(Side(way, here, -half)));
    }

    private static Vector2 Side(Vector2[] way, float at, float away)
    {
        // The direction comes from two points close by on either side. At the ends one of them
        // lies just outside the way, where Along carries the curve on.
        var along = Vector2.Normalize(Along(way, at + 0.05f) - Along(way, at - 0.05f));
        // It widens where it meets the street.
        away *= 1 + MathF.Max(0, 0.7f - (at * 1.6f));
        // The width depends only on the position, so the end of one step and the start of the next
        // share their corners and leave no gap.
        return Along(way, at) + (new Vector2(-along.Y, along.X) * away * (1 + (0.25f * Noise.At(Along(way, at), 0.5f, 31))));
    }

    // Smoothly through all points.
    private static Vector2 Along(Vector2[] way, float at)
    {
        // The last gap also takes the end: with five points, 4 gives i = 3 and t = 1. A way needs
        // at least two points, or Clamp throws.
        var i = Math.Clamp((int)MathF.Floor(at), 0, way.Length - 2);
        // At either end the missing neighbour is replaced by the end point itself.
        var (a, b, c, d) = (way[Math.Max(i - 1, 0)], way[i], way[i + 1], way[Math.Min(i + 2, way.Length - 1)]);
        var t = at - i;
        // A Catmull-Rom curve: t = 0 gives b and t = 1 gives c, while a and d only shape the bend
        // between.
        return 0.5f * ((2 * b) + ((c - a) * t) + (((2 * a) - (5 * b) + (4 * c) - d) * t * t) + (((3 * b) - a - (3 * c) + d) * t * t * t));
    }
}
