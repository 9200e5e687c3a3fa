namespace Spirefold.Engine;

/// <summary>The weights of the interface's one font family.</summary>
public enum FontWeight
{
    SemiBold,
    Bold,
}

/// <summary>A weight of the font, with the glyphs that were asked for so far. Measures are in ems.</summary>
internal sealed class Font
{
    // Enough for the largest numbers on a 4K screen to keep their corners.
    private const int TexelsPerEm = 56;

    private static readonly Font?[] Loaded = new Font?[2];

    private readonly FontFile file;
    private readonly Dictionary<int, Glyph> glyphs = [];

    private Font(string fileName)
    {
        using var stream = typeof(Font).Assembly.GetManifestResourceStream(fileName)!;
        var data = new byte[stream.Length];
        stream.ReadExactly(data);
        file = new FontFile(data);
        // Closer than noughts like to stand, or a 1 would seem lost among them.
        DigitWidth = GlyphOf('0').Advance * 0.94f;
    }

    public float Ascent => file.Ascent;

    public float Descent => file.Descent;

    public float CapHeight => file.CapHeight;

    /// <summary>The width that every digit takes where numbers change in place.</summary>
    public float DigitWidth { get; }

    public static Font Of(FontWeight weight) => Loaded[(int)weight] ??= new Font($"Inter-{weight}.ttf");

    /// <summary>The glyph of a character; an empty box where the font has none.</summary>
    public Glyph GlyphOf(int character)
    {
        if (!glyphs.TryGetValue(character, out var glyph))
        {
            var index = file.GlyphOf(character);
            glyphs[character] = glyph = new Glyph(index, file.Advance(index), new AtlasShape(file.Outline(index), TexelsPerEm));
        }

        return glyph;
    }

    public float Kerning(Glyph left, Glyph right) => file.Kerning(left.Index, right.Index);
}
