using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What stands on roofs: one looks down on them most of the time.</summary>
internal static class Rooftops
{
    public static void AirUnit(this MeshKit kit, float size = 0.1f)
    {
        kit.Box(size, size * 0.55f, size * 0.8f, Paints.Metal, size * 0.08f);
        kit.At(y: size * 0.55f).Cylinder(size * 0.27f, size * 0.06f, Paints.DarkMetal, 8);
    }

    /// <summary>A barrel with a pointed lid on four legs.</summary>
    public static void WaterTank(this MeshKit kit, float height = 0.16f, Paint? barrel = null)
    {
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
        {
            kit.At(x * height * 0.18f, 0, z * height * 0.18f).Box(height * 0.05f, height * 0.4f, height * 0.05f, Paints.DarkMetal);
        }

        kit.At(y: height * 0.36f).Cylinder(height * 0.29f, height * 0.42f, barrel ?? Paints.Wood, 9);
        kit.At(y: height * 0.78f).Lathe(Paints.DarkMetal, 9, null, (height * 0.33f, 0), (0, height * 0.22f));
    }

    public static void SolarPanels(this MeshKit kit, int count, float size = 0.1f)
    {
        for (var i = 0; i < count; i++)
        {
            var panel = kit.At((i - ((count - 1) / 2f)) * size * 1.12f, size * 0.04f).Tilted(-25);
            panel.Closed(size, size * 0.07f, size * 1.3f, Paints.White);
            panel.At(y: size * 0.07f).Ground(size * 0.9f, size * 1.2f, Paint.Rgb(0x2F5F9E).Glossy(0.5f));
        }
    }

    /// <summary>A thin mast with a red light.</summary>
    public static void Mast(this MeshKit kit, float height, Paint? paint = null)
    {
        kit.Cylinder(height * 0.045f, height, paint ?? Paints.White, 5, height * 0.015f);
        kit.At(y: height).Ball(0.011f, Paints.Beacon);
    }

    /// <summary>A bowl that listens to the sky.</summary>
    public static void Dish(this MeshKit kit, float radius = 0.06f)
    {
        kit.Cylinder(radius * 0.16f, radius * 0.7f, Paints.DarkMetal, 5);
        var bowl = kit.At(y: radius * 0.9f).Tilted(-50);
        bowl.Lathe(Paints.White, 9, Paints.White.Times(0.94f), (radius * 0.25f, -radius * 0.2f), (radius * 0.8f, radius * 0.08f), (radius, radius * 0.3f));
        bowl.At(y: radius * 0.3f).Cylinder(radius * 0.05f, radius * 0.4f, Paints.Red, 4);
    }

    public static void Helipad(this MeshKit kit, float radius = 0.16f)
    {
        kit.Cylinder(radius, 0.018f, Paints.White, 12, top: Paints.DarkMetal);
        var top = kit.At(y: 0.018f);
        top.At(-radius * 0.3f).Ground(radius * 0.16f, radius * 0.9f, Paints.Yellow);
        top.At(radius * 0.3f).Ground(radius * 0.16f, radius * 0.9f, Paints.Yellow);
        top.Ground(radius * 0.5f, radius * 0.16f, Paints.Yellow);
    }

    /// <summary>A chimney of a factory, with bands.</summary>
    public static void Stack(this MeshKit kit, float height, Paint brick, float radius = 0.045f, Paint? band = null)
    {
        kit.Cylinder(radius, height * 0.8f, brick, 9, radius * 0.78f);
        kit.At(y: height * 0.8f).Cylinder(radius * 0.78f, height * 0.12f, band ?? Paints.White, 9, radius * 0.74f);
        kit.At(y: height * 0.92f).Cylinder(radius * 0.86f, height * 0.08f, brick, 9, radius * 0.86f, Paints.Dark);
    }

    /// <summary>Glass ridges from left to right, as over a hall.</summary>
    public static void Skylight(this MeshKit kit, float length, float span = 0.1f, float rise = 0.05f)
    {
        kit.Box(length + 0.014f, 0.014f, span + 0.014f, Paints.White);
        kit.At(y: 0.014f).Gable(length, span, rise, Paint.Glass, Paint.Glass, 0);
    }

