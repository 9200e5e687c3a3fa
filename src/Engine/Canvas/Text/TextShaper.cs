/*
 * Walks a text once from left to right and fills the caller's item list with glyphs, spaces,
 * sprites, break chances and line ends, in reading order. A tag the code understands changes the
 * current colour, size, weight or link, or adds an item of its own; each new item then copies that
 * state. Shape resets lists and state before it starts, so one instance can serve text after text,
 * and what an earlier call put in the lists is gone. An item's Source is an index into the text
 * with its tags.
 */
using System.Globalization;
using System.Text;

namespace Spirefold.Engine;

/// <summary>Turns a text, with its tags, into items.</summary>
/// <remarks>
/// Tags: <c>&lt;color=#F08A4B&gt;</c>, <c>&lt;size=40&gt;</c> or <c>&lt;size=80%&gt;</c>, <c>&lt;b&gt;</c>, <c>&lt;link="id"&gt;</c>,
/// each ended by its closing tag; <c>&lt;sprite name="coin"&gt;</c>, <c>&lt;sprite=24&gt;</c> and <c>&lt;br&gt;</c>. Anything else shows as it stands.
/// </remarks>
internal sealed class TextShaper(List<TextItem> items, List<string> links)
{
    /// <summary>Height of inline sprites, in ems.</summary>
    public const float SpriteSize = 1.2f;

    /// <summary>
    /// The bottom entry of each stack is the untagged look, put there by Shape; null stands for no
    /// colour from a tag.
    /// </summary>
    private readonly Stack<Color?> colors = new();
    private readonly Stack<float> sizes = new();
    private readonly Stack<FontWeight> weights = new();
    private bool hasEvenDigits;
    /// <summary>
    /// Index into links of the link being read, or -1 outside one.
    /// </summary>
    private int link;

    public void Shape(string text, bool hasTags, FontWeight weight, float size, bool evenDigits)
    {
        items.Clear();
        links.Clear();
        colors.Clear();
        sizes.Clear();
        weights.Clear();
        (hasEvenDigits, link) = (evenDigits, -1);
        colors.Push(null);
        sizes.Push(size);
        weights.Push(weight);
        for (var i = 0; i < text.Length;)
        {
            // A '<' without a later '>', or with a tag that Apply turns down, falls through and is
            // shown as a plain character.
            if (hasTags && text[i] == '<' && text.IndexOf('>', i) is > 0 and var end && Apply(text.AsSpan(i + 1, end - i - 1), i))
            {
                i = end + 1;
                continue;
            }

            // Half a surrogate pair comes back as the replacement character.
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length);
            // The slice starts at 0, not at i, because TryJoin cuts it at the Source of an earlier
            // item. An accent that can't be joined gets a glyph of its own.
            if (!IsAccent(rune.Value) || !TryJoin(text.AsSpan(0, i + length)))
            {
                Add(rune.Value, i);
            }

            i += length;
        }

