using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What a city owes its people. Each stands alone and wears its own colours.</summary>
internal static class CivicBuildings
{
    private static readonly Paint Cream = 0xFFF1D6;
    private static readonly Paint Slate = 0x6C7A89;

    public static IReadOnlyList<BuildingFamily> All { get; } =
    [
        new("Bank", ZoneType.FROSTING, Bank),
        new("PostOffice", ZoneType.FROSTING, PostOffice),
        new("School", ZoneType.FROSTING, School),
        new("FireStation", ZoneType.FROSTING, FireStation),
        new("Hospital", ZoneType.FROSTING, Hospital),
        new("PoliceStation", ZoneType.FROSTING, PoliceStation),
        new("Library", ZoneType.FROSTING, Library) { IsNumbered = false },
        new("WaterTower", ZoneType.FROSTING, WaterTower) { IsNumbered = false },
        new("WindTurbine", ZoneType.FROSTING, WindTurbine) { IsNumbered = false },
        new("Museum", ZoneType.FROSTING, Museum) { IsNumbered = false },
        new("CityHall", ZoneType.FROSTING, CityHall) { IsNumbered = false },
        new("TrainStation", ZoneType.FROSTING, TrainStation) { IsNumbered = false },
        new("SolarField", ZoneType.FROSTING, SolarField) { IsNumbered = false },
    ];

    private static void Bank(Lot lot)
    {
        lot.Plaza();
        lot.At(0, 0.02f).Box(0.84f, 0.06f, 0.78f, Paints.Stone);
        lot.At(0, -0.41f).Steps(0.4f, 0.06f, 0.08f, 3, Paints.Stone);
        var hall = lot.At(0, 0.08f, 0.06f).Box(0.68f, 0.46f, 0.52f, Cream);
        hall.Sides(s => s.ArchWindows(4, 1, 0.44f, 0.66f));
        hall.Front.Patch(0, 0, 0.66f, 0.46f, Cream, 3).Patch(0, 0, 0.15f, 0.25f, Paints.Gold, 4).Patch(0, 0, 0.12f, 0.23f, Slate, 5);
        for (var i = 0; i < 5; i++)
        {
            lot.At((i - 2) * 0.16f, -0.27f, 0.06f).Cylinder(0.032f, 0.46f, Paints.White, 8, 0.026f);
        }

        lot.At(0, 0.01f, 0.52f).Box(0.76f, 0.06f, 0.7f, Paints.White);
        lot.At(0, 0.01f, 0.58f).Turned(90).Gable(0.7f, 0.74f, 0.16f, 0x4F9A7C, Paints.White, 0.02f);
        // A coin as large as a cart wheel.
        lot.At(0, 0.02f, 0.9f).Wheel(0.17f, 0.05f, Paints.Gold, 16);
        foreach (var front in (ReadOnlySpan<MeshKit>)[lot.At(0, 0.02f, 0.9f), lot.At(0, 0.02f, 0.9f).Turned(180)])
        {
            new Wall(front.At(z: -0.026f), 1, 1).Disc(0, 0, 0.13f, 0xF9CF5C).Patch(0, -0.07f, 0.035f, 0.14f, 0xC98A1E, 2);
        }
    }

    private static void PostOffice(Lot lot)
    {
        var walls = lot.Plaza().At(0, 0.08f).Box(0.74f, 0.4f, 0.54f, 0xF6D27A);
        walls.Sides(s => s.Above(0.04f).Windows(4, 1, Facades.Cottage)).Ledge(0, 0.05f, 0.012f, Paints.Stone).Ledge(0.36f, 0.035f, 0.02f, Paints.White);
        walls.Front.Door(Paints.Blue, 0, 0.12f, 0.19f).Awning(0.27f, Paints.Blue, awningWidth: 0.26f, stripes: 5);
        walls.Parapet(0.03f, Paints.White, Slate);
        var letter = walls.Top.At(0, 0.03f).Tilted(-12);
        letter.Closed(0.46f, 0.3f, 0.04f, Paints.White);
        foreach (var front in (ReadOnlySpan<MeshKit>)[letter.At(z: -0.022f), letter.Turned(180).At(z: -0.022f)])
        {
            front.Face(0xDDE6EC, new(-0.23f, 0.3f, 0), new(0.23f, 0.3f, 0), new(0, 0.12f, 0));
            new Wall(front, 1, 1).Disc(0, 0.14f, 0.035f, Paints.Red, 2);
        }

        lot.At(0.3f, -0.32f).Box(0.06f, 0.12f, 0.05f, Paints.Red, 0.01f);
        lot.At(-0.24f, -0.34f).Lorry(Paints.Yellow, Paints.Yellow, 0.8f);
    }

