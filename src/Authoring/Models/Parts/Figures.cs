/*
 * Builds small people from boxes, with a seed that picks their colours. Standing and Sitting draw
 * their own legs and share Upper, which adds the torso and arms and then calls Head; Lying and
 * Swimming go straight to Head. Strolling starts with Standing and adds company or a bag. Seeds
 * must not be negative, since their remainders index the colour tables.
 */
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>People who stay where they are, as tall as those who walk about. They look towards -z.</summary>
internal static class Figures
{
    private static readonly Paint[] Skins = [0xF8D3B4, 0xE9BE94, 0xBC8660, 0x8A5C40];
    private static readonly Paint[] Hairs = [0x8A5C3E, 0x4A3830, 0xC9783C, 0xE0B45C, 0x5C4436];
    /// <summary>
    /// The remainders in the methods below repeat the table lengths 4, 5, 8 and 3 as plain numbers.
    /// Shortening a table makes some seeds fail, and a colour added at the end is not picked until
    /// its number is changed too.
    /// </summary>
    private static readonly Paint[] Shirts = [Paints.Red, Paints.Yellow, Paints.Teal, Paints.Pink, Paints.Blue, Paints.White, Paints.Violet, Paints.Orange];
    private static readonly Paint[] Trousers = [0x5F78A0, 0x566074, 0x9A8264];

    public static void Standing(this MeshKit place, int seed)
    {
        place.Box(0.066f, 0.076f, 0.034f, Trousers[seed % 3]);
        Upper(place.At(y: 0.074f), seed);
    }

    /// <summary>With a dog, a child and its balloon, or with what the market had.</summary>
    public static void Strolling(this MeshKit place, int number)
    {
        // Spreads neighbouring numbers over the tables: 2 gives seed 7, and so skin 3, hair 2,
        // shirt 7 and trousers 1.
        place.Standing((number * 3) + 1);
        switch (number % 3)
        {
            case 0:
                Shopping(place.At(0.06f, 0.028f, -0.012f), number);
                break;
            case 1:
                var dog = place.At(0.1f, 0, -0.05f);
                dog.At(y: 0.024f).Box(0.036f, 0.038f, 0.085f, number == 1 ? 0x8A5A3Cu : 0xF4EFE4u);
                dog.At(0, 0.046f, -0.055f).Box(0.036f, 0.036f, 0.042f, number == 1 ? 0x8A5A3Cu : 0xF4EFE4u);
                foreach (var z in (ReadOnlySpan<float>)[-0.028f, 0.028f])
                {
                    // One box across the body serves as a pair of legs, and only in the detail
                    // kit.
                    dog.Detail.At(z: z).Box(0.034f, 0.026f, 0.012f, 0x5A4A42);
                }

                break;
            case 2:
                // What follows is in the child's own measures, so string and balloon shrink to
                // 0.68 along with it.
                var child = place.At(-0.09f, 0, 0.02f).Scaled(0.68f);
                child.Standing((number * 7) + 2);
                child.Beam(new(-0.05f, 0.12f, 0), new(-0.07f, 0.36f, 0), 0.006f, Paints.White);
                child.At(-0.07f, 0.35f).Ball(0.06f, number == 2 ? Paints.Red : Paints.Yellow, fine: true);
                break;
        }
    }

    /// <summary>On something of that height.</summary>
    public static void Sitting(this MeshKit place, int seed, float seat = 0.03f)
    {
        var kit = place.At(y: seat);
        // The lap reaches forward to -0.074 and sinks 0.006 into the seat, so no gap shows.
        kit.At(0, -0.006f, -0.034f).Box(0.066f, 0.034f, 0.08f, Trousers[seed % 3]);
        Upper(kit, seed);
    }

    public static void Lying(this MeshKit place, int seed, Paint suit)
    {
        // The body lies along z with the head towards +z. Legs overlap the suit by 0.005 and
        // differ in length.
        place.At(0, 0, 0.02f).Box(0.07f, 0.034f, 0.08f, suit);
        place.At(-0.018f, 0, -0.07f).Box(0.026f, 0.028f, 0.11f, Skins[seed % 4]);
        place.At(0.02f, 0, -0.065f).Box(0.026f, 0.028f, 0.1f, Skins[seed % 4]);
        Head(place.At(0, 0, 0.1f), seed);
    }

    /// <summary>Afloat up to the chest, in a ring.</summary>
    public static void Swimming(this MeshKit place, int seed)
    {
        // The place is the water level: the ring reaches from 0.02 below it to 0.025 above, and
        // there are no legs to draw.
        place.At(y: -0.02f).Cylinder(0.085f, 0.045f, Paints.Red, 8, 0.07f, Paints.White);
        place.At(y: 0.02f).Box(0.07f, 0.05f, 0.05f, Skins[seed % 4]);
        Head(place.At(y: 0.07f), seed);
    }

    /// <summary>A paper bag in the hand, with flowers or bread in it.</summary>
    private static void Shopping(MeshKit hand, int number)
    {
        hand.Closed(0.034f, 0.052f, 0.044f, 0xE6C79A);
        var top = hand.At(y: 0.05f);
        if (number == 3)
        {
            top.Closed(0.02f, 0.016f, 0.03f, Paints.Leaves with { Sway = 0 });
            top.At(0, 0.012f, -0.012f).Ball(0.013f, Paints.Pink);
            top.At(0, 0.014f, 0.012f).Ball(0.013f, Paints.White);
        }
        else
        {
            top.At(z: -0.01f).Tilted(14).Closed(0.014f, 0.042f, 0.014f, 0xC98A48);
            top.At(z: 0.01f).Tilted(-10).Closed(0.014f, 0.034f, 0.014f, 0xD69A5B);
        }
    }

    private static void Upper(MeshKit kit, int seed)
    {
        kit.Taper(0.062f, 0.042f, 0.074f, 0.074f, 0.044f, Shirts[seed % 8]);
        foreach (var x in (ReadOnlySpan<float>)[-0.046f, 0.046f])
        {
            // The arm at -x is held out, the other hangs straight. A slightly darker shirt colour
            // sets both off from the torso.
            kit.At(x, 0.012f, -0.008f).Tilted(x < 0 ? 25 : 0).Closed(0.022f, 0.058f, 0.026f, Shirts[seed % 8].Times(0.92f));
        }

        Head(kit.At(y: 0.074f), seed);
    }

    private static void Head(MeshKit kit, int seed)
    {
        kit.Box(0.064f, 0.05f, 0.058f, Skins[seed % 4]);
        // The hair sits 0.006 further back than the head, so the face stands free at -z.
        kit.At(0, 0.034f, 0.006f).Box(0.072f, 0.034f, 0.062f, Hairs[seed % 5]);
        kit.At(0, 0.006f, 0.03f).Box(0.068f, 0.032f, 0.016f, Hairs[seed % 5]);
    }
}
