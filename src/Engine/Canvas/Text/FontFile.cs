/*
 * Turns the bytes of a TrueType font into numbers and outlines in ems. The constructor notes where
 * each table begins and reads the few values that later lookups need, then fills the character
 * ranges and passes the same bytes to GlyphKerning. GlyphOf gives the glyph number that Advance,
 * Outline and Kerning expect. An outline is read by recursion: AddContours sends a glyph to
 * AddSimple or AddComponents, and the latter calls AddContours again for its parts. Outlines are
 * parsed anew on every call; Font keeps the glyphs made from them.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Spirefold.Engine;

/// <summary>Reads a TrueType file: which glyph a character has, its outline, and how far apart two glyphs stand. All in units of the em.</summary>
internal sealed class FontFile
{
    private const int OnCurve = 1;
    private const int RepeatFlag = 8;

    private readonly byte[] data;
    private readonly Dictionary<string, int> tables = [];
    private readonly float unit;
    private readonly bool hasLongOffsets;
    private readonly int advanceCount;
    private readonly List<(int Start, int End, int First)> characters = [];
    private readonly GlyphKerning kerning;

    public FontFile(byte[] data)
    {
        this.data = data;
        // The table records follow a 12-byte header and take 16 bytes each: record 2 begins at 44,
        // with its table's position at 52.
        for (var i = 0; i < U16(4); i++)
        {
            var record = 12 + (i * 16);
            tables[Encoding.ASCII.GetString(data, record, 4)] = (int)U32(record + 8);
        }

        // The indexer throws when a required table is missing; only "GPOS" below may be absent,
        // and then gives 0.
        var head = tables["head"];
        var hhea = tables["hhea"];
        // In a font of 2048 units to the em, an advance of 1024 becomes 0.5.
        unit = 1f / U16(head + 18);
        hasLongOffsets = U16(head + 50) == 1;
        Ascent = S16(hhea + 4) * unit;
        // The file counts downwards as negative, so the sign is turned.
        Descent = -S16(hhea + 6) * unit;
        CapHeight = S16(tables["OS/2"] + 88) * unit;
        advanceCount = U16(hhea + 34);
        ReadCharacters();
        kerning = new GlyphKerning(data, tables.GetValueOrDefault("GPOS"));
    }

    /// <summary>From the baseline up to the highest accents.</summary>
    public float Ascent { get; }

    /// <summary>From the baseline down, as a positive number.</summary>
    public float Descent { get; }

    public float CapHeight { get; }

    /// <summary>0, an empty box, for a character that the font lacks.</summary>
    public int GlyphOf(int character)
    {
        // Halving the list works only because the file stores its ranges in ascending order
        // without overlaps. In a range from 65 to 90 whose first glyph is 10, character 67 gives
        // 10 + 67 - 65 = 12.
        var (low, high) = (0, characters.Count - 1);
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var (start, end, first) = characters[middle];
            if (character > end)
            {
                low = middle + 1;
            }
            else if (character < start)
            {
                high = middle - 1;
            }
            else
            {
                return first + character - start;
            }
        }

        return 0;
    }

    /// <summary>
    /// Glyphs beyond the last full record share its advance: with 3 records, glyph 7 reads record
    /// 2.
    /// </summary>
    public float Advance(int glyph) => U16(tables["hmtx"] + (Math.Min(glyph, advanceCount - 1) * 4)) * unit;

    /// <summary>What is added to the left glyph's advance when the right one follows it.</summary>
    public float Kerning(int left, int right) => kerning.Between(left, right) * unit;

    /// <summary>
    /// The scale goes in as the outermost transform, so that points of nested parts arrive in ems
    /// too.
    /// </summary>
    public Outline Outline(int glyph)
    {
        var outline = new Outline(1);
        AddContours(glyph, Matrix3x2.CreateScale(unit), outline, 0);
        return outline;
    }

    /// <summary>
    /// Takes the first subtable of format 12, whose 32-bit ranges also hold characters above 65535.
    /// A font without one fails while loading.
    /// </summary>
    private void ReadCharacters()
    {
        var cmap = tables["cmap"];
        for (var i = 0; i < U16(cmap + 2); i++)
        {
            // Subtable offsets count from the start of cmap, not from the file's.
            var table = cmap + (int)U32(cmap + 4 + (i * 8) + 4);
            if (U16(table) == 12)
            {
                for (var group = 0; group < U32(table + 12); group++)
                {
                    var at = table + 16 + (group * 12);
                    characters.Add(((int)U32(at), (int)U32(at + 4), (int)U32(at + 8)));
                }

                return;
            }
        }

        throw new InvalidDataException("The font has no table of all characters.");
    }

    /// <summary>
    /// Equal offsets mean a glyph without an outline, such as a space. The depth limit ends the
    /// recursion if a composite contains itself.
    /// </summary>
    private void AddContours(int glyph, Matrix3x2 transform, Outline outline, int depth)
    {
        var (start, end) = (GlyphOffset(glyph), GlyphOffset(glyph + 1));
        if (start == end || depth > 4)
        {
            return;
        }

        var at = tables["glyf"] + start;
        // A negative count marks a composite. The 10 bytes skipped are this count and the four
        // 16-bit bounds.
        var contourCount = S16(at);
        if (contourCount < 0)
        {
            AddComponents(at + 10, transform, outline, depth);
        }
        else
        {
            AddSimple(at + 10, contourCount, transform, outline);
        }
    }

    /// <summary>
    /// The short form stores half the offset: 150 stands for byte 300. Offset glyph + 1 exists for
    /// the last glyph too, as the table has one entry more than there are glyphs.
    /// </summary>
    private int GlyphOffset(int glyph) =>
        hasLongOffsets ? (int)U32(tables["loca"] + (glyph * 4)) : U16(tables["loca"] + (glyph * 2)) * 2;

    private void AddComponents(int at, Matrix3x2 transform, Outline outline, int depth)
    {
        const int WideArguments = 1;
        const int ArgumentsAreOffsets = 2;
        const int OneScale = 8;
        const int MoreComponents = 32;
        const int TwoScales = 64;
        const int FullMatrix = 128;

        int flags;
        do
        {
            flags = U16(at);
            var glyph = U16(at + 2);
            at += 4;
            // The arguments are two signed words or two signed bytes, and the position must move
            // on by just as many.
            var offset = (flags & WideArguments) != 0 ? new Vector2(S16(at), S16(at + 2)) : new Vector2((sbyte)data[at], (sbyte)data[at + 1]);
            at += (flags & WideArguments) != 0 ? 4 : 2;
            var part = Matrix3x2.Identity;
            // At most one of the three scale forms follows. Skipping the wrong number of bytes
            // would misread each later component.
            if ((flags & OneScale) != 0)
            {
                part = Matrix3x2.CreateScale(Fraction(at));
                at += 2;
            }
            else if ((flags & TwoScales) != 0)
            {
                part = Matrix3x2.CreateScale(Fraction(at), Fraction(at + 2));
                at += 4;
            }
            else if ((flags & FullMatrix) != 0)
            {
                part = new Matrix3x2(Fraction(at), Fraction(at + 2), Fraction(at + 4), Fraction(at + 6), 0, 0);
                at += 8;
            }

            part.Translation = (flags & ArgumentsAreOffsets) != 0 ? offset : Vector2.Zero;
            // The part's own matrix comes first in the product, so its offset, still in font
            // units, is scaled along with its points.
            AddContours(glyph, part * transform, outline, depth + 1);
        }
        while ((flags & MoreComponents) != 0);
    }

    private void AddSimple(int at, int contourCount, Matrix3x2 transform, Outline outline)
    {
        var ends = at;
        // The ends are point indices in ascending order, so the last one gives the count: ends 3
        // and 7 mean 8 points.
        var pointCount = U16(at + ((contourCount - 1) * 2)) + 1;
        at += contourCount * 2;
        // Steps over the hinting instructions, a length word and that many bytes.
        at += 2 + U16(at);

        var flags = new byte[pointCount];
        for (var i = 0; i < pointCount; i++)
        {
            flags[i] = data[at++];
            // A repeated flag is followed by a count of further copies: a count of 3 fills four
            // entries in all. The inner loop moves i along with them.
            if ((flags[i] & RepeatFlag) != 0)
            {
                for (var repeats = data[at++]; repeats > 0; repeats--, i++)
                {
                    flags[i + 1] = flags[i];
                }
            }
        }

        var points = new Vector2[pointCount];
        // The file holds all X values before all Y values, so these two calls must keep their
        // order and share the position.
        ReadCoordinates(ref at, flags, 2, 16, (i, value) => points[i].X = value);
        ReadCoordinates(ref at, flags, 4, 32, (i, value) => points[i].Y = value);

        outline.BeginPart(crosses: true);
        for (int contour = 0, first = 0; contour < contourCount; contour++)
        {
            var last = U16(ends + (contour * 2));
            AddContour(points.AsSpan(first..(last + 1)), flags.AsSpan(first..(last + 1)), transform, outline);
            first = last + 1;
        }
    }

    /// <summary>
    /// Each value is a step from the previous point. A short step is one byte with its sign in the
    /// other flag; without the short flag, that other flag means no step and no bytes. Short +20,
    /// same, short -5 gives 20, 20, 15.
    /// </summary>
    private void ReadCoordinates(ref int at, byte[] flags, int isShort, int isSameOrPositive, Action<int, int> store)
    {
        var value = 0;
        for (var i = 0; i < flags.Length; i++)
        {
            var same = (flags[i] & isSameOrPositive) != 0;
            if ((flags[i] & isShort) != 0)
            {
                value += same ? data[at] : -data[at];
                at++;
            }
            else if (!same)
            {
                value += S16(at);
                at += 2;
            }

            store(i, value);
        }
    }

    // Between two control points in a row the curve passes through their middle, which the file leaves out.
    private static void AddContour(ReadOnlySpan<Vector2> points, ReadOnlySpan<byte> flags, Matrix3x2 transform, Outline outline)
    {
        if (points.Length < 2)
        {
            return;
        }

        // 1 if the first point is on the curve, as the origin has then used it up; 0 if it is a
        // control point that the loop must still visit.
        var start = flags[0] & OnCurve;
        var origin = start != 0 ? points[0] : (flags[^1] & OnCurve) != 0 ? points[^1] : (points[0] + points[^1]) / 2;
        outline.MoveTo(Vector2.Transform(origin, transform));
        Vector2? control = null;
        // The extra round at points.Length returns to the origin, which closes the contour and
        // draws a control point still waiting.
        for (var i = start; i <= points.Length; i++)
        {
            var point = i == points.Length ? origin : points[i];
            var isOnCurve = i == points.Length || (flags[i] & OnCurve) != 0;
            if (control is { } c)
            {
                // Controls at (0, 0) and (10, 0) end this curve at (5, 0); the second then waits
                // as control of the next one.
                outline.CurveTo(Vector2.Transform(c, transform), Vector2.Transform(isOnCurve ? point : (c + point) / 2, transform));
            }
            else if (isOnCurve)
            {
                outline.LineTo(Vector2.Transform(point, transform));
            }

            control = isOnCurve ? null : point;
        }
    }

    /// <summary>
    /// Signed fixed point with 14 fraction bits: 16384 is 1, 8192 is 0.5.
    /// </summary>
    private float Fraction(int at) => S16(at) / 16384f;

    private int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));

    private int S16(int at) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(at));

    private uint U32(int at) => BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(at));
}
