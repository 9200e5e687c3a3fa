using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Wheels and fire, as large as they go.</summary>
internal static class IndustryWonders
{
    private static readonly Paint Brass = Paint.Rgb(0xE3A83C).Glossy(0.3f);
    private static readonly Paint Brick = 0xB5604C;
    private static readonly Paint Lava = Paint.Rgb(0xF0561E).Glowing(0.45f);
    private static readonly Paint Ash = 0x7A6A72;

    public static IEnumerable<MovingPart> Gears =>
    [
        MovingPart.Turning("Crown", new(0, 1.06f, 0), 24, static kit => Gear(kit, 0.4f, 0.07f, 14, Brass)),
        MovingPart.Turning("Small", new(0, 1.15f, 0), -14, static kit => Gear(kit, 0.26f, 0.06f, 10, 0x3F8FA8)),
    ];

    public static void Clockwork(Lot lot)
    {
        lot.Yard();
        var foot = lot.Kit.Box(0.66f, 0.3f, 0.66f, Brick);
        foot.Sides(static s => s.ArchWindows(3, 1, 0.6f, 0.74f, Paint.LitGlass)).Ledge(0, 0.04f, 0.015f, Paints.Stone).Ledge(0.28f, 0.035f, 0.025f, 0xF2E6D2);
        var tower = foot.Top.At(y: 0.015f).Box(0.5f, 0.72f, 0.5f, Brick);
        tower.Sides(static s => s.Clock(0, 0.45f, 0.185f).Patch(0, 0.06f, 0.2f, 0.12f, Paint.LitGlass, 2));
        tower.Ledge(0.7f, 0.04f, 0.05f, 0xF2E6D2);
        for (var i = 0; i < 4; i++)
        {
            foot.Top.Turned(i * 90).At(-0.24f, 0.015f, -0.24f).Box(0.07f, 0.72f, 0.07f, 0xF2E6D2);
        }

        lot.At(0, 0, 1.04f).Cylinder(0.06f, 0.26f, Paints.DarkMetal, 8);
        lot.At(0, 0, 1.26f).Lathe(Brass, 8, null, (0.14f, 0), (0.13f, 0.03f), (0.07f, 0.15f), (0, 0.19f));
        lot.At(0, 0, 1.44f).Ball(0.025f, Paints.Red);
        lot.At(-0.36f, 0.36f).Chimney(0.62f, 0xF2E6D2, 0.09f);
        lot.At(0.4f, -0.4f).Crates();
        lot.At(-0.34f, -0.42f).Standing(4);
    }

    public static void Volcano(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.Kit.Cylinder(0.475f, 0.012f, 0xB8A894, 20);
        lot.At(0, 0, 0.012f).Striped(32, Paints.DarkWood, 0xB8A894, (0.455f, 0.003f), (0.385f, 0.003f));
        lot.At(0, 0, 0.012f).Cylinder(0.37f, 0.03f, Paints.Lawn, 14, 0.36f);
        var mountain = lot.At(0, 0, 0.03f);
        mountain.Facetted(13, Rock, (0.35f, 0), (0.29f, 0.14f), (0.205f, 0.34f), (0.15f, 0.56f), (0.135f, 0.7f), (0.16f, 0.76f), (0.11f, 0.71f));
        mountain.At(y: 0.7f).Cylinder(0.125f, 0.005f, Lava, 8);
        mountain.At(y: 0.706f).Ground(0.03f, 0.03f, new Paint(MeshKit.Soot));
        foreach (var (turn, y, reach, size) in ((float, float, float, float)[])[(20, 0.02f, 0.24f, 0.1f), (130, 0.1f, 0.2f, 0.1f), (235, 0, 0.25f, 0.11f), (300, 0.16f, 0.17f, 0.09f)])
        {
            mountain.Turned(turn).At(0, y, -reach).Ball(size, Ash.Times(1.08f), 0.5f, (int)turn);
        }

        foreach (var (turn, height) in ((float, float)[])[(0, 0.2f), (100, 0.17f), (160, 0.22f), (205, 0.16f), (280, 0.19f)])
        {
            mountain.Turned(turn).At(0, 0.01f, -0.325f).Fir(height);
        }

        // The train passes through its station.
        foreach (var turn in (ReadOnlySpan<float>)[45, 225])
        {
            var station = lot.Kit.Turned(turn).At(0, 0, -0.42f);
            foreach (var side in (ReadOnlySpan<float>)[-0.07f, 0.07f])
            {
                station.At(z: side).Box(0.17f, 0.15f, 0.025f, Paints.White).Front.Patch(0, 0.05f, 0.1f, 0.055f, Paint.LitGlass);
            }

            station.At(y: 0.15f).Gable(0.18f, 0.17f, 0.08f, Paints.Red, Paints.White, 0.015f);
        }

        static Paint Rock(int side, int ring) => ring >= 5 ? Ash.Times(1.2f)
            : (side is 1 && ring > 0) || side is 5 || (side is 9 && ring > 1) ? Lava.Times(1 - (0.07f * ((side + ring) % 2)))
            : ring == 0 ? 0x7FA05A
            : Ash.Times(side % 2 == 0 ? 1 : 0.9f);
    }

    /// <summary>An engine with three wagons of ore, around the middle.</summary>
    public static void Train(MeshKit kit)
    {
        for (var i = 0; i < 4; i++)
        {
            var wagon = kit.Turned(i * 20).At(0, 0.008f, -0.42f);
            wagon.Closed(0.11f, 0.02f, 0.06f, Paints.Dark);
            if (i == 0)
            {
                wagon.At(-0.02f, 0.055f).Tilted(0, 0, 90).At(y: -0.045f).Cylinder(0.03f, 0.085f, Paints.Red, 8);
                wagon.At(0.032f, 0.02f).Box(0.045f, 0.075f, 0.062f, Paints.Red);
                wagon.At(0.032f, 0.095f).Closed(0.06f, 0.01f, 0.074f, Paints.Dark);
                wagon.At(-0.04f, 0.075f).Cylinder(0.01f, 0.045f, Paints.Dark, 6, 0.016f);
                wagon.At(-0.066f, 0.055f).Ball(0.01f, Paints.Lamp);
                continue;
            }

            wagon.At(y: 0.02f).Taper(0.085f, 0.05f, 0.04f, 0.1f, 0.066f, i % 2 == 0 ? Paints.Blue : Paints.Yellow);
            wagon.At(y: 0.045f).Scaled(1.3f, 0.6f, 0.8f).Ball(0.033f, i == 2 ? Brass : 0x8FD0E8);
        }
    }

    private static void Gear(MeshKit kit, float radius, float thickness, int teeth, Paint paint)
    {
        var inner = radius * 0.86f;
        kit.Cylinder(inner, thickness, paint, teeth * 2, top: paint.Times(1.05f));
        for (var i = 0; i < teeth; i++)
        {
            kit.Turned(i * 360f / teeth).At(0, 0, -(inner + radius) / 2).Closed(radius * 0.2f, thickness, radius - inner + 0.02f, paint);
        }

        // Holes, so that one sees it turn.
        for (var i = 0; i < 5; i++)
        {
            kit.Turned(i * 72).At(0, thickness, -inner * 0.6f).Cylinder(inner * 0.2f, 0.003f, Paints.Dark, 8);
        }
    }
}
