using System.Numerics;

namespace Spirefold.Engine;

/// <summary>One sound as the mixer hears it. The main thread sets what it should do, the sound thread moves it on.</summary>
internal sealed class SoundVoice(SoundSamples samples, double start)
{
    private double position = start * samples.Rate;
    private Vector2 gain = new(-1);
    private volatile bool isEnding;

    public Vector2 TargetGain { get; set; }

    public float Pitch { get; set; }

    public bool Loops { get; set; }

    /// <summary>Nothing more will come from it.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Falls silent without a click.</summary>
    public void End() => isEnding = true;

    /// <summary>Adds its next frames, two samples each, to what the others have given.</summary>
    public void Mix(Span<float> output, int rate)
    {
        if (HasEnded)
        {
            return;
        }

        var frames = output.Length / 2;
        var target = isEnding ? Vector2.Zero : TargetGain;
        // A new sound begins at full volume; any other change spreads over the block.
        gain = gain.X < 0 ? target : gain;
        var step = (target - gain) / frames;
        var speed = Pitch * samples.Rate / rate;
        var isWide = samples.Channels > 1;
        for (var i = 0; i < frames; i++)
        {
            var at = (int)position;
            if (at >= samples.Frames)
            {
                if (!Loops)
                {
                    HasEnded = true;
                    return;
                }

                position -= samples.Frames;
                at = Math.Min((int)position, samples.Frames - 1);
            }

            var next = at + 1 < samples.Frames ? at + 1 : Loops ? 0 : at;
            var share = (float)(position - at);
            var left = Between(samples.At(at, 0), samples.At(next, 0), share);
            var right = isWide ? Between(samples.At(at, 1), samples.At(next, 1), share) : left;
            gain += step;
            output[i * 2] += left * gain.X;
            output[(i * 2) + 1] += right * gain.Y;
            position += speed;
        }

        HasEnded = isEnding;
    }

    private static float Between(short a, short b, float share) => (a + ((b - a) * share)) / short.MaxValue;
}
