namespace Spirefold.Engine;

/// <summary>Packed music, decoded a sixtieth of a second at a time while it plays. A whole piece would take four times the memory, and a moment of waiting.</summary>
internal sealed class PackedSamples(ReadOnlyMemory<byte> data, int channels, int rate) : SoundSamples(channels, rate)
{
    // Two neighbours, since a tone between two frames may need one of each.
    private readonly (int Block, short[] Samples)[] decoded = [(-1, new short[PackedWav.FramesInBlock * channels]), (-1, new short[PackedWav.FramesInBlock * channels])];

    public override int Frames { get; } = (int)PackedWav.CountFrames(data.Length, channels);

    public override short At(int frame, int channel)
    {
        var (block, rest) = Math.DivRem(frame, PackedWav.FramesInBlock);
        ref var place = ref decoded[block & 1];
        if (place.Block != block)
        {
            place.Block = block;
            var bytes = data.Span[(block * PackedWav.BlockSize * Channels)..];
            PackedWav.ReadBlock(bytes[..Math.Min(bytes.Length, PackedWav.BlockSize * Channels)], Channels, place.Samples);
        }

        return place.Samples[(rest * Channels) + channel];
    }
}