        // So that the end of the text has a line and a place, also when there is none.
        items.Add(new TextItem { Source = text.Length, Kind = TextItemKind.LineEnd, Size = size, Link = -1 });
    }

    private static string Unquote(ReadOnlySpan<char> value) => value.Trim().Trim("\"'").ToString();

    /// <summary>
    /// Leaves the bottom entry, so a surplus closing tag does nothing and Peek finds a value.
    /// </summary>
    private static void Unwind<T>(Stack<T> stack)
    {
        if (stack.Count > 1)
        {
            stack.Pop();
        }
    }

    private void Add(int character, int source)
    {
        switch (character)
        {
            // Dropped, so that "\r\n" ends one line, not two.
            case '\r':
                return;
            case '\n':
                items.Add(NewItem(source, TextItemKind.LineEnd));
                return;
            case '\u200B':
                items.Add(NewItem(source, TextItemKind.BreakChance));
                return;
            default:
                AddGlyph(character, source);
                return;
        }
    }

    private static bool IsAccent(int character) => character is >= 0x300 and <= 0x36F;

    // A letter and the accent behind it are one character of the font, as some systems write them apart.
    private bool TryJoin(ReadOnlySpan<char> text)
    {
        if (items is not [.., { Glyph: not null, Kind: TextItemKind.Visible } letter])
        {
            return false;
        }

        // Cut from the letter's own start, so a second accent still sees the first: a, U+0302 and
        // U+0301 become the single U+1EA5. A tag in between is part of the cut and makes the
        // result longer than one character, which refuses the join.
        var joined = text[letter.Source..].ToString().Normalize(NormalizationForm.FormC);
        if (!Rune.TryGetRuneAt(joined, 0, out var rune) || rune.Utf16SequenceLength < joined.Length)
        {
            return false;
        }

        items.RemoveAt(items.Count - 1);
        AddGlyph(rune.Value, letter.Source);
        return true;
    }

    private void AddGlyph(int character, int source)
    {
        var font = Font.Of(weights.Peek());
        // A coin and the number behind it stay in one line.
        var isSpace = character is ' ' or '\t' && items is not [.., { Sprite: not null }];
        var item = NewItem(source, isSpace ? TextItemKind.Space : TextItemKind.Visible);
        item.Glyph = font.GlyphOf(character == '\t' ? ' ' : character);
        item.Advance = item.Glyph.Advance * item.Size;
        if (hasEvenDigits && character is >= '0' and <= '9')
        {
            // Centres the digit in the common width: 0.4 wide in 0.6 at size 20 gives an inset of
            // 2 and an advance of 12.
            item.Inset = (font.DigitWidth - item.Glyph.Advance) * item.Size / 2;
            item.Advance = font.DigitWidth * item.Size;
        }
        else if (items.Count > 0 && items[^1] is { Glyph: { } left } last && last.Size == item.Size)
        {
            // Kerning goes into the advance of the glyph on the left, and only between neighbours
            // of equal size.
            last.Advance += font.Kerning(left, item.Glyph) * item.Size;
            items[^1] = last;
        }

        items.Add(item);
        if (character is '-' or '/' || IsIdeograph(character))
        {
            // Follows the character, so that a hyphen or slash stays at the end of its line.
            items.Add(NewItem(source, TextItemKind.BreakChance));
        }
    }

    // Scripts that put no spaces between words.
    private static bool IsIdeograph(int character) => character is >= 0x3000 and <= 0x9FFF or >= 0xAC00 and <= 0xD7AF or >= 0x20000 and <= 0x3FFFF;

    private TextItem NewItem(int source, TextItemKind kind) =>
        new() { Source = source, Kind = kind, Size = sizes.Peek(), Color = colors.Peek(), Link = link };

    /// <summary>
    /// False means that the tag is to be shown as text, so nothing may have been changed by then.
    /// </summary>
    private bool Apply(ReadOnlySpan<char> tag, int source)
    {
        // Splits at the first '=' or space: "sprite name=..." leaves "name=..." as the value,
        // "sprite=24" leaves "24".
        var equals = tag.IndexOfAny('=', ' ');
        var name = equals < 0 ? tag : tag[..equals];
        var value = equals < 0 ? default : tag[(equals + 1)..];
        switch (name)
        {
            case "color" when Color.TryParse(Unquote(value), out var color):
                colors.Push(color);
                return true;
            case "/color":
                Unwind(colors);
                return true;
            case "size" when TryReadSize(value, out var size):
                sizes.Push(size);
                return true;
            case "/size":
                Unwind(sizes);
                return true;
            case "b":
                weights.Push(FontWeight.Bold);
                return true;
            case "/b":
                Unwind(weights);
                return true;
            case "link":
                // Links don't nest: a new one replaces the current one, and the closing tag leads
                // back to none.
                link = links.Count;
                links.Add(Unquote(value));
                return true;
            case "/link":
                link = -1;
                return true;
            case "br":
                items.Add(NewItem(source, TextItemKind.LineEnd));
                return true;
            case "sprite":
                return TryAddSprite(value, source);
            default:
                return false;
        }
    }

    private bool TryReadSize(ReadOnlySpan<char> value, out float size)
    {
        var isShare = value.EndsWith("%");
        var isNumber = float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out size);
        // A share is of the size in force here, so 50% within 80% of 40 gives 16.
        size *= isShare ? sizes.Peek() / 100 : 1;
        return isNumber && size > 0;
    }

    // A name that nobody knows leaves a gap, not a tag in the text.
    private bool TryAddSprite(ReadOnlySpan<char> value, int source)
    {
        var name = value.StartsWith("name=") ? value["name=".Length..] : value;
        // Bare digits are a number in the order of registration; a quoted "24" fails to parse and
        // is looked up as a name.
        var sprite = int.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out var index)
            ? TextSprites.At(index)
            : TextSprites.Find(Unquote(name));
        var item = NewItem(source, TextItemKind.Visible);
        item.Sprite = sprite;
        // Width follows from the fixed height: at size 20 a sprite is 24 high, and one of 64 by 32
        // takes 48. A missing one takes a square.
        item.Advance = item.Size * SpriteSize * (sprite is null ? 1 : sprite.Size.X / sprite.Size.Y);
        items.Add(item);
        return true;
    }
}