    /// <summary>Teeth with glass on their steep side; each runs from left to right.</summary>
    public static void Sawtooth(this MeshKit kit, float width, float depth, int teeth, float rise, Paint roof, Paint wall)
    {
        var step = depth / teeth;
        for (var i = 0; i < teeth; i++)
        {
            var tooth = kit.At(z: ((i + 0.5f) * step) - (depth / 2));
            var (x, z) = (width / 2, step / 2);
            tooth.Face(roof, new(-x, rise, -z), new(-x, 0, z), new(x, 0, z), new(x, rise, -z));
            tooth.Face(Paints.White, new(-x, 0, -z), new(-x, rise, -z), new(x, rise, -z), new(x, 0, -z));
            tooth.At(z: -0.004f).Face(Paint.Glass, new(-x * 0.92f, rise * 0.2f, -z), new(-x * 0.92f, rise * 0.85f, -z), new(x * 0.92f, rise * 0.85f, -z), new(x * 0.92f, rise * 0.2f, -z));
            tooth.Face(wall, new(-x, 0, z), new(-x, rise, -z), new(-x, 0, -z));
            tooth.Face(wall, new(x, 0, -z), new(x, rise, -z), new(x, 0, z));
        }
    }

    /// <summary>A half ball.</summary>
    public static void Dome(this MeshKit kit, float radius, Paint paint, int sides = 10, float rise = 1)
    {
        Span<(float, float)> profile = stackalloc (float, float)[5];
        for (var i = 0; i < 5; i++)
        {
            var angle = i * MathF.PI / 8;
            profile[i] = (i == 4 ? 0 : MathF.Cos(angle) * radius, MathF.Sin(angle) * radius * rise);
        }

        kit.Lathe(paint, sides, null, profile);
    }

    /// <summary>Grass, bushes and a small tree behind the parapet.</summary>
    public static void RoofGarden(this MeshKit kit, float width, float depth, int seed = 0)
    {
        kit.At(y: 0.003f).Ground(width, depth, Paints.Lawn, 2);
        kit.At(-width * 0.3f, 0, depth * 0.28f).Tree(0.16f, seed);
        kit.At(width * 0.32f, 0, depth * 0.3f).Bush(0.035f, seed);
        kit.At(width * 0.3f, 0, -depth * 0.3f).Bush(0.03f, seed + 1, Paints.PaleLeaves);
    }

    /// <summary>Posts with beams on top, from left to right.</summary>
    public static void Pergola(this MeshKit kit, float width, float depth, float height, Paint? wood = null, int beams = 5)
    {
        var paint = wood ?? Paints.PaleWood;
        foreach (var (x, z) in ((float, float)[])[(-0.46f, -0.46f), (0.46f, -0.46f), (-0.46f, 0.46f), (0.46f, 0.46f)])
        {
            kit.At(x * width, 0, z * depth).Box(0.014f, height, 0.014f, paint);
        }

        for (var i = 0; i < beams; i++)
        {
            kit.At((i / (beams - 1f) * width) - (width / 2), height).Closed(0.014f, 0.014f, depth * 1.08f, paint);
        }
    }

    /// <summary>A board on posts that looks to the front.</summary>
    public static void Billboard(this MeshKit kit, float width, float height, Paint board, float legs = 0.05f)
    {
        kit.At(-width * 0.35f).Box(0.012f, legs, 0.012f, Paints.DarkMetal);
        kit.At(width * 0.35f).Box(0.012f, legs, 0.012f, Paints.DarkMetal);
        kit.At(y: legs).Closed(width, height, 0.02f, Paints.White);
        kit.At(0, legs + (height * 0.1f)).Closed(width * 0.92f, height * 0.8f, 0.028f, board);
    }

    /// <summary>A slim pyramid.</summary>
    public static void Spire(this MeshKit kit, float radius, float height, Paint paint, int sides = 4)
    {
        kit.Lathe(paint, sides, null, (radius, 0), (0, height));
    }
}
