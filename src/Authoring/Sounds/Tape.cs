using Spirefold.Engine;

namespace Spirefold.Authoring.Sounds;

/// <summary>Sound in the making: two sides, and whatever is played onto it adds up.</summary>
/// <param name="take">Which of several recordings of the same sound it is, from 0 on.</param>
/// <param name="key">Of the music that it is heard with.</param>
internal sealed class Tape(double seconds, int take = 0, MusicKey key = MusicKey.D)
{
    public const int Rate = 32_000;

    // Below full scale, so that no player has to cut a peak.
    private const float Ceiling = 0.89f;

    // What rings on for longer is packed: the little noise of that lies under its own tones.
    private const double LongestWhole = 1;

    public int Take => take;

    public double Seconds => Left.Length / (double)Rate;

    public float[] Left { get; private set; } = new float[(int)(seconds * Rate)];

    public float[] Right { get; private set; } = new float[(int)(seconds * Rate)];

    /// <summary>Whether anything on it has a tone, and so a key.</summary>
    public bool HasTones { get; private set; }

    /// <summary>The frequency of a step on the key's five notes that fit any chord.</summary>
    public float Tone(int step, int octave = 0)
    {
        HasTones = true;
        return Notes.OfFive(step, octave) * Notes.Lift(key);
    }

    /// <summary>Adds a voice from a moment on. It is asked for each of its samples, by the time since it began.</summary>
    /// <param name="pan">-1 is left, 1 right.</param>
    public Tape Play(double at, double length, Func<float, float> voice, float volume = 1, float pan = 0)
    {
        var (first, count) = ((int)(at * Rate), (int)(length * Rate));
        var (left, right) = (volume * MathF.Cos((pan + 1) * MathF.PI / 4) * 1.414f, volume * MathF.Sin((pan + 1) * MathF.PI / 4) * 1.414f);
        // A voice that is ended early goes softly.
        var release = Math.Min(Rate / 60, count / 3);
        for (var i = 0; i < count && first + i < Left.Length; i++)
        {
            var sample = voice(i / (float)Rate) * Math.Min(1, (count - i) / (float)release);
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

    /// <summary>Brings it to a loudness, without a cut peak or a click at either end.</summary>
    /// <param name="loudness">Of its loudest stretch, in dB below full scale.</param>
    /// <param name="stretch">Seconds.</param>
    public Tape Finish(double loudness, double stretch)
    {
        var gain = (float)Math.Pow(10, (loudness - Loudness.Measure(Left, Right, stretch)) / 20);
        var fade = Math.Min(Rate / 25, Left.Length / 2);
        for (var i = 0; i < Left.Length; i++)
        {
            // What is struck begins at once; what rings needs time to go.
            var edge = Math.Min(Math.Min(1, i / (Rate * 0.0005f)), (Left.Length - 1 - i) / (float)fade);
            Left[i] = Soften(Left[i] * gain) * Math.Min(edge, 1);
            Right[i] = Soften(Right[i] * gain) * Math.Min(edge, 1);
        }

        return this;
    }

    /// <summary>Ends the tape where nothing is heard any more.</summary>
    public Tape Trim()
    {
        var threshold = Left.Concat(Right).Max(MathF.Abs) * 0.006f;
        var end = Math.Max(Array.FindLastIndex(Left, s => MathF.Abs(s) > threshold), Array.FindLastIndex(Right, s => MathF.Abs(s) > threshold)) + 1;
        (Left, Right) = (Left[..end], Right[..end]);
        return this;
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

        return SoundClip.FromSamples(samples, isWide ? 2 : 1, Rate, isPacked: isWide || Seconds > LongestWhole).File.ToArray();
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
