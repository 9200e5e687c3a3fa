using Spirefold.Engine;

namespace Spirefold.Authoring.Models.Games;

/// <summary>What stands around a game: rows of people who look at it, and a little towards the viewer.</summary>
internal static class Arena
{
    private const float StepHeight = 0.1f;
    private const float StepDepth = 0.13f;

    /// <summary>So many degrees people lean back, so that the viewer above sees their faces.</summary>
    private const float Lean = 34;

    /// <summary>Who sits at a side looks at the game, and half towards the viewer.</summary>
    private const float LookAside = 0.45f;

    private static readonly Paint[] Caps = [Paints.Red, Paints.White, Paints.Yellow, Paints.White, Paints.Blue];

    /// <summary>The steps, with a low wall before them.</summary>
    public static void Stand(this MeshKit place, float length, int rows, Paint seats)
    {
        place.At(0, 0, -0.025f).Box(length, 0.05f, 0.04f, Paints.White);
        for (var row = 0; row < rows; row++)
        {
            place.At(0, 0, -0.11f - (row * StepDepth)).Box(length, 0.05f + (row * StepHeight), StepDepth, row % 2 == 0 ? seats : seats.Times(1.15f));
        }
    }

    /// <summary>The people on such a stand, every second one, so that neighbours can jump in turn.</summary>
    /// <param name="turn">Of the stand, in degrees: 180 when it faces the viewer.</param>
    /// <param name="width">Of a seat.</param>
    public static void Crowd(this MeshKit place, float length, int rows, int seed, int half, float turn, float width)
    {
        var seats = (int)(length / width);
        var look = (turn - (Math.Sign(turn) * 180)) * LookAside;
        for (var row = 0; row < rows; row++)
        {
            for (var seat = 0; seat < seats; seat++)
            {
                var number = seed + (row * 31) + (seat * 7);
                if ((row + seat) % 2 == half && number % 8 != 0)
                {
                    Fan(place.At((seat - ((seats - 1) / 2f)) * (length / seats), 0.05f + (row * StepHeight), -0.11f - (row * StepDepth)).Turned(-turn).Tilted(Lean).Turned(look), number);
                }
            }
        }
    }

    public static void Floodlight(this MeshKit place)
    {
        place.Cylinder(0.02f, 0.62f, Paints.Metal, 10);
        var lamps = place.At(0, 0.6f, -0.02f);
        lamps.Closed(0.24f, 0.15f, 0.03f, Paints.White);
        for (var i = 0; i < 6; i++)
        {
            lamps.At(((i % 3) - 1) * 0.07f, 0.016f + (i / 3 * 0.065f), -0.02f).Closed(0.055f, 0.052f, 0.012f, Paint.Rgb(0xFFF3B8).Glowing(0.9f));
        }
    }

    private static void Fan(MeshKit place, int number)
    {
        place.Sitting(number, 0.02f);
        foreach (var x in (ReadOnlySpan<float>)[-0.014f, 0.014f])
        {
            place.At(x, 0.11f, -0.03f).Box(0.009f, 0.013f, 0.002f, Paints.Dark);
        }

        if (number % 3 != 0)
        {
            place.At(0, 0.148f, 0.006f).Box(0.08f, 0.03f, 0.07f, Caps[number % Caps.Length]);
        }
    }
}
