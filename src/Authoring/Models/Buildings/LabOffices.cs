/*
 * Builds the meshes of eight laboratory offices, from a garage to a tower on three legs, and
 * offers them as one building family. A builder lays the lawn first, then stacks boxes, cylinders
 * and lathed shells on kits placed on the lot. Bubble, Ring, Porch and Garden draw pieces that
 * recur, and they work from the kit or lot handed to them without keeping any state. Many heights
 * are sums of the parts beneath, so a changed thickness has to be carried upwards by hand.
 */
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>White shells, domes and dishes: tomorrow's work.</summary>
internal static class LabOffices
{
    /// <summary>
    /// The list sets the sequence: RingHouse comes before PodHouse here, although its method stands
    /// after it.
    /// </summary>
    public static BuildingFamily Family { get; } = new(
        "OfficeLab", ZoneType.OFFICE, GarageLab, DomeLab, Observatory, RingHouse, PodHouse, Biosphere, HelixTower, OrbitTower)
    {
        SubType = 2,
    };

    private static void GarageLab(Lot lot)
    {
        var body = lot.Lawn().At(0, 0.06f).Box(0.6f, 0.28f, 0.46f, Tone.Wall, 0.05f);
        // The band covers the wall from 10 to 60 percent of its width, which leaves room for the
        // door set 0.16 off the middle.
        body.Front.Part(0.1f, 0.14f, 0.5f, 0.62f).Bands(1, share: 0.9f, inset: 0);
        body.Front.Door(Tone.Accent, 0.16f, 0.11f, 0.18f, Tone.Trim);
        body.Left.Part(0.14f, 0.2f, 0.72f, 0.5f).Bands(1, share: 0.9f, inset: 0);
        body.Right.Part(0.14f, 0.2f, 0.72f, 0.5f).Bands(1, share: 0.9f, inset: 0);
        body.Back.Part(0.14f, 0.2f, 0.72f, 0.5f).Bands(1, share: 0.9f, inset: 0);
        body.Top.At(0.14f, 0, 0.05f).Dish(0.1f);
        body.Top.At(-0.13f, 0, 0.02f).SolarPanels(2, 0.11f);
        Garden(lot);
    }

    private static void DomeLab(Lot lot)
    {
        lot.Lawn();
        Bubble(lot.At(-0.08f, 0.06f), 0.3f, 0.14f);
        Bubble(lot.At(0.26f, 0.18f), 0.17f, 0.1f);
        lot.At(0.27f, -0.14f).Cylinder(0.12f, 0.26f, Tone.Wall, 10, top: Tone.Roof);
        // The collar is 0.005 wider than the shaft so that its paint shows outside it.
        lot.At(0.27f, -0.14f, 0.18f).Cylinder(0.125f, 0.05f, Tone.Accent, 10, top: Tone.Roof);
        lot.At(0.27f, -0.14f, 0.26f).Mast(0.26f);
        Porch(lot.At(-0.08f, -0.24f));
        Garden(lot);
    }

    private static void Observatory(Lot lot)
    {
        lot.Lawn();
        var low = lot.At(0, 0.06f).Box(0.74f, 0.22f, 0.56f, Tone.Wall, 0.03f);
        low.Sides(s => s.Part(0.08f, 0.2f, 0.84f, 0.6f).Bands(1, share: 0.9f, inset: 0));
        var drum = low.Top.At(-0.1f);
        drum.Cylinder(0.24f, 0.22f, Tone.SecondWall, 14);
        drum.At(y: 0.18f).Cylinder(0.255f, 0.04f, Tone.Accent, 14);
        drum.At(y: 0.22f).Dome(0.245f, Tone.Wall, 14);
        // The turn comes before the tilt, so the tube leans 48 degrees from upright towards the
        // turned direction. The At calls on scope then move along the leaning tube. It ends 0.38
        // from this point, well outside the dome's radius of 0.245.
        var scope = drum.At(y: 0.26f).Turned(30).Tilted(-48);
        scope.At(0, 0.06f).Cylinder(0.055f, 0.32f, Paints.DarkMetal, 8, 0.065f, Paint.Glass);
        scope.At(0, 0.12f).Cylinder(0.075f, 0.04f, Tone.Accent, 8);
        low.Top.At(0.25f, 0, 0.1f).Dish(0.09f);
        low.Top.At(0.25f, 0, -0.12f).AirUnit(0.1f);
        Porch(lot.At(0.2f, -0.25f));
        Garden(lot);
    }

