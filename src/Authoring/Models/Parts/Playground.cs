using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>For those who are smaller than a bench.</summary>
internal static class Playground
{
    /// <summary>It goes down to the right.</summary>
    public static void Slide(this MeshKit kit, float height, Paint? paint = null)
    {
        kit.At(-height * 0.7f).Box(height * 0.4f, height, height * 0.4f, Paints.Wood);
        kit.At(-height * 0.7f, height * 1.5f).Hip(height * 0.44f, height * 0.44f, height * 0.3f, Paints.Red, 0.01f);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            kit.At((x * height * 0.18f) - (height * 0.7f), height, z * height * 0.18f).Box(0.01f, height * 0.52f, 0.01f, Paints.White);
        }

        kit.Beam(new(-height * 0.55f, height * 0.96f, 0), new(height * 0.6f, height * 0.08f, 0), height * 0.24f, paint ?? Paints.Yellow);
    }

    public static void Swing(this MeshKit kit, float height)
    {
        foreach (var x in (float[])[-0.55f, 0.55f])
        {
            kit.Beam(new(x * height, 0, -height * 0.25f), new(x * height, height, 0), 0.014f, Paints.Blue);
            kit.Beam(new(x * height, 0, height * 0.25f), new(x * height, height, 0), 0.014f, Paints.Blue);
        }

        kit.At(y: height).Closed(height * 1.16f, 0.014f, 0.014f, Paints.Blue);
        foreach (var x in (float[])[-0.25f, 0.25f])
        {
            kit.At((x * height) - 0.014f, height * 0.25f).Box(0.004f, height * 0.75f, 0.004f, Paints.Dark);
            kit.At((x * height) + 0.014f, height * 0.25f).Box(0.004f, height * 0.75f, 0.004f, Paints.Dark);
            kit.At(x * height, height * 0.25f).Closed(0.036f, 0.008f, 0.022f, Paints.Red);
        }
    }

    public static void Seesaw(this MeshKit kit, float length)
    {
        kit.At(y: 0.002f).Spire(0.03f, 0.045f, Paints.Blue);
        kit.At(y: 0.035f).Tilted(0, 0, 12).Closed(length, 0.01f, 0.026f, Paints.Yellow);
    }

    public static void Sandpit(this MeshKit kit, float size)
    {
        kit.Box(size, 0.022f, size, Paints.Wood);
        kit.At(y: 0.022f).Ground(size * 0.86f, size * 0.86f, Paints.Sand);
        kit.At(size * 0.16f, 0.022f, size * 0.1f).Cylinder(0.022f, 0.03f, 0xDCC48C, 6, 0.016f);
        kit.At(-size * 0.2f, 0.022f, -size * 0.1f).Cylinder(0.012f, 0.018f, Paints.Red, 6, 0.015f);
    }
}
