using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>From the robot in the garage to the rocket on its pad.</summary>
internal static class RocketFactories
{
    public static BuildingFamily Family { get; } = new(
        "FactoryRocket", ZoneType.FACTORY, Tinkerer, RobotShop, ContainerPort, EngineTest, AircraftHangar, SatelliteWorks, ShuttleWorks, LaunchPad)
    {
        SubType = 2,
    };

    private static void Tinkerer(Lot lot)
    {
        var hall = Vault(lot.Yard().At(0, 0.1f), 0.6f, 0.46f, 0.14f, 0.2f);
        hall.At(0.12f, 0.3f).Dish(0.07f);
        lot.At(-0.26f, -0.3f).Rocket(0.3f, Tone.Accent);
        lot.At(0.28f, -0.3f).Crates(lot.Seed);
        lot.At(0.1f, -0.34f).Cylinder(0.035f, 0.08f, Tone.SecondAccent, 8);
    }

    private static void RobotShop(Lot lot)
    {
        var hall = Hall(lot, 0.72f, 0.52f, 0.34f);
        Robot(hall.Top.At(0, 0.01f), 0.44f);
        lot.At(0.26f, -0.32f).Crates(lot.Seed);
        lot.At(-0.28f, -0.33f).Tank(0.16f, 0.035f, Tone.SecondAccent);
    }

    private static void ContainerPort(Lot lot)
    {
        lot.Yard();
        Paint[] paints = [Paints.Red, Paints.Blue, Paints.Orange, Paints.Teal, Paints.Yellow];
        for (var i = 0; i < 11; i++)
        {
            var (column, row, level) = (i % 2, i / 2 % 3, i / 6);
            lot.At(-0.28f + (column * 0.225f), -0.12f + (row * 0.12f), level * 0.08f).Container(paints[(i * 3) % 5], 0.21f);
        }

        var office = lot.At(0.28f, 0.26f).Box(0.26f, 0.34f, 0.26f, Tone.Wall);
        office.Sides(s => s.Bands(2));
        office.Parapet(0.03f, Tone.Trim, Tone.Roof);
        var beam = lot.At(-0.17f, 0.05f);
        foreach (var (x, z) in ((float, float)[])[(-0.24f, -0.24f), (0.26f, -0.24f), (0.26f, 0.24f), (-0.24f, 0.24f)])
        {
            beam.At(x, 0, z).Box(0.028f, 0.56f, 0.028f, Tone.Accent);
        }

        foreach (var z in (float[])[-0.24f, 0.24f])
        {
            beam.At(0.01f, 0.56f, z).Closed(0.56f, 0.035f, 0.035f, Tone.Accent);
        }

        beam.At(-0.08f, 0.58f).Closed(0.05f, 0.05f, 0.54f, Tone.SecondAccent);
        beam.At(-0.08f, 0.34f, 0.02f).Container(Paints.White, 0.19f);
        beam.Beam(new(-0.08f, 0.42f, 0.02f), new(-0.08f, 0.6f, 0.02f), 0.008f, Paints.Dark);
        lot.At(0.2f, -0.34f).Lorry(Tone.Accent, Paints.Teal, 0.95f);
    }

    private static void EngineTest(Lot lot)
    {
        var hall = Hall(lot, 0.5f, 0.56f, 0.46f, -0.14f);
        hall.Top.At(0, 0, 0.1f).AirUnit(0.14f);
        hall.Top.At(-0.08f, 0, -0.12f).Dish(0.08f);
        var stand = lot.At(0.28f, 0.06f);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            stand.Beam(new(x * 0.13f, 0, z * 0.13f), new(x * 0.09f, 0.68f, z * 0.09f), 0.026f, Tone.Accent);
        }

