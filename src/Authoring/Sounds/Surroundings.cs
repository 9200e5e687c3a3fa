using static Spirefold.Authoring.Sounds.Instruments;

namespace Spirefold.Authoring.Sounds;

/// <summary>What is heard of the island when nothing else is: waves, and birds that seldom sing. It repeats, so it begins and ends in quiet.</summary>
internal static class Surroundings
{
    private const double Seconds = 56;
    private const double ShortestWave = 6;
    private const double LongestWave = 10;
    private const int Calls = 9;

    public static Tape Play()
    {
        var tape = new Tape(Seconds);
        var chance = new Random(11);
        for (var at = 0.0; at + ShortestWave <= Seconds;)
        {
            var length = (float)Math.Min(ShortestWave + (chance.NextDouble() * (LongestWave - ShortestWave)), Seconds - at);
            tape.Play(at, length, Wave(length, chance.Next(99)), 0.6f + (chance.NextSingle() * 0.5f), (chance.NextSingle() * 0.8f) - 0.4f);
            // The next one comes before this one has gone.
            at += length * 0.8;
        }

        for (var i = 0; i < Calls; i++)
        {
            Call(tape, 3 + (i * (Seconds - 8) / Calls) + (chance.NextDouble() * 3), chance);
        }

        return tape.Echo(0.2f, 1.2f);
    }

    // It runs up the beach and draws back more slowly.
    private static Func<float, float> Wave(float length, int seed)
    {
        var water = Air(length, 0.08f, 0.035f, seed);
        return t => water(t) * MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(MathF.Min(t / length, 1), 0.75f)), 2);
    }

    // Two to four short notes, each time from another tree.
    private static void Call(Tape tape, double at, Random chance)
    {
        var (tone, pan) = (2300 + (chance.NextSingle() * 900), (chance.NextSingle() * 1.4f) - 0.7f);
        for (var left = chance.Next(2, 5); left > 0; left--)
        {
            tape.Play(at, 0.12, Chirp(tone * (0.94f + (chance.NextSingle() * 0.12f))), 0.05f, pan);
            at += 0.13 + (chance.NextDouble() * 0.08);
        }
    }

    private static Func<float, float> Chirp(float tone)
    {
        var phase = 0f;
        return t =>
        {
            phase += tone * (1 + (0.16f * MathF.Sin(MathF.PI * t / 0.12f))) / Tape.Rate;
            return MathF.Sin(MathF.Tau * phase) * MathF.Pow(MathF.Sin(MathF.PI * MathF.Min(t / 0.12f, 1)), 2);
        };
    }
}
