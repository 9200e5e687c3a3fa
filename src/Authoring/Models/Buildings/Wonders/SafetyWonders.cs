/*
 * Builds a rescue station with a landing deck and a giant knight on a bastion, and supplies the
 * parts that move above them. AirRescue and Guardian draw what stands still, while Helicopter and
 * Head return looping parts with their own pivots. Deck and Bastion are shared between the two
 * halves, so a change of height moves both the building and its moving part. The helicopter's body
 * and rotor are separate parts kept together by one height curve and one loop length.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Who watches over the city from above.</summary>
internal static class SafetyWonders
{
    /// <summary>
    /// Height of the landing surface above the lot. The tower does not follow it: station 0.2,
    /// drums 0.4 and funnel 0.1 add up to 0.7, just beneath the deck disc, whose underside is at
    /// 0.708. Change it together with the tower.
    /// </summary>
    private const float Deck = 0.72f;
    /// <summary>
    /// Length of one flight, shared by body and rotor so that they cannot drift apart. The rotor
    /// makes 20 whole turns in it and the body one, so both end facing as they began and the loop
    /// shows no jump.
    /// </summary>
    private const float Round = 16;
    /// <summary>
    /// Height of the bastion's wall. The knight stands on a plate 0.04 thicker, and the head's
    /// pivot is 1.01 above the wall, so the helmet's lower edge meets the top of the shoulders,
    /// 0.91 above the knight's feet.
    /// </summary>
    private const float Bastion = 0.44f;

    private static readonly Paint Steel = Paint.Rgb(0xB9C6D2).Glossy(0.25f);
    private static readonly Paint DarkSteel = 0x7C8C9C;

    // Up, a look around, and down again.
    private static readonly Curve Height = Curve.Through((0, 0), (3, 0), (6, 0.34f), (8.5f, 0.4f), (11, 0.34f), (14, 0), (Round, 0));

    public static MovingPart[] Helicopter =>
    [
        new("Helicopter", new(0, Deck, 0), Body, new AnimationClip("Fly") { Loops = true }
            .Animate("", AnimatedValue.Y, Height)
            .Animate("", AnimatedValue.Yaw, Curve.Through((0, 0), (5, 0), (8.5f, 180), (12, 360), (Round, 360)))),
        new("Rotor", new(0, Deck + 0.215f, 0), Rotor, new AnimationClip("Spin") { Loops = true }
            .Animate("", AnimatedValue.Y, Height)
            .Animate("", AnimatedValue.Yaw, Curve.Line(0, 0, Round, 360 * 20))),
    ];

    /// <summary>He looks to all four sides, as a lighthouse does.</summary>
    public static MovingPart Head => new("Head", new(0, Bastion + 1.01f, 0), Helmet, new AnimationClip("Watch") { Loops = true }
        .Animate("", AnimatedValue.Yaw, Curve.Through((0, 0), (3, 0), (4, 90), (7, 90), (8, 180), (11, 180), (12, 270), (15, 270), (16, 360))));

    public static void AirRescue(Lot lot)
    {
        lot.Plaza();
        var station = lot.At(0, 0.06f).Box(0.74f, 0.2f, 0.62f, Paints.White, 0.015f);
        // The cast rounds down: a wall 0.74 wide gets 6 windows, one of 0.62 gets 5.
        station.Sides(static s => s.Windows((int)(s.Width / 0.12f), 1, Facades.Wide)).Ledge(0.17f, 0.035f, 0.015f, Paints.Red);
        foreach (var x in (ReadOnlySpan<float>)[-0.18f, 0.18f])
        {
            station.Front.Patch(x, 0, 0.2f, 0.16f, Paints.Red, 3).Patch(x, 0.02f, 0.16f, 0.025f, Paints.White, 4).Patch(x, 0.075f, 0.16f, 0.025f, Paints.White, 4);
        }

        // A tower in red and white that carries the deck.
        var tower = station.Top;
        for (var i = 0; i < 4; i++)
        {
            // Each drum is 0.008 narrower at the top than at the base, and the next starts with
            // just that radius: 0.16 to 0.152, then 0.152 to 0.144. The tower therefore tapers
            // without steps.
            tower.At(y: i * 0.1f).Cylinder(0.16f - (i * 0.008f), 0.1f, i % 2 == 0 ? Paints.White : Paints.Red, 10, 0.152f - (i * 0.008f));
        }

        tower.At(y: 0.4f).Lathe(Paints.White, 12, null, (0.14f, 0), (0.4f, 0.07f), (0.42f, 0.1f));
        var deck = lot.At(0, 0, Deck);
        // The disc starts 0.012 lower and is 0.012 thick, so its top lies exactly at Deck, where
        // the helicopter's skids rest.
        deck.At(y: -0.012f).Cylinder(0.42f, 0.012f, Paints.Red, 12, top: 0x6F7E8C);
        deck.Cylinder(0.27f, 0.003f, Paints.White, 14);
        deck.At(y: 0.003f).Cylinder(0.24f, 0.002f, 0x6F7E8C, 14);
        foreach (var x in (ReadOnlySpan<float>)[-0.07f, 0.07f])
        {
            deck.At(x, 0.004f).Ground(0.04f, 0.22f, Paints.White);
        }

        deck.At(y: 0.004f).Ground(0.12f, 0.04f, Paints.White);
        for (var i = 0; i < 12; i++)
        {
            deck.Turned(i * 30).At(z: -0.39f).Ball(0.013f, Paints.Beacon);
        }

        lot.At(0.2f, -0.4f).Turned(90).ParkedCar(Paints.White);
        lot.At(-0.3f, -0.4f).Turned(160).Standing(5);
    }

    public static void Guardian(Lot lot)
    {
        lot.Lawn(0, 0.2f, 0.2f);
        lot.Kit.Cylinder(0.45f, 0.05f, Paints.Stone, 12);
        lot.Kit.Cylinder(0.42f, Bastion, 0xE2DCCB, 12, 0.39f);
        lot.At(0, 0, Bastion).Cylinder(0.43f, 0.04f, Paints.Stone, 12);
        for (var i = 0; i < 12; i++)
        {
            lot.Kit.Turned(i * 30).At(0, Bastion + 0.04f, -0.39f).Box(0.1f, 0.06f, 0.05f, 0xE2DCCB);
            // The four quarter turns get no window. Turn 0 is the front, where the gate goes.
            if (i % 3 != 0)
            {
                new Wall(lot.Kit.Turned(i * 30).At(z: -0.4f), 0.1f, Bastion).ArchWindow(0, 0.16f, 0.05f, 0.12f, Paint.LitGlass, Paints.Stone);
            }
        }

        new Wall(lot.At(0, -0.41f), 0.3f, Bastion).ArchWindow(0, 0, 0.15f, 0.24f, Paints.DarkWood, Paints.Rock);
        var knight = lot.At(0, 0, Bastion + 0.04f);
        foreach (var x in (ReadOnlySpan<float>)[-0.1f, 0.1f])
        {
            knight.At(x, 0, -0.02f).Box(0.14f, 0.07f, 0.2f, DarkSteel, 0.015f);
            knight.At(x, 0.07f).Box(0.12f, 0.26f, 0.13f, Steel, 0.015f);
            knight.At(x, 0.17f, -0.03f).Box(0.1f, 0.07f, 0.1f, DarkSteel, 0.01f);
        }

        // A red coat over the mail, with a star.
        var coat = Paint.Rgb(0xC9463A);
        // The body is stacked in bands that overlap a little: skirt 0.27 to 0.47 over the tops of
        // the legs, belt to 0.515, chest 0.51 to 0.85, shoulders to 0.91. If one band changes,
        // move those above it.
        knight.At(y: 0.27f).Taper(0.38f, 0.26f, 0.2f, 0.32f, 0.22f, coat);
        knight.At(y: 0.47f).Box(0.34f, 0.045f, 0.24f, Paints.Gold);
        knight.At(y: 0.51f).Taper(0.32f, 0.22f, 0.34f, 0.42f, 0.27f, coat);
        // The chest comes forward by 0.025 over its height of 0.34, about 4 degrees, and the star
        // leans with it. The wall's size of 1 by 1 has no effect, since Star uses only its kit.
        Star(new Wall(knight.At(0, 0.7f, -0.134f).Tilted(-4), 1, 1), 0.085f);
        knight.At(y: 0.85f).Taper(0.42f, 0.27f, 0.06f, 0.26f, 0.2f, Steel);

        // A cloak behind.
        var cloak = knight.At(0, 0.1f, 0.15f).Tilted(-5);
        cloak.Closed(0.4f, 0.76f, 0.03f, 0x3A62A8);
        // A wall faces -z, so the star is turned round to show on the back, at half the cloak's
        // thickness of 0.03.
        Star(new Wall(cloak.At(0, 0.44f, 0.015f).Turned(180), 1, 1), 0.13f);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            knight.At(side * 0.27f, 0.72f).Scaled(1, 0.85f, 1).Ball(0.11f, Steel, fine: true);
        }

        // On the left arm a shield, in the right hand a light that ships can see.
        knight.Beam(new(-0.29f, 0.8f, 0), new(-0.31f, 0.5f, -0.1f), 0.1f, Steel);
        Shield(knight.At(-0.31f, 0.24f, -0.2f).Turned(14));
        knight.Beam(new(0.29f, 0.8f, 0), new(0.36f, 0.98f, -0.16f), 0.1f, Steel);
        // The hand sits at the end of the raised arm, and what it holds is stacked from here: the
        // pole up to 0.32, the plate from 0.3, the light from 0.325 and the cap from 0.435.
        var hand = knight.At(0.36f, 0.98f, -0.17f);
        hand.At(y: -0.05f).Box(0.11f, 0.11f, 0.11f, DarkSteel, 0.015f);
        hand.At(y: -0.1f).Cylinder(0.022f, 0.42f, Paints.DarkWood, 6);
        hand.At(y: 0.3f).Cylinder(0.06f, 0.025f, Paints.Gold, 8);
        hand.At(y: 0.325f).Cylinder(0.05f, 0.11f, Paint.Rgb(0xFFD86A).Glowing(0.7f), 8);
        hand.At(y: 0.435f).Lathe(Paints.Gold, 8, null, (0.075f, 0), (0, 0.07f));

        lot.At(-0.41f, -0.41f).Flowers(0.13f, 0.1f, 1);
        lot.At(0.41f, -0.41f).Flowers(0.13f, 0.1f, 2);
    }

    // It looks to the front, through a slit with light in it.
    private static void Helmet(MeshKit kit)
    {
        const int Sides = 12;
        // Sides 4 to 6 are the face. Their ring 1, between heights 0.09 and 0.17, is the dark
        // slit, and the eyes at 0.1 to 0.155 must stay within it. The last point has radius 0 and
        // closes the top.
        kit.Facetted(
            Sides,
            static (side, ring) => side is >= 4 and <= 6 ? ring == 1 ? Paints.Dark : ring == 0 ? DarkSteel : Steel : Steel,
            0,
            (0.17f, -0.06f), (0.2f, 0.09f), (0.2f, 0.17f), (0.19f, 0.26f), (0.12f, 0.34f), (0, 0.38f));
        foreach (var turn in (ReadOnlySpan<float>)[-19, 19])
        {
            new Wall(kit.Turned(turn).At(0, 0.1f, -0.197f), 1, 1).Patch(0, 0, 0.055f, 0.055f, Paint.Rgb(0xFFF2B0).Glowing(0.8f));
        }

        kit.At(y: 0.18f).Lathe(Paints.Gold, Sides, null, (0.208f, 0), (0.205f, 0.028f));
        foreach (var (y, z, size) in ((float, float, float)[])[(0.32f, -0.1f, 0.06f), (0.36f, -0.01f, 0.08f), (0.32f, 0.1f, 0.08f), (0.2f, 0.2f, 0.07f)])
        {
            kit.At(0, y, z).Scaled(0.7f, 1, 1).Ball(size, Paints.Red, fine: true);
        }
    }

    private static void Shield(MeshKit kit)
    {
        foreach (var (grow, paint, z) in ((float, Paint, float)[])[(1, Paints.Gold, 0), (0.84f, 0x3A62A8, -0.02f)])
        {
            Vector3[] shape = [new(-0.17f, 0.42f, z), new(0, 0.46f, z), new(0.17f, 0.42f, z), new(0.16f, 0.18f, z), new(0, 0, z), new(-0.16f, 0.18f, z)];
            // Shrinks about the shield's middle at 0.23, not its tip, so the gold rim is equally
            // wide above and below. With 0.84 the top goes from 0.46 to 0.423 and the tip from 0
            // to 0.037.
            var front = Array.ConvertAll(shape, p => new Vector3(p.X * grow, 0.23f + ((p.Y - 0.23f) * grow), p.Z));
            kit.Face(paint, front);
            // Only the gold layer gets a back. A face shows on one side, decided by the order of
            // its points, so they are reversed for the steel one. ConvertAll made a new array, and
            // shape keeps its order.
            if (z == 0)
            {
                Array.Reverse(front);
                kit.At(z: 0.02f).Face(DarkSteel, front);
            }
        }

        Star(new Wall(kit.At(0, 0.26f, -0.024f), 1, 1), 0.085f);
    }

    /// <summary>
    /// Draws five kites, 72 degrees apart, around the origin of the wall's kit. Each reaches a
    /// tenth of the radius past the centre, so they overlap there and leave no hole. They float
    /// 0.004 in front of the surface to keep clear of it.
    /// </summary>
    private static void Star(Wall wall, float radius)
    {
        for (var i = 0; i < 5; i++)
        {
            var point = wall.Kit.At(z: -0.004f).Tilted(0, 0, i * 72);
            point.Face(Paints.Gold, new(-radius * 0.36f, radius * 0.3f, 0), new(0, radius, 0), new(radius * 0.36f, radius * 0.3f, 0), new(0, -radius * 0.1f, 0));
        }
    }

    // It flies to the left.
    private static void Body(MeshKit kit)
    {
        foreach (var z in (ReadOnlySpan<float>)[-0.06f, 0.06f])
        {
            kit.At(-0.02f, 0.006f, z).Closed(0.22f, 0.012f, 0.014f, Paints.Dark);
            kit.At(-0.02f, 0.012f, z).Box(0.012f, 0.05f, 0.012f, Paints.Dark);
        }

        kit.At(-0.02f, 0.045f).Scaled(1.35f, 0.9f, 1).Ball(0.09f, Paints.Red, fine: true);
        kit.At(-0.09f, 0.07f).Scaled(1, 0.8f, 1).Ball(0.068f, Paint.Glass, fine: true);
        kit.Beam(new(0.06f, 0.14f, 0), new(0.3f, 0.17f, 0), 0.034f, Paints.Red);
        kit.At(0.3f, 0.14f).Closed(0.04f, 0.11f, 0.014f, Paints.White);
        kit.At(0.27f, 0.165f).Closed(0.04f, 0.012f, 0.11f, Paints.White);
        // The mast ends at 0.22, and the rotor's pivot is 0.215 above the deck on the same upright
        // axis. So the blades stay on the mast while the body turns.
        kit.At(y: 0.195f).Cylinder(0.014f, 0.025f, Paints.Dark, 6);
        foreach (var side in (ReadOnlySpan<MeshKit>)[kit.At(0.01f, 0.07f, -0.092f), kit.At(0.01f, 0.07f, 0.092f).Turned(180)])
        {
            // The bars of the cross share their middle at height 0.04: the upright runs from 0.01
            // to 0.07, the crossbar from 0.029 to 0.051.
            new Wall(side, 1, 1).Patch(0, 0.01f, 0.022f, 0.06f, Paints.White).Patch(0, 0.029f, 0.06f, 0.022f, Paints.White);
        }
    }

    private static void Rotor(MeshKit kit)
    {
        for (var i = 0; i < 2; i++)
        {
            // Each bar runs through the axis, so two of them make four blades.
            kit.Turned(i * 90).Closed(0.6f, 0.008f, 0.032f, Paints.Dark);
        }
    }
}