    private static void School(Lot lot)
    {
        var walls = lot.Lawn().At(0, 0.14f).Box(0.8f, 0.42f, 0.4f, 0xE58A62);
        walls.Ledge(0, 0.04f, 0.012f, Paints.Stone).Ledge(0.21f, 0.015f, 0.01f, Paints.White);
        walls.Sides(s => s.Windows((int)(s.Width / 0.12f), 2, Facades.Cottage with { HasSill = false }));
        walls.Hip(0.16f, 0x3F8FA8, 0.035f);
        var tower = lot.At(0, -0.06f).Box(0.24f, 0.58f, 0.18f, Cream);
        tower.Front.Door(Paints.Blue, 0, 0.13f, 0.19f).Clock(0, 0.44f, 0.075f);
        tower.Hip(0.13f, 0x3F8FA8, 0.03f);
        tower.Top.At(y: 0.11f).Box(0.07f, 0.07f, 0.07f, Paints.White).Hip(0.06f, 0x3F8FA8, 0.015f);
        lot.At(-0.28f, -0.28f, 0.003f).Ground(0.28f, 0.24f, 0xE0A05C, 2);
        lot.At(-0.3f, -0.24f).Slide(0.17f);
        lot.At(0.28f, -0.26f).Swing(0.2f);
        lot.At(0.39f, -0.4f).Flag(0.36f, Paints.Blue, 0.12f);
    }

    private static void FireStation(Lot lot)
    {
        var walls = lot.Plaza().At(0.06f, 0.1f).Box(0.66f, 0.44f, 0.52f, 0xD9503F);
        walls.Ledge(0.24f, 0.025f, 0.012f, Paints.White);
        walls.Left.Windows(3, 2, Facades.Cottage);
        walls.Right.Windows(3, 2, Facades.Cottage);
        walls.Back.Windows(4, 2, Facades.Cottage);
        walls.Front.Above(0.26f).Windows(4, 1, Facades.Cottage with { HasSill = false });
        foreach (var x in (float[])[-0.15f, 0.15f])
        {
            walls.Front.Patch(x, 0, 0.25f, 0.215f, Paints.White).Patch(x, 0, 0.22f, 0.2f, Paints.DarkMetal, 2);
        }

        walls.Parapet(0.04f, Paints.White, Slate);
        var tower = lot.At(-0.32f, 0.16f).Box(0.2f, 0.86f, 0.24f, 0xC9463A);
        tower.Sides(s => s.Above(0.62f).ArchWindows(1, 1, 0.5f, 0.7f, Paints.Dark)).Ledge(0.84f, 0.03f, 0.02f, Paints.White);
        tower.Hip(0.1f, Slate, 0.02f);
        var engine = lot.At(0.21f, -0.27f);
        engine.At(0, 0.012f).Box(0.1f, 0.06f, 0.22f, Paints.Red, 0.008f);
        engine.At(0, 0.07f, -0.07f).Box(0.09f, 0.035f, 0.06f, Paint.Glass);
        engine.At(0, 0.105f, -0.07f).Box(0.06f, 0.016f, 0.025f, Paint.Rgb(0x6FB8FF).Glowing(0.6f));
        engine.At(0, 0.085f, 0.03f).Tilted(8).Fence(0.2f, Paints.White, 0.03f, 2);
        engine.At(0, 0.08f, 0.01f).Closed(0.05f, 0.016f, 0.24f, Paints.White);
        lot.At(-0.32f, -0.3f).Cylinder(0.022f, 0.07f, Paints.Red, 6);
    }

    private static void Hospital(Lot lot)
    {
        var low = lot.Plaza().At(0, 0.04f).Box(0.84f, 0.26f, 0.7f, 0xEDF4F6);
        low.Sides(s => s.Bands(1, share: 0.5f));
        low.Parapet(0.03f, Paints.White, 0xC6D5DB);
        var high = lot.At(0, 0.16f, 0.26f).Storeys(0.66f, 0.38f, 4, Paints.White, 6, Facades.Plain, 0.165f);
        high.Belts(4, 0xDCE8EC, 0.01f, 0.014f);
        high.Parapet(0.04f, 0xDCE8EC, 0xC6D5DB);
        high.Front.Panel(0, 0.2f, 0.26f, 0.34f, 0.03f, Paints.White);
        Cross(new Wall(high.Front.Kit.At(0, 0.37f, -0.03f), 1, 1), 0.22f);
        high.Top.At(0.15f).Helipad(0.15f);
        high.Top.At(-0.2f, 0, 0.04f).AirUnit(0.13f);
        lot.At(0, -0.33f).Box(0.34f, 0.2f, 0.1f, Paints.Red).Front.Windows(3, 1, Facades.Shop with { Glass = Paint.LitGlass });
        var ambulance = lot.At(0.32f, -0.38f);
        ambulance.At(0, 0.012f).Box(0.19f, 0.085f, 0.09f, Paints.White, 0.01f);
        ambulance.At(0, 0.04f).Box(0.192f, 0.016f, 0.094f, Paints.Red);
        ambulance.At(0.05f, 0.095f).Box(0.02f, 0.016f, 0.06f, Paint.Rgb(0x6FB8FF).Glowing(0.6f));
    }

