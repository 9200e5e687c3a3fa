namespace Spirefold.Engine;

/// <summary>A recorded sound: a WAV or OGG file in memory. Its length is known at once; it is decoded when it is first heard, packed music bit by bit while it plays.</summary>
public sealed class SoundClip : EngineObject
{
    private Task<SoundSamples?>? samples;

    public SoundClip(ReadOnlyMemory<byte> file, string name = "")
    {
        File = file;
        Name = name;
        (Channels, Rate, Frames) = IsOgg ? OggFile.Measure(file.Span) : WavFile.Measure(file.Span);
    }

    /// <summary>In seconds.</summary>
    public float Length => (float)Frames / Rate;

    public int Channels { get; }

    /// <summary>Frames in a second.</summary>
    public int Rate { get; }

    /// <summary>As it was recorded.</summary>
    public ReadOnlyMemory<byte> File { get; }

    private long Frames { get; }

    private bool IsOgg => File.Span.StartsWith("OggS"u8);

    /// <summary>Makes a clip of samples between -1 and 1, those of all channels side by side.</summary>
    /// <param name="isPacked">A quarter of the size, and a little noise: for music.</param>
    public static SoundClip FromSamples(ReadOnlySpan<float> samples, int channels, int rate, string name = "", bool isPacked = false) =>
        new(WavFile.Write(samples, channels, rate, isPacked), name);

    /// <summary>Gives back the memory of its decoded samples; the next time that it is heard they are made anew.</summary>
    public void Unload() => samples = null;

    /// <summary>Null until they are ready, and for a damaged file; asking begins the work.</summary>
    internal SoundSamples? Samples
    {
        get
        {
            // A plain recording is only copied, so it can be heard in the same frame.
            samples ??= IsOgg ? Task.Run(Read) : Task.FromResult(Read());
            return samples.IsCompleted ? samples.Result : null;
        }
    }

    private SoundSamples? Read()
    {
        try
        {
            return IsOgg ? OggFile.Read(File.Span) : WavFile.Read(File);
        }
        catch (InvalidDataException exception)
        {
            EngineConsole.Exception(exception, this);
            return null;
        }
    }
}
