using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What stands in the yards of factories and farms.</summary>
internal static class Works
{
    /// <summary>A tall drum with a flat cone on top.</summary>
    public static void Silo(this MeshKit kit, float radius, float height, Paint paint, Paint? lid = null)
    {
        kit.Cylinder(radius, height, paint, 12);
        for (var i = 1; i < 4; i++)
        {
            kit.At(y: height * i / 4).Cylinder(radius + 0.005f, 0.012f, paint.Times(0.85f), 12);
        }

        kit.At(y: height).Lathe(lid ?? Paints.Metal, 12, null, (radius * 1.08f, 0), (radius * 0.2f, radius * 0.5f), (0, radius * 0.55f));
    }

    /// <summary>A boiler that lies on two feet, from left to right.</summary>
    public static void Tank(this MeshKit kit, float length, float radius, Paint paint)
    {
        kit.At(-length * 0.3f).Box(0.03f, radius, radius * 1.4f, Paints.DarkMetal);
        kit.At(length * 0.3f).Box(0.03f, radius, radius * 1.4f, Paints.DarkMetal);
        kit.At(0, radius * 1.5f).Turned(90).Wheel(radius, length, paint, 10);
    }

    /// <summary>A pipe through all points.</summary>
    public static void Pipe(this MeshKit kit, float thickness, Paint paint, params ReadOnlySpan<Vector3> way)
    {
        for (var i = 0; i + 1 < way.Length; i++)
        {
            kit.Beam(way[i], way[i + 1], thickness, paint);
            kit.At(way[i + 1]).At(y: -thickness * 0.65f).Box(thickness * 1.3f, thickness * 1.3f, thickness * 1.3f, paint.Times(0.85f));
        }
    }

    /// <summary>A tower that narrows to a waist, with cloud in its mouth.</summary>
    public static void CoolingTower(this MeshKit kit, float radius, float height, Paint? band = null)
    {
        kit.Lathe(Paints.White, 14, 0xEAF2F5, (radius, 0), (radius * 0.78f, height * 0.4f), (radius * 0.68f, height * 0.72f), (radius * 0.72f, height * 0.88f));
        kit.At(y: height * 0.88f).Cylinder(radius * 0.72f, height * 0.12f, band ?? Paints.Red, 14, radius * 0.77f, 0xEAF2F5);
    }

    /// <summary>A steel box from a ship; its ribs run across.</summary>
    public static void Container(this MeshKit kit, Paint paint, float length = 0.2f)
    {
        kit.Box(length, 0.08f, 0.08f, paint);
        for (var i = 0; i < 5; i++)
        {
            kit.Detail.At((i - 2) * length * 0.19f).Box(length * 0.05f, 0.078f, 0.086f, paint.Times(0.86f));
        }
    }

    /// <summary>It drives to the right.</summary>
    public static void Lorry(this MeshKit kit, Paint cab, Paint box, float size = 1)
    {
        var lorry = kit.Scaled(size);
        lorry.At(-0.03f, 0.01f).Box(0.26f, 0.03f, 0.08f, Paints.Dark);
        lorry.At(-0.05f, 0.035f).Box(0.2f, 0.1f, 0.1f, box);
        lorry.At(0.1f, 0.025f).Box(0.07f, 0.085f, 0.095f, cab, 0.008f);
        new Wall(lorry.At(0.135f, 0.06f).Turned(-90), 0.08f, 0.05f).Patch(0, 0, 0.07f, 0.035f, Paint.Glass);
    }

    /// <summary>A tower crane; its arm reaches to the right.</summary>
    public static void Crane(this MeshKit kit, float height, float reach, Paint paint)
    {
        kit.Box(0.1f, 0.03f, 0.1f, Paints.Concrete);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            kit.At(x * 0.022f, 0, z * 0.022f).Box(0.009f, height, 0.009f, paint);
        }

        for (var y = 0.06f; y < height - 0.08f; y += 0.09f)
        {
            kit.Beam(new(-0.022f, y, -0.022f), new(0.022f, y + 0.09f, -0.022f), 0.007f, paint);
            kit.Beam(new(-0.022f, y, -0.022f), new(-0.022f, y + 0.09f, 0.022f), 0.007f, paint);
        }

