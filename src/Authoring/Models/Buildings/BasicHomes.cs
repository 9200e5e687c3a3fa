using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Houses with steep coloured roofs that grow into towers with gardens on every terrace.</summary>
internal static class BasicHomes
{
    public static BuildingFamily Family { get; } = new(
        "HomeBasic", ZoneType.HOME, Cottage, FamilyHouse, PorchHouse, RowHouses, CornerVilla, MansardHouse, ApartmentHouse, TerraceHouse, GardenTowers, CrownTower) { FirstLooks = 4, GrownLooks = 2, LastLooks = 6 };

    // The looks differ from afar: one shows the street its eaves, the next its gable; then come a broad hip and a house with a wing.
    private static void Cottage(Lot lot)
    {
        var isGabled = lot.Seed % 2 == 1;
        var (isHipped, hasWing) = (lot.Seed % 4 == 2, lot.Seed % 4 == 3);
        var (width, depth) = isHipped ? (0.66f, 0.52f) : hasWing ? (0.4f, 0.54f) : isGabled ? (0.5f, 0.56f) : (0.62f, 0.46f);
        var middle = isGabled ? 0.1f : 0.07f;
        var walls = lot.Lawn().At(0, middle).Box(width, 0.32f, depth, Tone.Wall);
        walls.Ledge(0, 0.035f, 0.012f, Tone.Base);
        foreach (var x in (ReadOnlySpan<float>)[-1, 1])
        {
            var at = x * width * 0.32f;
            walls.Front.Window(at, 0.12f, 0.09f, 0.12f, Facades.Cottage);
            walls.Front.Panel(at, 0.075f, 0.13f, 0.03f, 0.04f, Paints.Wood).Panel(at, 0.105f, 0.12f, 0.024f, 0.036f, isGabled ? Paints.Yellow : Paints.Pink);
        }

        walls.Left.Above(0.04f).Windows(isGabled ? 3 : 2, 1, Facades.Cottage);
        walls.Right.Above(0.04f).Windows(isGabled ? 3 : 2, 1, Facades.Cottage);
        walls.Back.Above(0.04f).Windows(isGabled ? 2 : 3, 1, Facades.Cottage);
        walls.Front.Door(Tone.Accent, 0, 0.09f, 0.2f);
        if (isHipped)
        {
            walls.Top.Hip(width, depth, 0.27f, Tone.Roof, 0.05f);
            lot.At(0, -0.24f, 0.21f).Tilted(16).Closed(0.56f, 0.02f, 0.2f, Tone.Roof);
            foreach (var x in (ReadOnlySpan<float>)[-0.25f, 0.25f])
            {
                lot.At(x, -0.3f).Box(0.02f, 0.2f, 0.02f, Tone.Trim);
            }
        }
        else
        {
            walls.Gable(isGabled ? 0.32f : 0.28f, Tone.Roof, 0.05f, isGabled);
        }

        if (hasWing)
        {
            var wing = lot.At(0.3f, 0.14f).Box(0.24f, 0.22f, 0.34f, Tone.SecondWall);
            wing.Front.Window(0, 0.07f, 0.13f, 0.1f, Facades.Cottage);
            wing.Gable(0.13f, Tone.Roof, 0.035f);
        }

        if (isHipped)
        {
            lot.At(0.02f, -0.12f, 0.36f).Dormer(0.16f, Tone.Wall, Tone.Roof, 0.12f);
        }
        else if (isGabled)
        {
            walls.Front.Window(0, 0.37f, 0.08f, 0.09f, Facades.Cottage);
            walls.Front.Panel(0, 0.23f, 0.2f, 0.02f, 0.09f, Tone.Roof);
        }
        else
        {
            lot.At(0, -0.2f, 0.235f).Turned(90).Gable(0.13f, 0.17f, 0.07f, Tone.Roof, Tone.Trim, 0.015f);
            foreach (var x in (ReadOnlySpan<float>)[-0.075f, 0.075f])
            {
                lot.At(x, -0.25f).Box(0.018f, 0.235f, 0.018f, Tone.Trim);
            }

            lot.At(0.17f, -0.07f, 0.41f).Dormer(0.13f, Tone.Wall, Tone.Roof, 0.12f);
        }

        lot.At(-0.14f, 0.2f, 0.4f).Chimney(0.28f, Paints.Brick, 0.075f);
        lot.At(-0.4f, 0.38f).Tree(0.5f, lot.Seed);
        lot.At(0.4f, 0.36f).Bush(0.08f, lot.Seed);
        if (lot.Seed % 4 is 1 or 2)
        {
            lot.At(0.36f, -0.33f, 0.002f).Ground(0.17f, 0.32f, Paints.Pavement, 2);
            lot.At(0.36f, -0.32f, 0.004f).ParkedCar(((Paint[])[Paints.Yellow, Paints.Blue, Paints.Red])[lot.Seed % 3], 1.25f);
        }
        else
        {
            lot.At(0.41f, -0.3f).Tree(0.32f, lot.Seed + 1);
        }

        lot.At(-0.32f, -0.36f).Flowers(0.22f, 0.09f, lot.Seed);
        // Only some are at home, or one meets the same neighbour at every door.
        if (lot.Seed % 4 == 3)
        {
            lot.At(0.26f, -0.16f).Standing(lot.Seed + 2);
        }
    }