    private static void PodHouse(Lot lot)
    {
        lot.Lawn();
        lot.At(0, 0.04f).Cylinder(0.1f, 1, Tone.Base, 8);
        for (var i = 0; i < 5; i++)
        {
            // The pods wind up around the column, 72 degrees and 0.17 further each time, so five
            // make one full turn. The offset comes after the turn and thus points outwards.
            var pod = lot.At(0, 0.04f, 0.1f + (i * 0.17f)).Turned((i * 72) + 20).At(z: -0.2f);
            pod.At(y: 0.02f).Lathe(i % 2 == 0 ? Tone.Wall : Tone.SecondWall, 10, null, (0.1f, 0), (0.2f, 0.07f), (0.2f, 0.15f), (0.1f, 0.22f));
            // The shell is widest, at 0.2, between 0.09 and 0.17 above the pod's kit. The glass
            // runs from 0.095 to 0.165 with a radius of 0.203, so it lies just outside that
            // straight part.
            pod.At(y: 0.095f).Cylinder(0.203f, 0.07f, i % 3 == 1 ? Paint.LitGlass : Paint.Glass, 10);
        }

        lot.At(0, 0.04f, 1).Lathe(Tone.Accent, 8, null, (0.14f, 0), (0.16f, 0.05f), (0, 0.14f));
        lot.At(0, 0.04f, 1.1f).Mast(0.3f);
        Porch(lot.At(0, -0.1f));
        Garden(lot);
    }

    private static void RingHouse(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        for (var floor = 0; floor < 3; floor++)
        {
            var ring = lot.At(0, 0, floor * 0.2f);
            Ring(ring, 0.42f, 0.27f, 0.15f, Paint.Glass, Paint.Glass);
            // Walls of 0.15 and a slab of 0.05 make the floor step of 0.2. The slab reaches 0.025
            // past the glass on both the street and the courtyard side.
            Ring(ring.At(y: 0.15f), 0.445f, 0.245f, 0.05f, floor == 1 ? Tone.Accent : Tone.Wall, Tone.Roof);
        }

        foreach (var (x, z, height) in ((float, float, float)[])[(-0.07f, 0.08f, 0.74f), (0.1f, 0.04f, 0.84f), (-0.02f, -0.1f, 0.7f)])
        {
            lot.At(x, z).Tree(height, (int)(height * 100));
        }

        for (var i = 0; i < 6; i++)
        {
            // 0.345 is halfway between the slab's edges at 0.245 and 0.445, and 0.6 is the top of
            // the third floor.
            lot.At(0, 0, 0.6f).Turned((i * 60) + 15).At(z: -0.345f).SolarPanels(1, 0.09f);
        }

        Porch(lot.At(0, -0.38f));
    }

