/*
 * Builds eight music venues, from an open stage to an arena, by adding shapes to a Lot. Family
 * lists the builders; each takes a Lot, returns nothing and does not need another to have run.
 * RecordShop, GuitarShop and PianoBar first call Shop, which lays the plaza, walls and street
 * furniture and hands back the wall block for them to decorate. ConcertHall draws its roof with
 * Sail, which computes its own faces. The two neon paints are shared and set once. Lot.At takes x,
 * z, height, while At on a kit takes x, height, z.
 */
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>From a stage on the pavement to the arena: loudspeakers, records and neon.</summary>
internal static class MusicShops
{
    private static readonly Paint Neon = Paint.Rgb(0xFF6FB5).Glowing(0.6f);
    private static readonly Paint BlueNeon = Paint.Rgb(0x6FD8FF).Glowing(0.6f);

    public static BuildingFamily Family { get; } = new(
        "ShopMusic", ZoneType.SHOP, StreetStage, RecordShop, GuitarShop, PianoBar, Cinema, Club, ConcertHall, Arena)
    {
        SubType = 2,
        LastLooks = 2,
    };

    private static void StreetStage(Lot lot)
    {
        var stage = lot.Plaza().At(0, 0.1f);
        stage.Box(0.56f, 0.07f, 0.4f, Paints.Wood);
        stage.At(0, 0.07f, 0.18f).Box(0.54f, 0.36f, 0.03f, Tone.Accent);
        foreach (var x in (float[])[-0.26f, 0.26f])
        {
            stage.At(x, 0.07f, -0.17f).Box(0.02f, 0.34f, 0.02f, Paints.White);
        }

        // This wall plane, just behind the backdrop, is where the awning hangs. The cloth starts
        // 0.42 above the boards, reaches forward to z -0.23 and drops 0.07, so it passes over the
        // posts at z -0.17, which are 0.34 high.
        new Wall(stage.At(0, 0.07f, 0.19f), 0.58f, 0.4f).Awning(0.42f, Tone.Accent, awningWidth: 0.6f, reach: 0.42f, drop: 0.07f);
        stage.At(-0.2f, 0.07f, 0.04f).Speaker(0.17f);
        stage.At(0.2f, 0.07f, 0.04f).Speaker(0.17f);
        stage.At(0, 0.07f, 0.02f).Cylinder(0.05f, 0.06f, Tone.SecondAccent, 8);
        stage.At(0, 0.07f, -0.12f).Mast(0.1f, Paints.DarkMetal);
        lot.At(-0.16f, -0.3f).Bench();
        lot.At(0.16f, -0.3f).Bench();
        lot.At(0.38f, 0.36f).Tree(0.3f, lot.Seed);
    }

    private static void RecordShop(Lot lot)
    {
        var walls = Shop(lot, 0.36f);
        walls.Top.At(-0.06f, 0.01f, 0.02f).Vinyl(0.44f, Tone.Accent);
        walls.Top.At(0.25f, 0, 0.1f).AirUnit(0.11f);
    }

    private static void GuitarShop(Lot lot)
    {
        var walls = Shop(lot, 0.5f);
        // The windows start at 0.27 because the canopy that Shop adds to the front ends at 0.26.
        walls.Sides(s => s.Above(0.27f).Windows(3, 1, Facades.Cottage));
        walls.Top.At(-0.02f, 0.03f).Guitar(0.6f, Tone.Accent);
    }

    private static void PianoBar(Lot lot)
    {
        var walls = Shop(lot, 0.62f);
        walls.Sides(s => s.Above(0.44f).Windows(4, 1, Facades.Wide with { Glass = Paint.LitGlass }));
        walls.Sides(s =>
        {
            s.Panel(0, 0.28f, s.Width, 0.13f, 0.03f, Paints.White);
            // The key plane lies 0.03 out, the same as the panel's depth, so the patches land on
            // its face and not inside it.
            var keys = new Wall(s.Kit.At(0, 0.28f, -0.03f), s.Width, 0.13f);
            for (var i = 0; i < 9; i++)
            {
                // Marks 2 and 6 are thin lines over the full height, where two white keys meet
                // with no black one between. The others are black keys, filling 0.045 to the top
                // at 0.13. This gives the groups of two, three and two; i - 4 centres them.
                keys.Patch((i - 4) * s.Width / 9.5f, i % 7 is 2 or 6 ? 0 : 0.045f, i % 7 is 2 or 6 ? 0.006f : 0.035f, i % 7 is 2 or 6 ? 0.13f : 0.085f, Paints.Dark);
            }
        });
        walls.Top.At(0, 0.02f).Notes(0.42f, Tone.Accent);
    }

