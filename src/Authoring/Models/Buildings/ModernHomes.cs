/*
 * Builds eight house models whose volumes are stacked, shifted or turned against each other.
 * Family lists the builders; each receives a Lot, adds shapes to it and returns nothing, and none
 * needs another to have run. They share the Glazing style, and several end with Corners for
 * planting or use Canopy for an entrance roof. Heights are mostly written out by hand: a slab,
 * post or upper box repeats the sum of what lies below it, so changing one height means following
 * it upwards. Lot.At takes x, z, height, but At on a kit takes x, height, z.
 */
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Boxes that float above each other, with much glass, wood and green.</summary>
internal static class ModernHomes
{
    /// <summary>
    /// The with expression makes a changed copy, so Facades.Wide keeps its own size for the walls
    /// that use it directly.
    /// </summary>
    private static readonly WindowStyle Glazing = Facades.Wide with { Width = 0.92f, Height = 0.7f };

    public static BuildingFamily Family { get; } = new(
        "HomeModern", ZoneType.HOME, Studio, Carport, PoolHouse, WingHouse, StackedHouse, HangingGardens, ShiftedTower, ForestTower)
    {
        SubType = 2,
    };

    private static void Studio(Lot lot)
    {
        var walls = lot.Lawn(-0.08f).At(0, 0.06f).Box(0.58f, 0.22f, 0.36f, Tone.Wall);
        walls.Front.Part(0.44f, 0, 0.54f, 1).Windows(2, 1, Glazing);
        // The door covers x -0.12 to -0.04. The window part begins at 44 percent of the 0.58 wall,
        // which is x -0.035, so the two just miss each other.
        walls.Front.Door(Tone.Accent, -0.08f, 0.08f, 0.17f);
        walls.Left.Windows(1, 1, Facades.Wide);
        walls.Back.Windows(3, 1, Glazing);
        lot.At(-0.21f, 0.05f).Box(0.18f, 0.3f, 0.42f, Paints.Wood).Sides(s => s.Boards(6, Paints.DarkWood));
        // The slab lies on the walls at 0.22 and ends at 0.25, the height used for the solar
        // panels. The wooden block, 0.3 high, comes through it.
        lot.At(0.03f, 0.04f, 0.22f).Closed(0.72f, 0.03f, 0.5f, Tone.Roof);
        lot.At(0.1f, 0.06f, 0.25f).SolarPanels(3, 0.1f);
        lot.At(0.2f, -0.28f).Box(0.34f, 0.015f, 0.16f, Paints.PaleWood);
        lot.At(0.28f, -0.28f, 0.015f).Lounger(Tone.Accent);
        Corners(lot);
    }

    private static void Carport(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        var low = lot.At(-0.12f, 0.08f).Box(0.44f, 0.22f, 0.44f, Tone.Base);
        low.Front.Windows(3, 1, Glazing).Door(Tone.Accent, 0.15f, 0.08f, 0.17f);
        low.Left.Windows(2, 1, Glazing);
        low.Back.Windows(2, 1, Glazing);
        var high = lot.At(0.06f, 0.02f, 0.22f).Box(0.68f, 0.24f, 0.4f, Tone.Wall);
        high.Front.Part(0.05f, 0, 0.6f, 1).Windows(2, 1, Glazing);
        high.Front.Part(0.7f, 0.1f, 0.26f, 0.8f).Panel(0, 0, 0.17f, 0.19f, 0.012f, Paints.Wood);
        high.Left.Windows(1, 1, Glazing);
        high.Right.Windows(1, 1, Glazing);
        high.Back.Windows(4, 1, Facades.Wide);
        high.Parapet(0.03f, Tone.Trim, Tone.Roof);
        high.Top.At(0.18f).AirUnit(0.09f);
        high.Top.At(-0.15f).SolarPanels(2, 0.1f);
        // The upper box spans x -0.28 to 0.4 but the lower one ends at 0.1. This post, as tall as
        // the lower box, stands under the free end, just beside the drive, which ends at x 0.34.
        lot.At(0.36f, -0.15f).Box(0.025f, 0.22f, 0.025f, Tone.Trim);
        lot.At(0.24f, -0.1f, 0.002f).Ground(0.2f, 0.7f, Paints.Pavement, 2);
        lot.At(0.24f, -0.04f, 0.004f).ParkedCar(lot.Pick(Paints.White, Paints.Dark, Paints.Red));
        Corners(lot);
    }