    private static void FamilyHouse(Lot lot)
    {
        var walls = lot.Lawn(-0.16f).At(0.02f, 0.11f).Box(0.72f, 0.52f, 0.44f, Tone.Wall);
        walls.Sides(s => s.Above(0.04f).Windows(3, 2, Facades.Cottage)).Ledge(0, 0.04f, 0.01f, Tone.Base);
        walls.Gable(0.28f, Tone.Roof, 0.045f);
        var wing = lot.At(-0.16f, -0.12f).Box(0.3f, 0.54f, 0.28f, Tone.SecondWall);
        wing.Front.Door(Tone.Accent).Window(0, 0.32f, 0.1f, 0.13f, Facades.Cottage);
        wing.Left.Windows(1, 2, Facades.Cottage);
        wing.Gable(0.22f, Tone.Roof, 0.035f, frontToBack: true);
        lot.At(0.24f, 0.16f, 0.62f).Chimney(0.26f, Paints.Brick, 0.075f);
        lot.At(0.2f, -0.3f, 0.002f).Ground(0.15f, 0.28f, Paints.Pavement, 2);
        lot.At(0.2f, -0.27f, 0.004f).ParkedCar(lot.Pick(Paints.Red, Paints.Blue, Paints.Yellow));
        Garden(lot, 0.37f, count: 3);
    }

    private static void PorchHouse(Lot lot)
    {
        var walls = lot.Lawn().At(0, 0.1f).Box(0.76f, 0.62f, 0.48f, Tone.Wall);
        walls.Sides(s => s.Above(0.05f).Windows(4, 2, Facades.Cottage)).Ledge(0, 0.04f, 0.01f, Tone.Base);
        walls.Gable(0.3f, Tone.Roof, 0.045f);
        walls.Front.Door(Tone.Accent);
        var porch = lot.At(0, -0.22f);
        porch.Box(0.8f, 0.035f, 0.17f, Paints.PaleWood);
        porch.At(y: 0.28f).Shed(0.8f, 0.16f, 0.08f, Tone.Roof, Tone.Trim, 0.015f);
        foreach (var x in (float[])[-0.37f, -0.13f, 0.13f, 0.37f])
        {
            porch.At(x, 0.03f, -0.07f).Box(0.02f, 0.26f, 0.02f, Tone.Trim);
        }

        porch.At(0, 0, -0.1f).Steps(0.12f, 0.03f, 0.05f, 2, Paints.Stone);
        lot.At(-0.19f, -0.09f, 0.68f).Dormer(0.15f, Tone.SecondWall, Tone.Roof);
        lot.At(0.19f, -0.09f, 0.68f).Dormer(0.15f, Tone.SecondWall, Tone.Roof);
        lot.At(0.26f, 0.19f, 0.72f).Chimney(0.28f, Paints.Brick, 0.075f);
        Garden(lot, 0.38f);
    }

