/*
 * Builds eight house models from boxes, cylinders, roofs and garden pieces placed on a Lot. Family
 * lists the builder methods; each takes a Lot, adds its shapes to it and returns nothing, so no
 * builder relies on another having run. Inside a builder, order matters where a kit taken from one
 * shape, such as its Top, carries the next. The lot's centre is at zero, boxes stand centred on
 * their point, and fronts face negative z. Lot.At takes x, z and then height, whereas At on a kit
 * takes x, height and then z.
 */
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>White walls with arches, clay roofs and blue domes.</summary>
internal static class MediterraneanHomes
{
    /// <summary>
    /// The builders are passed as method groups and read Blue only when run. Static initializers
    /// run in textual order, so Blue, declared below, is still unset while this constructor
    /// executes.
    /// </summary>
    public static BuildingFamily Family { get; } = new(
        "HomeMediterranean", ZoneType.HOME, WhiteHouse, ArchHouse, DomeHouse, PoolVilla, MillHouse, BellTowerHouse, Palace, HillPalace)
    {
        SubType = 1,
        LastLooks = 2,
    };

    /// <summary>Of the domes, in every palette.</summary>
    private static Paint Blue { get; } = 0x3B7FC4;

    private static void WhiteHouse(Lot lot)
    {
        lot.Plaza(Paints.Sand);
        var walls = lot.At(0.04f, 0.08f).Box(0.48f, 0.3f, 0.42f, Tone.Wall, 0.02f);
        walls.Front.ShutteredWindows(3, 1, Tone.Accent, 0.24f).ArchWindow(0, 0, 0.09f, 0.19f, Tone.Accent);
        walls.Left.ShutteredWindows(2, 1, Tone.Accent);
        walls.Right.ShutteredWindows(2, 1, Tone.Accent);
        walls.Back.ShutteredWindows(2, 1, Tone.Accent);
        // The height 0.3 repeats the wall height, and the 0.5 by 0.44 footprint overhangs the 0.48
        // by 0.42 walls by 0.01 a side. Change them together, or the roof sinks or floats.
        lot.At(0.04f, 0.08f, 0.3f).Hip(0.5f, 0.44f, 0.12f, Tone.Roof, 0.03f);
        lot.At(-0.31f, 0.12f).Box(0.2f, 0.2f, 0.3f, Tone.SecondWall, 0.015f).Front.ArchWindow(0, 0.05f, 0.08f, 0.1f);
        lot.At(-0.32f, -0.28f).Tree(0.26f, lot.Seed, Paint.Rgb(0x8FA860).Swaying(0.2f));
        lot.At(0.33f, -0.26f).Planter();
        lot.At(0.16f, -0.2f).Planter(seed: 2);
    }

    private static void ArchHouse(Lot lot)
    {
        lot.Plaza(Paints.Sand);
        var walls = lot.At(0.06f, 0.12f).Box(0.56f, 0.34f, 0.38f, Tone.Wall);
        walls.Sides(s => s.Above(0.08f).ShutteredWindows(2, 1, Tone.Accent, 0.2f));
        walls.Hip(0.16f, Tone.Roof, 0.035f);
        // The loggia reaches from z -0.24 to -0.06 and the house front is at -0.07, so the boxes
        // overlap by 0.01 and leave no gap. Its roof at 0.22 is the terrace for the parasol and
        // planter.
        var loggia = lot.At(0.06f, -0.15f).Box(0.56f, 0.22f, 0.18f, Tone.Wall);
        loggia.Front.ArchWindows(4, 1, 0.66f, 0.86f, Paints.DarkWood);
        loggia.Parapet(0.04f, Tone.Wall, Paints.Brick);
        loggia.Top.At(0.16f).Parasol(Tone.Accent, size: 0.09f);
        loggia.Top.At(-0.2f).Planter();
        var tower = lot.At(-0.31f, 0.14f).Box(0.22f, 0.52f, 0.24f, Tone.SecondWall);
        tower.Sides(s => s.Above(0.28f).ArchWindows(1, 1, 0.4f, 0.6f));
        tower.Hip(0.12f, Tone.Roof, 0.03f);
        lot.At(-0.36f, -0.12f).Cypress(0.36f);
        lot.At(-0.26f, -0.26f).Cypress(0.28f);
    }

