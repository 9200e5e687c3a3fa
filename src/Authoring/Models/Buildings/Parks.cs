using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Green places where animals live, and small ornaments between the houses.</summary>
internal static class Parks
{
    /// <summary>Each park grows into the next; their middles are left free for animals, which walk on the height of the land.</summary>
    public static BuildingFamily Family { get; } = new("Park", ZoneType.FROSTING, Meadow, PlayPark, PondPark, RosePark, PalacePark) { Rise = 0.004f };

    public static IReadOnlyList<BuildingFamily> Ornaments { get; } =
    [
        new("Fountain", ZoneType.FROSTING, FountainSquare) { IsNumbered = false },
        new("Gazebo", ZoneType.FROSTING, Gazebo) { IsNumbered = false },
        new("Playground", ZoneType.FROSTING, PlayCorner) { IsNumbered = false },
        new("Statue", ZoneType.FROSTING, Statue) { IsNumbered = false },
        new("FlowerClock", ZoneType.FROSTING, FlowerClock) { IsNumbered = false },
        new("HedgeMaze", ZoneType.FROSTING, HedgeMaze) { IsNumbered = false },
        new("RockGarden", ZoneType.FROSTING, RockGarden) { IsNumbered = false },
        new("Picnic", ZoneType.FROSTING, Picnic) { IsNumbered = false },
        new("Lighthouse", ZoneType.FROSTING, Lighthouse) { IsNumbered = false },
        new("GiantTree", ZoneType.FROSTING, GiantTree) { IsNumbered = false },
    ];

