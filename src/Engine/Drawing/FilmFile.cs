using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>The pictures of an animated GIF file, and how long each of them is shown.</summary>
internal sealed class FilmFile
{
    private const float UsualTime = 0.1f;

    // Marks of the format.
    private const byte Extension = 0x21;
    private const byte Timing = 0xF9;
    private const byte End = 0x3B;
    private const int HeaderLength = 13;
    private const int PictureHeaderLength = 10;

    private FilmFile(int width, int height, Color32[][] pictures, float[] seconds) => (Width, Height, Pictures, Seconds) = (width, height, pictures, seconds);

    public int Width { get; }

    public int Height { get; }

    /// <summary>Rows from the bottom up.</summary>
    public Color32[][] Pictures { get; }

    public float[] Seconds { get; }

    /// <summary>Null when there is no such film. Needs no window.</summary>
    public static unsafe FilmFile? Read(string path)
    {
        if (!File.Exists(path) || File.ReadAllBytes(path) is not { Length: > HeaderLength } file || !file.AsSpan().StartsWith("GIF8"u8))
        {
            return null;
        }

        var image = Raylib.LoadImageAnim(path, out var count);
        if (image.Data == null || count == 0)
        {
            return null;
        }

        var (width, height) = (image.Width, image.Height);
        var pictures = new Color32[count][];
        for (var i = 0; i < count; i++)
        {
            var source = new ReadOnlySpan<Color32>((Color32*)image.Data + (i * width * height), width * height);
            pictures[i] = new Color32[source.Length];
            for (var row = 0; row < height; row++)
            {
                source.Slice(row * width, width).CopyTo(pictures[i].AsSpan((height - 1 - row) * width));
            }
        }

        Raylib.UnloadImage(image);
        var seconds = ReadTimes(file);
        return new FilmFile(width, height, pictures, [.. Enumerable.Range(0, count).Select(i => seconds.ElementAtOrDefault(i) is > 0 and var time ? time : UsualTime)]);
    }

    private static List<float> ReadTimes(byte[] file)
    {
        var (times, hundredths) = (new List<float>(), 0);
        for (var at = HeaderLength + TableLength(10); at < file.Length && file[at] != End;)
        {
            if (file[at] == Extension)
            {
                hundredths = ByteAt(at + 1) == Timing ? ByteAt(at + 4) + (ByteAt(at + 5) << 8) : hundredths;
                at += 2;
            }
            else
            {
                times.Add(hundredths / 100f);
                at += PictureHeaderLength + TableLength(at + PictureHeaderLength - 1) + 1;
            }

            // Blocks, each behind its length; the last is empty.
            while (ByteAt(at) != 0)
            {
                at += ByteAt(at) + 1;
            }

            at++;
        }

        return times;

        int ByteAt(int at) => at < file.Length ? file[at] : 0;

        // Colours of three bytes, if the flags there say that any follow.
        int TableLength(int flags) => (ByteAt(flags) & 0x80) == 0 ? 0 : 3 << ((ByteAt(flags) & 7) + 1);
    }
}
