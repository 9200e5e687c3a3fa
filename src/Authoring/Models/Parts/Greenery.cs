/*
 * Builds trees, bushes, flowers and stones from cones, balls and a shared crown shape. A plant's
 * measures are mostly fractions of its height or radius, and a seed varies its shape, turn or
 * colour, so equal arguments give equal plants. Crown draws from Facets, a table of unit-sized
 * corners that FindFacets works out once when the class is first used. Small growth goes into the
 * detail kit to save drawing from afar.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What grows in gardens and parks.</summary>
internal static class Greenery
{
    // A tree of that height is seen from near.
    private const float Old = 0.6f;

    private static readonly Vector3[][] Facets = FindFacets();

    private static readonly Paint[] Petals = [0xF2788F, 0xF7C948, 0xFFFFFF, 0xB98BE0, 0xF08A4B];

    /// <summary>A round crown on a trunk.</summary>
    public static void Tree(this MeshKit kit, float height = 0.28f, int seed = 0, Paint? leaves = null)
    {
        var crown = leaves ?? (seed % 3 == 1 ? Paints.PaleLeaves : Paints.Leaves);
        kit.Cylinder(height * 0.07f, height * 0.5f, Paints.DarkWood, 5, height * 0.05f);
        // The crown starts at 0.3 of the height and the trunk ends at 0.5, so its upper end is
        // hidden in the leaves.
        var top = kit.At(y: height * 0.3f);
        if (height < Old)
        {
            top.Crown(height * 0.34f, crown, seed);
            return;
        }

        top.Ball(height * 0.34f, crown, 0.3f, seed, fine: true);
    }

    /// <summary>Leaves in twelve broad facets: woods are large, and each tree must be cheap to draw.</summary>
    public static void Crown(this MeshKit kit, float radius, Paint leaves, int seed = 0)
    {
        var place = kit.At(y: radius).Turned(seed * 40);
        Span<Vector3> corners = stackalloc Vector3[5];
        foreach (var facet in Facets)
        {
            for (var i = 0; i < corners.Length; i++)
            {
                // The bump, from 0.9 to 1.1, depends only on the seed and on where the corner is.
                // Facets that share a corner therefore move it alike; a bump by index would tear
                // gaps between them.
                var bump = 1 + (0.1f * MathF.Sin(Vector3.Dot(facet[i], new Vector3(5, 9, 7)) + seed));
                corners[i] = facet[i] * radius * bump;
            }

            place.Face(leaves, corners);
        }
    }

    /// <summary>A slim dark flame.</summary>
    public static void Cypress(this MeshKit kit, float height = 0.3f)
    {
        kit.Cylinder(height * 0.04f, height * 0.12f, Paints.DarkWood, 5);
        // Starting at 0.08, below the end of the trunk, the flame comes to a point at exactly the
        // full height.
        kit.At(y: height * 0.08f).Lathe(Paints.Needles, 6, null, (height * 0.06f, 0), (height * 0.14f, height * 0.22f), (height * 0.11f, height * 0.55f), (0, height * 0.92f));
    }

    /// <summary>Cones on top of each other.</summary>
    public static void Fir(this MeshKit kit, float height = 0.3f, bool hasSnow = false)
    {
        kit.Cylinder(height * 0.05f, height * 0.2f, Paints.DarkWood, 5);
        for (var i = 0; i < 3; i++)
        {
            var paint = hasSnow && i == 2 ? Paints.White : Paints.Needles.Times(1 + (i * 0.1f));
            // Each cone starts 0.24 higher but is 0.4 tall, so it covers the tip of the one below.
            // Radii shrink from 0.27 to 0.21 and 0.15.
            kit.At(y: height * (0.14f + (i * 0.24f))).Turned(i * 25).Lathe(paint, 7, null, (height * (0.27f - (i * 0.06f)), 0), (0, height * 0.4f));
        }
    }

    public static void Palm(this MeshKit kit, float height = 0.3f)
    {
        var top = new Vector3(height * 0.12f, height * 0.82f, 0);
        // The bend lies at half the height but only 0.4 of the way across, so the stem leans more
        // towards the top.
        kit.Beam(Vector3.Zero, top * new Vector3(0.4f, 0.5f, 1), height * 0.06f, Paints.Wood);
        kit.Beam(top * new Vector3(0.4f, 0.5f, 1), top, height * 0.05f, Paints.Wood);

        // From afar the leaves would be too small to be drawn, and leave a bare stem.
        kit.Distant.At(top - new Vector3(0, height * 0.12f, 0)).Lathe(Paints.Leaves, 6, null, (height * 0.34f, 0), (0, height * 0.2f));
        for (var i = 0; i < 7; i++)
        {
            var leaf = kit.Detail.At(top).Turned(i * 51.4f);
            var (reach, half) = (height * 0.24f, height * 0.055f);
            var paint = i % 2 == 0 ? Paints.Leaves : Paints.PaleLeaves;
            // A leaf rises to its bow and then drops to the tip. Its sides hang lower than the
            // middle, which makes a crease, and the darker half brings it out.
            Vector3 root = default, bow = new(0, height * 0.07f, -reach), tip = new(0, -height * 0.1f, -reach * 1.8f);
            Vector3 left = bow - new Vector3(half, height * 0.03f, 0), right = bow + new Vector3(half, -height * 0.03f, 0);
            leaf.Face(paint, root, bow, left);
            leaf.Face(paint.Times(0.9f), root, right, bow);
            leaf.Face(paint, left, bow, tip);
            leaf.Face(paint.Times(0.9f), bow, right, tip);
        }
    }

    public static void Bush(this MeshKit kit, float radius = 0.045f, int seed = 0, Paint? leaves = null) =>
        (radius < 0.05f ? kit.Detail : kit).At(y: -radius * 0.35f).Ball(radius, leaves ?? Paints.Leaves, 0.3f, seed);

    /// <summary>A clipped hedge from left to right.</summary>
    public static void Hedge(this MeshKit kit, float length, float height = 0.05f, float thickness = 0.035f) =>
        kit.Box(length, height, thickness, Paints.DarkLeaves);

    /// <summary>A bed with rows of colour.</summary>
    public static void Flowers(this MeshKit place, float width, float depth, int seed = 0)
    {
        var kit = place.Detail;
        kit.Box(width, 0.01f, depth, Paints.Soil);
        // One flower for each 0.03, so a width of 0.1 gives 3. The limits keep at least one in a
        // narrow bed and at most 36 in a large one.
        var columns = Math.Clamp((int)(width / 0.03f), 1, 6);
        var rows = Math.Clamp((int)(depth / 0.03f), 1, 6);
        for (var i = 0; i < columns * rows; i++)
        {
            var (x, z) = ((((i % columns) + 0.5f) / columns) - 0.5f, (((i / columns) + 0.5f) / rows) - 0.5f);
            // Two neighbours share a colour, and each row starts one colour further on. The seed
            // must not be negative.
            var petals = Petals[(seed + (i / columns) + (i % columns / 2)) % Petals.Length];
            kit.At(x * width, 0.01f, z * depth).Lathe(petals, 4, null, (0.015f, 0.004f), (0, 0.026f));
        }
    }

    /// <summary>A pot with a small round plant.</summary>
    public static void Planter(this MeshKit place, Paint? pot = null, int seed = 0)
    {
        var kit = place.Detail;
        kit.Taper(0.04f, 0.04f, 0.035f, 0.055f, 0.055f, pot ?? Paints.Brick);
        kit.At(y: 0.025f).Ball(0.033f, Paints.Leaves, 0.3f, seed);
    }

    public static void Stone(this MeshKit kit, float radius = 0.05f, int seed = 0) =>
        kit.At(y: -radius * 0.5f).Scaled(1.2f, 0.8f, 1).Ball(radius, Paints.Rock, 0.5f, seed);

    // The sides of a dodecahedron, clockwise from outside.
    private static Vector3[][] FindFacets()
    {
        var golden = (1 + MathF.Sqrt(5)) / 2;
        var corners = new List<Vector3>();
        var middles = new List<Vector3>();
        foreach (var a in (float[])[-1, 1])
        {
            foreach (var b in (float[])[-1, 1])
            {
                // The four sign pairs give 20 corners here and, below, the directions of the 12
                // sides.
                corners.AddRange([new(a, b, -1), new(a, b, 1), new(0, a / golden, b * golden), new(a / golden, b * golden, 0), new(b * golden, 0, a / golden)]);
                middles.AddRange([new(0, a * golden, b), new(a * golden, b, 0), new(b, 0, a * golden)]);
            }
        }

        return [.. middles.Select(middle =>
        {
            var up = Vector3.Normalize(middle);
            // Any axis across the middle will do to measure angles from. The fixed vector has no
            // zero part while each middle has one, so they are never parallel and the cross
            // product never vanishes.
            var side = Vector3.Normalize(Vector3.Cross(up, new Vector3(0.3f, 0.5f, 0.8f)));
            // The five corners that point most nearly the same way as the middle bound its side.
            // Sorting them by angle gives an outline that does not cross itself.
            return corners.Select(Vector3.Normalize).OrderByDescending(c => Vector3.Dot(c, up)).Take(5)
                .OrderBy(c => MathF.Atan2(Vector3.Dot(c, Vector3.Cross(up, side)), Vector3.Dot(c, side))).ToArray();
        })];
    }
}
