/*
 * Holds the items of a text and divides them into lines. Shape has the shaper fill the shared
 * lists, and Break then makes the lines and their size. Scale changes only the items, so a Break
 * must follow it. Balance and Cut start from the lines of the last Break, and Cut goes last
 * because it removes items that only another Shape brings back. The last item must be a LineEnd,
 * or the items behind the last break would get no line.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>A text broken into lines. Measures run from its top left corner: x right, y down.</summary>
internal sealed class TextLayout
{
    /// <summary>From baseline to baseline, in ems.</summary>
    public const float LineHeight = 1.22f;

    private readonly List<TextItem> items = [];
    private readonly List<TextLine> lines = [];
    private readonly List<string> links = [];
    private readonly TextShaper shaper;
    private float spacing = 1;

    public TextLayout() => shaper = new TextShaper(items, links);

    /// <summary>
    /// A view of the list's own memory: don't hold on to it across calls that add or remove items.
    /// </summary>
    public ReadOnlySpan<TextItem> Items => CollectionsMarshal.AsSpan(items);

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    public IReadOnlyList<string> Links => links;

    public Vector2 Size { get; private set; }

    /// <summary>Width of the longest piece that no line end can divide.</summary>
    public float WidestWord { get; private set; }

    /// <summary>Whether not all of the text is shown.</summary>
    public bool IsCut { get; private set; }

    /// <summary>Reads the text; breaking it into lines comes after.</summary>
    public void Shape(string text, bool hasTags, FontWeight weight, float size, bool evenDigits, float lineSpacing)
    {
        spacing = lineSpacing;
        shaper.Shape(text, hasTags, weight, size, evenDigits);
        (WidestWord, var word) = (0, 0f);
        foreach (var item in items)
        {
            // Anything but a visible item starts a new word, so advances of 10, 12, a space and 15
            // give 22.
            word = item.Kind == TextItemKind.Visible ? word + item.Advance : 0;
            WidestWord = Math.Max(WidestWord, word);
        }
    }

    /// <summary>Breaks at spaces and other chances, and within a word only when it alone is too wide.</summary>
    public void Break(float width = float.PositiveInfinity)
    {
        lines.Clear();
        IsCut = false;
        // The chance is the index behind the last place to break, or -1. The inked width stops at
        // the last visible item, so that spaces at a line's end don't count.
        var (first, chance) = (0, -1);
        var (x, chanceWidth, inked) = (0f, 0f, 0f);
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[i];
            // Requiring i > first leaves at least one item on each line; otherwise a character
            // wider than the box would be tried forever. The 0.01 absorbs rounding.
            if (item.Kind == TextItemKind.Visible && x + item.Advance > width + 0.01f && i > first)
            {
                var end = chance > first ? chance : i;
                AddLine(first, end, chance > first ? chanceWidth : inked);
                (first, chance, x, inked) = (end, -1, 0, 0);
                // Goes back to the first item of the new line, as the loop adds 1. With words of
                // 30, a space of 10 and a width of 50, the second word is read again and the first
                // line measures 30.
                i = end - 1;
                continue;
            }

            x += item.Advance;
            if (item.Kind == TextItemKind.Visible)
            {
                inked = x;
            }
            else if (item.Kind == TextItemKind.LineEnd)
            {
                // The LineEnd belongs to the line it ends, so even an empty line has an item to
                // take its height from.
                AddLine(first, i + 1, inked);
                (first, chance, x, inked) = (i + 1, -1, 0, 0);
            }
            else
            {
                (chance, chanceWidth) = (i + 1, inked);
            }
        }

        Measure();
    }

    /// <summary>Makes the lines about equally long, without adding one, so that no word stands alone at the end.</summary>
    public void Balance()
    {
        const int Steps = 6;
        var count = lines.Count;
        if (count == 1)
        {
            return;
        }

        // Halves the gap between a width taken as too narrow and one known to keep the line count.
        // With a longest line of 400 and a widest word of 100 it starts at 200 to 400 and tries
        // 300; six steps leave 1/64 of the gap.
        var (tooNarrow, width) = (Math.Max(WidestWord, Size.X / 2), Size.X);
        for (var i = 0; i < Steps; i++)
        {
            var middle = (tooNarrow + width) / 2;
            Break(middle);
            (tooNarrow, width) = lines.Count > count ? (middle, width) : (tooNarrow, middle);
        }

        // The last try may have given too many lines, so the best width is set once more.
        Break(width);
    }

    /// <summary>Ends the text in "…" where it would leave the box. At least one line stays.</summary>
    public void Cut(Vector2 box, FontWeight weight)
    {
        var count = lines.Count;
        // Drops lines from the end while they reach below the box, but never the first.
        while (count > 1 && BottomOf(lines[count - 1]) > box.Y + 0.01f)
        {
            count--;
        }

        var isWide = lines[count - 1].Width > box.X + 0.01f;
        if (count == lines.Count && !isWide)
        {
            return;
        }

        var line = lines[count - 1];
        var (end, width) = (line.First, 0f);
        var dots = new TextItem { Glyph = Font.Of(weight).GlyphOf('…'), Size = items[line.First].Size, Color = items[line.First].Color, Link = -1 };
        dots.Advance = dots.Glyph.Advance * dots.Size;
        // Keeps room for the dots at every step. In a box of 100, with dots of 12 and advances of
        // 30, two items stay, as 90 + 12 is too much.
        while (end < line.End && items[end].Kind != TextItemKind.LineEnd && width + items[end].Advance + dots.Advance <= box.X)
        {
            width += items[end++].Advance;
        }

        // Takes off spaces and break chances, so that the dots follow a letter directly.
        while (end > line.First && items[end - 1].Kind != TextItemKind.Visible)
        {
            width -= items[--end].Advance;
        }

        // The dots stand for the text from the first removed item on, so they take its source
        // position.
        dots.Source = end < items.Count ? items[end].Source : items[^1].Source + 1;
        items.RemoveRange(end, items.Count - end);
        items.Add(dots);
        // Restores the closing LineEnd that a later Break needs.
        items.Add(new TextItem { Source = dots.Source, Kind = TextItemKind.LineEnd, Size = dots.Size, Link = -1 });
        // Removes the shortened line as well; AddLine then places it anew below the one before.
        lines.RemoveRange(count - 1, lines.Count - count + 1);
        AddLine(line.First, items.Count, width + dots.Advance);
        Measure();
        IsCut = true;
    }

    /// <summary>Multiplies every size, without reading the text again.</summary>
    public void Scale(float factor)
    {
        WidestWord *= factor;
        // By reference, since items are structs and a plain loop would scale copies.
        foreach (ref var item in CollectionsMarshal.AsSpan(items))
        {
            item.Size *= factor;
            item.Advance *= factor;
            item.Inset *= factor;
        }
    }

    /// <summary>
    /// Like AddLine, measures with one weight whatever the text has, so bold words don't shift the
    /// lines.
    /// </summary>
    private float BottomOf(TextLine line) => line.Baseline + (Font.Of(FontWeight.SemiBold).Descent * SizeOf(line.First, line.End));

    private float SizeOf(int first, int end)
    {
        var size = 0f;
        for (var i = first; i < end; i++)
        {
            size = Math.Max(size, items[i].Size);
        }

        return size;
    }

    private void AddLine(int first, int end, float width)
    {
        var size = SizeOf(first, end);
        var font = Font.Of(FontWeight.SemiBold);
        // The first baseline lies one ascent below the top, untouched by the spacing. At size 40
        // and spacing 1, each further one follows 48.8 lower.
        var baseline = lines.Count == 0 ? font.Ascent * size : lines[^1].Baseline + (size * LineHeight * spacing);
        lines.Add(new TextLine(first, end, width, baseline));
    }

    private void Measure()
    {
        var width = 0f;
        foreach (var line in lines)
        {
            width = Math.Max(width, line.Width);
        }

        // The height ends at the last line's descent, without the gap to a next line. It needs at
        // least one line.
        Size = new Vector2(width, BottomOf(lines[^1]));
    }
}
