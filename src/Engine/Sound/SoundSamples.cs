namespace Spirefold.Engine;

/// <summary>What the mixer plays: 16 bits each.</summary>
internal abstract class SoundSamples(int channels, int rate)
{
    public int Channels => channels;

    public int Rate => rate;

    public abstract int Frames { get; }

    public abstract short At(int frame, int channel);
}

/// <summary>All of them in memory, those of the channels side by side.</summary>
internal sealed class WholeSamples(short[] data, int channels, int rate) : SoundSamples(channels, rate)
{
    public override int Frames => data.Length / Channels;

    public override short At(int frame, int channel) => data[(frame * Channels) + channel];
}