    private static void Cinema(Lot lot)
    {
        lot.Plaza();
        var hall = lot.At(0, 0.12f).Box(0.78f, 0.62f, 0.58f, Tone.Wall);
        hall.Left.Part(0.08f, 0.1f, 0.84f, 0.8f).Windows(4, 2, Facades.Plain);
        hall.Right.Part(0.08f, 0.1f, 0.84f, 0.8f).Windows(4, 2, Facades.Plain);
        hall.Back.Panel(0, 0.14f, 0.6f, 0.36f, 0.015f, Tone.SecondWall);
        hall.Parapet(0.04f, Tone.Trim, Tone.Roof);
        hall.Top.At(0.2f, 0, 0.12f).AirUnit(0.14f);
        var front = lot.At(0, -0.2f).Box(0.5f, 0.88f, 0.08f, Tone.Accent);
        front.Front.Below(0.2f).Windows(4, 1, Facades.Shop with { Glass = Paint.LitGlass });
        front.Ledge(0.86f, 0.03f, 0.015f, Paints.Gold);
        foreach (var x in (float[])[-0.2f, -0.12f, 0.12f, 0.2f])
        {
            front.Front.Panel(x, 0.36f, 0.025f, 0.5f, 0.02f, Paints.Gold);
        }

        front.Front.Disc(0, 0.62f, 0.085f, Paints.Lamp).Disc(0, 0.62f, 0.055f, Tone.Accent, 2);
        lot.At(0, -0.28f, 0.21f).Closed(0.66f, 0.1f, 0.16f, Paints.White);
        // This band is 0.01 wider and deeper than the white slab but runs only from 0.225 to
        // 0.295, leaving a white rim of 0.015 above and below.
        lot.At(0, -0.28f, 0.225f).Closed(0.67f, 0.07f, 0.17f, Tone.SecondAccent);
        for (var i = 0; i < 9; i++)
        {
            lot.At((i - 4) * 0.075f, -0.365f, 0.312f).Ball(0.012f, Paints.Lamp);
        }

        lot.At(-0.38f, -0.38f).Planter();
        lot.At(0.38f, -0.38f).Planter();
    }

    private static void Club(Lot lot)
    {
        lot.Plaza(Paints.DarkPavement);
        var cube = lot.At(0, 0.06f).Box(0.74f, 0.78f, 0.66f, 0x3B3454, 0.03f);
        for (var i = 0; i < 4; i++)
        {
            cube.Ledge(0.22f + (i * 0.15f), 0.03f, 0.008f, i % 2 == 0 ? Neon : BlueNeon);
        }

        cube.Front.Panel(0, 0, 0.26f, 0.2f, 0.05f, 0x241F38);
        // The porch is 0.05 deep, so the neon door is set on a plane moved out by the same amount;
        // on the cube's own front it would be buried.
        new Wall(cube.Front.Kit.At(z: -0.05f), 0.26f, 0.2f).Patch(0, 0, 0.16f, 0.16f, Neon);
        var band = cube.Top.At(y: 0.02f);
        foreach (var x in (float[])[-0.23f, 0.23f])
        {
            band.At(x, 0.15f).Turned(90).Wheel(0.16f, 0.1f, Tone.Accent);
            band.At(x * 0.74f, 0.15f).Turned(90).Wheel(0.12f, 0.06f, Paints.Dark);
        }

        for (var i = 0; i < 8; i++)
        {
            var (from, to) = (i * MathF.PI / 8, (i + 1) * MathF.PI / 8);
            // Eight beams form the headphones' band as a half ellipse, from (0.25, 0.28) over (0,
            // 0.48) to (-0.25, 0.28). Each beam ends where the next begins, so the band has no
            // breaks.
            band.Beam(new(MathF.Cos(from) * 0.25f, 0.28f + (MathF.Sin(from) * 0.2f), 0), new(MathF.Cos(to) * 0.25f, 0.28f + (MathF.Sin(to) * 0.2f), 0), 0.045f, Paints.White);
        }

        lot.At(-0.28f, -0.37f).Speaker(0.16f);
        lot.At(0.28f, -0.37f).Speaker(0.16f);
    }

