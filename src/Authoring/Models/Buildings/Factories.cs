/*
 * Draws ten factory buildings out of boxes, wall panels, chimneys and toothed roofs. Family lists
 * the builders; each receives a Lot, lays its yard once, directly or through Hall, and then adds
 * parts to it, keeping nothing between calls. A box hands back a Block whose Top and walls carry
 * the next parts, so a body has to exist before its roof and doors. Fronts face negative z. Mind
 * the coordinates: At on a Lot takes x, z and then height, while At on a MeshKit takes x, height,
 * z.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Brick halls under saw teeth, and chimneys that count the levels.</summary>
internal static class Factories
{
    /// <summary>
    /// LastLooks = 2 goes with GrandWorks, the last builder listed and the only one here that tests
    /// lot.Look; a builder put after it would have to handle the looks itself.
    /// </summary>
    public static BuildingFamily Family { get; } = new(
        "Factory", ZoneType.FACTORY, Workshop, Carpentry, ToyFactory, WeavingMill, PaintWorks, Foundry, ClockWorks, CarWorks, PowerWorks, GrandWorks) { LastLooks = 2 };

    private static void Workshop(Lot lot)
    {
        var hall = lot.Yard().At(0.04f, 0.1f).Box(0.58f, 0.26f, 0.46f, Tone.Wall);
        hall.Front.Panel(-0.1f, 0, 0.2f, 0.19f, 0.01f, Tone.Accent).Window(0.15f, 0.08f, 0.14f, 0.1f);
        // The boards need a wall of their own, as large as the door panel and moved out by the
        // panel's thickness of 0.01; on the hall's front they would be buried behind the panel.
        new Wall(hall.Front.Kit.At(-0.1f, 0, -0.01f), 0.2f, 0.19f).Boards(5, Tone.Accent.Times(0.8f));
        hall.Sides(s => s.Ledges());
        hall.Left.Windows(2);
        hall.Right.Windows(2);
        hall.Top.Shed(0.58f, 0.46f, 0.12f, Tone.Roof, Tone.Wall);
        // The chimney stands inside the hall's outline and its height counts from the ground, so
        // the lower 0.26 of its 0.58 is hidden by the walls.
        lot.At(0.3f, 0.26f).Stack(0.58f, Tone.Wall.Times(0.9f));
        lot.At(0.26f, -0.3f).Crates(lot.Seed);
        lot.At(-0.34f, -0.28f).Cylinder(0.035f, 0.08f, Paints.Blue, 8);
        lot.At(-0.26f, -0.32f).Cylinder(0.035f, 0.08f, Paints.Red, 8);
    }

    private static void Carpentry(Lot lot)
    {
        var hall = Hall(lot, 0.7f, 0.5f, 0.26f, 2);
        hall.Front.Panel(-0.16f, 0, 0.2f, 0.19f, 0.01f, Tone.Accent);
        lot.At(0.3f, 0.28f).Stack(0.66f, Tone.Wall.Times(0.9f));
        for (var i = 0; i < 6; i++)
        {
            var (row, column) = (i / 3, i % 3);
            // Logs in two rows of three. Log 4 is row 1, column 1, so it lies at z -0.285 and
            // height 0.058. The first row is lifted by its radius to rest on the ground; the
            // second shifts by 0.02, about half a log, and rises only 0.036, less than the 0.044
            // thickness, to nestle in the gaps.
            lot.At(0.2f, -0.35f + (column * 0.045f) + (row * 0.02f), 0.022f + (row * 0.036f)).Turned(90).Wheel(0.022f, 0.24f, Paints.Wood, 6);
        }

        lot.At(-0.3f, -0.32f).Crates(lot.Seed);
    }

    private static void ToyFactory(Lot lot)
    {
        var hall = Hall(lot, 0.74f, 0.52f, 0.34f, 3);
        hall.Front.Panel(0.18f, 0, 0.2f, 0.2f, 0.01f, Tone.Accent);
        hall.Front.Panel(-0.1f, 0.26f, 0.34f, 0.08f, 0.02f, Tone.SecondAccent);
        lot.At(-0.28f, 0.26f).Stack(0.74f, Tone.Wall.Times(0.9f));
        lot.At(0.3f, 0.27f).Stack(0.64f, Tone.Wall.Times(0.9f));
        foreach (var (x, z, paint) in ((float, float, Paint)[])[(-0.34f, -0.32f, Paints.Red), (-0.25f, -0.34f, Paints.Yellow), (-0.3f, -0.25f, Paints.Blue)])
        {
            // Each block's angle comes from its own x, so the three lie askew by different
            // amounts: -0.34 gives -30.6 degrees, -0.25 gives -22.5.
            lot.At(x, z).Turned(x * 90).Box(0.06f, 0.06f, 0.06f, paint);
        }

        lot.At(0.2f, -0.33f).Lorry(Tone.Accent, Paints.White, 0.8f);
    }

    private static void WeavingMill(Lot lot)
    {
        // Storeys takes width, depth and then the number of floors, where Box takes width, height,
        // depth. The roof below must repeat the same width and depth.
        var hall = lot.Yard().At(0.04f, 0.06f).Storeys(0.74f, 0.54f, 3, Tone.Wall, 6, Facades.Plain with { Width = 0.6f, Height = 0.64f }, 0.18f);
        hall.Belts(3, Tone.Trim, 0.008f, 0.014f);
        hall.Top.Sawtooth(0.74f, 0.54f, 3, 0.11f, Tone.Roof, Tone.Wall);
        var tower = lot.At(-0.28f, -0.2f).Box(0.2f, 0.84f, 0.2f, Tone.SecondWall);
        tower.Sides(s => s.ArchWindows(1, 3, 0.4f, 0.6f));
        tower.Front.Door(Tone.Accent);
        tower.Hip(0.14f, Tone.Roof, 0.03f);
        lot.At(0.32f, 0.28f).Stack(1, Tone.Wall.Times(0.9f), 0.05f);
        lot.At(0.2f, -0.33f).Lorry(Tone.Accent, Tone.SecondAccent, 0.8f);
    }

    private static void PaintWorks(Lot lot)
    {
        // Shifting the hall by 0.16 puts its left wall at x -0.09, which leaves room for the
        // silos, whose edges reach -0.165.
        var hall = Hall(lot, 0.5f, 0.58f, 0.44f, 3, 0.16f);
        hall.Front.Panel(0, 0, 0.22f, 0.2f, 0.01f, Tone.Accent);
        foreach (var (x, z, height, paint) in ((float, float, float, Paint)[])[(-0.27f, 0.22f, 0.62f, Paints.Red), (-0.27f, 0, 0.54f, Paints.Yellow), (-0.27f, -0.22f, 0.46f, Paints.Blue)])
        {
            lot.At(x, z).Silo(0.105f, height, paint, Paints.White);
        }

        // Both ends of the pipe are sunk in other bodies so that no open end shows: it starts on
        // the axis of the red silo, just under its top, and drops to 0.42 inside the hall, which
        // is 0.44 high.
        lot.Kit.Pipe(0.022f, Paints.Metal, new(-0.27f, 0.6f, 0.22f), new(-0.1f, 0.6f, 0.22f), new(0.02f, 0.6f, 0.22f), new(0.02f, 0.42f, 0.22f));
        lot.Kit.Pipe(0.022f, Paints.Metal, new(-0.27f, 0.3f, -0.12f), new(-0.07f, 0.3f, -0.12f));
        lot.At(0.34f, 0.3f).Stack(0.9f, Tone.Wall.Times(0.9f));
        lot.At(0.14f, -0.36f).Lorry(Tone.Accent, Paints.White, 0.8f);
    }

    private static void Foundry(Lot lot)
    {
        var hall = lot.Yard().At(0.02f, 0.04f).Box(0.78f, 0.5f, 0.62f, Tone.Wall);
        hall.Sides(s => s.Ledges().ArchWindows(5, 1, 0.56f, 0.7f, Paint.Rgb(0xFFB45E).Glowing(0.5f)));
        hall.Gable(0.18f, Tone.Roof, 0.025f);
        hall.Top.At(y: 0.15f).Box(0.6f, 0.1f, 0.16f, Tone.SecondWall).Gable(0.07f, Tone.Roof, 0.02f);
        foreach (var x in (float[])[-0.3f, 0, 0.3f])
        {
            // Chimneys grow from left to right: x -0.3 gives 0.95, 0 gives 1.04 and 0.3 gives
            // 1.13.
            lot.At(x, 0.3f).Stack(1.04f + (x * 0.3f), Tone.Wall.Times(0.88f), 0.05f);
        }

        lot.At(0, -0.3f).Box(0.26f, 0.24f, 0.08f, Tone.Accent).Front.Patch(0, 0, 0.18f, 0.18f, Paint.Rgb(0xFFB45E).Glowing(0.6f));
        lot.At(-0.3f, -0.36f).Tank(0.18f, 0.04f, Tone.SecondAccent);
        lot.At(0.3f, -0.36f).Crates(lot.Seed);
    }

    private static void ClockWorks(Lot lot)
    {
        var hall = lot.Yard().At(0, 0.06f).Storeys(0.8f, 0.62f, 4, Tone.Wall, 7, Facades.Plain with { Width = 0.6f, Height = 0.66f }, 0.17f);
        hall.Belts(4, Tone.Trim, 0.008f, 0.014f);
        hall.Top.Sawtooth(0.8f, 0.62f, 4, 0.1f, Tone.Roof, Tone.Wall);
        var tower = lot.At(0, -0.2f).Box(0.26f, 1.2f, 0.24f, Tone.SecondWall);
        tower.Sides(s => s.Clock(0, 1.02f, 0.095f));
        tower.Front.Door(Tone.Accent, 0, 0.13f, 0.2f).ArchWindows(1, 1, 0.4f, 0.3f);
        // The two ledges frame the clock: its face runs from 0.925 to 1.115, between the lower
        // ledge, which ends at 0.885, and the upper one at 1.18. Move the clock and the ledges
        // together.
        tower.Ledge(0.86f, 0.025f, 0.018f, Tone.Trim).Ledge(1.18f, 0.03f, 0.025f, Tone.Trim);
        tower.Hip(0.2f, Tone.Roof, 0.02f);
        // A cog on either side of the tower.
        foreach (var x in (float[])[-0.26f, 0.26f])
        {
            Cog(hall.Front.Kit.At(x, 0.42f, -0.025f), 0.12f, Paints.Gold);
        }

        lot.At(-0.34f, 0.33f).Stack(1.2f, Tone.Wall.Times(0.88f), 0.05f);
        lot.At(0.34f, 0.33f).Stack(1.2f, Tone.Wall.Times(0.88f), 0.05f);
    }

    private static void CarWorks(Lot lot)
    {
        var hall = lot.Yard().At(0, 0.1f).Box(0.86f, 0.6f, 0.66f, Tone.Wall);
        hall.Sides(s => s.Ledges().Part(0.04f, 0.4f, 0.92f, 0.5f).Curtain(6, 2));
        hall.Top.Sawtooth(0.86f, 0.66f, 5, 0.12f, Tone.Roof, Tone.Wall);
        for (var i = 0; i < 3; i++)
        {
            hall.Front.Panel((i - 1) * 0.27f, 0, 0.2f, 0.2f, 0.012f, i == 1 ? Tone.Accent : Tone.SecondAccent);
            lot.At((i - 1) * 0.27f, -0.34f, 0.002f).ParkedCar(((Paint[])[Paints.Red, Paints.Yellow, Paints.Blue])[i]);
        }

        // The plinth starts at 0.72, the hall's 0.6 plus the 0.12 of its teeth, and ends at 0.77,
        // where the big car stands. These heights are written out, so a change to the hall must be
        // carried through both lines.
        lot.At(0, -0.02f, 0.72f).Closed(0.3f, 0.05f, 0.3f, Tone.Trim);
        lot.At(0, -0.02f, 0.77f).ParkedCar(Tone.Accent, 1.7f);
        lot.At(-0.37f, 0.35f).Stack(1.2f, Tone.Wall.Times(0.88f), 0.05f);
        lot.At(0.37f, 0.35f).Stack(1.2f, Tone.Wall.Times(0.88f), 0.05f);
        lot.At(0.23f, 0.38f).Stack(1.05f, Tone.Wall.Times(0.88f), 0.045f);
    }

    private static void PowerWorks(Lot lot)
    {
        lot.Yard();
        lot.At(-0.24f, 0.2f).CoolingTower(0.21f, 0.92f, Tone.Accent);
        lot.At(0.21f, 0.22f).CoolingTower(0.19f, 0.8f, Tone.SecondAccent);
        var hall = lot.At(0.02f, -0.18f).Box(0.74f, 0.5f, 0.32f, Tone.Wall);
        // The same lambda serves long and short sides: the 0.74 front gets seven windows, the 0.32
        // ends get three.
        hall.Sides(s => s.Ledges().ArchWindows(s.Width > 0.5f ? 7 : 3, 1, 0.5f, 0.76f, Paint.LitGlass));
        hall.Parapet(0.04f, Tone.Trim, Tone.Roof);
        hall.Top.Skylight(0.5f, 0.12f, 0.06f);
        foreach (var x in (float[])[-0.36f, 0.38f])
        {
            lot.At(x, -0.06f).Stack(1.36f, Tone.Wall.Times(0.88f), 0.05f, Paints.Red);
        }

        lot.Kit.Pipe(0.03f, Paints.Metal, new(0.02f, 0.3f, 0), new(0.02f, 0.3f, 0.12f), new(0.1f, 0.3f, 0.16f));
        lot.At(0, -0.4f).Fence(0.84f, Paints.Metal, 0.07f, 9);
    }

    private static void GrandWorks(Lot lot)
    {
        var low = lot.Yard().Kit.Box(0.86f, 0.46f, 0.84f, Tone.Wall);
        low.Sides(s => s.Ledges().ArchWindows(6, 1, 0.62f, 0.76f, Paint.LitGlass).Panel(0, 0.43f, s.Width, 0.04f, 0.015f, Paints.Gold));
        if (lot.Look == 1)
        {
            // Towers that cool, each with a golden brim.
            low.Parapet(0.04f, Paints.Gold, Tone.Roof);
            foreach (var (x, z, height) in ((float, float, float)[])[(-0.2f, 0.2f, 1.3f), (0.2f, 0.16f, 1.1f), (0, -0.2f, 0.9f)])
            {
                var cooler = low.Top.At(x, 0, z);
                // The waist and rim follow the height while the radii stay fixed. For 1.3 the
                // radius goes from 0.2 at the foot to 0.14 at 0.78, 0.135 at 1.04 and 0.16 at the
                // rim; the gold ring on top is 0.01 wider, to stand out.
                cooler.Lathe(Tone.SecondWall, 14, null, (0.2f, 0), (0.14f, height * 0.6f), (0.135f, height * 0.8f), (0.16f, height));
                cooler.At(y: height).Cylinder(0.17f, 0.05f, Paints.Gold, 14, top: Paints.Dark);
            }

            return;
        }

        low.Top.Sawtooth(0.86f, 0.84f, 6, 0.1f, Tone.Roof, Tone.Wall);
        var tower = low.Top.Storeys(0.4f, 0.4f, 6, Tone.SecondWall, 3, Facades.Plain with { Height = 0.7f }, 0.16f);
        tower.Belts(2, Tone.Trim);
        tower.Sides(s => Cog(s.Kit.At(0, 0.8f, -0.03f), 0.12f, Paints.Gold));
        tower.Ledge(0.95f, 0.035f, 0.03f, Paints.Gold);
        tower.Hip(0.3f, Tone.Roof, 0.03f);
        // The roof rises 0.3, so a pole that starts at 0.27 is rooted in the tip and leaves no
        // gap.
        tower.Top.At(y: 0.27f).Flag(0.32f, Tone.Accent, 0.16f);
        foreach (var (x, z) in ((float, float)[])[(-0.33f, -0.33f), (0.33f, -0.33f), (0.33f, 0.33f), (-0.33f, 0.33f)])
        {
            low.Top.At(x, 0, z).Stack(1.18f, Tone.Wall.Times(0.88f), 0.062f, Paints.Gold);
        }
    }

    /// <summary>
    /// Lays the yard as well as the hall, so callers must not call Yard again. The box is returned,
    /// not the roof, to let them hang doors on its front; x slides the hall aside.
    /// </summary>
    private static Block Hall(Lot lot, float width, float depth, float height, int teeth, float x = 0)
    {
        var hall = lot.Yard().At(x, 0.08f).Box(width, height, depth, Tone.Wall);
        // One window for each full 0.14 of wall, as the cast drops the rest: a 0.74 front gets 5
        // and a 0.52 side gets 3. Halls higher than 0.4 get a second row.
        hall.Sides(s => s.Ledges().Windows((int)(s.Width / 0.14f), height > 0.4f ? 2 : 1, Facades.Plain with { Width = 0.6f }));
        hall.Top.Sawtooth(width, depth, teeth, 0.12f, Tone.Roof, Tone.Wall);
        return hall;
    }

    /// <summary>A stone foot and a pale edge below the roof.</summary>
    private static Wall Ledges(this Wall wall) =>
        wall.Panel(0, 0, wall.Width + 0.02f, 0.03f, 0.01f, Tone.Base).Panel(0, wall.Height - 0.025f, wall.Width + 0.02f, 0.025f, 0.01f, Tone.Trim);

    private static void Cog(MeshKit kit, float radius, Paint paint)
    {
        kit.Wheel(radius * 0.78f, 0.03f, paint);
        for (var i = 0; i < 8; i++)
        {
            // Tilting comes before moving, so each tooth travels out along its own direction;
            // eight steps of 45 degrees close the circle. With radius 0.12 a tooth runs from 0.084
            // to 0.12, and its root hides in the wheel, which reaches 0.0936.
            kit.Tilted(0, 0, i * 45).At(y: radius * 0.7f).Closed(radius * 0.3f, radius * 0.3f, 0.03f, paint);
        }

        new Wall(kit.At(z: -0.016f), 1, 1).Disc(0, 0, radius * 0.34f, Tone.Wall.Times(0.7f));
    }
}