    private static void PoolHouse(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        var low = lot.At(0.02f, 0.2f).Box(0.74f, 0.22f, 0.34f, Tone.Base);
        low.Sides(s => s.Windows(4, 1, Glazing));
        low.Top.Closed(0.8f, 0.025f, 0.4f, Tone.Trim);
        // The height 0.245 is the lower box, 0.22, plus its slab, 0.025. The two posts below have
        // the same length, because this box reaches forward to z -0.24 while the lower one stops
        // at 0.03.
        var high = lot.At(-0.2f, 0.06f, 0.245f).Box(0.34f, 0.24f, 0.6f, Tone.Wall);
        high.Front.Windows(1, 1, Glazing);
        high.Left.Windows(3, 1, Glazing);
        high.Right.Windows(3, 1, Glazing);
        high.Back.Windows(2, 1, Glazing);
        high.Top.Closed(0.38f, 0.025f, 0.66f, Tone.Roof);
        high.Top.At(0, 0.025f, 0.1f).SolarPanels(2, 0.12f);
        lot.At(-0.32f, -0.21f).Box(0.03f, 0.245f, 0.03f, Tone.Trim);
        lot.At(-0.08f, -0.21f).Box(0.03f, 0.245f, 0.03f, Tone.Trim);
        lot.At(0.16f, -0.19f, 0.001f).Ground(0.52f, 0.36f, Paints.PaleWood, 2);
        lot.At(0.2f, -0.22f).Pool(0.32f, 0.18f);
        lot.At(0.05f, -0.07f).Lounger(Tone.Accent);
        lot.At(0.14f, -0.07f).Lounger(Tone.Accent);
        low.Top.At(0.24f, 0.025f).Parasol(Tone.Accent, size: 0.09f);
        lot.At(-0.38f, -0.38f).Palm(0.36f);
    }

    private static void WingHouse(Lot lot)
    {
        lot.Lawn(0.1f);
        var walls = lot.At(0, 0.08f).Box(0.62f, 0.44f, 0.42f, Tone.Wall);
        walls.Sides(s => s.Windows(3, 2, Glazing));
        walls.Ledge(0.21f, 0.025f, 0.03f, Tone.Trim);
        var roof = lot.At(0, 0.08f, 0.44f);
        // Half a slab's width times sin 14° is about 0.056, so the lift of 0.06 keeps the lowest
        // edge just above the walls. The slabs overlap by about 0.07 at the middle, which closes
        // the seam.
        roof.At(-0.19f, 0.06f).Tilted(0, 0, -14).Closed(0.46f, 0.03f, 0.54f, Tone.Roof);
        roof.At(0.19f, 0.06f).Tilted(0, 0, 14).Closed(0.46f, 0.03f, 0.54f, Tone.Roof);
        lot.At(-0.32f, 0.02f).Box(0.14f, 0.62f, 0.2f, Paints.Wood).Sides(s => s.Boards(9, Paints.DarkWood));
        lot.At(0.1f, -0.2f).Box(0.3f, 0.22f, 0.16f, Tone.Base).Front.Windows(2, 1, Glazing).Door(Tone.Accent, 0, 0.08f, 0.17f);
        // The porch chain above ends in a Wall, not the box, so the deck repeats the porch's
        // position and its height of 0.22. Move both together.
        var deck = lot.At(0.1f, -0.2f, 0.22f);
        deck.Parapet(0.32f, 0.18f, 0.04f, Paint.Glass, Paints.PaleWood, 0.01f);
        deck.At(0.08f).Lounger(Tone.Accent);
        deck.At(-0.08f).Planter(Tone.Trim);
        Corners(lot);
    }

