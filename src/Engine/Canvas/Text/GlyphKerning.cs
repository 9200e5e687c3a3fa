/*
 * Looks up how far a pair of glyphs moves together or apart. The constructor goes from the "kern"
 * features to their lookups and from there to the pair tables, of which it keeps only the
 * positions. Between searches these tables in order and remembers each answer. All positions are
 * absolute in the font's bytes, and FontFile turns the results into ems.
 */
using System.Buffers.Binary;

namespace Spirefold.Engine;

/// <summary>The pair distances of a font's positioning table, in font units.</summary>
internal sealed class GlyphKerning
{
    private const int PairAdjustment = 2;
    private const int Extension = 9;

    // The only value that kerning changes: the left glyph's advance.
    private const int AdvanceOnly = 4;

    private readonly byte[] data;
    private readonly List<int> tables = [];
    private readonly Dictionary<(int, int), int> known = [];

    public GlyphKerning(byte[] data, int positioning)
    {
        this.data = data;
        // 0 stands for a font without the table: the list stays empty and every pair gets 0.
        if (positioning == 0)
        {
            return;
        }

        var lookups = positioning + U16(positioning + 8);
        foreach (var lookup in KerningLookups(positioning + U16(positioning + 6)))
        {
            AddTables(lookups + U16(lookups + 2 + (lookup * 2)));
        }
    }

    public int Between(int left, int right)
    {
        if (!known.TryGetValue((left, right), out var value))
        {
            // A 0 is remembered as well, so pairs without kerning are searched only once.
            known[(left, right)] = value = Search(left, right);
        }

        return value;
    }

    /// <summary>
    /// Several features may name the same lookup, which the set keeps once. Its ascending order
    /// matters, because Search lets the first matching table decide.
    /// </summary>
    private SortedSet<int> KerningLookups(int features)
    {
        var found = new SortedSet<int>();
        for (var i = 0; i < U16(features); i++)
        {
            var record = features + 2 + (i * 6);
            if (!data.AsSpan(record, 4).SequenceEqual("kern"u8))
            {
                continue;
            }

            var feature = features + U16(record + 4);
            for (var n = 0; n < U16(feature + 2); n++)
            {
                found.Add(U16(feature + 4 + (n * 2)));
            }
        }

        return found;
    }

    private void AddTables(int lookup)
    {
        for (var i = 0; i < U16(lookup + 4); i++)
        {
            var (kind, table) = (U16(lookup), lookup + U16(lookup + 6 + (i * 2)));
            // An extension only wraps a table of another kind, and its 32-bit offset counts from
            // the wrapper itself.
            if (kind == Extension)
            {
                (kind, table) = (U16(table + 2), table + (int)BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(table + 4)));
            }

            // Search relies on this filter: with one 16-bit value per pair, a pair record is 4
            // bytes and a class cell 2.
            if (kind == PairAdjustment && U16(table + 4) == AdvanceOnly && U16(table + 6) == 0)
            {
                tables.Add(table);
            }
        }
    }

    // The first table that knows the pair decides, also when it says 0.
    private int Search(int left, int right)
    {
        foreach (var table in tables)
        {
            var covered = CoverageIndex(table + U16(table + 2), left);
            if (covered < 0)
            {
                continue;
            }

            // Format 2 keeps a grid with a row per left class and a column per right class, behind
            // 16 bytes of header. With 5 columns, row 2 and column 3 is cell 13, at byte 42.
            if (U16(table) == 2)
            {
                var column = ClassOf(table + U16(table + 10), right);
                var row = ClassOf(table + U16(table + 8), left);
                return S16(table + 16 + (((row * U16(table + 14)) + column) * 2));
            }

            // Otherwise the left glyph has its own list of right glyphs. If the right one isn't in
            // it, the next table is tried.
            var pairs = table + U16(table + 10 + (covered * 2));
            for (var i = 0; i < U16(pairs); i++)
            {
                if (U16(pairs + 2 + (i * 4)) == right)
                {
                    return S16(pairs + 4 + (i * 4));
                }
            }
        }

        return 0;
    }

    /// <summary>
    /// Gives the glyph's place among those covered, or -1. A list counts entries; a range adds to
    /// its first index: from 40 to 50 starting at 7, glyph 43 gives 10.
    /// </summary>
    private int CoverageIndex(int table, int glyph)
    {
        var isList = U16(table) == 1;
        for (var i = 0; i < U16(table + 2); i++)
        {
            if (isList)
            {
                if (U16(table + 4 + (i * 2)) == glyph)
                {
                    return i;
                }
            }
            else if (glyph >= U16(table + 4 + (i * 6)) && glyph <= U16(table + 6 + (i * 6)))
            {
                return U16(table + 8 + (i * 6)) + glyph - U16(table + 4 + (i * 6));
            }
        }

        return -1;
    }

    /// <summary>
    /// A glyph that isn't mentioned belongs to class 0, which is a valid row or column. Format 1 is
    /// an array that starts at a given glyph, format 2 a list of ranges.
    /// </summary>
    private int ClassOf(int table, int glyph)
    {
        if (U16(table) == 1)
        {
            var index = glyph - U16(table + 2);
            return index >= 0 && index < U16(table + 4) ? U16(table + 6 + (index * 2)) : 0;
        }

        for (var i = 0; i < U16(table + 2); i++)
        {
            var range = table + 4 + (i * 6);
            if (glyph >= U16(range) && glyph <= U16(range + 2))
            {
                return U16(range + 4);
            }
        }

        return 0;
    }

    private int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));

    private int S16(int at) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(at));
}
