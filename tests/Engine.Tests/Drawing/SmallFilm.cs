namespace Spirefold.Engine.Tests;

/// <summary>GIF files whose pictures are a single pixel.</summary>
internal static class SmallFilm
{
    public static Color32[] Colors { get; } = [new(0, 0, 0), new(200, 30, 40), new(50, 180, 60), new(70, 80, 220)];

    /// <param name="pictures">Each by its colour, and how many hundredths of a second it is shown.</param>
    public static byte[] Make(params (int Color, byte Time)[] pictures) =>
    [
        .. "GIF89a"u8, 1, 0, 1, 0, 0x81, 0, 0,
        .. Colors.SelectMany(static c => new[] { c.R, c.G, c.B }),
        .. pictures.SelectMany(static p =>
        {
            // Three codes of three bits: begin, the colour, end.
            var codes = 4 | (p.Color << 3) | (5 << 6);
            return (byte[])[0x21, 0xF9, 4, 0, p.Time, 0, 0, 0, 0x2C, 0, 0, 0, 0, 1, 0, 1, 0, 0, 2, 2, (byte)codes, (byte)(codes >> 8), 0];
        }),
        0x3B,
    ];
}
