using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>Plain recordings: whole numbers of 8 to 32 bits, or floats.</summary>
internal static class WavFile
{
    private const int HeaderSize = 44;
    private const int Floats = 3;

    public static (int Channels, int Rate, long Frames) Measure(ReadOnlySpan<byte> file)
    {
        var (format, data) = Find(file);
        var bytes = data.End.Value - data.Start.Value;
        return format.Kind == PackedWav.Kind ? (format.Channels, format.Rate, PackedWav.CountFrames(bytes, format.Channels)) : (format.Channels, format.Rate, bytes / (format.Channels * format.Bits / 8));
    }

    public static SoundSamples Read(ReadOnlyMemory<byte> file)
    {
        var (format, range) = Find(file.Span);
        if (format.Kind == PackedWav.Kind)
        {
            return new PackedSamples(file[range], format.Channels, format.Rate);
        }

        var data = file.Span[range];
        var size = format.Bits / 8;
        var samples = new short[data.Length / size];
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = data.Slice(i * size, size);
            samples[i] = format.Kind == Floats ? ToShort(BinaryPrimitives.ReadSingleLittleEndian(sample))
                : size == 1 ? (short)((sample[0] - 128) << 8)
                : BinaryPrimitives.ReadInt16LittleEndian(sample[(size - 2)..]);
        }

        return new WholeSamples(samples, format.Channels, format.Rate);
    }

    /// <param name="isPacked">Four bits for each sample instead of 16.</param>
    public static byte[] Write(ReadOnlySpan<float> samples, int channels, int rate, bool isPacked = false)
    {
        var whole = new short[samples.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            whole[i] = ToShort(samples[i]);
        }

        var data = isPacked ? PackedWav.Write(whole, channels) : MemoryMarshal.AsBytes<short>(whole);
        var file = new byte[HeaderSize + data.Length];
        var span = file.AsSpan();
        "RIFF"u8.CopyTo(span);
        BinaryPrimitives.WriteInt32LittleEndian(span[4..], file.Length - 8);
        "WAVEfmt "u8.CopyTo(span[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(span[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(span[20..], (short)(isPacked ? PackedWav.Kind : 1));
        BinaryPrimitives.WriteInt16LittleEndian(span[22..], (short)channels);
        BinaryPrimitives.WriteInt32LittleEndian(span[24..], rate);
        BinaryPrimitives.WriteInt32LittleEndian(span[28..], isPacked ? rate * channels / 2 : rate * channels * 2);
        BinaryPrimitives.WriteInt16LittleEndian(span[32..], (short)(isPacked ? PackedWav.BlockSize * channels : channels * 2));
        BinaryPrimitives.WriteInt16LittleEndian(span[34..], (short)(isPacked ? 4 : 16));
        "data"u8.CopyTo(span[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(span[40..], data.Length);
        data.CopyTo(span[HeaderSize..]);
        return file;
    }

    private static short ToShort(float sample) => (short)(Math.Clamp(sample, -1, 1) * short.MaxValue);

    private static (Format Format, Range Data) Find(ReadOnlySpan<byte> file)
    {
        if (!file.StartsWith("RIFF"u8) || file.Length < HeaderSize || !file[8..].StartsWith("WAVE"u8))
        {
            throw new InvalidDataException("A sound is neither a WAV nor an OGG file.");
        }

        Format? format = null;
        for (var at = 12; at + 8 <= file.Length;)
        {
            var (start, room) = (at + 8, file.Length - at - 8);
            var length = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            // Some programs leave the length open, or cut the file short.
            length = length < 0 ? room : Math.Min(length, room);
            if (file[at..].StartsWith("fmt "u8) && length >= 16)
            {
                format = ReadFormat(file[start..]);
            }
            else if (file[at..].StartsWith("data"u8) && format is { } known)
            {
                return (known, start..(start + length));
            }

            at = start + length + (length % 2);
        }

        throw new InvalidDataException("A WAV file has no sound in it.");
    }

    private static Format ReadFormat(ReadOnlySpan<byte> chunk)
    {
        var format = new Format(
            BinaryPrimitives.ReadUInt16LittleEndian(chunk),
            BinaryPrimitives.ReadUInt16LittleEndian(chunk[2..]),
            BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]),
            BinaryPrimitives.ReadUInt16LittleEndian(chunk[14..]));
        return format is { Channels: 1 or 2, Rate: > 0, Bits: 8 or 16 or 24 or 32 } or { Kind: PackedWav.Kind, Channels: 1 or 2, Rate: > 0, Bits: 4 } && (format.Kind != Floats || format.Bits == 32)
            ? format
            : throw new InvalidDataException($"A WAV file can't be played: {format}.");
    }

    private readonly record struct Format(int Kind, int Channels, int Rate, int Bits);
}
