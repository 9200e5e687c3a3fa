/*
 * Stands for part of a larger text by offset and length, and decodes only when asked. Decode turns
 * one written character or escape into one char and moves the position along; Length, GetHashCode,
 * ToString and the comparison with a string all step through it. Where no backslash occurs,
 * ToString and that comparison use the written characters directly.
 */
namespace Quarn.Core.JsonUtil;

/// <summary>
/// A string where it stands in JSON text, still escaped, so that keys compare without allocating.
/// A broken escape shows as an <see cref="ArgumentException"/> when the string is decoded or compared.
/// </summary>
public readonly struct JsonString(string baseString, int offset, int escapedLength) : IEquatable<JsonString>, IEquatable<string>
{
    /// <summary>
    /// The text must be given as it would stand between quotes, with its escapes.
    /// </summary>
    public JsonString(string text)
        : this(text, 0, text.Length)
    {
    }

    /// <summary>
    /// The whole text, not just this string, so it stays in memory as long as this value is held.
    /// </summary>
    public string BaseString { get; } = baseString;

    public int Offset { get; } = offset;

    /// <summary>As written, between the quotes.</summary>
    public int EscapedLength { get; } = escapedLength;

    public bool IsEmpty => EscapedLength == 0;

    /// <summary>Decoded.</summary>
    public int Length
    {
        get
        {
            // Counted anew at each call by decoding: a\n as written has an EscapedLength of 3 and
            // a Length of 2.
            var length = 0;
            for (var position = Offset; position < End; length++)
            {
                Decode(ref position);
            }

            return length;
        }
    }

    private int End => Offset + EscapedLength;

    private ReadOnlySpan<char> Escaped => BaseString.AsSpan(Offset, EscapedLength);

    private bool HasEscapes => Escaped.Contains('\\');

    public static bool operator ==(JsonString left, JsonString right) => left.Equals(right);

    public static bool operator !=(JsonString left, JsonString right) => !left.Equals(right);

    public static bool operator ==(JsonString left, string? right) => left.Equals(right);

    public static bool operator !=(JsonString left, string? right) => !left.Equals(right);

    public static bool operator ==(string? left, JsonString right) => right.Equals(left);

    public static bool operator !=(string? left, JsonString right) => !right.Equals(left);

    /// <summary>0 to 15, or -1.</summary>
    public static int ParseHexDigit(char character) => character switch
    {
        >= '0' and <= '9' => character - '0',
        >= 'a' and <= 'f' => character - 'a' + 10,
        >= 'A' and <= 'F' => character - 'A' + 10,
        _ => -1,
    };

    /// <summary>Equal as written: an escaped character differs from a plain one.</summary>
    public bool Equals(JsonString other) => Escaped.SequenceEqual(other.Escaped);

    public bool Equals(string? other)
    {
        if (other is null || !HasEscapes)
        {
            return other is not null && Escaped.SequenceEqual(other);
        }

        var position = Offset;
        foreach (var character in other)
        {
            // The end is tested first, so that a longer other string doesn't make Decode read past
            // this one.
            if (position >= End || Decode(ref position) != character)
            {
                return false;
            }
        }

        // Characters left over here mean that the other string is only a beginning of this one.
        return position >= End;
    }

    public override bool Equals(object? obj) => obj switch
    {
        string text => Equals(text),
        JsonString other => Equals(other),
        _ => false,
    };

    public override int GetHashCode()
    {
        var hash = 1;
        for (var position = Offset; position < End;)
        {
            hash = (hash * 33) + Decode(ref position);
        }

        return hash == 0 ? 1 : hash;
    }

    public override string ToString()
    {
        if (!HasEscapes)
        {
            // Returns the base string itself where it is covered entirely, which saves a copy.
            return EscapedLength == BaseString.Length ? BaseString : Escaped.ToString();
        }

        // Decodes twice: Length first finds the exact size, then the callback fills it. The struct
        // is passed as state, so the static lambda captures nothing.
        return string.Create(Length, this, static (decoded, source) =>
        {
            var position = source.Offset;
            for (var i = 0; i < decoded.Length; i++)
            {
                decoded[i] = source.Decode(ref position);
            }
        });
    }

    private char Decode(ref int position)
    {
        var character = BaseString[position++];
        if (character != '\\')
        {
            return character;
        }

        character = BaseString[position++];
        return character switch
        {
            '"' or '\\' or '/' => character,
            'b' => '\b',
            'f' => '\f',
            'n' => '\n',
            'r' => '\r',
            't' => '\t',
            'u' => DecodeUnit(ref position),
            _ => throw Invalid($"Invalid escape sequence '{character}' at pos {position - 1}"),
        };
    }

    private char DecodeUnit(ref int position)
    {
        var unit = 0;
        // Takes exactly four digits and leaves the position behind them.
        for (var last = position + 4; position < last; position++)
        {
            var digit = ParseHexDigit(BaseString[position]);
            if (digit < 0)
            {
                throw Invalid($"Invalid hex character at position {position}");
            }

            // Each digit adds four bits: 0041 goes 0, 0, 4, 65, which is A.
            unit = (unit << 4) | digit;
        }

        return (char)unit;
    }

    /// <summary>
    /// The message quotes the whole base text, which may hold other members' values, so it is
    /// masked first.
    /// </summary>
    private ArgumentException Invalid(string problem) => new($"{problem}.  String: {JsonSecrets.Mask(BaseString)}");
}