    private static void DomeHouse(Lot lot)
    {
        lot.Plaza(Paints.White);
        var low = lot.At(0, 0.04f).Box(0.74f, 0.26f, 0.6f, Tone.Wall, 0.02f);
        low.Sides(s => s.ArchWindows(3, 1, 0.32f, 0.6f, Tone.Accent));
        low.Top.Parapet(0.7f, 0.56f, 0.03f, Tone.Wall, Tone.Base);
        var high = low.Top.At(-0.12f, 0, 0.1f).Box(0.4f, 0.24f, 0.34f, Tone.Wall, 0.02f);
        high.Sides(s => s.ArchWindows(2, 1, 0.34f, 0.6f, Tone.Accent));
        high.Top.Cylinder(0.15f, 0.06f, Tone.Wall, 12);
        // The dome starts at the drum's height of 0.06 and is 0.005 wider, which covers the rim.
        // Its crown is at 0.06 + 0.155 = 0.215, so the spire's foot at 0.2 is hidden inside it.
        high.Top.At(y: 0.06f).Dome(0.155f, Blue, 12);
        high.Top.At(y: 0.2f).Spire(0.012f, 0.09f, Paints.Gold);
        low.Top.At(0.25f, 0, 0.13f).Cylinder(0.09f, 0.1f, Tone.Wall, 10);
        low.Top.At(0.25f, 0.1f, 0.13f).Dome(0.095f, Blue, 10);
        low.Top.At(0.2f, 0, -0.17f).Pergola(0.26f, 0.16f, 0.12f, Tone.SecondWall);
        // The rise of 0.26 equals the height of the lower box, so the flight ends at its roof. The
        // quarter turn makes the steps run along the front wall instead of towards it.
        lot.At(-0.2f, -0.32f).Turned(90).Steps(0.1f, 0.26f, 0.3f, 6, Tone.Wall);
        lot.At(0.2f, -0.34f).Bush(0.06f, lot.Seed, Paint.Rgb(0xD9609B).Swaying(0.2f));
        lot.At(0.34f, -0.33f).Planter();
    }

    private static void PoolVilla(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        var walls = lot.At(0.06f, 0.16f).Box(0.66f, 0.42f, 0.36f, Tone.Wall);
        // The ledge fills 0.2 to 0.22, exactly the band between the arches below 0.2 and the
        // shutters above 0.22. Move all three together, or windows run into the ledge.
        walls.Ledge(0.2f, 0.02f, 0.012f, Tone.SecondWall);
        walls.Sides(s => s.Above(0.22f).ShutteredWindows(3, 1, Tone.Accent, 0.22f));
        walls.Front.Below(0.2f).ArchWindows(5, 1, 0.6f, 0.9f);
        walls.Hip(0.16f, Tone.Roof, 0.035f);
        var wing = lot.At(-0.3f, -0.02f).Box(0.24f, 0.3f, 0.36f, Tone.SecondWall);
        wing.Sides(s => s.ArchWindows(2, 1, 0.36f, 0.5f));
        wing.Hip(0.11f, Tone.Roof, 0.03f);
        // The lift of 0.001 keeps the sand off the plane at height zero, since faces sharing a
        // plane flicker.
        lot.At(0.1f, -0.2f, 0.001f).Ground(0.52f, 0.3f, Paints.Sand, 2);
        lot.At(0.12f, -0.22f).Pool(0.34f, 0.16f);
        lot.At(0.37f, -0.16f).Lounger(Tone.Accent);
        lot.At(0.37f, -0.27f).Parasol(Tone.Accent, size: 0.09f);
        lot.At(-0.37f, -0.34f).Palm(0.42f);
        lot.At(-0.22f, -0.38f).Hedge(0.16f);
        lot.At(0.42f, 0.4f).Cypress(0.4f);
    }

