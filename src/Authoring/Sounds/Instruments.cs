namespace Spirefold.Authoring.Sounds;

/// <summary>The few instruments of the game. Each gives a voice for a tone, to be played onto a <see cref="Tape"/>.</summary>
internal static class Instruments
{
    private const float Turn = MathF.Tau;

    /// <summary>Wooden bars: a warm tone with a short knock.</summary>
    public static Func<float, float> Marimba(float tone, float length = 0.5f) => t =>
        (MathF.Sin(Turn * tone * t) * MathF.Exp(-t * 3.2f / length))
        + (0.28f * MathF.Sin(Turn * tone * 3.93f * t) * MathF.Exp(-t * 16 / length))
        + (0.1f * MathF.Sin(Turn * tone * 9.2f * t) * MathF.Exp(-t * 42 / length));

    /// <summary>Small bells, for what is won.</summary>
    public static Func<float, float> Bell(float tone, float length = 1.2f) => t =>
    {
        // High bells are struck softly, or they would hurt.
        var sway = 1.3f * Math.Clamp(800 / tone, 0.25f, 1) * MathF.Exp(-t * 5 / length) * MathF.Sin(Turn * tone * 3.5f * t);
        return ((0.8f * MathF.Sin((Turn * tone * t) + sway)) + (0.25f * MathF.Sin(Turn * tone * 2.002f * t))) * MathF.Exp(-t * 3.6f / length);
    };

    /// <summary>A string that is plucked with a finger, as on a small guitar.</summary>
    public static Func<float, float> Pluck(float tone, float length = 1.1f)
    {
        // The damping below takes half a sample of its own.
        var period = (Tape.Rate / tone) - 0.5f;
        var line = new float[(int)period + 1];
        var chance = new Random((int)(tone * 10));
        var last = 0f;
        for (var i = 0; i < line.Length; i++)
        {
            // A soft finger: less of the highest tones.
            last += ((chance.NextSingle() * 2) - 1 - last) * 0.3f;
            line[i] = last;
        }

        // A string rests where it began.
        var rest = line.Average();
        for (var i = 0; i < line.Length; i++)
        {
            line[i] -= rest;
        }

        var part = 1 - (period - (int)period);
        var damping = MathF.Pow(0.002f, 1 / (length * tone));
        var (at, before) = (0, 0f);
        return t =>
        {
            var now = line[at];
            var next = line[at + 1 == line.Length ? 0 : at + 1];
            var tuned = (now * (1 - part)) + (next * part);
            line[at] = ((tuned * 0.5f) + (before * 0.5f)) * damping;
            before = tuned;
            at = at + 1 == line.Length ? 0 : at + 1;
            // A finger lets go softly: without this it clicks.
            return now * 2.1f * MathF.Min(t / 0.002f, 1);
        };
    }

    /// <summary>Strings with bells in them, for what shines.</summary>
    public static Func<float, float> Harp(float tone, float length)
    {
        var (strings, bell) = (Pluck(tone, length * 2.5f), Bell(tone, length));
        return t => strings(t) + (0.3f * bell(t));
    }

    /// <summary>A wooden flute with some breath in it.</summary>
    public static Func<float, float> Flute(float tone, float length)
    {
        var breath = new Random((int)tone);
        var air = 0f;
        var phase = 0f;
        return t =>
        {
            var rise = MathF.Min(t / 0.06f, 1) * Math.Clamp((length - t) / 0.09f, 0, 1);
            var sway = 1 + (0.0045f * MathF.Sin(Turn * 5.1f * t) * Math.Clamp((t - 0.2f) * 3, 0, 1));
            phase += tone * sway / Tape.Rate;
            air += ((breath.NextSingle() * 2) - 1 - air) * 0.2f;
            return rise * ((0.75f * MathF.Sin(Turn * phase)) + (0.2f * MathF.Sin(Turn * 2 * phase)) + (0.07f * MathF.Sin(Turn * 3 * phase)) + (air * 0.07f));
        };
    }

    /// <summary>Keys of an old electric piano.</summary>
    public static Func<float, float> Keys(float tone, float length = 1.6f) => t =>
        MathF.Min(t / 0.004f, 1) * MathF.Exp(-t * 2.4f / length)
        * (MathF.Sin((Turn * tone * t) + (1.1f * MathF.Exp(-t * 5) * MathF.Sin(Turn * tone * t)) + (0.25f * MathF.Exp(-t * 14) * MathF.Sin(Turn * tone * 14 * t))));

    /// <summary>Strings far away; they swell and go.</summary>
    public static Func<float, float> Pad(float tone, float length) => t =>
    {
        var rise = MathF.Min(t / (length * 0.3f), 1) * Math.Clamp((length - t) / (length * 0.35f), 0, 1);
        return rise * ((0.5f * MathF.Sin(Turn * tone * t)) + (0.5f * MathF.Sin(Turn * tone * 1.0035f * t)) + (0.16f * MathF.Sin(Turn * tone * 2.003f * t)) + (0.06f * MathF.Sin(Turn * tone * 3 * t)));
    };

    /// <summary>A round bass under everything. Small speakers give only its upper half.</summary>
    public static Func<float, float> Bass(float tone, float length) => t =>
        MathF.Min(t / 0.008f, 1) * MathF.Exp(-t * 1.8f / length) * Math.Clamp((length - t) / 0.04f, 0, 1)
        * ((0.34f * MathF.Sin(Turn * tone * t)) + (0.3f * MathF.Sin(Turn * tone * 2 * t)) + (0.13f * MathF.Sin(Turn * tone * 3 * t) * MathF.Exp(-t * 5)));

    /// <summary>Air: from a low rush to a high hiss.</summary>
    /// <param name="bright">0..1, at the beginning and at the end.</param>
    public static Func<float, float> Air(float length, float bright, float brightEnd, int seed = 1)
    {
        var chance = new Random(seed);
        var (low, lower) = (0f, 0f);
        return t =>
        {
            var share = t / length;
            var open = bright + ((brightEnd - bright) * share);
            low += ((chance.NextSingle() * 2) - 1 - low) * open;
            lower += (low - lower) * open * 0.35f;
            return (low - lower) * MathF.Sin(MathF.PI * MathF.Min(MathF.Sqrt(share), 1));
        };
    }

    /// <summary>Something solid that is put down.</summary>
    public static Func<float, float> Thud(float tone, float length = 0.16f) => t =>
        MathF.Min(t / 0.002f, 1)
        * ((MathF.Sin(Turn * ((tone * t) + (tone * 0.05f * (1 - MathF.Exp(-t * 34))))) * MathF.Exp(-t * 6 / length))
            + (0.45f * MathF.Sin(Turn * tone * 2.3f * t) * MathF.Exp(-t * 11 / length))
            + (0.16f * MathF.Sin(Turn * tone * 5.1f * t) * MathF.Exp(-t * 30 / length)));

    /// <summary>A shaker or a brush, for the beat.</summary>
    public static Func<float, float> Shaker(float length = 0.07f, int seed = 3)
    {
        var chance = new Random(seed);
        var low = 0f;
        return t =>
        {
            var noise = (chance.NextSingle() * 2) - 1;
            low += (noise - low) * 0.45f;
            return (noise - low) * MathF.Exp(-t * 4 / length) * MathF.Min(t / 0.012f, 1);
        };
    }
}