    private static void PoliceStation(Lot lot)
    {
        var walls = lot.Plaza().At(0, 0.08f).Box(0.76f, 0.5f, 0.54f, 0xDCE6EE);
        walls.Sides(s => s.Windows((int)(s.Width / 0.13f), 2, Facades.Cottage)).Ledge(0, 0.06f, 0.014f, 0x3A5F94).Ledge(0.45f, 0.045f, 0.02f, 0x3A5F94);
        walls.Front.Panel(0, 0, 0.24f, 0.58f, 0.05f, 0x3A5F94);
        Star(new Wall(walls.Front.Kit.At(0, 0.42f, -0.05f), 1, 1), 0.09f);
        new Wall(walls.Front.Kit.At(z: -0.05f), 0.24f, 0.5f).Door(0x24405F, 0, 0.13f, 0.2f);
        walls.Parapet(0.03f, Paints.White, Slate);
        walls.Top.At(0.22f, 0, 0.1f).Mast(0.3f);
        walls.Top.At(-0.18f, 0, 0.06f).Helipad(0.14f);
        walls.Top.At(0, 0.02f, -0.2f).Box(0.12f, 0.035f, 0.05f, Paint.Rgb(0x6FB8FF).Glowing(0.7f));
        foreach (var x in (float[])[-0.27f, 0.27f])
        {
            lot.At(x, -0.33f).ParkedCar(0x2F5584);
            lot.At(x, -0.325f, 0.08f).Box(0.05f, 0.012f, 0.016f, Paints.Red);
        }
    }

    private static void Library(Lot lot)
    {
        var walls = lot.Lawn(0, 0.24f, 0.2f).At(0, 0.06f).Box(0.76f, 0.48f, 0.6f, 0xE9D3B4);
        walls.Ledge(0, 0.07f, 0.016f, Paints.Stone).Ledge(0.43f, 0.045f, 0.025f, Paints.White);
        walls.Sides(s => s.Above(0.07f).ArchWindows(5, 1, 0.5f, 0.76f));
        walls.Front.Door(0x7A4A34, 0, 0.13f, 0.23f);
        walls.Parapet(0.03f, Paints.White, Slate);
        // Three books and an open one on top of them.
        var pile = walls.Top.At(y: 0.005f);
        foreach (var (y, turn, cover) in ((float, float, Paint)[])[(0, 8, Paints.Red), (0.085f, -10, Paints.Teal), (0.17f, 4, Paints.Yellow)])
        {
            pile.At(y: y).Turned(turn).Box(0.42f, 0.014f, 0.3f, cover);
            pile.At(0.008f, y + 0.014f).Turned(turn).Box(0.39f, 0.052f, 0.28f, Paints.White);
            pile.At(y: y + 0.066f).Turned(turn).Closed(0.42f, 0.014f, 0.3f, cover);
        }

        foreach (var tilt in (float[])[-16, 16])
        {
            pile.At(y: 0.262f).Tilted(0, 0, -tilt).At(MathF.Sign(tilt) * 0.11f).Closed(0.22f, 0.025f, 0.26f, Paints.White);
        }

        lot.At(-0.34f, -0.36f).Lantern(0.22f);
        lot.At(0.34f, -0.36f).Lantern(0.22f);
        lot.At(0.2f, -0.36f).Bench();
    }

    private static void WaterTower(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            lot.Kit.Beam(new(x * 0.28f, 0, z * 0.28f), new(x * 0.17f, 0.9f, z * 0.17f), 0.04f, Paints.White);
            lot.Kit.Beam(new(x * 0.26f, 0.16f, z * 0.26f), new(-z * 0.21f, 0.56f, x * 0.21f), 0.014f, Paints.Metal);
        }