    private static void MillHouse(Lot lot)
    {
        lot.Plaza(Paints.Sand);
        var house = lot.At(0.2f, 0.12f).Box(0.42f, 0.3f, 0.46f, Tone.Wall, 0.02f);
        house.Sides(s => s.ShutteredWindows(2, 1, Tone.Accent, 0.24f));
        house.Hip(0.15f, Tone.Roof, 0.03f);
        var mill = lot.At(-0.14f, -0.02f);
        mill.Cylinder(0.24f, 0.62f, Tone.Wall, 12, 0.18f);
        // Profile points are pairs of radius and height: an eave of 0.215, then 0.12 at height
        // 0.14, closing to a tip at 0.22.
        mill.At(y: 0.62f).Lathe(Tone.Roof, 12, null, (0.215f, 0), (0.12f, 0.14f), (0, 0.22f));
        // These walls are set up by hand because the mill is round. The middle of a flat side of a
        // twelve-sided ring with radius 0.24 lies 0.24 * cos 15°, about 0.232, from the axis.
        new Wall(mill.At(z: -0.232f), 0.2f, 0.5f).ArchWindow(0, 0, 0.1f, 0.18f, Tone.Accent).ArchWindow(0, 0.3f, 0.07f, 0.1f);
        new Wall(mill.Turned(90).At(z: -0.225f), 0.2f, 0.5f).ArchWindow(0, 0.12f, 0.08f, 0.12f).ArchWindow(0, 0.34f, 0.07f, 0.1f);
        var hub = mill.At(0, 0.6f, -0.25f);
        hub.At(z: 0.05f).Closed(0.03f, 0.03f, 0.1f, Paints.DarkWood);
        for (var i = 0; i < 4; i++)
        {
            // The arms stand at 25, 115, 205 and 295 degrees. Pole and cloth are placed in the
            // turned frame and both end 0.35 from the hub; with the hub at 0.6, the tips stay at
            // least 0.25 above the ground.
            var arm = hub.Tilted(0, 0, (i * 90) + 25);
            arm.At(0, 0.17f, -0.01f).Closed(0.012f, 0.18f, 0.012f, Paints.DarkWood);
            arm.At(0.03f, 0.08f, -0.01f).Closed(0.07f, 0.27f, 0.006f, Paints.White);
        }

        lot.At(0.3f, -0.32f).Flowers(0.2f, 0.1f, lot.Seed);
        lot.At(0.1f, -0.34f).Planter();
        lot.At(-0.38f, 0.36f).Cypress(0.42f);
    }

    private static void BellTowerHouse(Lot lot)
    {
        lot.Plaza(Paints.Sand);
        var hall = lot.At(0.08f, 0.1f).Box(0.62f, 0.5f, 0.5f, Tone.Wall);
        hall.Ledge(0, 0.05f, 0.014f, Tone.Base).Ledge(0.24f, 0.018f, 0.012f, Tone.SecondWall);
        hall.Sides(s => s.Below(0.24f).ArchWindows(4, 1, 0.56f, 0.8f));
        hall.Sides(s => s.Above(0.27f).ShutteredWindows(3, 1, Tone.Accent, 0.2f));
        hall.Hip(0.2f, Tone.Roof, 0.04f);
        var tower = lot.At(-0.27f, -0.1f).Box(0.24f, 0.94f, 0.24f, Tone.SecondWall);
        // Part takes shares of the wall, unlike Above and Below, which take lengths. On the 0.94
        // tower, 0.72 and 0.26 give 0.68 to 0.92, so the bell opening sits between the ledges at
        // 0.62 and 0.92.
        tower.Sides(s => s.Part(0, 0.72f, 1, 0.26f).ArchWindows(1, 1, 0.5f, 0.84f, Paints.DarkWood));
        tower.Sides(s => s.Part(0, 0.1f, 1, 0.5f).ArchWindows(1, 2, 0.28f, 0.4f));
        tower.Ledge(0.62f, 0.022f, 0.018f, Tone.Trim).Ledge(0.92f, 0.025f, 0.022f, Tone.Trim);
        tower.Hip(0.2f, Tone.Roof, 0.03f);
        tower.Top.At(y: 0.2f).Spire(0.012f, 0.08f, Paints.Gold);
        lot.At(0.12f, -0.3f).Fountain(0.09f);
        lot.At(0.37f, -0.3f).Cypress(0.36f);
        lot.At(0.37f, -0.4f).Planter();
        lot.At(-0.08f, -0.38f).Planter(seed: 1);
    }

