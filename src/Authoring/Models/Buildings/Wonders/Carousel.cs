/*
 * Draws a carousel in two halves that don't call each other. Build makes what stands still: the
 * plaza, a round platform in two steps that ends at a height of 0.05, the booth and the seller.
 * Horses draws the rest around the y axis of its own kit, starting at y 0, so that it can turn as
 * one piece above the platform.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>A tent that turns, with eight horses under it.</summary>
internal static class Carousel
{
    private static readonly Paint Cream = 0xFFF1D6;
    private static readonly Paint Rose = 0xE8607A;

    public static void Build(Lot lot)
    {
        lot.Plaza(0xEADBBE);
        lot.Kit.Cylinder(0.455f, 0.025f, Cream, 16);
        lot.At(0, 0, 0.025f).Cylinder(0.435f, 0.025f, Rose, 16);

        // Tickets, and who sells balloons.
        var booth = lot.At(0.41f, -0.41f).Box(0.1f, 0.14f, 0.1f, Cream);
        booth.Sides(static s => s.Patch(0, 0.06f, 0.07f, 0.05f, Paint.LitGlass));
        booth.Hip(0.07f, Rose, 0.02f);
        var seller = lot.At(-0.41f, -0.41f);
        seller.Turned(30).Standing(4);
        foreach (var (i, paint) in ((Paint[])[Paints.Yellow, Paints.Blue, Paints.Red]).Index())
        {
            // The string is drawn from the lot and the balloon from the seller at (-0.41, -0.41),
            // so their offsets differ by just that: -0.43 against -0.02. Move the seller and the
            // string must be moved by hand.
            var balloon = new Vector3(-0.02f + (i * 0.04f), 0.3f + (i % 2 * 0.06f), (i - 1) * 0.03f);
            lot.Kit.Detail.Beam(new(-0.45f, 0.12f, -0.41f), balloon + new Vector3(-0.43f, 0.01f, -0.41f), 0.004f, Paints.White);
            seller.At(balloon + new Vector3(-0.02f, 0, 0)).Ball(0.035f, paint, fine: true);
        }

        lot.At(0.43f, 0.43f).Lantern(0.24f);
        lot.At(-0.42f, 0.42f).Turned(150).Standing(2);
    }

    public static void Horses(MeshKit kit)
    {
        kit.Cylinder(0.41f, 0.015f, Paints.PaleWood, 16);
        kit.At(y: 0.015f).Striped(8, Paints.Gold, Cream, (0.12f, 0), (0.12f, 0.42f));
        foreach (var (i, coat) in ((Paint[])[Paints.White, 0xC98A4E, 0xF6D27A, Paints.White, 0x8A6A58, 0xF3B8C4, Paints.White, 0xE3A85C]).Index())
        {
            // Turning comes before moving, so the horses spread over a ring of radius 0.3; the
            // other way round they would spin on one spot. Eight coats times 45 degrees close the
            // ring.
            var place = kit.Turned(i * 45).At(0, 0, -0.3f);
            place.At(y: 0.015f).Box(0.014f, 0.42f, 0.014f, Paints.Gold);
            Horse(place.At(y: i % 2 == 0 ? 0.09f : 0.14f), coat, i % 2 == 0 ? Rose : Paints.Teal);
        }

        var roof = kit.At(y: 0.43f);
        // Pairs of radius and height, from the hanging rim up to the top. The golden cap starts at
        // radius 0.1 and so covers the hole of 0.085.
        roof.Striped(16, Rose, Cream, (0.425f, -0.05f), (0.45f, 0), (0.26f, 0.15f), (0.1f, 0.29f), (0.085f, 0.36f));
        roof.At(y: 0.36f).Lathe(Paints.Gold, 8, null, (0.1f, 0), (0.06f, 0.05f), (0, 0.09f));
        roof.At(y: 0.43f).Flag(0.15f, Paints.Blue, 0.12f);
        for (var i = 0; i < 8; i++)
        {
            roof.Turned(i * 45).At(0, -0.02f, -0.43f).Ball(0.02f, Paints.Lamp);
        }
    }

    // It runs to the left.
    private static void Horse(MeshKit kit, Paint coat, Paint saddle)
    {
        kit.Closed(0.13f, 0.055f, 0.05f, coat);
        kit.At(-0.06f, 0.03f).Tilted(0, 0, 30).Closed(0.04f, 0.085f, 0.036f, coat);
        kit.At(-0.112f, 0.088f).Tilted(0, 0, 20).Closed(0.07f, 0.034f, 0.034f, coat);
        kit.At(0.005f, 0.05f).Box(0.055f, 0.014f, 0.058f, saddle);
        foreach (var (x, tilt) in ((float, float)[])[(-0.05f, -35), (0.05f, 30)])
        {
            // Tilted at the hip first, then lowered along the tilted leg, so the legs swing out
            // from the body. One box stands for a pair.
            kit.Detail.At(x, 0.012f).Tilted(0, 0, tilt).At(y: -0.065f).Box(0.022f, 0.07f, 0.036f, coat.Times(0.92f));
        }

        kit.Detail.At(0.075f, 0.01f).Tilted(0, 0, -20).Closed(0.018f, 0.05f, 0.018f, saddle);
    }
}
