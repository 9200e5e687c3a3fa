/*
 * Builds a dock and an airship port as scenery on a Lot, and a sailing ship and an airship as
 * meshes around their own origin, both with the bow towards -x. Ship shapes its hull from Outline
 * and calls Mast for each mast, which in turn hangs three sails with Sail. Thin things such as
 * sails and fins are drawn twice, the second time with their points reversed, because a face shows
 * on one side only.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Ships of the sea and of the air, and where they land.</summary>
internal static class TradeWonders
{
    private static readonly Paint Hull = 0x2F6C94;
    private static readonly Paint Sailcloth = Paint.Rgb(0xFFF3DC).Glowing(0.2f).Swaying(0.05f);

    public static void Dock(Lot lot)
    {
        lot.Plaza(0xE3D6BA);
        lot.At(0, 0.02f).Box(0.98f, 0.022f, 0.5f, Paints.Stone);
        // The water lies on top of the stone slab, at its height of 0.022, and is a little
        // smaller, so that a stone edge remains around it.
        lot.At(0, 0.02f, 0.022f).Ground(0.94f, 0.45f, Paints.Water, 2);
        foreach (var x in (ReadOnlySpan<float>)[-0.4f, -0.12f, 0.16f, 0.42f])
        {
            lot.At(x, -0.25f, 0.02f).Cylinder(0.016f, 0.05f, Paints.DarkWood, 6);
            lot.At(x, 0.29f, 0.02f).Cylinder(0.016f, 0.05f, Paints.DarkWood, 6);
        }

        lot.At(0.02f, -0.22f, 0.05f).Tilted(-24).Closed(0.08f, 0.012f, 0.18f, Paints.PaleWood);
        lot.At(-0.36f, -0.4f).Crates();
        lot.At(-0.24f, -0.38f).Crates(1);
        lot.At(0.32f, -0.4f).Cylinder(0.03f, 0.06f, Paints.Wood, 8);
        lot.At(0.39f, -0.37f).Cylinder(0.03f, 0.06f, Paints.Wood, 8);
        // The third barrel rests on the other two: x and z are the midpoints between them, and
        // 0.06 is their height.
        lot.At(0.355f, -0.385f, 0.06f).Cylinder(0.03f, 0.06f, Paints.Wood, 8);
        lot.At(-0.08f, -0.38f).Turned(20).Standing(4);
        lot.At(0.16f, -0.4f).Turned(-60).Standing(8);
        lot.At(-0.4f, 0.4f).Container(Paints.Red, 0.16f);
        lot.At(-0.2f, 0.4f).Container(Paints.Yellow, 0.16f);
        lot.At(0.3f, 0.4f).Lantern(0.24f);
    }

    /// <summary>Three masts under full sail; its bow is on the left.</summary>
    public static void Ship(MeshKit kit)
    {
        // The three outlines have the same nine points in the same order, so the hull's bands can
        // join them one to one. Each band starts with the outline and height at which the last one
        // ended: 0.07, then 0.13.
        Vector2[] keel = Outline(0.8f, 0.1f), wale = Outline(0.9f, 0.19f), rail = Outline(0.92f, 0.21f);
        kit.Slope(0.07f, 0xC9503F, null, keel, wale);
        kit.At(y: 0.07f).Slope(0.06f, Hull, null, wale, rail);
        kit.At(y: 0.13f).Slope(0.016f, Paints.Gold, Paints.PaleWood, rail, rail);
        kit.At(0.32f, 0.14f).Box(0.2f, 0.075f, 0.17f, Hull).Ledge(0.065f, 0.016f, 0.008f, Paints.Gold);
        // The stern windows sit on the cabin's rear end, since 0.32 plus half of 0.2 is 0.42. The
        // wall is turned to look towards +x.
        new Wall(kit.At(0.42f, 0.15f).Turned(-90), 0.17f, 0.07f).Windows(3, 1, Facades.Shop with { Glass = Paint.LitGlass, Border = 0 });
        kit.Beam(new(-0.38f, 0.15f, 0), new(-0.475f, 0.26f, 0), 0.018f, Paints.DarkWood);
        foreach (var (x, height, width) in ((float, float, float)[])[(-0.22f, 0.86f, 0.3f), (0.02f, 1.06f, 0.36f), (0.25f, 0.8f, 0.27f)])
        {
            // The range picks out the middle mast at 0.02, the only one whose lowest sail bears
            // the gold sign.
            Mast(kit.At(x, 0.14f), height, width, x is > -0.1f and < 0.1f);
        }

        // From the first mast to the tip.
        Vector3[] jib = [new(-0.24f, 0.86f, 0), new(-0.25f, 0.28f, 0), new(-0.47f, 0.27f, 0)];
        kit.Face(Sailcloth, jib);
        Array.Reverse(jib);
        kit.Face(Sailcloth, jib);
    }

    public static void AirshipPort(Lot lot)
    {
        Paint cream = 0xFFF1D6, teal = 0x2F8C94;
        lot.Plaza();
        var hall = lot.At(0, 0.06f).Box(0.76f, 0.22f, 0.6f, cream);
        hall.Sides(static s => s.ArchWindows((int)(s.Width / 0.12f), 1, 0.6f, 0.7f)).Ledge(0.18f, 0.03f, 0.02f, teal).Parapet(0.025f, teal, 0xB9CFCB);
        hall.Front.Panel(0, 0, 0.24f, 0.26f, 0.04f, teal);
        // The panel stands 0.04 out from the hall, so the door needs a wall of the same size moved
        // forward by as much. On the hall's own front the panel would hide it.
        new Wall(hall.Front.Kit.At(z: -0.04f), 0.24f, 0.26f).ArchWindow(0, 0, 0.14f, 0.2f, Paint.LitGlass, Paints.Gold);

        // A mast with a lift, wide where passengers step over.
        var mast = hall.Top;
        mast.Taper(0.3f, 0.3f, 0.12f, 0.22f, 0.22f, cream);
        mast.At(y: 0.12f).Taper(0.2f, 0.2f, 0.7f, 0.13f, 0.13f, teal);
        for (var i = 0; i < 4; i++)
        {
            // The shaft narrows from 0.1 to 0.065 on each side over a height of 0.7, which is
            // about 2.9 degrees. The gold rails lean by this angle to lie along it; if the taper
            // changes, so must the tilt.
            mast.Turned(i * 90).At(0, 0.12f, -0.098f).Tilted(2.9f).Closed(0.035f, 0.7f, 0.012f, Paints.Gold);
        }

        mast.At(y: 0.82f).Lathe(cream, 8, Paints.PaleWood, (0.08f, 0), (0.17f, 0.05f), (0.17f, 0.09f));
        for (var i = 0; i < 8; i++)
        {
            mast.Turned(i * 45).At(0, 0.91f, -0.15f).Ball(0.014f, Paints.Lamp);
        }

        lot.At(-0.3f, -0.38f).Lorry(teal, Paints.Orange, 0.8f);
        lot.At(0.26f, -0.4f).Crates();
        lot.At(0.38f, -0.36f).Crates(1);
        lot.At(0.14f, -0.4f).Standing(3);
    }

    /// <summary>Its nose is on the left.</summary>
    public static void Airship(MeshKit kit)
    {
        const float Half = 0.48f;
        const float Radius = 0.17f;
        const float Middle = 0.18f;
        Span<(float, float)> profile = stackalloc (float, float)[9];
        for (var i = 0; i < profile.Length; i++)
        {
            // Walks half a circle from one end of the hull to the other. At the last step the sine
            // of a rounded pi comes out just below zero, and Pow would give NaN for a negative
            // base with the exponent 0.8; Max prevents that.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / (profile.Length - 1));
            // The exponent below 1 makes the hull fuller than an ellipse: a quarter of the way
            // round, the radius is 0.129 instead of 0.12. Both ends have radius 0 and so close to
            // a point.
            profile[i] = (MathF.Pow(MathF.Max(0, sin), 0.8f) * Radius, -cos * Half);
        }

        var body = kit.At(y: Middle);
        // The profile is built upright and tilted to lie along x. Nine points give rings 0 to 7,
        // so the gold falls on the two tips.
        body.Tilted(0, 0, 90).Facetted(12, static (side, ring) => ring is 0 or 7 ? Paints.Gold : side % 3 == 0 ? Paints.Red : 0xFFF6E2, 0, profile);
        foreach (var turn in (ReadOnlySpan<float>)[0, 90, 180, 270])
        {
            var fin = body.Tilted(turn);
            Vector3[] shape = [new(0.24f, 0.12f, 0), new(0.36f, 0.24f, 0), new(0.46f, 0.24f, 0), new(0.42f, 0.04f, 0)];
            fin.At(z: -0.005f).Face(Paints.Red, shape);
            Array.Reverse(shape);
            fin.At(z: 0.005f).Face(Paints.Red, shape);
        }

        // The cabin reaches up to 0.04 while the hull's underside is at 0.01, so it is sunk into
        // the hull and needs no struts.
        kit.At(-0.02f, -0.02f).Closed(0.26f, 0.06f, 0.1f, 0x2F8C94);
        foreach (var side in (ReadOnlySpan<MeshKit>)[kit.At(-0.02f, -0.02f, -0.05f), kit.At(-0.02f, -0.02f, 0.05f).Turned(180)])
        {
            new Wall(side, 0.26f, 0.06f).Windows(5, 1, Facades.Wide with { Glass = Paint.LitGlass });
        }
    }

    private static void Mast(MeshKit kit, float height, float width, bool isMain)
    {
        kit.Cylinder(0.011f, height, Paints.Wood, 5, 0.007f);
        var y = 0.1f;
        for (var i = 0; i < 3; i++)
        {
            // The sails take 0.4, 0.33 and 0.26 of the usable height, 0.99 together, so the
            // topmost ends below the masthead. For the main mast of 1.06 the lowest gets 0.368.
            // The cloth fills 93 percent of that, with the yard at its upper edge, and the rest is
            // the gap to the next sail.
            var (rise, span) = ((height - 0.14f) * (0.4f - (i * 0.07f)), width * (1 - (i * 0.2f)));
            Sail(kit.At(-0.012f, y), span, span * 0.84f, rise * 0.93f, isMain && i == 0);
            kit.At(-0.012f, y + (rise * 0.93f)).Closed(0.012f, 0.012f, span, Paints.Wood);
            y += rise;
        }

        kit.At(y: height).Turned(180).Flag(0.07f, Paints.Red, 0.1f);
    }

    // Full of wind, which blows towards -x.
    private static void Sail(MeshKit kit, float foot, float head, float height, bool hasSign)
    {
        const int Strips = 3;
        Vector3 At(int strip, float side)
        {
            // Without the cast this would be a whole-number division, giving 0 for each strip edge
            // but the last.
            var share = strip / (float)Strips;
            // The sine makes the belly: the four edges lie at about -0.021, -0.057, -0.050 and
            // -0.005, so the sail is fullest in its lower half and nearly flat at the yard.
            return new Vector3(-0.06f * MathF.Sin(share * MathF.PI * 0.86f + 0.35f), share * height, side * float.Lerp(foot, head, share) / 2);
        }

        for (var i = 0; i < Strips; i++)
        {
            Vector3[] strip = [At(i, 1), At(i + 1, 1), At(i + 1, -1), At(i, -1)];
            kit.Face(Sailcloth, strip);
            Array.Reverse(strip);
            kit.Face(Sailcloth, strip);
        }

        if (hasSign)
        {
            // The sign is drawn once for each side of the cloth. At mid-height the sail lies at
            // about -0.054, between the two discs at -0.066 and -0.05; a deeper belly would
            // swallow the front one.
            new Wall(kit.At(-0.066f, height * 0.5f).Turned(90), 1, 1).Disc(0, 0, height * 0.28f, Paints.Gold);
            new Wall(kit.At(-0.05f, height * 0.5f).Turned(-90), 1, 1).Disc(0, 0, height * 0.28f, Paints.Gold);
        }
    }

    // Clockwise from above, the bow towards -x.
    private static Vector2[] Outline(float length, float width)
    {
        // Half sizes, as the hull is centred on the origin. The bow is a single point and the
        // stern a straight edge between two. With 0.8 by 0.1 the bow is at -0.4, and the full
        // width runs from -0.08 to 0.24.
        var (x, z) = (length / 2, width / 2);
        return [new(-x, 0), new(-x * 0.62f, z * 0.7f), new(-x * 0.2f, z), new(x * 0.6f, z), new(x, z * 0.72f), new(x, -z * 0.72f), new(x * 0.6f, -z), new(-x * 0.2f, -z), new(-x * 0.62f, -z * 0.7f)];
    }
}
