/*
 * Builds the meshes of the special buildings: four stadiums, a square, a castle, an aquarium, a
 * sports hall, a skyscraper and homes shaped like ducks or crooked towers. Each entry in All names
 * its builder methods and its size in tiles; a builder is handed a Lot, lays the ground first and
 * then places parts on it. The stadiums share Field, Bleachers and Lights, and the homes share
 * Duck, Duckling, Crooked and DeadTree. Lot.At takes x, z and then height, but At on a kit,
 * lot.Kit included, takes x, height and then z, so numbers can't be moved from one to the other
 * unchanged.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What postcards show: each fills four tiles, or stands out of its one.</summary>
internal static class Landmarks
{
    /// <summary>From a pitch with a rope around it to an arena with a roof.</summary>
    public static BuildingFamily Stadium { get; } = new("StadiumSoccer", ZoneType.FROSTING, Pitch, Stands, Stadium3, Arena) { TilesWide = 2, TilesDeep = 2, CommonLevels = 0 };

    /// <summary>
    /// This must stay below Stadium: static initialisers run from top to bottom, and the list would
    /// otherwise hold a null in its first place. Entries without TilesWide and TilesDeep have
    /// builders that keep within about 0.45 of the middle, while those with 2 by 2 tiles reach out
    /// to 0.94.
    /// </summary>
    public static IReadOnlyList<BuildingFamily> All { get; } =
    [
        Stadium,
        new("TownSquare", ZoneType.FROSTING, TownSquare) { IsNumbered = false, TilesWide = 2, TilesDeep = 2, CommonLevels = 0 },
        new("Castle", ZoneType.FROSTING, Castle) { IsNumbered = false, TilesWide = 2, TilesDeep = 2, CommonLevels = 0 },
        new("Aquarium", ZoneType.FROSTING, Aquarium) { IsNumbered = false, TilesWide = 2, TilesDeep = 2, CommonLevels = 0 },
        new("BasketballHall", ZoneType.FROSTING, BasketballHall) { IsNumbered = false, CommonLevels = 0 },
        new("Highrise", ZoneType.FROSTING, Highrise) { IsNumbered = false, CommonLevels = 0 },
        new("HomeDuck", ZoneType.HOME, DuckHouse, DuckVilla) { SubType = 9, CommonLevels = 0 },
        new("HomeDespicable", ZoneType.HOME, CrookedHouse, CrookedManor) { SubType = 9, CommonLevels = 0 },
    ];

    private static void Pitch(Lot lot)
    {
        Field(lot, 1.5f, 1);
        foreach (var x in (float[])[-0.4f, 0, 0.4f])
        {
            lot.At(x, 0.72f).Bench(0.3f);
        }

        lot.At(0, -0.82f).Fence(1.8f, Paints.White, 0.08f, 14);
        lot.At(-0.82f, 0.78f).Tree(0.42f, 1);
        lot.At(0.82f, 0.78f).Tree(0.36f, 2);
    }

    private static void Stands(Lot lot)
    {
        Field(lot, 1.4f, 0.9f);
        foreach (var side in (float[])[0, 180])
        {
            // The turn comes first, so the same step of 0.58 leads to opposite sides, and the rows
            // climb outwards on both.
            Bleachers(lot.Kit.Turned(side).At(z: 0.58f), 1.3f, 4, 0.055f, Paints.Blue);
        }

        Lights(lot, 0.84f, 0.84f, 0.8f);
    }

    private static void Stadium3(Lot lot)
    {
        Field(lot, 1.2f, 0.8f);
        // The sides are the turn, the distance from the middle and the length. Turns of 0 and 180
        // are the long sides, which get six rows and a roof on posts; the ends get four rows and
        // stay open. The remainder can be compared with zero exactly, as these whole numbers have
        // no rounding error in a float.
        foreach (var (side, reach, length) in ((float, float, float)[])[(0, 0.52f, 1.3f), (90, 0.68f, 1), (180, 0.52f, 1.3f), (270, 0.68f, 1)])
        {
            var stand = lot.Kit.Turned(side).At(z: reach);
            Bleachers(stand, length, side % 180 == 0 ? 6 : 4, 0.06f, side % 180 == 0 ? Paints.Red : Paints.White);
            if (side % 180 == 0)
            {
                stand.At(0, 0.56f, 0.2f).Tilted(-8).Closed(length, 0.02f, 0.3f, Paints.White);
                foreach (var x in (float[])[-0.6f, -0.2f, 0.2f, 0.6f])
                {
                    stand.At(x, 0, 0.35f).Box(0.022f, 0.6f, 0.022f, Paints.Metal);
                }
            }
        }

        Lights(lot, 0.86f, 0.86f, 1);
    }

    private static void Arena(Lot lot)
    {
        Field(lot, 1, 0.64f);
        const int Sides = 28;
        // Gives a corner of an oval ring, where width and depth are half its size. Callers pass
        // side + 1 up to 28, which falls on side 0 again and closes the ring.
        Vector3 On(int side, float width, float depth, float y)
        {
            // Between a circle and a rectangle.
            var angle = side * MathF.Tau / Sides;
            var (x, z) = (MathF.Sin(angle), MathF.Cos(angle));
            // Divides by the length measured with cubes instead of squares. At 45 degrees x is
            // 0.707 and round is 0.891, which gives 0.794: more than the 0.707 of a circle and
            // less than the 1 of a rectangle. Sine and cosine are not zero together, so round
            // can't be zero.
            var round = MathF.Pow(MathF.Pow(MathF.Abs(x), 3) + MathF.Pow(MathF.Abs(z), 3), 1 / 3f);
            return new Vector3(x / round * width, y, z / round * depth);
        }

        Paint[] rows = [Paints.Blue, Paints.White, Paints.Blue, Paints.Red, Paints.Blue, Paints.White];
        for (var i = 0; i < Sides; i++)
        {
            for (var row = 0; row < 6; row++)
            {
                // A row goes 0.055 outwards and 0.075 up, and its outer edge is the next one's
                // inner edge. Row 0 climbs from 0.04 to 0.115 and row 5 ends at 0.49. The colours
                // above must number as many as the rows.
                var (inner, outer, low, high) = (row * 0.055f, (row + 1) * 0.055f, 0.04f + (row * 0.075f), 0.04f + ((row + 1) * 0.075f));
                lot.Kit.Face(rows[row], On(i, 0.56f + inner, 0.4f + inner, low), On(i, 0.56f + outer, 0.4f + outer, high), On(i + 1, 0.56f + outer, 0.4f + outer, high), On(i + 1, 0.56f + inner, 0.4f + inner, low));
            }

            lot.Kit.Face(i % 4 == 0 ? Paints.Blue : Paints.White, On(i + 1, 0.94f, 0.84f, 0), On(i + 1, 0.94f, 0.84f, 0.52f), On(i, 0.94f, 0.84f, 0.52f), On(i, 0.94f, 0.84f, 0));
            // The glass lies 0.005 outside the wall, so the two don't share a plane.
            lot.Kit.Face(Paint.Glass, On(i + 1, 0.945f, 0.845f, 0.08f), On(i + 1, 0.945f, 0.845f, 0.22f), On(i, 0.945f, 0.845f, 0.22f), On(i, 0.945f, 0.845f, 0.08f));
            // The roof rises inwards from 0.56 to 0.7 and stops at 0.7 by 0.56, which leaves the
            // field open to the sky. Two close shades of white make its panels visible.
            lot.Kit.Face(Paints.White.Times(i % 2 == 0 ? 1 : 0.95f), On(i, 0.94f, 0.84f, 0.56f), On(i + 1, 0.94f, 0.84f, 0.56f), On(i + 1, 0.7f, 0.56f, 0.7f), On(i, 0.7f, 0.56f, 0.7f));
            // The band from 0.5 to 0.57 covers the gap between the wall's top at 0.52 and the
            // roof's edge at 0.56.
            lot.Kit.Face(Paints.Blue, On(i, 0.945f, 0.845f, 0.5f), On(i + 1, 0.945f, 0.845f, 0.5f), On(i + 1, 0.945f, 0.845f, 0.57f), On(i, 0.945f, 0.845f, 0.57f));
            lot.Kit.Face(Paints.Blue, On(i + 1, 0.945f, 0.845f, 0.5f), On(i + 1, 0.945f, 0.845f, 0.57f), On(i, 0.945f, 0.845f, 0.57f), On(i, 0.945f, 0.845f, 0.5f));
            // True for 7 of the 28 sides. A mast gets a cable from just below its top to the
            // roof's inner edge.
            if (i % 4 == 2)
            {
                var mast = On(i, 0.93f, 0.83f, 0);
                lot.Kit.Beam(mast, mast + new Vector3(0, 1.15f, 0), 0.03f, Paints.White);
                lot.Kit.Beam(mast + new Vector3(0, 1.12f, 0), On(i, 0.7f, 0.56f, 0.7f), 0.012f, Paints.White);
            }
        }
    }

    private static void TownSquare(Lot lot)
    {
        lot.Plaza();
        for (var i = 0; i < 8; i++)
        {
            // Raised by 0.003 so that the rays lie over the plaza and not in the same plane.
            lot.Kit.Turned(i * 45).At(0, 0.003f, -0.5f).Ground(0.2f, 0.6f, Paint.Rgb(i % 2 == 0 ? 0xE8DCC2u : 0xCFC3AAu));
        }

        lot.Kit.Cylinder(0.36f, 0.05f, Paints.Stone, 16);
        lot.At(0, 0, 0.05f).Fountain(0.28f);
        // The shaft starts at 0.08 and is 0.9 high, hence the spire at 0.98.
        lot.At(0, 0, 0.08f).Taper(0.13f, 0.13f, 0.9f, 0.08f, 0.08f, Paints.White);
        lot.At(0, 0, 0.98f).Spire(0.07f, 0.12f, Paints.Gold);
        for (var i = 0; i < 4; i++)
        {
            // One quarter of the square is described and turned four times. The index also serves
            // as seed, so the trees and flower beds differ.
            var corner = lot.Kit.Turned(i * 90);
            corner.At(-0.72f, 0, -0.72f).Flowers(0.3f, 0.3f, i);
            corner.At(-0.72f, 0.01f, -0.72f).Tree(0.5f, i);
            corner.At(-0.45f, 0, -0.84f).Lantern(0.28f);
            corner.At(0.45f, 0, -0.84f).Bench(0.2f);
            corner.At(0, 0, -0.74f).Parasol(i % 2 == 0 ? Paints.Red : Paints.Blue, size: 0.16f);
        }
    }

    private static void Castle(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.At(0, 0, 0.002f).Cylinder(0.94f, 0.004f, Paints.Water, 24);
        lot.At(0, 0, 0.002f).Cylinder(0.78f, 0.1f, Paints.Lawn, 20, 0.74f);
        var ward = lot.At(0, 0.04f, 0.1f);
        // A round builds one curtain wall and the turret at its left end; four quarter turns close
        // the ward. The walls are 0.92 long and 0.46 from the middle, so their ends meet inside
        // the turrets.
        for (var i = 0; i < 4; i++)
        {
            var side = ward.Turned(i * 90).At(z: -0.46f);
            side.Box(0.92f, 0.34f, 0.08f, Paints.Stone);
            for (var tooth = 0; tooth < 7; tooth++)
            {
                side.At((tooth - 3) * 0.12f, 0.34f).Box(0.06f, 0.06f, 0.08f, Paints.Stone);
            }

            var corner = ward.Turned(i * 90).At(-0.46f, 0, -0.46f);
            corner.Turret(0.14f, 0.62f, Paints.Stone, Paints.Blue, 0.34f, 10);
            // 0.96 is the turret's 0.62 of wall plus its 0.34 of roof, so the flag starts at the
            // tip.
            corner.At(y: 0.96f).Flag(0.16f, Paints.Red, 0.1f);
        }

        // The curtain wall is 0.08 thick around z = -0.46, so its outer face is at -0.5. The panel
        // adds 0.03, which is why the arch goes on a second wall at -0.53; at -0.5 it would be
        // buried.
        var gate = new Wall(ward.At(z: -0.5f), 0.3f, 0.4f);
        gate.Panel(0, 0, 0.3f, 0.46f, 0.03f, Paints.Stone);
        new Wall(ward.At(z: -0.53f), 0.3f, 0.4f).ArchWindow(0, 0, 0.17f, 0.27f, Paints.DarkWood, Paints.Rock);
        ward.At(0, -0.02f, -0.72f).Closed(0.2f, 0.03f, 0.4f, Paints.Wood);
        var keep = ward.At(0, 0, 0.08f).Box(0.44f, 0.8f, 0.4f, 0xE4DFD2);
        keep.Sides(s => s.Above(0.3f).ArchWindows(3, 2, 0.3f, 0.6f, Paint.LitGlass));
        keep.Hip(0.34f, Paints.Blue, 0.03f);
        ward.At(0.24f, 0, 0.26f).Turret(0.13f, 1.2f, 0xE4DFD2, Paints.Blue, 0.42f, 10);
        ward.At(-0.2f, 0, -0.12f).Turret(0.1f, 0.98f, 0xE4DFD2, Paints.Red, 0.34f, 8);
        ward.At(0.24f, 1.6f, 0.26f).Flag(0.2f, Paints.Gold, 0.14f);
        ward.At(0.3f, 0, -0.3f).Tree(0.24f, 3);
    }

    private static void Aquarium(Lot lot)
    {
        lot.Plaza(Paints.Sand);
        // The count of windows follows the side's width, one for every 0.2, and the cast drops the
        // fraction.
        lot.At(0, 0.1f).Box(1.7f, 0.3f, 1.4f, Paints.White, 0.06f).Sides(s => s.Part(0.06f, 0.24f, 0.88f, 0.5f).Windows((int)(s.Width / 0.2f), 1, Facades.Wide with { Glass = Paints.Water }));
        // Waves for a roof, and a whale that comes up through them.
        var roof = lot.At(0, 0.1f, 0.3f);
        for (var i = 0; i < 4; i++)
        {
            var shade = Paint.Rgb(i % 2 == 0 ? 0x3FA9CFu : 0x5FC3E0u);
            for (var step = 0; step < 12; step++)
            {
                // The height at a step's left edge, between 0.02 and 0.12, so the water stays
                // above the flat roof. A step's right edge uses s + 1, the left edge of its
                // neighbour, and so the strip has no cracks. The 0.9 per strip shifts the waves
                // against each other.
                float Wave(int s) => 0.07f + (0.05f * MathF.Sin((s * 1.05f) + (i * 0.9f)));
                var (x, z) = (-0.84f + (step * 0.14f), -0.68f + (i * 0.34f));
                roof.Face(shade, new(x, Wave(step), z), new(x, Wave(step), z + 0.34f), new(x + 0.14f, Wave(step + 1), z + 0.34f), new(x + 0.14f, Wave(step + 1), z));
                // The first strip lies at the front, where its open edge would show, so a face
                // goes down from the wave to the roof.
                if (i == 0)
                {
                    roof.Face(shade.Times(0.9f), new(x, 0, z), new(x, Wave(step), z), new(x + 0.14f, Wave(step + 1), z), new(x + 0.14f, 0, z));
                }
            }
        }

        var whale = roof.At(-0.1f, 0.06f, 0.06f);
        // Stretched after it is placed, so the scale changes the ball's shape and not its
        // position.
        whale.Scaled(1.5f, 0.9f, 0.9f).Ball(0.28f, 0x4A6FA0, fine: true);
        whale.At(-0.06f, -0.03f, 0).Scaled(1.35f, 0.7f, 0.92f).Ball(0.27f, 0xDCE8F0, fine: true);
        whale.Beam(new(0.3f, 0.28f, 0), new(0.58f, 0.5f, 0), 0.1f, 0x4A6FA0);
        whale.At(0.6f, 0.5f, -0.1f).Turned(30).Closed(0.1f, 0.04f, 0.26f, 0x4A6FA0);
        whale.At(0.6f, 0.5f, 0.1f).Turned(-30).Closed(0.1f, 0.04f, 0.26f, 0x4A6FA0);
        foreach (var z in (float[])[-0.235f, 0.235f])
        {
            whale.At(-0.24f, 0.27f, z).Ball(0.02f, Paints.Dark);
        }

        whale.At(-0.1f, 0.48f).Lathe(0xBFE8F5, 6, null, (0.02f, 0), (0.03f, 0.16f), (0.1f, 0.24f), (0.06f, 0.22f));
        lot.At(0, -0.66f).Box(0.5f, 0.4f, 0.14f, Paints.Blue).Front.Windows(3, 1, Facades.Wide with { Glass = Paint.LitGlass });
        foreach (var x in (float[])[-0.78f, 0.78f])
        {
            lot.At(x, -0.78f).Palm(0.5f);
        }

        lot.At(-0.45f, -0.82f).Pool(0.3f, 0.14f);
        lot.At(0.45f, -0.82f).Pool(0.3f, 0.14f);
    }

    // A round roof with a ball on it that is seen from all sides.
    private static void BasketballHall(Lot lot)
    {
        const int Steps = 10;
        const float Half = 0.38f;
        const float Wall = 0.26f;
        lot.Plaza(Paints.Sand);
        var hall = lot.At(0, 0.06f);
        hall.Box(Half * 2, Wall, 0.66f, 0xF4EAD8, 0.02f).Sides(s => s.Windows((int)(s.Width / 0.13f), 1, Facades.Wide));
        // The roof is drawn as ten strips between neighbouring points of the arch. It reaches z =
        // ±0.36, which is 0.03 past the gables at ±0.33.
        for (var i = 0; i < Steps; i++)
        {
            var (a, b) = (On(i), On(i + 1));
            hall.Face(i % 2 == 0 ? 0x7A5FA8u : 0x8D73BAu, a with { Z = -0.36f }, a with { Z = 0.36f }, b with { Z = 0.36f }, b with { Z = -0.36f });
            // The gables are fans of triangles from the middle of the wall's top. The two calls
            // take a and b in opposite order, so that one faces the front and the other the back.
            hall.Face(0xF4EAD8, new(0, Wall, -0.33f), a with { Z = -0.33f }, b with { Z = -0.33f });
            hall.Face(0xF4EAD8, new(0, Wall, 0.33f), b with { Z = 0.33f }, a with { Z = 0.33f });
        }

        hall.At(0, 0, -0.36f).Box(0.3f, 0.2f, 0.1f, Paints.Orange).Front.Door(Paints.DarkWood, 0, 0.16f, 0.15f);
        hall.At(0, Wall + 0.19f).Cylinder(0.1f, 0.04f, Paints.White, 16);
        hall.At(0, Wall + 0.21f).Ball(0.17f, Paints.Orange, fine: true);
        // Three hoops for the seams: one level and two upright, at right angles to each other.
        foreach (var (tilt, turn) in ((float, float)[])[(0, 0), (90, 0), (90, 90)])
        {
            // A ball rests on the point where it is drawn, so its middle is one radius up: 0.21 +
            // 0.17 = 0.38 above the wall. The step of -0.011 centres the 0.022 wide hoop there,
            // and its radius of 0.173 keeps it just outside the ball.
            hall.At(0, Wall + 0.38f).Turned(turn).Tilted(tilt).At(y: -0.011f).Lathe(Paints.Dark, 20, null, (0.173f, 0), (0.173f, 0.022f));
        }
        foreach (var x in (float[])[-0.4f, 0.4f])
        {
            lot.At(x, -0.38f).Tree(0.24f, x < 0 ? 1 : 2);
        }

        // Walks half an ellipse from x = -0.4 at step 0 to 0.4 at step 10, with its top 0.2 above
        // the wall at step 5. It can be static because Steps, Half and Wall are constants and
        // nothing is captured.
        static Vector3 On(int step)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * step / Steps);
            return new(-cos * (Half + 0.02f), Wall + (sin * 0.2f), 0);
        }
    }

    private static void Highrise(Lot lot)
    {
        var low = lot.Plaza().Kit.Box(0.84f, 0.28f, 0.84f, 0x3E4C63);
        low.Sides(s => s.ArchWindows(5, 1, 0.64f, 0.82f, Paint.LitGlass).Panel(0, 0.25f, s.Width, 0.035f, 0.016f, Paints.Gold));
        low.Parapet(0.03f, Paints.Gold, 0x3E4C63);
        var place = low.Top;
        for (var i = 0; i < 3; i++)
        {
            // The tiers are 0.6, 0.48 and 0.36 wide.
            var size = 0.6f - (i * 0.12f);
            var tier = place.Box(size, 0.86f, size, 0xF2E9D8, 0.04f);
            // The division is between integers, so the tiers get 4, 4 and 3 columns.
            tier.Sides(s => s.Part(0.12f, 0, 0.76f, 0.95f).Curtain(4 - (i / 2), 6, 0x37577A, Paints.Gold));
            tier.Top.Closed(size - 0.02f, 0.03f, size - 0.02f, Paints.Gold);
            // Steps over the gold slab, which is 0.03 thick; without it the next tier would start
            // inside the slab.
            place = tier.Top.At(y: 0.03f);
        }

        place.Cylinder(0.14f, 0.05f, 0xF2E9D8, 8);
        place.At(y: 0.05f).Lathe(Paints.Gold, 8, null, (0.1f, 0), (0.16f, 0.16f), (0.06f, 0.3f), (0, 0.62f));
        lot.At(0, -0.43f).Steps(0.2f, 0.03f, 0.05f, 2, Paints.Gold);
    }

    private static void DuckHouse(Lot lot)
    {
        lot.Lawn();
        Duck(lot.At(0, 0.04f), 0.62f, Paints.Yellow);
        lot.At(-0.34f, -0.3f).Pool(0.16f, 0.2f);
        // Scaled follows At, so the duckling shrinks but its place on the pool doesn't.
        lot.At(-0.34f, -0.3f, 0.014f).Scaled(0.16f).Duckling();
        lot.At(0.36f, 0.36f).Bush(0.07f, lot.Seed);
        lot.At(0.34f, -0.34f).Flowers(0.14f, 0.1f, lot.Seed);
    }

    private static void DuckVilla(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.At(0, 0, 0.002f).Cylinder(0.43f, 0.016f, Paints.White, 18, top: Paints.Water);
        Duck(lot.At(0, 0.02f, 0.01f), 0.86f, Paints.Yellow);
        // The hat is placed for a duck of size 0.86. Its head ends at about 0.92 and z = -0.15, so
        // the brim at 0.9 sinks in slightly. A different size needs new numbers for the three
        // parts of the hat.
        lot.At(0, -0.15f, 0.9f).Cylinder(0.16f, 0.02f, Paints.Dark, 12);
        lot.At(0, -0.15f, 0.92f).Cylinder(0.1f, 0.14f, Paints.Dark, 12);
        lot.At(0, -0.15f, 0.925f).Cylinder(0.103f, 0.035f, Paints.Red, 12);
        lot.At(0, -0.37f, 0.02f).Closed(0.12f, 0.02f, 0.18f, Paints.PaleWood);
        foreach (var (x, z) in ((float, float)[])[(-0.34f, -0.12f), (0.34f, -0.14f), (0.28f, -0.28f)])
        {
            lot.At(x, z, 0.016f).Scaled(0.17f).Duckling();
        }
    }

    private static void CrookedHouse(Lot lot)
    {
        lot.Lawn();
        Crooked(lot.At(0, 0.06f), 0.5f, 3);
        DeadTree(lot.At(-0.34f, -0.28f));
        lot.At(0, -0.43f).Fence(0.8f, Paints.Dark, 0.09f, 9);
    }

    private static void CrookedManor(Lot lot)
    {
        lot.Lawn();
        Crooked(lot.At(-0.08f, 0.06f), 0.56f, 5);
        Crooked(lot.At(0.27f, 0.16f), 0.3f, 3);
        // The big tower's five storeys of 0.23 reach about 1.15, so the mast starts inside the hat
        // and comes out of it.
        lot.At(-0.08f, 0.06f, 1.3f).Mast(0.3f, Paints.Dark);
        DeadTree(lot.At(0.34f, -0.3f));
        lot.At(0, -0.43f).Fence(0.8f, Paints.Dark, 0.09f, 9);
    }

    /// <summary>
    /// Lengths are multiples of size, apart from the 0.02 thickness of the door frame, so one shape
    /// serves both homes. The duck looks towards negative z, with the door in its breast.
    /// </summary>
    private static void Duck(MeshKit kit, float size, Paint paint)
    {
        kit.Scaled(1, 0.86f, 1.16f).Ball(size * 0.42f, paint, fine: true);
        kit.At(0, size * 0.52f, -size * 0.2f).Ball(size * 0.27f, paint, fine: true);
        kit.At(0, size * 0.72f, -size * 0.5f).Scaled(1, 0.45f, 1).Ball(size * 0.11f, Paints.Orange, fine: true);
        kit.At(0, size * 0.5f, size * 0.36f).Tilted(40).Taper(size * 0.2f, size * 0.16f, size * 0.26f, size * 0.06f, size * 0.03f, paint);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            kit.At(side * size * 0.16f, size * 0.82f, -size * 0.38f).Ball(size * 0.04f, Paints.Dark);
            kit.At(side * size * 0.4f, size * 0.22f, size * 0.05f).Scaled(0.3f, 0.8f, 1.3f).Ball(size * 0.2f, paint.Times(0.92f), fine: true);
            // Multiplying by side mirrors both the position and the turn, so the two windows look
            // outwards to the left and right.
            var window = new Wall(kit.At(side * size * 0.22f, size * 0.3f, -size * 0.4f).Turned(side * -28), 1, 1);
            window.Disc(0, 0, size * 0.08f, Paints.White, 2).Disc(0, 0, size * 0.06f, Paint.LitGlass, 3);
        }

        new Wall(kit.At(z: -size * 0.44f), 1, 1).Panel(0, 0, size * 0.17f, size * 0.26f, 0.02f, Paints.White);
        // Set 0.02 further out than the frame's wall, which is the frame's thickness, so the door
        // lies on the frame and not within it.
        new Wall(kit.At(z: (-size * 0.44f) - 0.02f), 1, 1).Door(Paints.Red, 0, size * 0.12f, size * 0.21f);
    }

    /// <summary>
    /// Drawn about one unit long; callers scale the kit down to the size they need.
    /// </summary>
    private static void Duckling(this MeshKit kit)
    {
        kit.Scaled(1, 0.8f, 1.2f).Ball(0.26f, Paints.Yellow);
        kit.At(0, 0.3f, -0.16f).Ball(0.17f, Paints.Yellow);
        kit.At(0, 0.42f, -0.36f).Box(0.12f, 0.07f, 0.12f, Paints.Orange);
    }

    // Storeys that lean this way and that, under a hat.
    private static void Crooked(MeshKit kit, float width, int storeys)
    {
        Paint wall = 0x6E6484, trim = 0x3D3650;
        var place = kit;
        for (var i = 0; i < storeys; i++)
        {
            // Storeys lose 9 percent of the full width per step, but odd ones are a tenth wider
            // and jut out. A width of 0.5 gives 0.5, about 0.5 and 0.41. The factor stays above
            // zero for up to 12 storeys.
            var size = width * (1 - (i * 0.09f)) * (i % 2 == 0 ? 1 : 1.1f);
            var block = place.Tilted(0, i * 6, i % 2 == 0 ? 3 : -4).Box(size, 0.23f, size * 0.9f, i % 2 == 0 ? wall : wall.Times(1.15f));
            // The number of windows depends on the tower's width and not on the storey's, so it is
            // the same from bottom to top.
            block.Sides(s => s.Windows(width > 0.4f ? 2 : 1, 1, new WindowStyle { Glass = Paint.Rgb(0xC8F27A).Glowing(0.5f), Frame = trim, HasSill = false, Height = 0.5f, Width = 0.34f }));
            block.Ledge(0.21f, 0.025f, 0.02f, trim);
            if (i == 0)
            {
                block.Front.Patch(0, 0, 0.13f, 0.19f, trim, 3).Patch(0, 0, 0.1f, 0.17f, 0x9A4F6C, 4);
            }

            // The next storey starts on the top of this one and not at a fixed height, so the
            // tower stays joined as it leans.
            place = block.Top;
        }

        place.Lathe(trim, 6, null, (width * 0.5f, 0), (width * 0.22f, width * 0.4f), (width * 0.1f, width * 0.8f));
        // The tip starts at 0.78 of the width, a little below the cone's end at 0.8 and with the
        // same radius, so the bend shows no gap.
        place.At(0.02f, width * 0.78f).Tilted(0, 0, -24).Lathe(trim, 6, null, (width * 0.1f, 0), (0, width * 0.36f));
    }

    /// <summary>
    /// Branches start at 0.18, inside the trunk that ends at 0.2, and twigs start at points along
    /// the branches. Move a branch and its twig has to follow.
    /// </summary>
    private static void DeadTree(MeshKit kit)
    {
        Paint bark = 0x5A4A48;
        kit.Beam(default, new(0.01f, 0.2f, 0), 0.035f, bark);
        kit.Beam(new(0.01f, 0.18f, 0), new(0.09f, 0.34f, 0.02f), 0.022f, bark);
        kit.Beam(new(0.01f, 0.18f, 0), new(-0.08f, 0.3f, -0.03f), 0.02f, bark);
        kit.Beam(new(-0.05f, 0.26f, -0.02f), new(-0.05f, 0.38f, 0), 0.012f, bark);
        kit.Beam(new(0.06f, 0.28f, 0.01f), new(0.12f, 0.28f, -0.04f), 0.012f, bark);
    }

    /// <summary>
    /// Lays the lawn as well, so the stadiums don't. The width runs along x with the goals at its
    /// ends. Lawn, stripes and lines lie 0.003 above one another, so that none share a plane.
    /// </summary>
    private static void Field(Lot lot, float width, float depth)
    {
        lot.Lawn(pathLength: 0);
        var field = lot.At(0, 0, 0.003f);
        for (var i = 0; i < 8; i++)
        {
            // Centres stripe i in its eighth: with a width of 1.5 the first lies at 0.094 - 0.75 =
            // -0.656.
            field.At(((i + 0.5f) / 8 * width) - (width / 2)).Ground(width / 8, depth, Paint.Rgb(i % 2 == 0 ? 0x74B843u : 0x83C650u));
        }

        var lines = field.At(y: 0.003f);
        const float Line = 0.012f;
        // The value serves as a share of both depth and width. Lines at ±0.48 with a length of
        // 0.96 meet at the corners.
        foreach (var z in (float[])[-0.48f, 0.48f])
        {
            lines.At(z: z * depth).Ground(width * 0.96f, Line, Paints.White);
            lines.At(z * width).Ground(Line, depth * 0.96f, Paints.White);
            lines.At(z * width * 0.82f).Ground(Line, depth * 0.5f, Paints.White);
            // A quarter turn makes the goal's own x run along the depth, so the posts at ±0.09
            // stand on the end line.
            var goal = field.At(z * width).Turned(z < 0 ? -90 : 90);
            goal.At(-0.09f).Box(0.01f, 0.08f, 0.01f, Paints.White);
            goal.At(0.09f).Box(0.01f, 0.08f, 0.01f, Paints.White);
            goal.At(0, 0.08f).Box(0.19f, 0.01f, 0.01f, Paints.White);
        }

        lines.Ground(Line, depth * 0.96f, Paints.White);
        lines.Cylinder(0.12f, 0.002f, Paints.White, 16, top: Paints.White);
        // The green disc is higher than the white one and 0.012 smaller, so a ring as wide as the
        // other lines is left to see.
        lines.Cylinder(0.108f, 0.004f, 0x7CC04A, 16);
        field.At(0.05f, 0.002f, 0.03f).Ball(0.016f, Paints.White, fine: true);
    }

    // Rows of seats that climb away from the field.
    private static void Bleachers(MeshKit kit, float length, int rows, float rise, Paint seats)
    {
        for (var i = 0; i < rows; i++)
        {
            var place = kit.At(z: i * 0.055f);
            // A row is a block from the ground up to (i + 1) × rise, so six rows of 0.06 end at
            // 0.36. Blocks are 0.056 deep but 0.055 apart, which closes the joints.
            place.Box(length, (i + 1) * rise, 0.056f, Paints.Concrete);
            place.At(0, (i + 1) * rise, 0.008f).Box(length * 0.97f, 0.016f, 0.03f, i % 3 == 2 ? Paints.White : seats);
        }
    }

    private static void Lights(Lot lot, float x, float z, float height)
    {
        foreach (var (sideX, sideZ) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            var mast = lot.At(sideX * x, sideZ * z);
            mast.Cylinder(0.02f, height, Paints.White, 6, 0.014f);
            // Corners where both signs agree share one diagonal, the other two share the second.
            // The turn of 45 or -45 degrees sets the flat side of the panel towards the middle of
            // the field.
            mast.At(y: height).Turned(sideX * sideZ > 0 ? 45 : -45).Closed(0.2f, 0.13f, 0.03f, Paints.Lamp);
        }
    }
}