    private static void Palace(Lot lot)
    {
        lot.Plaza(Paints.Sand);
        var low = lot.At(0, 0.04f).Box(0.78f, 0.26f, 0.7f, Tone.SecondWall);
        low.Sides(s => s.ArchWindows(6, 1, 0.62f, 0.84f));
        low.Ledge(0.24f, 0.03f, 0.016f, Tone.Trim);
        // Three storeys of 0.19 make the body 0.57 high; the ledges at 0.19 and 0.38 mark the
        // floors between them.
        var body = low.Top.Storeys(0.76f, 0.68f, 3, Tone.Wall, 6, Facades.Cottage with { HasSill = false, Width = 0.4f }, 0.19f);
        body.Ledge(0.19f, 0.014f, 0.01f, Tone.Trim).Ledge(0.38f, 0.014f, 0.01f, Tone.Trim);
        body.Front.Balconies(1, 3, Tone.Trim, Paints.DarkMetal, 0.3f, 0.05f);
        body.Hip(0.14f, Tone.Roof, 0.04f);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            // Each tower's outer faces stand 0.03 proud of the body, as 0.32 + 0.09 = 0.41 against
            // 0.38. At 0.74 high it clears the body's walls, so its windows start at 0.56, near
            // their top.
            var tower = low.Top.At(x * 0.32f, 0, z * 0.28f).Box(0.18f, 0.74f, 0.18f, Tone.SecondWall);
            tower.Sides(s => s.Above(0.56f).ArchWindows(1, 1, 0.5f, 0.76f, Paints.DarkWood));
            tower.Hip(0.13f, Tone.Roof, 0.03f);
        }

        // The drum starts at 0.1, below the hip's peak at 0.14, so it rises out of the roof
        // without a gap.
        body.Top.At(0, 0.1f).Cylinder(0.12f, 0.12f, Tone.Wall, 10);
        body.Top.At(0, 0.22f).Dome(0.13f, Blue);
        body.Top.At(0, 0.34f).Spire(0.012f, 0.1f, Paints.Gold);
        lot.At(-0.24f, -0.4f).Cypress(0.3f);
        lot.At(0.24f, -0.4f).Cypress(0.3f);
        lot.At(-0.12f, -0.4f).Planter();
        lot.At(0.12f, -0.4f).Planter(seed: 1);
    }

    private static void HillPalace(Lot lot)
    {
        lot.Plaza(Paints.Sand);
        var place = lot.Kit;
        for (var i = 0; i < 5; i++)
        {
            // Normally the tiers shrink from 0.88 by 0.15 each: 0.73, 0.58, 0.43, 0.28. With look
            // 1 the third to fifth are all 0.34 wide and form a straight shaft.
            var width = lot.Look == 1 && i > 1 ? 0.34f : 0.88f - (i * 0.15f);
            var tier = place.Box(width, 0.34f, width * 0.94f, i % 2 == 0 ? Tone.Wall : Tone.SecondWall);
            tier.Sides(s => s.ArchWindows(6 - i, 1, 0.56f, 0.62f, i == 0 ? Paint.LitGlass : null));
            tier.Ledge(0.32f, 0.03f, 0.015f, i == 0 ? Paints.Gold : Tone.Trim);
            tier.Parapet(0.03f, Tone.Wall, Paints.Brick);
            if (i < 4 && width > 0.4f)
            {
                foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
                {
                    var corner = tier.Top.At(x * ((width / 2) - 0.065f), 0, z * ((width * 0.47f) - 0.065f));
                    // As x is -1 or 1, the parity depends on i alone: tiers 1 and 3 get cypresses
                    // at all four corners, tiers 0 and 2 small domes. A remainder of -1 also
                    // counts as odd here.
                    if ((i + (int)x) % 2 == 0)
                    {
                        corner.Cypress(0.24f);
                        continue;
                    }

                    corner.Cylinder(0.055f, 0.1f, Tone.Wall, 8);
                    corner.At(y: 0.1f).Dome(0.062f, Blue, 8);
                }
            }

            place = tier.Top;
        }

        if (lot.Look == 1)
        {
            // A bell tower.
            place.Hip(0.36f, 0.34f, 0.3f, Tone.Roof, 0.03f);
        }
        else
        {
            place.Cylinder(0.13f, 0.12f, Tone.Wall, 12);
            place.At(y: 0.12f).Dome(0.145f, Paints.Gold, 12, 1.2f);
        }

        // One height serves both tops: the hip ends at 0.3 and the dome at 0.12 + 0.145 * 1.2 =
        // 0.294, so the spire's foot is covered either way.
        place.At(y: 0.28f).Spire(0.014f, 0.16f, Paints.Gold);
        lot.At(0, -0.4f).Steps(0.18f, 0.08f, 0.1f, 4, Paints.White);
    }
}