    private static void RowHouses(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        for (var i = 0; i < 3; i++)
        {
            var x = (i - 1) * 0.275f;
            var walls = lot.At(x, 0.06f).Box(0.275f, 0.72f + (0.06f * (i % 2)), 0.52f, i == 1 ? Tone.SecondWall : Tone.Wall);
            walls.Ledge(0, 0.04f, 0.004f, Tone.Base);
            walls.Front.Above(0.23f).Windows(2, 3, Facades.Cottage);
            walls.Front.Door(i == 1 ? Tone.SecondAccent : Tone.Accent, -0.06f, frame: Tone.Trim).Window(0.06f, 0.07f, 0.07f, 0.1f, Facades.Cottage);
            walls.Back.Above(0.04f).Windows(2, 4, Facades.Cottage);
            walls.Gable(0.24f, i == 1 ? Tone.Roof.Times(0.88f) : Tone.Roof, 0.006f, frontToBack: true);
            lot.At(x + 0.1f, 0.16f, 0.84f).Chimney(0.16f, Paints.Brick, 0.05f);
            lot.At(x - 0.06f, -0.32f, 0.002f).Ground(0.08f, 0.22f, Paints.Pavement);
            lot.At(x + 0.07f, -0.36f).Hedge(0.12f);
            lot.At(x + 0.07f, -0.25f).Bush(0.035f, i);
        }

        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            new Wall(lot.At(side * 0.4125f, 0.06f, 0.04f).Turned(side * -90), 0.52f, 0.68f).Windows(2, 3, Facades.Cottage);
        }
    }

    private static void CornerVilla(Lot lot)
    {
        var walls = lot.Lawn(0.05f).At(0.05f, 0.08f).Box(0.68f, 0.8f, 0.56f, Tone.Wall);
        walls.Ledge(0, 0.06f, 0.014f, Tone.Base).Ledge(0.3f, 0.016f, 0.01f, Tone.Trim).Ledge(0.55f, 0.016f, 0.01f, Tone.Trim);
        walls.Sides(s => s.Above(0.06f).Windows(4, 3, Facades.Cottage));
        walls.Front.Door(Tone.Accent, 0, 0.09f, 0.19f).Canopy(0, 0.22f, 0.2f, Tone.Roof, 0.12f);
        walls.Hip(0.28f, Tone.Roof, 0.045f);
        lot.At(0.05f, -0.13f, 0.82f).Dormer(0.15f, Tone.SecondWall, Tone.Roof, 0.2f);
        lot.At(-0.27f, -0.19f).Turret(0.14f, 0.98f, Tone.SecondWall, Tone.Roof, 0.34f);
        lot.At(0.24f, 0.22f, 0.88f).Chimney(0.24f, Paints.Brick);
        lot.At(0.25f, -0.4f).Hedge(0.3f);
        lot.At(-0.27f, -0.41f).Hedge(0.24f);
        lot.At(0.26f, -0.3f).Flowers(0.2f, 0.07f, lot.Seed);
        lot.At(-0.37f, 0.32f).Tree(0.34f, lot.Seed);
    }

    private static void MansardHouse(Lot lot)
    {
        var shop = lot.Lawn().At(0, 0.04f).Box(0.74f, 0.22f, 0.62f, Tone.Base);
        shop.Sides(s => s.ArchWindows(4, 1, 0.5f, 0.66f));
        shop.Front.Patch(0, 0, 0.16f, 0.19f, Tone.Base, 3).ArchWindow(0, 0.005f, 0.11f, 0.16f, Tone.Accent);
        var walls = shop.Top.Storeys(0.72f, 0.6f, 5, Tone.Wall, 4, Facades.Cottage with { HasSill = false }, 0.17f);
        walls.Ledge(0, 0.02f, 0.016f, Tone.Trim);
        walls.Front.Balconies(2, 5, Tone.Trim, Paints.DarkMetal, 0.36f, 0.05f);
        var top = walls.Mansard(0.17f, Tone.Roof, 3);
        top.At(-0.2f, 0, 0.1f).Chimney(0.12f, Paints.Brick, 0.07f);
        top.At(0.2f, 0, 0.1f).Chimney(0.12f, Paints.Brick, 0.07f);
        lot.At(-0.27f, -0.38f).Hedge(0.28f);
        lot.At(0.27f, -0.38f).Hedge(0.28f);
        lot.At(-0.4f, 0.38f).Bush(0.05f, lot.Seed);
        lot.At(0.4f, -0.28f).Bush(0.045f, lot.Seed + 1);
    }

    private static void ApartmentHouse(Lot lot)
    {
        var lobby = lot.Lawn().At(0, 0.05f).Box(0.7f, 0.18f, 0.58f, Tone.Base);
        lobby.Sides(s => s.Windows(4, 1, Facades.Wide));
        lobby.Front.Canopy(0, 0.14f, 0.22f, Tone.Accent);
        var walls = lobby.Top.Storeys(0.72f, 0.6f, 8, Tone.Wall, 4, floorHeight: 0.155f);
        walls.Front.Part(0.3f, 0, 0.4f, 1).Panel(0, 0, 0.25f, walls.Height, 0.03f, Tone.SecondWall);
        new Wall(walls.Front.Kit.At(z: -0.03f), 0.25f, walls.Height).Balconies(1, 8, Tone.Trim, Tone.SecondWall, 1.04f, 0.07f).Windows(2, 8, Facades.Plain);
        walls.Left.Balconies(2, 8, Tone.Trim, Tone.SecondWall, 0.6f, 0.05f);
        walls.Right.Balconies(2, 8, Tone.Trim, Tone.SecondWall, 0.6f, 0.05f);
        walls.Parapet(0.05f, Tone.Trim, Tone.Roof);
        walls.Top.At(0.16f, 0, 0.12f).Box(0.24f, 0.13f, 0.2f, Tone.SecondWall).Ledge(0.12f, 0.02f, 0.015f, Tone.Trim);
        walls.Top.At(-0.17f).Pergola(0.22f, 0.3f, 0.11f);
        walls.Top.At(-0.17f, 0, 0.12f).Planter(seed: 1);
        walls.Top.At(0.2f, 0, -0.16f).Parasol(Tone.Accent, size: 0.09f);
        Garden(lot, 0.4f);
    }

    private static void TerraceHouse(Lot lot)
    {
        lot.Plaza();
        var place = lot.At(0, 0.03f);
        var tiers = ((float Width, float Depth, int Floors)[])[(0.8f, 0.74f, 3), (0.64f, 0.58f, 3), (0.48f, 0.42f, 3), (0.32f, 0.28f, 2)];
        for (var i = 0; i < tiers.Length; i++)
        {
            var (width, depth, floors) = tiers[i];
            var tier = place.Storeys(width, depth, floors, i % 2 == 0 ? Tone.Wall : Tone.SecondWall, 5 - i, floorHeight: 0.15f);
            tier.Parapet(0.04f, Tone.Trim, Paints.Lawn);
            foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
            {
                var corner = tier.Top.At(x * ((width / 2) - 0.055f), 0, z * ((depth / 2) - 0.055f));
                corner.Bush(0.045f, i + (int)(x + z));
            }

            place = tier.Top;
        }

        place.At(0, 0).Pergola(0.2f, 0.16f, 0.09f, Tone.Trim, 4);
        lot.At(0, -0.34f).Box(0.2f, 0.13f, 0.08f, Tone.Accent).Front.Windows(1, 1, Facades.Wide);
        lot.At(-0.3f, -0.4f).Hedge(0.24f, 0.05f);
        lot.At(0.3f, -0.4f).Hedge(0.24f, 0.05f);
    }

    private static void GardenTowers(Lot lot)
    {
        var podium = lot.Plaza().At(0, 0.02f).Box(0.84f, 0.2f, 0.76f, Tone.Base);
        podium.Sides(s => s.Windows(5, 1, Facades.Wide));
        podium.Front.Canopy(0, 0.15f, 0.2f, Tone.Accent, 0.08f);
        podium.Parapet(0.03f, Tone.Trim, Paints.Lawn);
        foreach (var (x, z, floors, wall) in ((float, float, int, Paint)[])[(-0.19f, 0.1f, 12, Tone.Wall), (0.2f, -0.06f, 9, Tone.SecondWall)])
        {
            var tower = podium.Top.At(x, 0, z).Storeys(0.34f, 0.38f, floors, wall, 3, floorHeight: 0.145f);
            tower.Front.Balconies(1, floors, Tone.Trim, Tone.Accent, 0.62f, 0.045f);
            tower.Belts(3, Tone.Trim);
            tower.Parapet(0.045f, Tone.Trim, Tone.Roof);
            tower.Top.RoofGarden(0.28f, 0.32f, floors);
        }

        podium.Top.At(0.02f, 0.9f, 0.04f).Closed(0.2f, 0.09f, 0.1f, Paint.Glass);
        podium.Top.At(0.02f, 0.99f, 0.04f).Closed(0.2f, 0.014f, 0.12f, Tone.Trim);
        podium.Top.At(-0.3f, 0, -0.28f).Tree(0.2f, lot.Seed);
        podium.Top.At(-0.12f, 0, -0.28f).Bush(0.045f, lot.Seed);
        podium.Top.At(0.3f, 0, 0.28f).Tree(0.22f, lot.Seed + 1);
    }

    // A city in its fourth week has a dozen of them: each look has an outline of its own.
    private static void CrownTower(Lot lot)
    {
        var podium = lot.Plaza().Kit.Box(0.84f, 0.22f, 0.84f, Tone.Base);
        podium.Sides(s => s.ArchWindows(5, 1, 0.62f, 0.8f, Paint.LitGlass));
        podium.Ledge(0.18f, 0.03f, 0.012f, Paints.Gold);
        podium.Parapet(0.03f, Tone.Trim, Paints.Lawn);
        podium.Front.Canopy(0, 0.16f, 0.24f, Paints.Gold, 0.05f);
        Action<Block>[] towers = [Spire, GlassGarden, Steps, Gate, Shell, Grove];
        towers[lot.Look](podium);
    }

    private static void Spire(Block podium)
    {
        var shaft = Shaft(podium, floors: 13, Tone.SecondWall);
        var crown = shaft.Top.Storeys(0.36f, 0.36f, 2, Tone.Wall, 3, Facades.Wide, 0.15f);
        crown.Ledge(0.28f, 0.03f, 0.03f, Paints.Gold);
        crown.Hip(0.34f, Tone.Roof, 0.01f);
        crown.Top.At(y: 0.3f).Mast(0.26f, Paints.Gold);
    }

    private static void GlassGarden(Block podium)
    {
        var shaft = Shaft(podium, floors: 10, Paint.Glass);
        shaft.Parapet(0.04f, Paints.Gold, Paints.Lawn);
        shaft.Top.Cylinder(0.2f, 0.08f, Tone.Roof, 10);
        shaft.Top.At(y: 0.08f).Lathe(Paint.Glass, 10, null, (0.19f, 0), (0.17f, 0.1f), (0.1f, 0.18f), (0, 0.21f));
    }

    private static Block Shaft(Block podium, int floors, Paint middle)
    {
        var shaft = podium.Top.Storeys(0.54f, 0.54f, floors, Tone.Wall, 4, floorHeight: 0.135f);
        shaft.Sides(s => s.Panel(0, 0, 0.24f, s.Height + 0.1f, 0.05f, middle));
        shaft.Sides(s => new Wall(s.Kit.At(z: -0.05f), 0.24f, s.Height).Windows(2, floors, Facades.Wide));
        shaft.Belts(3, Tone.Trim);
        foreach (var (x, z) in Corners)
        {
            podium.Top.At(x * 0.35f, 0, z * 0.35f).Tree(0.2f, (int)(x + z + 2));
            shaft.Top.At(x * 0.2f, 0, z * 0.2f).Bush(0.05f, (int)(x - z));
        }

        return shaft;
    }

    /// <summary>Each step has a garden.</summary>
    private static void Steps(Block podium)
    {
        var step = podium;
        foreach (var (width, height) in ((float, int)[])[(0.62f, 5), (0.46f, 4), (0.3f, 3)])
        {
            step = step.Top.Storeys(width, width, height, Tone.SecondWall, (int)(width * 8), floorHeight: 0.135f);
            step.Parapet(0.04f, Tone.Trim, Paints.Lawn);
            step.Top.At(width * 0.4f, 0, -width * 0.4f).Bush(0.05f, height);
            step.Top.At(-width * 0.4f, 0, width * 0.4f).Bush(0.05f, height + 1);
        }

        step.Top.Hip(0.2f, 0.2f, 0.14f, Tone.Roof, 0.02f);
    }

    /// <summary>Two towers carry a house with a garden: one sees the sky between them.</summary>
    private static void Gate(Block podium)
    {
        const float Floor = 0.135f;
        foreach (var x in (ReadOnlySpan<float>)[-0.25f, 0.25f])
        {
            podium.Top.At(x).Storeys(0.2f, 0.46f, 8, Tone.Wall, 2, floorHeight: Floor);
        }

        var bridge = podium.Top.At(y: 8 * Floor);
        bridge.Closed(0.76f, 0.05f, 0.52f, Tone.Trim);
        var house = bridge.At(y: 0.05f).Storeys(0.72f, 0.48f, 3, Tone.SecondWall, 6, Facades.Wide, Floor);
        house.Parapet(0.04f, Tone.Roof, Paints.Lawn);
        house.Top.At(-0.2f).Pergola(0.2f, 0.3f, 0.12f);
        house.Top.At(0.14f, 0.002f).Ground(0.2f, 0.26f, Paints.Water);
        house.Top.At(0.3f, 0, 0.14f).Tree(0.18f, 2);
        house.Top.At(0.3f, 0, -0.14f).Tree(0.16f, 3);
    }

    /// <summary>Round floors that wind up like a shell, each with a balcony all around.</summary>
    private static void Shell(Block podium)
    {
        const int Floors = 12;
        var top = podium.Top;
        for (var i = 0; i < Floors; i++)
        {
            var radius = 0.31f - (i * 0.012f);
            top = podium.Top.Turned(i * 30).At(0.05f, i * 0.14f).Turned(-i * 30);
            top.Cylinder(radius - 0.05f, 0.115f, i % 3 == 2 ? Paint.LitGlass : Paint.Glass, 12);
            top.At(y: 0.11f).Cylinder(radius, 0.035f, Tone.Wall, 12);
        }

        top.At(y: 0.145f).Lathe(Tone.Roof, 10, null, (0.16f, 0), (0.13f, 0.09f), (0, 0.24f));
        top.At(y: 0.37f).Mast(0.16f, Paints.Gold);
    }

    /// <summary>Trees grow on every balcony, up to the roof.</summary>
    private static void Grove(Block podium)
    {
        const int Floors = 11;
        var shaft = podium.Top.Storeys(0.46f, 0.46f, Floors, Tone.SecondWall, 4, Facades.Wide, 0.14f);
        for (var i = 1; i < Floors; i++)
        {
            // Every other floor on two of its sides.
            foreach (var side in (ReadOnlySpan<int>)[i % 2, (i % 2) + 2])
            {
                var balcony = podium.Top.Turned(side * 90).At(i % 4 < 2 ? -0.08f : 0.08f, i * 0.14f, -0.28f);
                balcony.Closed(0.28f, 0.03f, 0.13f, Tone.Trim);
                balcony.At(-0.07f, 0.03f, -0.01f).Ball(0.065f, Paints.Leaves, 0.25f, i);
                balcony.At(0.07f, 0.03f, -0.01f).Ball(0.055f, i % 3 == 0 ? Paints.PaleLeaves : Paints.DarkLeaves, 0.25f, i + 1);
            }
        }

        shaft.Parapet(0.04f, Tone.Trim, Paints.Lawn);
        shaft.Top.At(-0.1f, 0, 0.08f).Tree(0.3f, 1);
        shaft.Top.At(0.12f, 0, -0.06f).Tree(0.24f, 2);
        shaft.Top.At(0.1f, 0, 0.14f).Tree(0.2f, 3);
    }

    private static (float X, float Z)[] Corners { get; } = [(-1, -1), (1, -1), (1, 1), (-1, 1)];

    private static void Garden(Lot lot, float reach, int count = 4) => lot.Scatter(
        ((Vector2[])[new(-reach, -reach), new(-reach, reach), new(reach, reach), new(reach, -reach)]).AsSpan(0, count),
        k => k.Tree(0.24f, lot.Seed),
        k => k.Flowers(0.1f, 0.08f, lot.Seed),
        k => k.Bush(0.05f, lot.Seed),
        k => k.Tree(0.3f, lot.Seed + 1));
}