    private static void StackedHouse(Lot lot)
    {
        lot.Plaza();
        var boxes = ((float X, float Z, float Width, float Depth, Paint Paint)[])
        [
            (0, 0.05f, 0.6f, 0.6f, Tone.Base), (-0.08f, 0, 0.66f, 0.46f, Tone.Wall), (0.08f, 0.02f, 0.46f, 0.7f, Tone.SecondWall), (-0.04f, 0.06f, 0.6f, 0.44f, Tone.Wall),
        ];
        for (var i = 0; i < boxes.Length; i++)
        {
            var (x, z, width, depth, paint) = boxes[i];
            var box = lot.At(x, z, i * 0.225f).Box(width, 0.215f, depth, paint);
            // One window per 0.16 of wall, rounded down and at least two: 0.6 gives 3, 0.7 gives
            // 4, 0.46 gives 2.
            box.Sides(s => s.Windows(Math.Max(2, (int)(s.Width / 0.16f)), 1, Glazing));
            // Box and plate add up to 0.229 while the floors step by 0.225, so each plate reaches
            // slightly into the box above and no slit shows.
            box.Top.Closed(width + 0.02f, 0.014f, depth + 0.02f, Tone.Trim);
        }

        var roof = lot.At(-0.04f, 0.06f, 0.915f);
        roof.At(-0.14f).RoofGarden(0.26f, 0.36f, lot.Seed);
        roof.At(0.15f).SolarPanels(2, 0.1f);
        // These planters use terraces left by the shifted boxes: the third box reaches to z -0.33
        // but the fourth only to -0.16. Changing the table of boxes can leave them in the air or
        // inside a wall.
        lot.At(0.08f, -0.24f, 0.69f).Planter(Tone.Trim);
        lot.At(0.2f, -0.24f, 0.69f).Planter(Tone.Trim, 1);
        lot.At(-0.34f, 0.02f, 0.465f).Planter(Tone.Trim, 2);
        lot.At(0, -0.36f).Hedge(0.3f);
        Corners(lot);
    }

    private static void HangingGardens(Lot lot)
    {
        lot.Plaza();
        var core = lot.At(0, 0.04f).Storeys(0.56f, 0.52f, 6, Tone.Base, 4, Facades.Wide, 0.19f);
        for (var floor = 1; floor <= 6; floor++)
        {
            // The shifts repeat every three floors: (0, 0.05), (0.05, -0.05), (-0.05, 0). The slab
            // straddles the storey line, from 0.015 below to 0.015 above, which is why the roof
            // garden is raised by 0.016.
            var (shiftX, shiftZ) = (0.05f * ((floor % 3) - 1), 0.05f * (((floor + 1) % 3) - 1));
            var slab = lot.At(shiftX, 0.03f + shiftZ, (floor * 0.19f) - 0.015f);
            slab.Closed(0.76f, 0.03f, 0.72f, Tone.Wall);
            for (var corner = 0; corner < 4; corner++)
            {
                // Turning the slab's frame by quarters lets one offset serve all four corners. The
                // slab is 0.76 by 0.72, so the offset has to fit the shorter side too.
                var spot = slab.Turned(corner * 90).At(-0.3f + (0.04f * (floor % 2)), 0.03f, -0.32f);
                spot.Bush(0.05f, floor + corner, (floor + corner) % 3 == 0 ? Paints.PaleLeaves : null);
                spot.At(0.36f, -0.03f, -0.02f).Hedge(0.26f, 0.06f, 0.045f);
            }
        }

        core.Top.At(y: 0.016f).RoofGarden(0.6f, 0.54f, lot.Seed);
        core.Top.At(0, 0.02f).Box(0.2f, 0.1f, 0.18f, Tone.Wall).Sides(s => s.Windows(1, 1, Glazing));
        Corners(lot);
    }