        lot.Kit.Cylinder(0.05f, 0.9f, Paints.Metal, 8);
        var tank = lot.At(0, 0, 0.82f);
        tank.Lathe(0x5FB4D9, 14, null, (0.1f, 0), (0.28f, 0.12f), (0.32f, 0.2f), (0.32f, 0.42f));
        tank.At(y: 0.26f).Cylinder(0.325f, 0.06f, Paints.White, 14);
        tank.At(y: 0.42f).Lathe(0x3F8FC0, 14, null, (0.34f, 0), (0.2f, 0.12f), (0, 0.17f));
        tank.At(y: 0.58f).Mast(0.14f);
        lot.At(-0.36f, 0.36f).Tree(0.28f, lot.Seed);
        lot.At(0.1f, -0.38f).Hedge(0.4f);
        lot.At(0.34f, -0.3f).Flowers(0.12f, 0.08f, lot.Seed);
    }

    private static void WindTurbine(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.At(0, 0.06f).Cylinder(0.12f, 0.04f, Paints.Concrete, 10);
        lot.At(0, 0.06f, 0.02f).Turbine(1.5f);
        lot.At(0.28f, 0.28f).Box(0.16f, 0.12f, 0.12f, Paints.White).Front.Door(Paints.Blue, doorHeight: 0.09f);
        lot.At(-0.3f, -0.3f).Flowers(0.2f, 0.12f, lot.Seed);
        lot.At(-0.32f, 0.3f).Bush(0.06f, lot.Seed);
        lot.At(0.32f, -0.3f).Stone(0.06f, lot.Seed);
    }

    private static void Museum(Lot lot)
    {
        lot.Plaza();
        var walls = lot.At(0, 0.08f).Box(0.8f, 0.46f, 0.6f, 0xF3E3C8);
        walls.Ledge(0, 0.06f, 0.016f, Paints.Stone).Ledge(0.41f, 0.045f, 0.025f, Paints.White);
        walls.Sides(s => s.Above(0.08f).ArchWindows(5, 1, 0.4f, 0.7f));
        walls.Front.Patch(0, 0, 0.24f, 0.4f, 0xF3E3C8, 3).Door(Paints.DarkWood, 0, 0.14f, 0.24f).Columns(4, 0.38f, 0.1f, Paints.White, 0.42f);
        walls.Front.Panel(-0.3f, 0.09f, 0.1f, 0.3f, 0.015f, Paints.Red).Panel(0.3f, 0.09f, 0.1f, 0.3f, 0.015f, Paints.Teal);
        walls.Parapet(0.03f, Paints.White, Slate);
        // The skeleton of something long dead walks over the roof.
        var bones = walls.Top.At(0.02f, 0.01f).Scaled(1.2f, 1.2f, 1.5f);
        Vector3[] spine = [new(-0.34f, 0.14f, 0), new(-0.2f, 0.18f, 0), new(-0.06f, 0.23f, 0), new(0.1f, 0.22f, 0), new(0.2f, 0.32f, 0), new(0.26f, 0.42f, 0)];
        for (var i = 0; i + 1 < spine.Length; i++)
        {
            bones.Beam(spine[i], spine[i + 1], 0.026f, Paints.White);
        }

        for (var i = 0; i < 5; i++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                var top = new Vector3(-0.1f + (i * 0.05f), 0.22f, 0);
                bones.Beam(top, top + new Vector3(0, -0.06f, side * 0.06f), 0.012f, Paints.White);
                bones.Beam(top + new Vector3(0, -0.06f, side * 0.06f), top + new Vector3(0.005f, -0.12f, side * 0.03f), 0.012f, Paints.White);
            }
        }

        foreach (var (x, z) in ((float, float)[])[(-0.09f, -0.05f), (-0.09f, 0.05f), (0.12f, -0.05f), (0.12f, 0.05f)])
        {
            bones.Beam(new(x, 0.2f, z * 0.5f), new(x + 0.02f, 0, z), 0.022f, Paints.White);
        }

        bones.At(0.31f, 0.41f).Closed(0.13f, 0.05f, 0.06f, Paints.White);
        bones.At(0.32f, 0.385f).Closed(0.1f, 0.016f, 0.05f, Paints.White);
        lot.At(-0.36f, -0.38f).Planter();
        lot.At(0.36f, -0.38f).Planter(seed: 1);
    }

    private static void CityHall(Lot lot)
    {
        lot.Plaza();
        var walls = lot.At(0, 0.1f).Box(0.84f, 0.48f, 0.56f, Cream);
        walls.Ledge(0, 0.06f, 0.016f, Paints.Stone).Ledge(0.24f, 0.018f, 0.012f, Paints.White).Ledge(0.45f, 0.035f, 0.022f, Paints.White);
        walls.Sides(s => s.Windows((int)(s.Width / 0.11f), 2, Facades.Cottage with { HasSill = false }));
        walls.Mansard(0.14f, 0x4F9A7C, 3, Paints.White);
        var tower = lot.At(0, -0.14f).Box(0.26f, 1.04f, 0.24f, Cream);
        tower.Front.ArchWindow(0, 0, 0.13f, 0.24f, Paints.DarkWood).ArchWindow(0, 0.34f, 0.1f, 0.26f);
        tower.Sides(s => s.Clock(0, 0.88f, 0.09f)).Ledge(0.74f, 0.025f, 0.02f, Paints.White).Ledge(1.02f, 0.03f, 0.028f, Paints.White);
        tower.Top.Cylinder(0.1f, 0.12f, Paints.White, 8);
        tower.Top.At(y: 0.12f).Dome(0.125f, 0x4F9A7C, 8, 1.2f);
        tower.Top.At(y: 0.25f).Flag(0.28f, Paints.Red, 0.14f);
        lot.At(-0.26f, -0.36f).Flowers(0.26f, 0.09f, lot.Seed);
        lot.At(0.26f, -0.36f).Flowers(0.26f, 0.09f, lot.Seed + 2);
    }

    private static void TrainStation(Lot lot)
    {
        lot.Plaza();
        var hall = lot.At(0, -0.08f).Box(0.8f, 0.34f, 0.34f, 0xE58A62);
        hall.Sides(s => s.ArchWindows((int)(s.Width / 0.12f), 1, 0.5f, 0.7f)).Ledge(0, 0.05f, 0.012f, Paints.Stone);
        hall.Hip(0.12f, Slate, 0.03f);
        var middle = lot.At(0, -0.13f).Box(0.28f, 0.46f, 0.3f, Cream);
        middle.Front.ArchWindow(0, 0, 0.18f, 0.26f, Paint.LitGlass).Clock(0, 0.37f, 0.065f);
        middle.Gable(0.13f, Slate, 0.02f, frontToBack: true);
        lot.At(0, 0.28f, 0.002f).Ground(0.92f, 0.24f, 0x8A8078, 3);
        foreach (var z in (float[])[0.24f, 0.32f])
        {
            lot.At(0, z, 0.012f).Box(0.92f, 0.01f, 0.01f, Paints.Metal);
        }

        for (var i = 0; i < 12; i++)
        {
            lot.At((i - 5.5f) * 0.078f, 0.28f, 0.004f).Box(0.025f, 0.009f, 0.13f, Paints.DarkWood);
        }

        foreach (var (x, paint) in ((float, Paint)[])[(-0.24f, Paints.Red), (0.04f, Paints.Teal)])
        {
            lot.At(x, 0.28f, 0.022f).Box(0.26f, 0.12f, 0.1f, paint, 0.012f);
            new Wall(lot.At(x, 0.229f, 0.08f), 0.26f, 0.05f).Windows(4, 1, Facades.Wide);
            new Wall(lot.At(x, 0.331f, 0.08f).Turned(180), 0.26f, 0.05f).Windows(4, 1, Facades.Wide);
        }

        lot.At(0, 0.13f, 0.26f).Closed(0.86f, 0.018f, 0.12f, Paints.White);
        foreach (var x in (float[])[-0.4f, -0.14f, 0.14f, 0.4f])
        {
            lot.At(x, 0.17f).Box(0.014f, 0.26f, 0.014f, Paints.DarkMetal);
        }
    }

    private static void SolarField(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        for (var i = 0; i < 3; i++)
        {
            lot.At(0, -0.24f + (i * 0.25f), 0.04f).SolarPanels(4, 0.18f);
        }

        lot.At(0.36f, 0.38f).Box(0.12f, 0.12f, 0.1f, Paints.White).Front.Door(Paints.Yellow, doorHeight: 0.09f);
        lot.At(-0.2f, 0.4f).Flowers(0.36f, 0.06f, lot.Seed);
    }

    private static void Cross(Wall wall, float size)
    {
        wall.Patch(0, -size / 2, size * 0.34f, size, Paints.Red).Patch(0, -size * 0.17f, size, size * 0.34f, Paints.Red);
    }

    private static void Star(Wall wall, float radius)
    {
        for (var i = 0; i < 5; i++)
        {
            var point = wall.Kit.At(z: -0.006f).Tilted(0, 0, i * 72);
            point.Face(Paints.Gold, new(-radius * 0.36f, radius * 0.3f, 0), new(0, radius, 0), new(radius * 0.36f, radius * 0.3f, 0), new(0, -radius * 0.1f, 0));
        }
    }
}