    private static void Meadow(Lot lot)
    {
        lot.Lawn(0, 0.14f, 0.12f);
        lot.At(-0.34f, 0.32f).Tree(0.46f, lot.Seed);
        lot.At(0.33f, 0.34f).Tree(0.34f, lot.Seed + 1);
        // Stepping stones lead around the place where the animals are.
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 0.42f);
            lot.At(0.22f - (0.22f * cos), (0.25f * sin) - 0.26f + (i * 0.035f), 0.003f).Turned(i * 50).Cylinder(0.036f, 0.006f, Paints.Pavement, 7);
        }

        lot.At(0.36f, -0.12f).Turned(-90).Bench(0.16f);
        lot.At(0.35f, -0.09f).Turned(90).Sitting(lot.Seed);
        lot.At(-0.32f, -0.32f).Flowers(0.2f, 0.14f, lot.Seed);
        lot.At(-0.38f, -0.02f).Flowers(0.08f, 0.26f, lot.Seed + 2);
        lot.At(0.34f, -0.36f).Bush(0.07f, lot.Seed);
        lot.At(0.24f, -0.38f).Bush(0.05f, lot.Seed + 1, Paints.PaleLeaves);

        // A house for birds.
        var pole = lot.At(0.02f, 0.34f);
        pole.Box(0.014f, 0.2f, 0.014f, Paints.DarkWood);
        var house = pole.At(y: 0.2f).Box(0.075f, 0.07f, 0.07f, Paints.Blue);
        house.Front.Disc(0, 0.035f, 0.016f, Paints.Dark);
        house.Gable(0.045f, Paints.Red, 0.012f, frontToBack: true);
    }

    private static void PlayPark(Lot lot)
    {
        lot.Lawn(0, 0.24f, 0.12f);
        lot.At(-0.26f, 0.3f).Slide(0.22f);
        lot.At(0.22f, 0.32f).Swing(0.24f);
        lot.At(0.32f, -0.02f).Sandpit(0.18f);
        lot.At(-0.34f, -0.06f).Turned(90).Seesaw(0.2f);
        lot.At(-0.34f, -0.34f).Tree(0.34f, lot.Seed);
        lot.At(0.32f, -0.34f).Bench();
        lot.At(0.31f, -0.35f).Sitting(lot.Seed + 5);
        lot.At(0.2f, 0.2f).Standing(lot.Seed);
        lot.At(0.2f, -0.4f).Flowers(0.1f, 0.07f, lot.Seed);
    }

    private static void PondPark(Lot lot)
    {
        lot.Lawn(0, 0.22f, 0.12f);
        var pond = lot.At(0.08f, 0.14f);
        pond.Scaled(1.3f, 1, 1).Cylinder(0.25f, 0.012f, Paints.Sand, 14);
        pond.Scaled(1.3f, 1, 1).Cylinder(0.225f, 0.016f, Paints.Water, 14);
        for (var i = 0; i < 5; i++)
        {
            pond.At(-0.16f + (i * 0.08f), 0.03f + (0.035f * MathF.Sin(i * MathF.PI / 4))).Closed(0.085f, 0.014f, 0.1f, Paints.PaleWood);
        }

        pond.At(0, 0.09f, -0.048f).Closed(0.4f, 0.01f, 0.008f, Paints.White);
        pond.At(0, 0.09f, 0.048f).Closed(0.4f, 0.01f, 0.008f, Paints.White);
        foreach (var (x, z) in ((float, float)[])[(-0.14f, 0.13f), (0.16f, -0.13f), (0.2f, 0.12f)])
        {
            pond.At(x, 0.018f, z).Cylinder(0.03f, 0.004f, Paints.PaleLeaves with { Sway = 0 }, 7);
        }

        pond.At(0.16f, 0.022f, -0.13f).Lathe(Paints.Pink, 5, null, (0.01f, 0), (0.018f, 0.014f), (0, 0.02f));
        lot.At(-0.36f, 0.34f).Tree(0.5f, lot.Seed, Paints.PaleLeaves);
        lot.At(0.37f, -0.34f).Tree(0.36f, lot.Seed + 1);
        lot.At(-0.36f, -0.34f).Bush(0.07f, lot.Seed);
        lot.At(-0.22f, -0.36f).Bench();
        lot.At(-0.24f, -0.37f).Sitting(lot.Seed);
        for (var i = 0; i < 4; i++)
        {
            lot.At(0.37f + (i % 2 * 0.02f), 0.26f + (i * 0.025f)).Box(0.006f, 0.1f + (i % 2 * 0.03f), 0.006f, Paints.Leaves);
        }
    }

    private static void RosePark(Lot lot)
    {
        lot.Lawn(0, 0.86f, 0.12f);
        lot.At(0, 0, 0.004f).Turned(90).Ground(0.12f, 0.86f, Paints.Pavement, 2);
        lot.Kit.Cylinder(0.15f, 0.012f, Paints.Pavement, 12);
        lot.At(0, 0, 0.01f).Fountain(0.11f);
        for (var i = 0; i < 4; i++)
        {
            var corner = lot.Kit.Turned(i * 90).At(-0.26f, 0, -0.26f);
            corner.At(0, 0, -0.12f).Hedge(0.28f);
            corner.At(-0.12f).Turned(90).Hedge(0.28f);
            corner.At(0.02f, 0, 0.02f).Flowers(0.17f, 0.17f, lot.Seed + i);
            corner.At(-0.12f, 0, -0.12f).Cypress(0.32f);
        }
    }

    private static void PalacePark(Lot lot)
    {
        lot.Lawn(0, 0.4f, 0.16f);
        var house = lot.At(0, 0.2f);
        house.Box(0.66f, 0.05f, 0.36f, Paints.Stone);
        house.At(y: 0.05f).Greenhouse(0.6f, 0.3f, 0.34f);
        house.At(y: 0.05f).Cylinder(0.15f, 0.32f, 0x9FD3B8, 12);
        for (var i = 0; i < 12; i++)
        {
            house.At(y: 0.05f).Turned(i * 30).At(z: -0.152f).Box(0.01f, 0.32f, 0.012f, Paints.White);
        }

        house.At(y: 0.37f).Cylinder(0.165f, 0.02f, Paints.White, 12);
        house.At(y: 0.39f).Dome(0.15f, Paint.Rgb(0xB4E0CC).Glossy(0.4f), 12, 1.1f);
        house.At(y: 0.55f).Spire(0.014f, 0.12f, Paints.Gold);
        foreach (var x in (float[])[-0.27f, 0.27f])
        {
            lot.At(x, -0.22f).Flowers(0.2f, 0.16f, lot.Seed);
            lot.At(x, -0.35f).Hedge(0.24f);
            lot.At(x * 1.45f, -0.05f).Cypress(0.36f);
            lot.At(x * 1.45f, -0.38f).Lantern(0.2f);
        }

        lot.At(0, -0.12f).Fountain(0.07f);
    }

    private static void FountainSquare(Lot lot)
    {
        lot.Plaza();
        lot.Kit.Cylinder(0.34f, 0.006f, Paints.DarkPavement, 16);
        lot.Kit.Fountain(0.24f);
        for (var i = 0; i < 4; i++)
        {
            lot.Kit.Turned(i * 90).At(0, 0, -0.37f).Bench(0.16f);
            lot.Kit.Turned((i * 90) + 25).At(0, 0, -0.32f).Turned(180 - (i * 20)).Standing(lot.Seed + (i * 3));
            lot.Kit.Turned(i * 90).At(-0.42f, 0, -0.42f).Lantern(0.4f);
        }

        // Along the two sides without a street.
        Pennants(lot.Kit.Turned(180).At(0, 0.38f, -0.42f), 0.84f, 0);
        Pennants(lot.Kit.Turned(lot.Seed % 2 == 0 ? -90 : 90).At(0, 0.38f, -0.42f), 0.84f, 1);
    }

    // Bright cloths on a string that hangs a little, from left to right.
    private static void Pennants(MeshKit kit, float length, int seed)
    {
        const int Count = 9;
        Paint[] cloths = [Paints.Red, Paints.Yellow, Paints.White, Paints.Blue];
        Vector3 At(float share) => new((share - 0.5f) * length, -0.1f * (1 - MathF.Pow((share * 2) - 1, 2)), 0);
        for (var i = 0; i < Count; i++)
        {
            var (left, right) = (At(i / (float)Count), At((i + 1) / (float)Count));
            var tip = ((left + right) / 2) - new Vector3(0, 0.075f, 0);
            var cloth = cloths[(i + seed) % cloths.Length].Swaying(0.1f);
            kit.Detail.Face(cloth, left, right, tip);
            kit.Detail.Face(cloth, tip, right, left);
        }
    }

    private static void Gazebo(Lot lot)
    {
        lot.Lawn(0, 0.3f, 0.12f).At(0, 0.04f).Cylinder(0.28f, 0.05f, Paints.White, 8);
        var floor = lot.At(0, 0.04f, 0.05f);
        for (var i = 0; i < 8; i++)
        {
            var side = floor.Turned((i + 0.5f) * 45).At(z: -0.25f);
            side.Box(0.018f, 0.3f, 0.018f, Paints.White);
            if (i is not 0 and not 7)
            {
                floor.Turned(i * 45).At(0, 0.05f, -0.235f).Closed(0.19f, 0.03f, 0.012f, Paints.White);
            }
        }

        floor.At(y: 0.3f).Lathe(0x3F8FA8, 8, null, (0.31f, 0), (0.14f, 0.13f), (0.1f, 0.15f), (0, 0.26f));
        floor.At(y: 0.55f).Ball(0.02f, Paints.Gold);
        lot.At(-0.34f, -0.34f).Flowers(0.14f, 0.12f, lot.Seed);
        lot.At(0.34f, -0.34f).Flowers(0.14f, 0.12f, lot.Seed + 1);
        lot.At(-0.36f, 0.36f).Tree(0.34f, lot.Seed);
        lot.At(0.37f, 0.36f).Bush(0.06f, lot.Seed);
    }

    private static void PlayCorner(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.At(0, 0, 0.003f).Ground(0.8f, 0.8f, 0xE8B878, 3);
        lot.At(-0.16f, 0.2f).Slide(0.3f);
        lot.At(0.2f, -0.16f).Swing(0.28f);
        lot.At(-0.24f, -0.24f).Sandpit(0.24f);
        lot.At(0.27f, 0.16f).Turned(60).Seesaw(0.26f);
        lot.At(0, -0.44f).Fence(0.86f, Paints.Blue, posts: 9);
        lot.At(0, 0.44f).Fence(0.86f, Paints.Yellow, posts: 9);
    }

    private static void Statue(Lot lot)
    {
        lot.Plaza();
        lot.Kit.Box(0.44f, 0.05f, 0.44f, Paints.Stone);
        lot.At(0, 0, 0.05f).Taper(0.28f, 0.28f, 0.24f, 0.22f, 0.22f, Paints.White);
        // A founder with a plan under the arm, pointing at what is to come.
        var figure = lot.At(0, 0, 0.29f);
        var bronze = Paints.Copper;
        figure.At(-0.03f).Box(0.045f, 0.2f, 0.05f, bronze);
        figure.At(0.03f).Box(0.045f, 0.2f, 0.05f, bronze);
        figure.At(y: 0.17f).Taper(0.13f, 0.09f, 0.2f, 0.15f, 0.09f, bronze);
        figure.At(y: 0.37f).Box(0.08f, 0.09f, 0.08f, bronze, 0.015f);
        figure.At(y: 0.45f).Box(0.12f, 0.012f, 0.12f, bronze);
        figure.At(y: 0.46f).Box(0.075f, 0.05f, 0.075f, bronze);
        figure.Beam(new(0.07f, 0.34f, 0), new(0.14f, 0.42f, -0.2f), 0.036f, bronze);
        figure.Beam(new(-0.07f, 0.34f, 0), new(-0.1f, 0.22f, -0.03f), 0.036f, bronze);
        figure.Beam(new(-0.1f, 0.23f, -0.12f), new(-0.1f, 0.23f, 0.1f), 0.035f, Paints.Gold);
        for (var i = 0; i < 4; i++)
        {
            lot.Kit.Turned(i * 90).At(0, 0, -0.34f).Flowers(0.26f, 0.08f, lot.Seed + i);
        }
    }

    private static void FlowerClock(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        var face = lot.At(0, 0.04f).Tilted(-14);
        face.Cylinder(0.38f, 0.1f, Paints.Leaves with { Sway = 0 }, 20, top: Paints.Lawn);
        var top = face.At(y: 0.1f);
        for (var i = 0; i < 12; i++)
        {
            top.Turned(i * 30).At(z: -0.32f).Flowers(0.06f, i % 3 == 0 ? 0.11f : 0.06f, i % 3 == 0 ? 0 : 2);
        }

        top.Cylinder(0.05f, 0.02f, Paints.Red, 8);
        top.At(y: 0.02f).Turned(-50).At(z: -0.09f).Closed(0.024f, 0.01f, 0.2f, Paints.White);
        top.At(y: 0.026f).Turned(60).At(z: -0.12f).Closed(0.018f, 0.01f, 0.26f, Paints.White);
        lot.At(0, -0.42f).Hedge(0.84f);
    }

    private static void HedgeMaze(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.At(0, 0, 0.003f).Ground(0.86f, 0.86f, Paints.Sand, 3);
        foreach (var (half, gap) in ((float, int)[])[(0.41f, 0), (0.29f, 2), (0.17f, 1)])
        {
            for (var side = 0; side < 4; side++)
            {
                var wall = lot.Kit.Turned(side * 90).At(z: -half);
                if (side != gap)
                {
                    wall.Hedge((half * 2) + 0.045f, 0.11f, 0.045f);
                    continue;
                }

                wall.At((-half - 0.06f) / 2).Hedge(half - 0.03f, 0.11f, 0.045f);
                wall.At((half + 0.06f) / 2).Hedge(half - 0.03f, 0.11f, 0.045f);
            }
        }

        lot.Kit.Cylinder(0.05f, 0.06f, Paints.Stone, 8);
        lot.At(0, 0, 0.06f).Ball(0.06f, Paints.Gold, fine: true);
    }

    private static void RockGarden(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.At(0, 0, 0.003f).Ground(0.84f, 0.84f, 0xF0E6CF, 3);
        foreach (var (x, z, size) in ((float, float, float)[])[(-0.16f, 0.12f, 0.12f), (-0.03f, 0.17f, 0.08f), (0.24f, -0.18f, 0.09f)])
        {
            for (var ring = 0; ring < 2; ring++)
            {
                lot.At(x, z, 0.004f - (ring * 0.001f)).Cylinder(size * (1.4f + (ring * 0.5f)), 0.004f - (ring * 0.001f), Paint.Rgb(ring == 0 ? 0xE2D5B8u : 0xE9DEC4u), 12);
            }

            lot.At(x, z).Stone(size, (int)(size * 100));
        }

        lot.At(0.26f, 0.26f).Tree(0.4f, 2, Paint.Rgb(0xF2A6BC).Swaying(0.25f));
        lot.At(-0.28f, -0.28f).Box(0.05f, 0.1f, 0.05f, Paints.Stone);
        lot.At(-0.28f, -0.28f, 0.1f).Box(0.06f, 0.035f, 0.06f, Paints.Lamp);
        lot.At(-0.28f, -0.28f, 0.135f).Hip(0.08f, 0.08f, 0.04f, Paints.Rock, 0.01f);
        lot.At(0, 0.43f).Fence(0.84f, Paints.DarkWood, 0.09f, 9);
    }

    private static void Picnic(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        var cloth = lot.At(0.04f, -0.06f, 0.004f).Turned(20);
        for (var i = 0; i < 16; i++)
        {
            cloth.At(((i % 4) - 1.5f) * 0.09f, 0, ((i / 4) - 1.5f) * 0.09f).Ground(0.09f, 0.09f, ((i % 4) + (i / 4)) % 2 == 0 ? Paints.Red : Paints.White);
        }

        cloth.At(0.08f, 0.004f, 0.06f).Box(0.1f, 0.05f, 0.07f, Paints.Wood);
        cloth.At(0.08f, 0.06f, 0.06f).Closed(0.012f, 0.03f, 0.07f, Paints.DarkWood);
        cloth.At(-0.08f, 0.004f, -0.06f).Cylinder(0.035f, 0.006f, Paints.White, 8);
        cloth.At(-0.08f, 0.01f, -0.06f).Ball(0.016f, Paints.Red);
        lot.At(-0.26f, 0.28f).Tree(0.56f, lot.Seed);
        lot.At(0.36f, 0.34f).Tree(0.36f, lot.Seed + 1, Paints.PaleLeaves);
        lot.At(0.36f, -0.36f).Bush(0.06f, lot.Seed);
        lot.At(-0.34f, -0.34f).Flowers(0.14f, 0.1f, lot.Seed);
    }

    private static void Lighthouse(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.At(-0.2f, 0.26f).Stone(0.16f, 1);
        lot.At(0.24f, 0.16f).Stone(0.2f, 2);
        lot.At(0, 0.04f).Cylinder(0.3f, 0.1f, Paints.Rock, 9, 0.25f);
        var tower = lot.At(0, 0.04f, 0.1f);
        for (var i = 0; i < 5; i++)
        {
            tower.At(y: i * 0.22f).Cylinder(0.2f - (i * 0.02f), 0.22f, i % 2 == 0 ? Paints.White : Paints.Red, 12, 0.18f - (i * 0.02f));
        }

        new Wall(tower.At(z: -0.196f), 1, 1).Door(Paints.Blue, 0, 0.09f, 0.15f);
        tower.At(y: 1.1f).Cylinder(0.16f, 0.03f, Paints.DarkMetal, 12);
        tower.At(y: 1.13f).Cylinder(0.085f, 0.13f, Paints.Lamp, 8);
        tower.At(y: 1.26f).Lathe(Paints.Red, 10, null, (0.13f, 0), (0, 0.13f));
        var house = lot.At(0.26f, -0.22f).Box(0.22f, 0.18f, 0.22f, Paints.White);
        house.Sides(s => s.Windows(1, 1, Facades.Cottage));
        house.Gable(0.1f, Paints.Red, 0.02f);
        lot.At(-0.34f, -0.3f).Bush(0.05f, lot.Seed);
    }

    private static void GiantTree(Lot lot)
    {
        lot.Lawn(0, 0.3f, 0.1f);
        var trunk = lot.At(0, 0.04f);
        trunk.Lathe(Paints.DarkWood, 8, null, (0.2f, 0), (0.12f, 0.12f), (0.1f, 0.5f), (0.14f, 0.7f));
        new Wall(trunk.At(z: -0.135f), 1, 1).ArchWindow(0, 0, 0.08f, 0.13f, Paints.Red, Paints.Wood);
        foreach (var (x, y, z, size, leaves) in ((float, float, float, float, Paint)[])
            [(0, 0.72f, 0, 0.27f, Paints.Leaves), (-0.22f, 0.58f, 0.08f, 0.19f, Paints.DarkLeaves), (0.22f, 0.6f, -0.04f, 0.2f, Paints.PaleLeaves), (0.04f, 0.56f, 0.22f, 0.17f, Paints.Leaves), (0.02f, 0.54f, -0.2f, 0.15f, Paints.DarkLeaves)])
        {
            trunk.At(x, y, z).Ball(size, leaves, 0.25f, (int)(size * 100), fine: true);
        }

        var house = trunk.At(0.2f, 0.38f, -0.14f);
        house.Closed(0.26f, 0.02f, 0.24f, Paints.PaleWood);
        house.At(y: 0.02f).Box(0.17f, 0.15f, 0.15f, Paints.Wood).Sides(s => s.Windows(1, 1, Facades.Cottage with { Glass = Paint.LitGlass })).Gable(0.1f, Paints.Red, 0.02f);
        for (var i = 0; i < 6; i++)
        {
            trunk.At(0.26f, 0.03f + (i * 0.06f), -0.28f).Closed(0.07f, 0.01f, 0.012f, Paints.PaleWood);
        }

        lot.At(-0.34f, -0.34f).Flowers(0.16f, 0.12f, lot.Seed);
        lot.At(-0.36f, 0.3f).Stone(0.06f, 3);
    }
}