    private static void ConcertHall(Lot lot)
    {
        lot.Plaza();
        lot.At(0, 0.02f).Box(0.86f, 0.14f, 0.8f, Tone.Base, 0.02f);
        var place = lot.At(0, 0.04f, 0.14f);
        place.Cylinder(0.36f, 0.3f, Paint.LitGlass, 14);
        for (var i = 0; i < 14; i++)
        {
            // The float literal avoids integer division, giving 25.7 degrees a post and an even
            // ring. Posts are 0.32 high, so their tops end inside the roof plate that starts at
            // 0.3.
            place.Turned(i * 360f / 14).At(z: -0.37f).Box(0.02f, 0.32f, 0.03f, Tone.Trim);
        }

        place.At(y: 0.3f).Cylinder(0.42f, 0.04f, Tone.Accent, 14);
        for (var i = 0; i < 4; i++)
        {
            // The sails step forward from z 0.17 to -0.265 while their heights fall from 0.66 to
            // 0.3, so the rear ones show above those in front. At 0.33 they start 0.01 inside the
            // plate, which ends at 0.34.
            var petal = place.At(0, 0.33f, 0.17f - (i * 0.145f));
            var (height, half) = (0.66f - (i * 0.12f), 0.33f - (i * 0.02f));
            Sail(petal, half, height, i % 2 == 0 ? Tone.Wall : Tone.SecondWall);
        }

        lot.At(0, -0.41f).Steps(0.34f, 0.14f, 0.1f, 5, Paints.Kerb);
        lot.At(-0.4f, -0.4f).Lantern(0.24f);
        lot.At(0.4f, -0.4f).Lantern(0.24f);
    }

    private static void Arena(Lot lot)
    {
        lot.Plaza();
        var place = lot.Kit;
        // Points are radius and height. The last two share the height 0.74 and form a flat rim,
        // and the glass roof starts at its inner radius, 0.34.
        place.Lathe(Tone.Wall, 18, Tone.Roof, (0.4f, 0), (0.45f, 0.3f), (0.46f, 0.62f), (0.42f, 0.74f), (0.34f, 0.74f));
        for (var i = 0; i < 18; i++)
        {
            // Half steps of 20 degrees put the ribs on the edges between the eighteen sides; the
            // windows use whole steps and sit in the middle of the sides.
            var rib = place.Turned((i + 0.5f) * 20).At(z: -0.435f);
            rib.At(0, 0.06f).Box(0.022f, 0.66f, 0.05f, i % 3 == 0 ? Tone.Accent : Tone.Trim);
            var window = place.Turned(i * 20).At(0, 0.1f, -0.412f);
            // The top corners lie 0.026 further out and slightly wider apart than the bottom ones,
            // following the wall as it leans outwards.
            window.Face(i % 3 == 1 ? Paint.LitGlass : Paint.Glass, new(-0.045f, 0, 0), new(-0.05f, 0.14f, -0.026f), new(0.05f, 0.14f, -0.026f), new(0.045f, 0, 0));
        }

        place.At(y: 0.74f).Lathe(Paint.Glass, 18, null, (0.34f, 0), (0.24f, 0.1f), (0, 0.16f));
        lot.At(0, -0.42f).Box(0.28f, 0.2f, 0.08f, Tone.Accent).Front.Windows(3, 1, Facades.Shop with { Glass = Paint.LitGlass });
        if (lot.Look == 1)
        {
            // Look 1 ends here with a giant guitar, so the masts and the hanging screens below
            // belong to the other looks.
            place.At(y: 0.86f).Guitar(1.1f, Tone.Accent);
            return;
        }

        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            var mast = place.At(x * 0.35f, 0, z * 0.35f);
            mast.Cylinder(0.014f, 1.5f, Paints.White, 5);
            mast.At(y: 1.42f).Turned(x * z > 0 ? 45 : -45).Closed(0.16f, 0.12f, 0.03f, Paints.Lamp);
            // The end is relative to the mast, so it lands at 0.15 on both axes of the arena,
            // about 0.21 from the centre. The glass roof is about 0.85 high there, so the cable
            // meets it.
            mast.Beam(new(0, 1.4f, 0), new(-x * 0.2f, 0.84f, -z * 0.2f), 0.01f, Paints.White);
        }

