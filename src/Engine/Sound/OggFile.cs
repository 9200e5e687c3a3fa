using System.Buffers.Binary;
using System.Text;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Compressed recordings; the drawing library brings the decoder.</summary>
internal static class OggFile
{
    private const int PageHeader = 27;

    public static (int Channels, int Rate, long Frames) Measure(ReadOnlySpan<byte> file)
    {
        // The first page holds nothing but the stream's measures.
        var start = file.IndexOf("\u0001vorbis"u8);
        var last = file.LastIndexOf("OggS"u8);
        if (start < 0 || start + 16 > file.Length || last + PageHeader > file.Length)
        {
            throw new InvalidDataException("An OGG file has no sound in it.");
        }

        // Each page says how many frames end with it.
        return (file[start + 11], BinaryPrimitives.ReadInt32LittleEndian(file[(start + 12)..]), BinaryPrimitives.ReadInt64LittleEndian(file[(last + 6)..]));
    }

    public static unsafe SoundSamples Read(ReadOnlySpan<byte> file)
    {
        fixed (byte* data = file, extension = Encoding.ASCII.GetBytes(".ogg\0"))
        {
            var wave = Raylib.LoadWaveFromMemory((sbyte*)extension, data, file.Length);
            if (wave.Data is null)
            {
                throw new InvalidDataException("An OGG file can't be decoded.");
            }

            // What the binding calls samples are frames.
            var samples = new ReadOnlySpan<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray();
            var result = new WholeSamples(samples, (int)wave.Channels, (int)wave.SampleRate);
            Raylib.UnloadWave(wave);
            return result;
        }
    }
}