        var top = kit.At(y: height);
        top.At(0.01f, -0.03f).Box(0.06f, 0.06f, 0.06f, Paints.White);
        top.At((reach / 2) - (reach * 0.15f), 0.03f).Closed(reach * 1.3f, 0.022f, 0.022f, paint);
        top.At(-reach * 0.24f, 0.0f).Closed(reach * 0.14f, 0.05f, 0.05f, Paints.DarkMetal);
        top.At(y: 0.05f).Lathe(paint, 4, null, (0.02f, 0), (0, 0.12f));
        top.Beam(new(0, 0.16f, 0), new(reach * 0.7f, 0.05f, 0), 0.006f, Paints.Dark);
        top.Beam(new(0, 0.16f, 0), new(-reach * 0.24f, 0.05f, 0), 0.006f, Paints.Dark);
        top.Beam(new(reach * 0.62f, 0.03f, 0), new(reach * 0.62f, -height * 0.42f, 0), 0.005f, Paints.Dark);
        top.At(reach * 0.62f, -height * 0.42f).At(y: -0.04f).Box(0.05f, 0.04f, 0.05f, Paints.Orange);
    }

    /// <summary>It digs towards +x.</summary>
    public static void Digger(this MeshKit kit)
    {
        foreach (var z in (float[])[-0.05f, 0.05f])
        {
            kit.At(z: z).Box(0.18f, 0.04f, 0.035f, Paints.Dark);
        }

        var cab = kit.At(-0.01f, 0.035f);
        cab.Box(0.15f, 0.055f, 0.11f, Paints.Yellow, 0.01f);
        cab.At(0.015f, 0.055f, -0.02f).Taper(0.075f, 0.065f, 0.065f, 0.065f, 0.055f, Paint.Glass, Paints.Yellow);
        kit.Beam(new(0.05f, 0.08f, 0.03f), new(0.15f, 0.2f, 0.03f), 0.028f, Paints.Yellow);
        kit.Beam(new(0.15f, 0.2f, 0.03f), new(0.21f, 0.07f, 0.03f), 0.022f, Paints.Yellow);
        kit.At(0.205f, 0.02f, 0.03f).Box(0.05f, 0.06f, 0.06f, Paints.DarkMetal);
    }

    /// <summary>Smooth nose, fins, and a ring of colour.</summary>
    public static void Rocket(this MeshKit kit, float height, Paint paint, Paint? body = null)
    {
        var radius = height * 0.11f;
        var white = body ?? Paints.White;
        kit.Lathe(Paints.DarkMetal, 8, null, (radius * 0.8f, 0), (radius * 0.5f, height * 0.05f));
        kit.At(y: height * 0.05f).Lathe(white, 12, null, (radius * 0.85f, 0), (radius, height * 0.12f), (radius, height * 0.55f));
        kit.At(y: height * 0.6f).Lathe(paint, 12, null, (radius, 0), (radius * 0.8f, height * 0.16f), (radius * 0.4f, height * 0.31f), (0, height * 0.4f));
        kit.At(y: height * 0.28f).Cylinder(radius * 1.02f, height * 0.05f, paint, 12);
        for (var i = 0; i < 4; i++)
        {
            var fin = kit.Turned(i * 90);
            Vector3[] shape = [new(0, height * 0.06f, -radius * 0.8f), new(0, height * 0.26f, -radius * 0.9f), new(0, height * 0.1f, -radius * 2.1f), new(0, 0, -radius * 2.1f)];
            fin.At(0.006f).Face(paint, [.. shape.Reverse()]);
            fin.At(-0.006f).Face(paint, shape);
            new Wall(fin.At(z: -radius * 0.97f), radius, height).Disc(0, height * 0.48f, radius * 0.3f, Paint.Glass, 2);
        }
    }

    /// <summary>Rows of crops.</summary>
    public static void Field(this MeshKit kit, float width, float depth, int rows, Paint crop)
    {
        kit.At(y: 0.004f).Ground(width, depth, Paints.Soil, 2);
        for (var i = 0; i < rows; i++)
        {
            kit.At(z: (((i + 0.5f) / rows) - 0.5f) * depth).Taper(width * 0.94f, depth / rows * 0.6f, 0.022f, width * 0.9f, depth / rows * 0.25f, crop);
        }
    }

    /// <summary>A glass house; its ridge runs from left to right.</summary>
    public static void Greenhouse(this MeshKit kit, float length, float span, float height)
    {
        kit.Box(length, height * 0.14f, span, Paints.White);
        kit.At(y: height * 0.14f).Box(length, height * 0.46f, span, 0x9FD3B8);
        kit.At(y: height * 0.6f).Gable(length, span, height * 0.4f, Paint.Rgb(0xB4E0CC).Glossy(0.4f), 0x9FD3B8, 0.005f);
        var ribs = Math.Max(2, (int)(length / 0.1f));
        for (var i = 0; i <= ribs; i++)
        {
            var x = ((i / (float)ribs) - 0.5f) * length;
            kit.Detail.At(x).Box(0.009f, height * 0.61f, span + 0.012f, Paints.White);
            kit.Detail.At(x, (height * 0.6f) + 0.008f).Gable(0.009f, span, height * 0.4f, Paints.White, Paints.White, 0.004f);
        }
    }

    /// <summary>Three blades that look to the front.</summary>
    public static void Turbine(this MeshKit kit, float height, float turn = 20)
    {
        kit.Cylinder(height * 0.03f, height, Paints.White, 8, height * 0.016f);
        kit.At(y: height, z: 0.01f).Closed(height * 0.05f, height * 0.05f, height * 0.11f, Paints.White);
        var hub = kit.At(0, height * 1.025f, -height * 0.055f);
        hub.Tilted(-90).Lathe(Paints.White, 8, null, (height * 0.025f, 0), (0, height * 0.04f));
        for (var i = 0; i < 3; i++)
        {
            var blade = hub.Tilted(0, 0, turn + (i * 120));
            Vector3[] shape = [new(-height * 0.012f, 0, 0), new(-height * 0.045f, height * 0.12f, 0), new(0, height * 0.48f, 0), new(height * 0.016f, height * 0.1f, 0)];
            blade.Face(Paints.White, shape);
            blade.At(z: 0.008f).Face(Paints.White, [.. shape.Reverse()]);
        }
    }
}