        var cube = place.At(y: 1.02f);
        // The pole starts at 1.02 - 0.2 = 0.82, below the roof's tip at 0.9, so it comes out of
        // the glass.
        cube.Beam(new(0, -0.2f, 0), new(0, 0, 0), 0.03f, Paints.White);
        var screen = cube.Box(0.36f, 0.24f, 0.36f, Paints.Dark);
        screen.Sides(s => s.Patch(0, 0.02f, 0.31f, 0.2f, BlueNeon).Patch(-0.05f, 0.05f, 0.05f, 0.13f, Neon, 2).Patch(0.05f, 0.05f, 0.05f, 0.08f, Paints.Lamp, 2));
        cube.At(0, 0.24f).Notes(0.3f, Paints.Gold);
    }

    // A shell that opens to the front.
    private static void Sail(MeshKit kit, float half, float height, Paint paint)
    {
        const int Steps = 5;
        System.Numerics.Vector3 tip = new(0, height, -0.12f), tail = new(0, 0, 0.26f);
        for (var i = 0; i < Steps; i++)
        {
            System.Numerics.Vector3 Edge(int step)
            {
                // The angle goes from 0 to 90 degrees in five steps, so the edge runs from (-half,
                // 0, 0) at the foot to the tip. The product is already a float when divided by
                // Steps, so nothing is cut off.
                var angle = step * MathF.PI / 2 / Steps;
                return new(-half * MathF.Cos(angle), height * MathF.Sin(angle), -0.12f * MathF.Sin(angle));
            }

            var (a, b) = (Edge(i), Edge(i + 1));
            var shade = paint.Times(1 - (i % 2 * 0.04f));
            // Only the left half is computed; scaling x by -1 mirrors it. Both halves reach x = 0,
            // so they meet in the middle.
            foreach (var side in (ReadOnlySpan<MeshKit>)[kit, kit.Scaled(-1, 1, 1)])
            {
                side.Face(shade, tail, b, a);
                side.Face(Tone.Trim, a, b, new(0, b.Y, b.Z), new(0, a.Y, a.Z));
                // The pane lies 0.006 in front of the trim and is shrunk to 0.86 about the foot's
                // centre, so the trim remains visible as a frame at the sides and top.
                side.At(z: -0.006f).Scaled(0.86f, 0.86f, 1).Face(Paint.Glass, a, b, new(0, b.Y, b.Z), new(0, a.Y, a.Z));
            }
        }

        kit.Beam(tip, tail, 0.016f, Tone.Trim);
    }

    /// <summary>
    /// The lower windows take the first 0.25 of the walls, so height must be greater than that.
    /// Anything above is left to the caller, as with the 0.5 and 0.62 high shops.
    /// </summary>
    private static Block Shop(Lot lot, float height)
    {
        var walls = lot.Plaza().At(0, 0.08f).Box(0.72f, height, 0.54f, Tone.Wall);
        walls.Front.ShopFront(0.21f, Tone.Accent).Panel(0, 0.23f, 0.74f, 0.03f, 0.08f, Tone.Accent);
        walls.Left.Below(0.25f).Windows(3, 1, Facades.Shop);
        walls.Right.Below(0.25f).Windows(3, 1, Facades.Shop);
        walls.Back.Below(0.25f).Windows(3);
        walls.Parapet(0.04f, Tone.Trim, Tone.Roof);
        lot.At(-0.33f, -0.28f).Speaker(0.14f);
        lot.At(0.33f, -0.28f).Speaker(0.14f);
        lot.At(-0.12f, -0.38f).Bench();
        lot.At(0.2f, -0.38f).Planter();
        return walls;
    }
}