    private static void Biosphere(Lot lot)
    {
        var low = lot.Lawn().At(0, 0.02f).Box(0.84f, 0.56f, 0.78f, Tone.Wall, 0.04f);
        low.Sides(s => s.Part(0.08f, 0.04f, 0.84f, 0.86f).Windows(6, 3, Facades.Wide));
        var place = low.Top;
        place.Cylinder(0.37f, 0.03f, Tone.Accent, 16, top: Paints.Lawn);
        place.At(y: 0.02f).Tree(0.34f, 1);
        place.At(0.14f, 0.02f, 0.1f).Palm(0.3f);
        place.At(-0.16f, 0.02f, -0.08f).Tree(0.24f, 4, Paints.PaleLeaves);
        place.At(-0.02f, 0.02f, -0.2f).Bush(0.07f, 2);
        // Only the struts of the glass: its panes would hide the trees.
        const float Radius = 0.37f;
        // Gives a point on the dome, with ring as its latitude in steps of 22.5 degrees and side
        // as its place among ten around. The side is a float so that a strut can end half a step
        // further on. Ring 4 is the crown, at 0.03 + 0.37 × 1.25 = 0.4925, where the cap is set.
        System.Numerics.Vector3 On(int ring, float side)
        {
            var (up, around) = (ring * MathF.PI / 8, side * MathF.Tau / 10);
            return new(MathF.Sin(around) * MathF.Cos(up) * Radius, 0.03f + (MathF.Sin(up) * Radius * 1.25f), MathF.Cos(around) * MathF.Cos(up) * Radius);
        }

        for (var ring = 0; ring < 4; ring++)
        {
            for (var i = 0; i < 10; i++)
            {
                // At the crown the cosine is practically zero and the points fall together, so the
                // last struts need no half step.
                place.Beam(On(ring, i), On(ring + 1, i + (ring == 3 ? 0 : 0.5f)), 0.013f, Tone.Trim);
                // A level strut at the crown would have no length, so just rings 1 to 3 get them.
                if (ring < 3)
                {
                    place.Beam(On(ring + 1, i + 0.5f), On(ring + 1, i + 1.5f), 0.013f, Tone.Trim);
                }
            }
        }

        place.At(y: 0.49f).Cylinder(0.05f, 0.03f, Tone.Accent, 8);
        Porch(lot.At(0, -0.38f));
    }

    private static void HelixTower(Lot lot)
    {
        lot.Lawn();
        lot.At(0, 0.02f).Cylinder(0.42f, 0.14f, Paint.LitGlass, 14, 0.4f);
        lot.At(0, 0.02f, 0.14f).Cylinder(0.43f, 0.04f, Tone.Wall, 14, 0.4f, Tone.Roof);
        var place = lot.At(0, 0.02f, 0.18f);
        const int Floors = 14;
        for (var i = 0; i < Floors; i++)
        {
            // The waist follows half a sine wave: 0.46 at the bottom, 0.36 at floor 7 and about
            // 0.44 at floor 13. With 9 degrees per floor the last one is turned by 117.
            var size = 0.46f - (0.1f * MathF.Sin(i * MathF.PI / Floors));
            var floor = place.At(y: i * 0.125f).Turned(i * 9);
            floor.Box(size, 0.1f, size, i % 5 == 2 ? Paint.LitGlass : Paint.Glass);
            floor.At(y: 0.1f).Closed(size + 0.035f, 0.025f, size + 0.035f, i == Floors - 1 ? Tone.Accent : Tone.Wall);
        }

        var top = place.At(y: Floors * 0.125f);
        top.Helipad(0.16f);
        top.At(0.15f, 0, 0.15f).Mast(0.3f);
        Porch(lot.At(0, -0.36f));
        Garden(lot);
    }

    private static void OrbitTower(Lot lot)
    {
        lot.Lawn();
        lot.At(0, 0.02f).Lathe(Tone.Wall, 16, Tone.Roof, (0.44f, 0), (0.42f, 0.1f), (0.3f, 0.2f));
        // The band follows the slope of the base. Between 0.03 and 0.08 the base narrows from
        // 0.434 to 0.424, and the glass from 0.437 to 0.428 stays just outside.
        lot.At(0, 0.02f, 0.03f).Cylinder(0.437f, 0.05f, Paint.LitGlass, 16, 0.428f);
        for (var i = 0; i < 3; i++)
        {
            var leg = lot.At(0, 0.02f, 0.1f).Turned(i * 120);
            leg.Beam(new(0, 0, -0.28f), new(0, 1.3f, -0.06f), 0.07f, Tone.Wall);
            // Starts at the point where the lower beam ends, so the leg bends at 1.3 without a
            // gap.
            leg.Beam(new(0, 1.3f, -0.06f), new(0, 2.1f, -0.05f), 0.05f, Tone.Wall);
        }

        lot.At(0, 0.02f, 0.1f).Cylinder(0.07f, 2, Tone.Accent, 8);
        foreach (var (y, radius) in ((float, float)[])[(0.72f, 0.26f), (1.3f, 0.38f), (1.82f, 0.22f)])
        {
            var disc = lot.At(0, 0.02f, y);
            // A disc is stacked from its own kit: a bowl up to 0.1, glass up to 0.18 and a roof up
            // to 0.28. The glass has 0.94 of the radius, so it sits back under the roof's edge.
            disc.Lathe(Tone.Wall, 16, Tone.Wall, (radius * 0.4f, 0), (radius, 0.08f), (radius, 0.1f));
            disc.At(y: 0.1f).Cylinder(radius * 0.94f, 0.08f, Paint.LitGlass, 16);
            disc.At(y: 0.18f).Lathe(Tone.SecondWall, 16, Tone.Roof, (radius, 0), (radius, 0.02f), (radius * 0.4f, 0.1f));
        }

        lot.At(0, 0.02f, 2.2f).Lathe(Tone.Accent, 8, null, (0.07f, 0), (0.03f, 0.2f), (0, 0.5f));
        lot.At(0, 0.02f, 2.68f).Ball(0.014f, Paints.Beacon);
        Porch(lot.At(0, -0.36f));
        Garden(lot);
    }

