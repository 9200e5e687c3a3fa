using System.Buffers.Binary;

namespace Spirefold.Engine;

/// <summary>Recordings of four bits a sample: each says how far the next one lies from what was expected. A quarter of the size, for music.</summary>
internal static class PackedWav
{
    public const int Kind = 0x11;

    // Each block of a channel begins with a whole sample, so that an error never lasts.
    private const int BlockHeader = 4;
    public const int BlockSize = 512;

    // Samples of a channel stand together in groups of so many.
    private const int Group = 8;

    // Each a tenth above the one before.
    private static readonly int[] Steps =
    [
        7, 8, 9, 10, 11, 12, 13, 14, 16, 17, 19, 21, 23, 25, 28, 31, 34, 37, 41, 45, 50, 55, 60, 66, 73, 80, 88, 97, 107, 118, 130, 143, 157, 173, 190, 209, 230, 253, 279, 307, 337, 371, 408, 449,
        494, 544, 598, 658, 724, 796, 876, 963, 1060, 1166, 1282, 1411, 1552, 1707, 1878, 2066, 2272, 2499, 2749, 3024, 3327, 3660, 4026, 4428, 4871, 5358, 5894, 6484, 7132, 7845, 8630, 9493, 10442,
        11487, 12635, 13899, 15289, 16818, 18500, 20350, 22385, 24623, 27086, 29794, 32767,
    ];

    private static readonly int[] Turns = [-1, -1, -1, -1, 2, 4, 6, 8];

    public static int FramesInBlock => ((BlockSize - BlockHeader) * 2) + 1;

    public static long CountFrames(int bytes, int channels) =>
        (long)(bytes / (BlockSize * channels) * FramesInBlock) + Math.Max(0, ((bytes % (BlockSize * channels) / channels) - BlockHeader) * 2 + 1);

    /// <summary>Decodes one block of all channels; what a cut file lacks stays as it is.</summary>
    public static void ReadBlock(ReadOnlySpan<byte> block, int channels, Span<short> samples)
    {
        for (var channel = 0; channel < channels; channel++)
        {
            var head = block[(channel * BlockHeader)..];
            var state = new State(BinaryPrimitives.ReadInt16LittleEndian(head), Math.Min(head[2], (byte)(Steps.Length - 1)));
            samples[channel] = (short)state.Value;
            for (var i = 0; i < FramesInBlock - 1 && PlaceOf(i, channel, channels) is var at && at < block.Length; i++)
            {
                state.Follow(i % 2 == 0 ? block[at] & 15 : block[at] >> 4);
                samples[((i + 1) * channels) + channel] = (short)state.Value;
            }
        }
    }

    public static byte[] Write(ReadOnlySpan<short> samples, int channels)
    {
        var frames = samples.Length / channels;
        var blocks = (frames + FramesInBlock - 1) / FramesInBlock;
        var data = new byte[blocks * BlockSize * channels];
        var states = new State[channels];
        for (var block = 0; block < blocks; block++)
        {
            var first = block * FramesInBlock;
            for (var channel = 0; channel < channels; channel++)
            {
                var start = block * BlockSize * channels;
                var state = new State(samples[(first * channels) + channel], states[channel].Step);
                BinaryPrimitives.WriteInt16LittleEndian(data.AsSpan(start + (channel * BlockHeader)), (short)state.Value);
                data[start + (channel * BlockHeader) + 2] = (byte)state.Step;
                for (var i = 0; i < FramesInBlock - 1; i++)
                {
                    var frame = Math.Min(first + i + 1, frames - 1);
                    var code = state.CodeFor(samples[(frame * channels) + channel]);
                    state.Follow(code);
                    data[start + PlaceOf(i, channel, channels)] |= (byte)(i % 2 == 0 ? code : code << 4);
                }

                states[channel] = state;
            }
        }

        return data;
    }

    private static int PlaceOf(int sample, int channel, int channels) =>
        (BlockHeader * channels) + ((((sample / Group) * channels) + channel) * Group / 2) + (sample % Group / 2);

    private struct State(int value, int step)
    {
        public int Value { get; private set; } = value;

        public int Step { get; private set; } = step;

        /// <summary>The code that leads nearest to a sample: a sign, and how many halves and quarters of the step.</summary>
        public readonly int CodeFor(int sample)
        {
            var (size, distance) = (Steps[Step], Math.Abs(sample - Value));
            return Math.Min(distance * 4 / size, 7) | (sample < Value ? 8 : 0);
        }

        public void Follow(int code)
        {
            var size = Steps[Step];
            var way = (size >> 3) + ((code & 4) != 0 ? size : 0) + ((code & 2) != 0 ? size >> 1 : 0) + ((code & 1) != 0 ? size >> 2 : 0);
            Value = Math.Clamp(Value + ((code & 8) != 0 ? -way : way), short.MinValue, short.MaxValue);
            Step = Math.Clamp(Step + Turns[code & 7], 0, Steps.Length - 1);
        }
    }
}
