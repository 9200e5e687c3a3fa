/*
 * Draws eight buildings that grow or process food, from a vegetable patch to a tower of stacked
 * fields. Family lists the builders; each lays its ground first, as lawn, yard or plaza, and then
 * sets parts on the lot. Shed, BigBarn, Bale and Cow draw around the origin of the kit they are
 * given, so the caller alone decides where they stand and how they are turned. Fronts face
 * negative z, and At on a Lot takes x, z and then height, unlike the x, height, z of a MeshKit.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Barns, silos and glass houses: what the city eats.</summary>
internal static class FoodFactories
{
    /// <summary>
    /// Shared by the fields, bales, grain heap, lorry load and scarecrow's head, and by one crop of
    /// the tower, so a new colour changes them all.
    /// </summary>
    private static readonly Paint Corn = Paint.Rgb(0xE9C14B);

    /// <summary>
    /// Shares its zone type with the family in Factories, and SubType sets it apart. LastLooks = 2
    /// goes with FarmTower, the last builder listed and the only one here that tests lot.Look.
    /// </summary>
    public static BuildingFamily Family { get; } = new(
        "FactoryFood", ZoneType.FACTORY, VegetablePatch, Barn, Dairy, GlassFarm, GrainMill, Brewery, JuiceWorks, FarmTower)
    {
        SubType = 1,
        LastLooks = 2,
    };

    private static void VegetablePatch(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        // The with expression makes a copy that does not sway and leaves the shared Paints.Leaves
        // as it was.
        lot.At(-0.18f, -0.16f).Field(0.46f, 0.44f, 5, Paints.Leaves with { Sway = 0 });
        lot.At(0.26f, -0.16f).Field(0.3f, 0.44f, 5, Corn);
        Shed(lot.At(-0.2f, 0.26f), 0.34f, 0.24f, 0.2f, 0.13f);
        lot.At(0.24f, 0.26f).Greenhouse(0.34f, 0.22f, 0.2f);
        lot.At(0.04f, 0.24f).Crates(lot.Seed);
        // A scarecrow in the corn, whose three parts share one x and z. The head is set at 0.15,
        // under the post's tip at 0.16, so the two join without a gap.
        lot.At(0.26f, -0.08f).Box(0.012f, 0.16f, 0.012f, Paints.Wood);
        lot.At(0.26f, -0.08f, 0.1f).Closed(0.11f, 0.03f, 0.02f, Tone.SecondAccent);
        lot.At(0.26f, -0.08f, 0.15f).Ball(0.024f, Corn);
    }

    private static void Barn(Lot lot)
    {
        lot.Lawn(0.08f, 0.3f, 0.18f);
        BigBarn(lot.At(0.08f, 0.08f), 0.52f, 0.5f, 0.26f);
        lot.At(-0.3f, 0.2f).Silo(0.1f, 0.52f, Paints.Metal, Tone.Accent);
        lot.At(-0.3f, -0.24f).Field(0.26f, 0.34f, 4, Corn);
        Bale(lot.At(0.34f, -0.3f));
        Bale(lot.At(0.24f, -0.36f).Turned(40));
        lot.At(0.1f, -0.43f).Fence(0.6f, Paints.White);
    }

    private static void Dairy(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        BigBarn(lot.At(0.18f, 0.16f), 0.46f, 0.46f, 0.28f);
        var hall = lot.At(-0.2f, 0.2f).Box(0.34f, 0.28f, 0.38f, Tone.SecondWall);
        hall.Sides(s => s.Windows(2));
        hall.Parapet(0.03f, Tone.Trim, Tone.Roof);
        // A can of milk that nobody can lift.
        hall.Top.Lathe(Paints.White, 10, null, (0.11f, 0), (0.11f, 0.2f), (0.06f, 0.27f), (0.06f, 0.31f));
        hall.Top.At(y: 0.3f).Cylinder(0.085f, 0.035f, Tone.Accent, 10);
        // The band is 0.003 wider than the can's 0.11 radius; at the same radius the two surfaces
        // would coincide.
        hall.Top.At(y: 0.07f).Cylinder(0.113f, 0.04f, Tone.Accent, 10);
        Cow(lot.At(-0.2f, -0.24f).Turned(30));
        Cow(lot.At(0.06f, -0.3f).Turned(-50));
        Cow(lot.At(0.3f, -0.25f).Turned(110));
        lot.At(0, -0.43f).Fence(0.84f, Paints.White, posts: 8);
    }

    private static void GlassFarm(Lot lot)
    {
        lot.Yard();
        for (var i = 0; i < 3; i++)
        {
            // Rows stand 0.24 apart and are 0.21 deep, which leaves an alley of 0.03 between the
            // houses.
            lot.At(0.06f, -0.2f + (i * 0.24f)).Greenhouse(0.7f, 0.21f, 0.27f);
        }

        lot.At(-0.37f, 0.26f).Silo(0.07f, 0.54f, Paints.Metal, Tone.Accent);
        lot.At(-0.37f, 0.08f).Silo(0.07f, 0.46f, Paints.Metal, Tone.Accent);
        lot.At(-0.34f, -0.2f).Box(0.12f, 0.2f, 0.2f, Tone.Wall).Parapet(0.02f, Tone.Trim, Tone.Roof);
        lot.At(0.1f, -0.39f).Lorry(Tone.Accent, Paints.White, 0.75f);
    }

    private static void GrainMill(Lot lot)
    {
        lot.Yard();
        for (var i = 0; i < 4; i++)
        {
            // Two by two: the remainder picks the column and the whole-number division the row, so
            // silo 3 stands at x -0.06, z 0.26. The step of 0.22 just clears the silos' width of
            // 0.21.
            lot.At(-0.28f + (i % 2 * 0.22f), 0.04f + (i / 2 * 0.22f)).Silo(0.105f, 0.74f, Tone.SecondWall, Tone.Roof);
        }

        var tower = lot.At(0.24f, 0.14f).Storeys(0.34f, 0.42f, 5, Tone.Wall, 2, Facades.Cottage, 0.19f);
        tower.Gable(0.18f, Tone.Roof, 0.03f, frontToBack: true);
        // A bridge above the silos, along the line between their two rows. Its right end, at x
        // 0.22, lies inside the tower, whose wall starts at 0.07.
        lot.At(-0.06f, 0.15f, 0.84f).Closed(0.56f, 0.08f, 0.1f, Tone.Accent);
        lot.At(0.24f, -0.12f).Box(0.3f, 0.2f, 0.12f, Tone.Accent).Front.Windows(2, 1, Facades.Wide);
        lot.At(-0.2f, -0.24f).Taper(0.26f, 0.2f, 0.1f, 0.04f, 0.03f, Corn);
        lot.At(0.08f, -0.36f).Lorry(Tone.SecondAccent, Corn, 0.85f);
    }

    private static void Brewery(Lot lot)
    {
        var hall = lot.Yard().At(0.1f, 0.1f).Storeys(0.6f, 0.56f, 3, Tone.Wall, 4, Facades.Cottage with { HasSill = false }, 0.2f);
        hall.Belts(3, Tone.Trim, 0.01f, 0.016f);
        hall.Mansard(0.16f, Tone.Roof, 3);
        foreach (var (z, height) in ((float, float)[])[(0.24f, 0.56f), (0.02f, 0.56f), (-0.2f, 0.46f)])
        {
            var kettle = lot.At(-0.31f, z);
            kettle.Cylinder(0.1f, height - 0.2f, 0xC9744A, 12);
            // The copper dome begins where the drum ends and is slightly wider, to form a lip. Its
            // own 0.24 comes on top, so a height of 0.56 gives a drum of 0.36 and a tip at 0.6,
            // not 0.56.
            kettle.At(y: height - 0.2f).Lathe(Paint.Rgb(0xD98A5C).Glossy(0.4f), 12, null, (0.105f, 0), (0.085f, 0.08f), (0.025f, 0.13f), (0.02f, 0.24f));
        }

        lot.At(0.34f, 0.32f).Stack(1.18f, Tone.Wall.Times(0.9f), 0.05f);
        for (var i = 0; i < 6; i++)
        {
            // Barrels in two rows of three, the upper one shifted by about half a step: barrel 4
            // sits at x 0.212, height 0.06. That is a little less than a barrel's 0.07, so the
            // rows touch.
            lot.At(0.1f + (i % 3 * 0.075f) + (i / 3 * 0.037f), -0.33f, i / 3 * 0.06f).Lathe(Paints.Wood, 8, Paints.PaleWood, (0.026f, 0), (0.035f, 0.035f), (0.026f, 0.07f));
        }

        lot.At(-0.12f, -0.37f).Parasol(Tone.Accent);
    }

    private static void JuiceWorks(Lot lot)
    {
        lot.Yard();
        var hall = lot.At(0, 0.06f).Box(0.8f, 0.5f, 0.62f, Tone.Wall);
        // The band takes its width from s, the whole side, and not from the narrower part that
        // holds the windows, so it is as long as the wall.
        hall.Sides(s => s.Part(0.04f, 0.1f, 0.92f, 0.44f).Windows(6, 1, Facades.Wide).Panel(0, 0.24f, s.Width, 0.1f, 0.012f, Tone.Accent));
        hall.Parapet(0.04f, Tone.Trim, Tone.Roof);
        foreach (var (x, paint, leaf) in ((float, Paint, float)[])[(-0.24f, Paints.Orange, 0), (0.04f, Paints.Red, 60), (0.29f, Paints.Yellow, 120)])
        {
            var fruit = hall.Top.At(x, 0.01f, 0.04f * x);
            fruit.Ball(0.135f, paint, 0.05f, 1, fine: true);
            fruit.At(y: 0.25f).Cylinder(0.01f, 0.05f, Paints.DarkWood, 4);
            // Turning before moving swings the leaf around the stalk, so each fruit's leaf points
            // another way. Scaling comes last and flattens only the ball, not its distance from
            // the stalk.
            fruit.At(y: 0.28f).Turned(leaf).At(0.045f).Scaled(1.6f, 0.4f, 0.8f).Ball(0.03f, Paints.Leaves with { Sway = 0 });
        }

        lot.At(-0.34f, 0.3f).Silo(0.08f, 0.92f, Paints.Orange, Paints.White);
        lot.At(0.34f, 0.3f).Silo(0.08f, 0.92f, Paints.Yellow, Paints.White);
        lot.At(0, -0.36f).Lorry(Tone.SecondAccent, Tone.Accent, 0.9f);
        lot.At(-0.32f, -0.35f).Crates(lot.Seed);
    }

    private static void FarmTower(Lot lot)
    {
        lot.Plaza();
        var place = lot.Kit;
        // Here place is a cursor that climbs: each round sets a slab of 0.05 and a glass box of
        // 0.22 on it, then moves it to the top of the glass, 0.27 higher. Look 1 widens upwards
        // from 0.56 to 0.86; otherwise the floors shrink from 0.86 to 0.44.
        for (var i = 0; i < 7; i++)
        {
            // Fields on top of each other; the glass stands back from the edge.
            var size = lot.Look == 1 ? 0.56f + (i * 0.05f) : 0.86f - (i * 0.07f);
            place.Box(size, 0.05f, size, Tone.SecondWall);
            var crop = ((Paint[])[Paints.Leaves with { Sway = 0 }, Corn, Paints.PaleLeaves with { Sway = 0 }])[i % 3];
            foreach (var side in (float[])[0, 90, 180, 270])
            {
                // One bed for each edge, turned first and then pushed out. On a slab of 0.86 it
                // covers 0.3575 to 0.4125 from the centre, between the glass at 0.33 and the rim
                // at 0.43.
                place.Turned(side).At(0, 0.05f, (-size / 2) + 0.045f).Box(size - 0.05f, 0.04f, 0.055f, crop);
            }

            var glass = place.At(y: 0.05f).Box(size - 0.2f, 0.22f, size - 0.2f, 0xA8DCC4);
            glass.Sides(s => s.Curtain(4, 1, Paint.Rgb(i % 3 == 0 ? 0xFFE9A8u : 0x9AD4BAu).Glowing(i % 3 == 0 ? 0.3f : 0)));
            place = glass.Top;
        }

        // Chosen by hand to suit the last glass box, 0.66 wide in look 1 and 0.24 otherwise. The
        // turbine's offset of 0.12 must stay within half of the smaller roof, 0.15.
        var roof = lot.Look == 1 ? 0.64f : 0.3f;
        place.Closed(roof, 0.03f, roof, Paints.Gold);
        place.At(y: 0.03f).Greenhouse(roof - 0.04f, roof - 0.06f, 0.24f);
        place.At(0.12f, 0.03f, 0.12f).Turbine(0.36f);
        lot.At(0, -0.42f).Box(0.2f, 0.2f, 0.06f, Tone.Accent).Front.Windows(1, 1, Facades.Wide with { Glass = Paint.LitGlass });
    }

    private static void Shed(MeshKit kit, float width, float depth, float height, float rise)
    {
        var walls = kit.Box(width, height, depth, Tone.Wall);
        walls.Front.Door(Tone.Accent).Window(-width * 0.3f, height * 0.4f, 0.06f, 0.06f);
        walls.Gable(rise, Tone.Roof, 0.03f);
    }

    /// <summary>White crosses on red doors, and a roof with a knee.</summary>
    private static void BigBarn(MeshKit kit, float width, float depth, float height)
    {
        var walls = kit.Box(width, height, depth, Tone.Wall);
        walls.Left.Boards(4, Tone.Wall.Times(0.85f)).Windows(3, 1, Facades.Cottage with { Width = 0.3f });
        walls.Right.Boards(4, Tone.Wall.Times(0.85f)).Windows(3, 1, Facades.Cottage with { Width = 0.3f });
        foreach (var front in (ReadOnlySpan<Wall>)[walls.Front, walls.Back])
        {
            // The pale patch goes under a narrower and lower red one, and what still shows of it
            // is the door frame.
            front.Patch(0, 0, width * 0.5f, height * 0.84f, Tone.Trim).Patch(0, 0.01f, width * 0.45f, height * 0.76f, Tone.Accent, 2);
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                var (x, top) = (side * width * 0.21f, height * 0.76f);
                // Each door leaf gets two beams between the middle and its outer edge, which cross
                // in an X. The small negative z keeps them in front of the patches.
                front.Kit.Beam(new(0, 0.01f, -0.008f), new(x, top, -0.008f), 0.014f, Tone.Trim);
                front.Kit.Beam(new(x, 0.01f, -0.008f), new(0, top, -0.008f), 0.014f, Tone.Trim);
            }
        }

        // The roof bends at the knee: for width 0.52 and height 0.26 it climbs steeply from the
        // eaves to 0.413 at x 0.187, then gently to the ridge at 0.499. The 0.03 in length and the
        // 0.02 in low let it hang over the walls.
        var (half, knee, rise) = (width / 2, width * 0.36f, width * 0.46f);
        var (length, low, mid) = ((depth / 2) + 0.03f, height - 0.02f, height + (rise * 0.64f));
        // Each pass draws the slopes of one side and the whole gable of one end; the half turn
        // supplies the other side and end. Keep the profile symmetrical, or the halves will not
        // meet.
        foreach (var side in (ReadOnlySpan<MeshKit>)[kit, kit.Turned(180)])
        {
            side.Face(Tone.Roof, new(-half - 0.03f, low, length), new(-knee, mid, length), new(-knee, mid, -length), new(-half - 0.03f, low, -length));
            side.Face(Tone.Roof.Times(0.93f), new(-knee, mid, length), new(0, height + rise, length), new(0, height + rise, -length), new(-knee, mid, -length));
            side.At(z: -depth / 2).Face(Tone.Wall, new(-half, height, 0), new(-knee, mid, 0), new(0, height + rise, 0), new(knee, mid, 0), new(half, height, 0));
            new Wall(side.At(0, height, -depth / 2), width, rise).Window(0, rise * 0.3f, 0.09f, 0.09f);
            // Four strips trace the roof's edge at the overhang. Neighbours share both corners at
            // the knees and the ridge, so a changed offset has to be changed in each strip that
            // uses it. All faces list their corners in the same sense as seen from outside.
            side.At(z: -length).Face(Tone.Trim, new(-half - 0.03f, low - 0.03f, 0), new(-half - 0.03f, low, 0), new(-knee, mid, 0), new(-knee + 0.012f, mid - 0.034f, 0));
            side.At(z: -length).Face(Tone.Trim, new(-knee + 0.012f, mid - 0.034f, 0), new(-knee, mid, 0), new(0, height + rise, 0), new(0, height + rise - 0.036f, 0));
            side.At(z: -length).Face(Tone.Trim, new(0, height + rise - 0.036f, 0), new(0, height + rise, 0), new(knee, mid, 0), new(knee - 0.012f, mid - 0.034f, 0));
            side.At(z: -length).Face(Tone.Trim, new(knee - 0.012f, mid - 0.034f, 0), new(knee, mid, 0), new(half + 0.03f, low, 0), new(half + 0.03f, low - 0.03f, 0));
        }
    }

    /// <summary>
    /// Lifted by its own radius, so that the bale rests on the ground.
    /// </summary>
    private static void Bale(MeshKit kit) => kit.At(y: 0.04f).Wheel(0.04f, 0.07f, Corn, 10);

    private static void Cow(MeshKit kit)
    {
        kit.At(0, 0.025f).Box(0.034f, 0.036f, 0.075f, Paints.White);
        // As wide as the body but pushed 0.004 aside and slightly higher, so the dark spot shows
        // on one flank and the back.
        kit.At(0.004f, 0.045f, 0.01f).Box(0.034f, 0.018f, 0.026f, Paints.Dark);
        kit.At(0, 0.045f, -0.048f).Box(0.024f, 0.026f, 0.03f, Paints.Dark);
        kit.At(0, 0.045f, -0.064f).Box(0.02f, 0.012f, 0.008f, Paints.Pink);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            // The signs place a leg at each corner. Legs are 0.027 high and the body starts at
            // 0.025, so they overlap a little and no gap opens.
            kit.At(x * 0.011f, 0, z * 0.028f).Box(0.009f, 0.027f, 0.009f, Paints.White);
        }
    }
}
