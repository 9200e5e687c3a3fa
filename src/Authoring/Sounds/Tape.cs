using Spirefold.Engine;

namespace Spirefold.Authoring.Sounds;

/// <summary>Sound in the making: two sides, and whatever is played onto it adds up.</summary>
internal sealed class Tape(double seconds)
{
    public const int Rate = 32_000;

    // Below full scale, so that no player has to cut a peak.
    private const float Ceiling = 0.89f;

    public float[] Left { get; private set; } = new float[(int)(seconds * Rate)];

    public float[] Right { get; private set; } = new float[(int)(seconds * Rate)];

    /// <summary>Adds a voice from a moment on. It is asked for each of its samples, by the time since it began.</summary>
    /// <param name="pan">-1 is left, 1 right.</param>
    public Tape Play(double at, double length, Func<float, float> voice, float volume = 1, float pan = 0)
    {
        var (first, count) = ((int)(at * Rate), (int)(length * Rate));
        var (left, right) = (volume * MathF.Cos((pan + 1) * MathF.PI / 4) * 1.414f, volume * MathF.Sin((pan + 1) * MathF.PI / 4) * 1.414f);
        for (var i = 0; i < count && first + i < Left.Length; i++)
        {
            var sample = voice(i / (float)Rate);
            Left[first + i] += sample * left;
            Right[first + i] += sample * right;
        }

        return this;
    }

    /// <summary>The air of a small hall around everything that was played so far.</summary>
    public Tape Echo(float amount, float length = 0.7f)
    {
        (Left, Right) = (Mix(Left, Room(Left, 0, length), amount), Mix(Right, Room(Right, 23, length), amount));
        return this;
    }

    /// <summary>Brings the loudest stretch of a third of a second to that share of full scale, without a cut peak or a click at either end.</summary>
    public Tape Finish(float loudness)
    {
        var window = Math.Min(Rate / 3, Left.Length);
        double sum = 0, loudest = 1e-9;
        for (var i = 0; i < Left.Length; i++)
        {
            sum += Square(i) - (i >= window ? Square(i - window) : 0);
            loudest = Math.Max(loudest, sum / window);
        }

        var gain = loudness / (float)Math.Sqrt(loudest);
        var fade = Math.Min(Rate / 200, Left.Length / 2);
        for (var i = 0; i < Left.Length; i++)
        {
            var edge = Math.Min(1, Math.Min(i, Left.Length - 1 - i) / (float)fade);
            Left[i] = Soften(Left[i] * gain) * edge;
            Right[i] = Soften(Right[i] * gain) * edge;
        }

        return this;

        double Square(int i) => ((Left[i] * Left[i]) + (Right[i] * Right[i])) / 2.0;
    }

    /// <param name="isWide">With both sides, for music; effects have one.</param>
    public byte[] ToFile(bool isWide = false)
    {
        var samples = new float[Left.Length * (isWide ? 2 : 1)];
        for (var i = 0; i < Left.Length; i++)
        {
            if (isWide)
            {
                (samples[i * 2], samples[(i * 2) + 1]) = (Left[i], Right[i]);
            }
            else
            {
                samples[i] = (Left[i] + Right[i]) / 2;
            }
        }

        return SoundClip.FromSamples(samples, isWide ? 2 : 1, Rate, isPacked: isWide).File.ToArray();
    }

    // Loud peaks lean over instead of being cut off.
    private static float Soften(float sample)
    {
        var size = MathF.Abs(sample);
        return size < 0.5f ? sample : MathF.Sign(sample) * (0.5f + ((Ceiling - 0.5f) * MathF.Tanh((size - 0.5f) / (Ceiling - 0.5f))));
    }

    private static float[] Mix(float[] dry, float[] wet, float amount)
    {
        for (var i = 0; i < dry.Length; i++)
        {
            wet[i] = dry[i] + (wet[i] * amount);
        }

        return wet;
    }

    // Four combs and two all-passes: many echoes that melt into one.
    private static float[] Room(float[] dry, int spread, float length)
    {
        var wet = new float[dry.Length];
        foreach (var delay in (ReadOnlySpan<int>)[1116, 1277, 1422, 1557])
        {
            var line = new float[(delay * Rate / 44_100) + spread];
            var feedback = MathF.Pow(0.001f, line.Length / (float)Rate / length);
            var (at, soft) = (0, 0f);
            for (var i = 0; i < dry.Length; i++)
            {
                var old = line[at];
                soft += (old - soft) * 0.55f;
                line[at] = dry[i] + (soft * feedback);
                wet[i] += old * 0.25f;
                at = at + 1 == line.Length ? 0 : at + 1;
            }
        }

        foreach (var delay in (ReadOnlySpan<int>)[556, 225])
        {
            var line = new float[(delay * Rate / 44_100) + spread];
            var at = 0;
            for (var i = 0; i < wet.Length; i++)
            {
                var old = line[at];
                line[at] = wet[i] + (old * 0.5f);
                wet[i] = old - (wet[i] * 0.5f);
                at = at + 1 == line.Length ? 0 : at + 1;
            }
        }

        return wet;
    }
}