    private static void ShiftedTower(Lot lot)
    {
        lot.Plaza();
        lot.Kit.Box(0.42f, 1.9f, 0.42f, Tone.Base);
        for (var i = 0; i < 9; i++)
        {
            // Sine and cosine with unlike factors give shifts that look irregular, stay within
            // 0.07 and are the same on every run.
            var (x, z) = (0.07f * MathF.Sin(i * 1.9f), 0.07f * MathF.Cos(i * 2.3f));
            var size = i % 2 == 0 ? 0.58f : 0.5f;
            var box = lot.At(x, z, i * 0.215f).Box(size, 0.2f, size, i % 3 == 1 ? Tone.SecondWall : Tone.Wall);
            box.Sides(s => s.Windows(3, 1, Glazing));
            // Box 0.2 plus plate 0.015 equals the step of 0.215, so the floors meet exactly and
            // the ninth ends at 1.935.
            box.Top.Closed(size + 0.015f, 0.015f, size + 0.015f, Tone.Trim);
            if (i % 2 == 0)
            {
                box.Top.At(-size * 0.4f, 0.01f, -size * 0.4f).Bush(0.045f, i);
                box.Top.At(size * 0.4f, 0.01f, size * 0.4f).Bush(0.045f, i + 1);
            }
        }

        // Set by hand to follow the ninth box, whose shift is about (0.034, 0.063). New factors or
        // another number of floors need a new position here.
        var roof = lot.At(0.03f, 0.05f, 1.95f);
        roof.Parapet(0.5f, 0.5f, 0.05f, Paint.Glass, Paints.PaleWood, 0.01f);
        roof.At(0.08f, 0, -0.08f).Pool(0.2f, 0.2f);
        roof.At(-0.14f, 0, 0.1f).Parasol(Tone.Accent, size: 0.1f);
        roof.At(-0.13f, 0, -0.1f).Lounger(Tone.Accent);
        lot.At(0, -0.37f).Canopy(0.26f);
        Corners(lot);
    }

    private static void ForestTower(Lot lot)
    {
        lot.Plaza();
        var core = lot.Kit.Storeys(0.5f, 0.5f, 12, Tone.Base, 3, Facades.Wide, 0.19f);
        for (var floor = 1; floor <= 12; floor++)
        {
            // Each floor turns 7.5 degrees further, so the twelfth stands at 90, and the roof
            // garden is turned by 90 to match it.
            var slab = lot.At(0, 0, (floor * 0.19f) - 0.02f).Turned(floor * 7.5f);
            slab.Closed(0.66f, 0.03f, 0.66f, floor % 4 == 0 ? Paints.Gold : Tone.Wall);
            // The remainder is taken first, so odd floors turn by 90 and even ones by 0. This
            // moves the corner without a bush from floor to floor.
            var spot = slab.Turned(floor % 2 * 90).At(y: 0.03f);
            spot.At(-0.28f, 0, -0.28f).Bush(0.075f, floor, Paints.PaleLeaves);
            spot.At(0.28f, 0, 0.28f).Bush(0.075f, floor + 3);
            spot.At(0.28f, 0, -0.28f).Bush(0.055f, floor + 5, Paints.DarkLeaves);
        }

        core.Top.At(y: 0.012f).Turned(90).RoofGarden(0.54f, 0.54f, lot.Seed);
        core.Top.At(0, 0.012f).Cylinder(0.14f, 0.14f, Paint.Glass, 10);
        core.Top.At(0, 0.15f).Dome(0.15f, Paint.Glass, 10, 0.8f);
        core.Top.At(0, 0.26f).Spire(0.02f, 0.2f, Paints.Gold);
        lot.At(0, -0.34f).Canopy(0.26f);
        lot.At(-0.36f, -0.36f).Tree(0.28f, lot.Seed);
        lot.At(0.36f, -0.36f).Tree(0.24f, lot.Seed + 1);
        lot.At(0.36f, 0.36f).Tree(0.28f, lot.Seed + 2);
        lot.At(-0.36f, 0.36f).Tree(0.24f, lot.Seed + 3);
    }

    /// <summary>
    /// The kit marks a point 0.1 in front of the wall that carries the canopy. The call inside goes
    /// to Wall's own method, so it does not recurse.
    /// </summary>
    private static void Canopy(this MeshKit kit, float width) => new Wall(kit.At(z: 0.1f), width, 0.2f).Canopy(0, 0.17f, width, Tone.Accent);

    /// <summary>
    /// The corner at positive x and negative z stays free; the drive of Carport reaches the front
    /// on that side.
    /// </summary>
    private static void Corners(Lot lot) => lot.Scatter(
        [new(-0.38f, -0.38f), new(0.39f, 0.39f), new(-0.38f, 0.38f)],
        k => k.Tree(0.26f, lot.Seed, Paints.PaleLeaves),
        k => k.Stone(0.05f, lot.Seed),
        k => k.Bush(0.05f, lot.Seed));
}
