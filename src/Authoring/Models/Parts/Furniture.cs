/*
 * Builds street and garden furniture from a few simple solids, each standing on the origin of the
 * kit it is given. Small pieces such as benches and lanterns draw into the detail kit only, while
 * pools, flags, fountains and cars go into the kit itself. Offsets between parts are chosen so
 * that they meet or overlap, so a changed height often means moving what rests on it.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What stands in streets, gardens and squares.</summary>
internal static class Furniture
{
    /// <summary>A sunshade over a table, striped in two colours.</summary>
    public static void Parasol(this MeshKit place, Paint cloth, Paint? second = null, float size = 0.1f)
    {
        var kit = place.Detail;
        kit.Cylinder(0.004f, size * 1.25f, Paints.White, 4);
        kit.At(y: size * 0.42f).Cylinder(size * 0.3f, 0.006f, Paints.PaleWood, 6);
        for (var i = 0; i < 8; i++)
        {
            var (from, to) = (i * MathF.Tau / 8, (i + 1) * MathF.Tau / 8);
            Vector3 a = new(MathF.Sin(from) * size * 0.62f, size, MathF.Cos(from) * size * 0.62f), b = new(MathF.Sin(to) * size * 0.62f, size, MathF.Cos(to) * size * 0.62f);
            // Eight triangles climb from the rim to a peak just above the pole. The second cloth,
            // or white without one, covers every other triangle.
            kit.Face(i % 2 == 0 ? cloth : second ?? Paints.White, b, new(0, size * 1.3f, 0), a);
        }
    }

    public static void Bench(this MeshKit place, float length = 0.12f)
    {
        var kit = place.Detail;
        kit.Box(length, 0.022f, 0.03f, Paints.Wood);
        // The back stands at +z, so whoever sits here looks to -z, as the figures do.
        kit.At(y: 0.02f, z: 0.016f).Box(length, 0.025f, 0.006f, Paints.Wood);
    }

    public static void Lantern(this MeshKit place, float height = 0.2f)
    {
        var kit = place.Detail;
        kit.Cylinder(0.006f, height, Paints.DarkMetal, 5);
        // The height is that of the pole alone; the lamp adds 0.026, so the default ends at 0.226.
        kit.At(y: height).Taper(0.018f, 0.018f, 0.026f, 0.026f, 0.026f, Paints.Lamp, Paints.DarkMetal);
    }

    /// <summary>A basin let into the ground.</summary>
    public static void Pool(this MeshKit kit, float width, float depth)
    {
        kit.Box(width + 0.03f, 0.012f, depth + 0.03f, Paints.White);
        kit.At(y: 0.012f).Ground(width, depth, Paints.Water);
        // A brighter patch lies 0.002 above the water so that it shows. It reaches from 0.24 to
        // 0.36 of the width, clear of the edge at 0.5.
        kit.At(width * 0.3f, 0.014f).Ground(width * 0.12f, depth * 0.5f, Paints.Water.Times(1.12f));
    }

    public static void Lounger(this MeshKit place, Paint cloth)
    {
        var kit = place.Detail;
        kit.Box(0.035f, 0.016f, 0.06f, cloth);
        // The raised end is at +z, where Figures.Lying has its head.
        kit.At(y: 0.014f, z: 0.035f).Tilted(-35).Box(0.035f, 0.008f, 0.035f, cloth);
    }

    public static void Flag(this MeshKit kit, float height, Paint cloth, float length = 0.1f)
    {
        kit.Cylinder(0.005f, height, Paints.White, 5);
        var moving = cloth.Swaying(0.25f);
        var (low, high) = (height - (length * 0.6f), height - 0.005f);
        // The cloth is drawn twice with its corners in opposite order, so that it can be seen from
        // both sides. With a height of 0.3 and a length of 0.1 it hangs from 0.295 to 0.24.
        kit.Face(moving, new(0, low, 0), new(0, high, 0), new(length, high, 0), new(length, low, 0));
        kit.Face(moving, new(length, low, 0), new(length, high, 0), new(0, high, 0), new(0, low, 0));
    }

    /// <summary>Water that rises in steps.</summary>
    public static void Fountain(this MeshKit kit, float radius = 0.1f)
    {
        kit.Cylinder(radius, 0.03f, Paints.Stone, 10, top: Paints.Water);
        kit.At(y: 0.03f).Cylinder(radius * 0.14f, radius * 0.5f, Paints.Stone, 6);
        // The upper bowl starts below the end of its stem, and the jet below the brim of that
        // bowl, which hides the joints. Only the lowest basin has a fixed height; with a radius of
        // 0.1 the tip is at 0.165.
        kit.At(y: 0.03f + (radius * 0.45f)).Cylinder(radius * 0.2f, radius * 0.14f, Paints.Stone, 8, radius * 0.5f, Paints.Water);
        kit.At(y: 0.03f + (radius * 0.55f)).Lathe(Paints.Water.Times(1.3f), 6, null, (radius * 0.12f, 0), (radius * 0.04f, radius * 0.6f), (0, radius * 0.8f));
    }

    /// <summary>A hive of crates, as behind any shop.</summary>
    public static void Crates(this MeshKit place, int seed = 0)
    {
        var kit = place.Detail;
        kit.Box(0.05f, 0.04f, 0.05f, Paints.PaleWood);
        kit.At(0.055f, 0, 0.01f).Turned(12).Box(0.045f, 0.035f, 0.045f, Paints.Wood);
        if (seed % 2 == 0)
        {
            // Even seeds add a third crate, on top of the first, which is 0.04 high.
            kit.At(0.01f, 0.04f).Turned(20).Box(0.04f, 0.035f, 0.04f, Paints.PaleWood);
        }
    }

    /// <summary>A car that is parked for good; it drives to -z.</summary>
    public static void ParkedCar(this MeshKit kit, Paint paint, float size = 1)
    {
        var car = kit.Scaled(size);
        // One dark box across the car stands for two wheels; it is 0.002 wider than the body on
        // each side, so it shows there.
        car.At(0, 0.008f, 0.06f).Box(0.094f, 0.02f, 0.035f, Paints.Dark);
        car.At(0, 0.008f, -0.06f).Box(0.094f, 0.02f, 0.035f, Paints.Dark);
        car.At(0, 0.016f).Box(0.09f, 0.034f, 0.19f, paint, 0.01f);
        car.At(0, 0.05f, 0.01f).Taper(0.08f, 0.11f, 0.03f, 0.065f, 0.075f, Paint.Glass, paint);
    }
}