        stand.At(y: 0.66f).Closed(0.24f, 0.04f, 0.24f, Paints.White);
        stand.At(y: 0.3f).Lathe(Paints.Metal, 12, null, (0.1f, 0), (0.085f, 0.08f), (0.035f, 0.16f), (0.05f, 0.2f), (0.05f, 0.36f));
        stand.Lathe(Paint.Rgb(0xFFB040).Glowing(0.7f), 8, null, (0.03f, 0.05f), (0.075f, 0.3f));
        stand.At(y: 0.7f).Mast(0.2f);
        lot.At(0.28f, -0.3f).Silo(0.06f, 0.26f, Paints.White, Tone.SecondAccent);
        lot.At(0.12f, -0.33f).Silo(0.06f, 0.22f, Paints.White, Tone.SecondAccent);
    }

    private static void AircraftHangar(Lot lot)
    {
        var hall = Vault(lot.Yard().At(0, 0.14f), 0.84f, 0.56f, 0.24f, 0.3f);
        hall.At(0, 0.52f, 0.1f).Box(0.16f, 0.1f, 0.16f, Tone.Wall).Sides(s => s.Bands(1, Paint.LitGlass, 0.7f, 0.01f));
        hall.At(0, 0.62f, 0.1f).Closed(0.19f, 0.02f, 0.19f, Tone.Accent);
        hall.At(0, 0.64f, 0.1f).Mast(0.24f);
        var plane = lot.At(0, -0.29f, 0.035f);
        plane.At(y: 0.02f).Wheel(0.034f, 0.24f, Paints.White, 10);
        plane.At(0, 0.02f, -0.12f).Tilted(-90).Lathe(Tone.Accent, 10, null, (0.034f, 0), (0.02f, 0.04f), (0, 0.05f));
        plane.At(0, 0.01f, -0.01f).Closed(0.42f, 0.012f, 0.07f, Tone.Accent);
        plane.At(0, 0.03f, 0.11f).Closed(0.16f, 0.01f, 0.04f, Tone.Accent);
        plane.At(0, 0.04f, 0.11f).Closed(0.012f, 0.08f, 0.045f, Tone.Accent);
        lot.At(-0.37f, 0.37f).Silo(0.06f, 0.6f, Paints.White, Tone.SecondAccent);
    }

    private static void SatelliteWorks(Lot lot)
    {
        var hall = Hall(lot, 0.78f, 0.6f, 0.6f);
        hall.Top.At(-0.02f, 0, 0.06f).Cylinder(0.1f, 0.14f, Tone.Base, 8);
        hall.Top.At(-0.02f, 0.02f, 0.06f).Dish(0.27f);
        hall.Top.At(0.28f, 0, 0.2f).Dish(0.08f);
        hall.Top.At(0.28f, 0, -0.2f).Mast(0.3f);
        hall.Top.At(-0.3f, 0, -0.2f).AirUnit(0.12f);
        var satellite = lot.At(0.2f, -0.34f);
        satellite.Cylinder(0.01f, 0.09f, Paints.Metal, 4);
        satellite.At(y: 0.09f).Closed(0.07f, 0.07f, 0.06f, Paints.Gold);
        satellite.At(0.09f, 0.105f).Closed(0.09f, 0.04f, 0.006f, 0x2F5F9E);
        satellite.At(-0.09f, 0.105f).Closed(0.09f, 0.04f, 0.006f, 0x2F5F9E);
        lot.At(-0.26f, -0.35f).Lorry(Tone.Accent, Paints.White, 0.8f);
    }

    private static void ShuttleWorks(Lot lot)
    {
        lot.Yard();
        var tall = lot.At(-0.12f, 0.1f).Box(0.58f, 1.3f, 0.6f, Tone.Wall);
        tall.Front.Panel(0, 0, 0.34f, 1.14f, 0.012f, Tone.Base);
        new Wall(tall.Front.Kit.At(z: -0.012f), 0.34f, 1.14f).Patch(0, 0, 0.25f, 1.02f, 0x39424E).Patch(0, 0.05f, 0.18f, 0.02f, Paints.Lamp, 2);
        tall.Sides(s => s.Panel((-s.Width / 2) + 0.04f, 0, 0.05f, s.Height, 0.012f, Tone.Accent).Panel((s.Width / 2) - 0.04f, 0, 0.05f, s.Height, 0.012f, Tone.Accent));
        tall.Left.Part(0.2f, 0.1f, 0.6f, 0.8f).Bands(5);
        tall.Right.Part(0.2f, 0.1f, 0.6f, 0.8f).Bands(5);
        tall.Back.Part(0.2f, 0.1f, 0.6f, 0.8f).Bands(5);
        tall.Parapet(0.04f, Tone.Trim, Tone.Roof);
        tall.Top.At(0.14f, 0, 0.12f).AirUnit(0.16f);
        tall.Top.At(-0.14f, 0, 0.1f).Mast(0.3f);
        lot.At(-0.12f, -0.26f, 0.03f).Rocket(0.96f, Tone.Accent);
        lot.At(-0.12f, -0.26f).Box(0.3f, 0.03f, 0.2f, Paints.DarkMetal);
        var low = lot.At(0.3f, 0.12f).Box(0.26f, 0.44f, 0.56f, Tone.SecondWall);
        low.Sides(s => s.Bands(3));
        low.Parapet(0.03f, Tone.Trim, Tone.Roof);
        low.Top.At(0, 0, 0.1f).Dish(0.09f);
        lot.At(0.3f, -0.3f).Silo(0.07f, 0.3f, Paints.White, Tone.SecondAccent);
    }

    private static void LaunchPad(Lot lot)
    {
        lot.Yard();
        lot.At(-0.04f, 0.02f).Taper(0.74f, 0.74f, 0.2f, 0.5f, 0.5f, Paints.Concrete, Paints.DarkMetal);
        lot.At(-0.04f, 0.02f, 0.2f).Cylinder(0.2f, 0.03f, Paints.Yellow, 12, top: Paints.Dark);
        var rocket = lot.At(-0.04f, 0.02f, 0.24f);
        rocket.Rocket(2.1f, Tone.Accent);
        foreach (var x in (float[])[-0.28f, 0.28f])
        {
            rocket.At(x).Lathe(Paints.White, 10, null, (0.07f, 0), (0.085f, 0.06f), (0.085f, 0.7f));
            rocket.At(x, 0.7f).Lathe(Tone.SecondAccent, 10, null, (0.085f, 0), (0.05f, 0.12f), (0, 0.22f));
        }

        var tower = lot.At(-0.04f, 0.36f);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            tower.At(x * 0.08f, 0, z * 0.055f).Box(0.022f, 2.1f, 0.022f, Tone.Accent);
        }

        for (var i = 0; i < 7; i++)
        {
            tower.At(y: 0.28f + (i * 0.28f)).Closed(0.2f, 0.02f, 0.15f, i % 2 == 0 ? Tone.Accent : Tone.Trim);
            if (i % 2 == 1)
            {
                tower.At(0, 0.28f + (i * 0.28f), -0.14f).Closed(0.04f, 0.035f, 0.16f, Tone.Trim);
            }
        }

        tower.At(y: 2.1f).Mast(0.34f);
        foreach (var (x, z) in ((float, float)[])[(0.39f, 0.2f), (0.39f, 0.02f), (0.39f, -0.16f)])
        {
            lot.At(x, z).Ball(0.065f, Paints.White, fine: true);
        }

        lot.At(0.32f, -0.37f).Box(0.2f, 0.16f, 0.12f, Tone.Wall).Sides(s => s.Bands(1, Paint.LitGlass, 0.6f, 0.01f));
        lot.At(-0.3f, -0.39f).Lorry(Tone.SecondAccent, Paints.White, 0.8f);
    }

    private static Block Hall(Lot lot, float width, float depth, float height, float x = 0)
    {
        var hall = lot.Yard().At(x, 0.08f).Box(width, height, depth, Tone.Wall);
        hall.Sides(s => s.Part(0.05f, 0.5f, 0.9f, 0.4f).Bands(height > 0.5f ? 2 : 1).Panel(0, 0, s.Width + 0.016f, 0.03f, 0.008f, Tone.Accent));
        hall.Front.Panel(0, 0, 0.24f, 0.2f, 0.012f, Tone.SecondAccent);
        new Wall(hall.Front.Kit.At(z: -0.012f), 0.24f, 0.2f).Boards(5, Tone.SecondAccent.Times(0.8f));
        hall.Parapet(0.04f, Tone.Trim, Tone.Roof);
        return hall;
    }

    /// <summary>A hall under a round roof, open to the front.</summary>
    private static MeshKit Vault(MeshKit kit, float width, float depth, float walls, float rise)
    {
        const int Steps = 8;
        kit.Box(width, walls, depth, Tone.Wall);
        var (z, half) = (depth / 2, width / 2);
        Vector3 On(int i, float at) => new(-MathF.Cos(i * MathF.PI / Steps) * half, walls + (MathF.Sin(i * MathF.PI / Steps) * rise), at);
        for (var i = 0; i < Steps; i++)
        {
            kit.Face(i % 2 == 0 ? Tone.Roof : Tone.Roof.Times(0.94f), On(i, z), On(i + 1, z), On(i + 1, -z - 0.03f), On(i, -z - 0.03f));
        }

        foreach (var (end, front) in ((float, bool)[])[(-z, true), (z, false)])
        {
            var arch = Enumerable.Range(0, Steps + 1).Select(i => On(front ? i : Steps - i, end)).ToArray();
            kit.Face(Tone.SecondWall, arch);
        }

        var door = new Wall(kit.At(z: -z), width, walls + rise);
        door.Patch(0, 0, width * 0.7f, walls + (rise * 0.5f), 0x39424E);
        for (var i = 0; i < 2; i++)
        {
            door.Panel((i == 0 ? -1 : 1) * width * 0.28f, 0, width * 0.16f, walls + (rise * 0.5f), 0.014f, Tone.Accent);
        }

        return kit;
    }

    private static void Robot(MeshKit kit, float size)
    {
        kit.At(-size * 0.12f).Box(size * 0.14f, size * 0.2f, size * 0.16f, Paints.DarkMetal);
        kit.At(size * 0.12f).Box(size * 0.14f, size * 0.2f, size * 0.16f, Paints.DarkMetal);
        kit.At(y: size * 0.2f).Box(size * 0.48f, size * 0.36f, size * 0.3f, Tone.Accent, size * 0.03f);
        kit.At(y: size * 0.6f).Box(size * 0.4f, size * 0.28f, size * 0.28f, Paints.White, size * 0.03f);
        foreach (var face in (ReadOnlySpan<MeshKit>)[kit, kit.Turned(180)])
        {
            new Wall(face.At(z: -size * 0.142f), size, size)
                .Patch(0, size * 0.66f, size * 0.32f, size * 0.14f, Paints.Dark)
                .Disc(-size * 0.08f, size * 0.73f, size * 0.04f, Paint.Rgb(0x6FD8FF).Glowing(0.7f), 2)
                .Disc(size * 0.08f, size * 0.73f, size * 0.04f, Paint.Rgb(0x6FD8FF).Glowing(0.7f), 2);
        }

        kit.Beam(new(-size * 0.24f, size * 0.48f, 0), new(-size * 0.4f, size * 0.24f, 0), size * 0.08f, Paints.Metal);
        kit.Beam(new(size * 0.24f, size * 0.48f, 0), new(size * 0.42f, size * 0.74f, 0), size * 0.08f, Paints.Metal);
        kit.At(y: size * 0.88f).Mast(size * 0.16f, Paints.Metal);
    }
}