    /// <summary>
    /// A round room under a dome flattened to 0.8 of its radius. With radius 0.3 and wall 0.14 the
    /// dome starts at 0.165 and ends at 0.405; the cap runs from 0.39 to 0.42 and so covers its
    /// tip.
    /// </summary>
    private static void Bubble(MeshKit kit, float radius, float wall)
    {
        kit.Cylinder(radius, wall, Tone.Wall, 14);
        kit.At(y: wall * 0.3f).Cylinder(radius + 0.004f, wall * 0.5f, Paint.Glass, 14);
        kit.At(y: wall).Cylinder(radius + 0.015f, 0.025f, Tone.Accent, 14);
        kit.At(y: wall + 0.025f).Dome(radius, Tone.Wall, 14, 0.8f);
        kit.At(y: wall + (radius * 0.8f) + 0.01f).Cylinder(radius * 0.2f, 0.03f, Tone.Accent, 8);
    }

    /// <summary>
    /// Draws the outer wall, the inner wall and the top between them, but no underside. Callers
    /// need inner to be smaller than outer.
    /// </summary>
    private static void Ring(MeshKit kit, float outer, float inner, float height, Paint paint, Paint top)
    {
        const int Sides = 16;
        for (var i = 0; i < Sides; i++)
        {
            System.Numerics.Vector3 At(float radius, int side, float y)
            {
                // The half step puts the middle of a flat side, not a corner, at the front. Side
                // 16 lands on side 0 one full turn later, which closes the ring.
                var angle = (side + 0.5f) * MathF.Tau / Sides;
                return new(MathF.Sin(angle) * radius, y, MathF.Cos(angle) * radius);
            }

            kit.Face(paint, At(outer, i + 1, 0), At(outer, i + 1, height), At(outer, i, height), At(outer, i, 0));
            // The corners run the other way round than on the outer wall, so that this face looks
            // into the courtyard.
            kit.Face(paint, At(inner, i, 0), At(inner, i, height), At(inner, i + 1, height), At(inner, i + 1, 0));
            kit.Face(top, At(outer, i, height), At(outer, i + 1, height), At(inner, i + 1, height), At(inner, i, height));
        }
    }

    private static void Porch(MeshKit kit)
    {
        var box = kit.Box(0.2f, 0.2f, 0.12f, Tone.Accent, 0.02f);
        new Wall(box.Front.Kit, 0.2f, 0.2f).Patch(0, 0, 0.13f, 0.16f, Paint.LitGlass);
    }

    private static void Garden(Lot lot)
    {
        lot.At(-0.36f, -0.36f).Bush(0.06f, lot.Seed, Paints.PaleLeaves);
        lot.At(0.38f, -0.37f).Tree(0.24f, lot.Seed);
        // The next seed keeps this tree from being a copy of the one at the front.
        lot.At(-0.38f, 0.37f).Tree(0.28f, lot.Seed + 1);
    }
}
