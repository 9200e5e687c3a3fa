/*
 * Walks JSON text on demand, one value or sign at a time, without building anything the caller
 * didn't ask for. Next skips white space and classifies one character through the Tokens table;
 * the Scan and Skip methods then read the rest of that value. An object is read by
 * ReadObjectStart, then ReadKey and one value in turn until the key is null. An array is read by
 * ReadArrayStart, ReadArrayInitial once, then ReadArrayNext after each element. ReadObject and
 * IgnoreObject do this recursively for values of unknown kind, and count their levels in depth.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Quarn.Core.JsonUtil;

/// <summary>
/// Reads JSON text value by value, in the order in which the caller asks. Where null is allowed, it reads as null.
/// Wrong text throws: a <see cref="ParseException"/>, or an index error where the text ends too soon or a foreign character stands between values.
/// The reader is of no use afterwards.
/// </summary>
public class JsonReader
{
    /// <summary>
    /// The Powers table begins here, so the exponent e stands at index e + 128 and the table
    /// reaches up to 127.
    /// </summary>
    private const int LeastExponent = -128;
    /// <summary>
    /// The kinds whose first character can begin a value; PeekValue refuses the others.
    /// </summary>
    private const JsonToken Values = JsonToken.Null | JsonToken.True | JsonToken.False | JsonToken.Text | JsonToken.Number
        | JsonToken.ObjectBegin | JsonToken.ArrayBegin;
    /// <summary>
    /// What may stand directly after a number: "1]" and "1 " pass, while "1x", "1t" and "1-2" are
    /// errors.
    /// </summary>
    private const JsonToken WordBreaks = JsonToken.Whitespace | JsonToken.Text | JsonToken.Comma | JsonToken.Colon
        | JsonToken.ObjectBegin | JsonToken.ObjectEnd | JsonToken.ArrayBegin | JsonToken.ArrayEnd;

    /// <summary>
    /// Indexed by character code. A character of code 256 or more lies outside, which is the index
    /// error that the class summary speaks of.
    /// </summary>
    private static readonly JsonToken[] Tokens = [.. Enumerable.Range(0, 256).Select(static c => Classify((char)c))];
    private static readonly double[] Powers = [.. Enumerable.Range(LeastExponent, 256).Select(static exponent => Math.Pow(10, exponent))];

    private readonly string text;
    /// <summary>
    /// The next unread character. After Next it is one past the token's first character.
    /// </summary>
    private int position;
    /// <summary>
    /// The first character of the latest token. Literals and numbers are read again from here, and
    /// error messages quote the text from here to position.
    /// </summary>
    private int tokenPosition;
    /// <summary>
    /// Counts the levels entered through Descend. A caller that walks an object with
    /// ReadObjectStart and ReadKey doesn't raise it.
    /// </summary>
    private int depth;

    public JsonReader(string text, int offset = 0) => (this.text, position, tokenPosition) = (text, offset, offset);

    /// <summary>A bookmark: the two readers go on independently.</summary>
    public JsonReader(JsonReader other) => (text, position, tokenPosition) = (other.text, other.position, other.tokenPosition);

    /// <summary>The kind of the next value or sign, which stays unread.</summary>
    public JsonToken Peek()
    {
        // Next moves both positions, so both must be put back; otherwise a later error would quote
        // the wrong text.
        var (oldPosition, oldTokenPosition) = (position, tokenPosition);
        var token = Next();
        (position, tokenPosition) = (oldPosition, oldTokenPosition);
        return token;
    }

    /// <summary>False for null.</summary>
    public bool ReadObjectStart() => Expect(JsonToken.ObjectBegin | JsonToken.Null) == JsonToken.ObjectBegin || SkipNull();

    /// <summary>The next member's name, or null at the end of the object. The comma before it is optional.</summary>
    public JsonString? ReadKey()
    {
        // For the first member this is already the quote of its name; for later ones it is usually
        // the comma.
        var token = Next();
        if (token == JsonToken.ObjectEnd)
        {
            return null;
        }

        // After a comma a name must follow, so {"a":1,} throws, while {"a":1 "b":2} reads as if
        // the comma were there.
        Check(token == JsonToken.Comma ? Next() : token, JsonToken.Text);
        var key = ScanString();
        // Takes the colon too, so that the caller's next read begins at the member's value.
        Expect(JsonToken.Colon);
        return key;
    }

    /// <summary>False for null.</summary>
    public bool ReadArrayStart() => Expect(JsonToken.ArrayBegin | JsonToken.Null) == JsonToken.ArrayBegin || SkipNull();

    /// <summary>Whether the array that was just started has an element.</summary>
    public bool ReadArrayInitial()
    {
        // Peeks, because the first character of an element must stay unread for the method that
        // reads the element.
        if (Peek() != JsonToken.ArrayEnd)
        {
            return true;
        }

        // Consumes the bracket of an empty array, so that the reader stands behind the array as it
        // does after ReadArrayNext returns false.
        Next();
        return false;
    }

    /// <summary>Whether another element follows the one that was just read.</summary>
    public bool ReadArrayNext()
    {
        var token = Next();
        if (token == JsonToken.ArrayEnd)
        {
            return false;
        }

        // Unlike in objects, the comma is required. "[1,]" gives true here, and the read of the
        // missing element then throws.
        Check(token, JsonToken.Comma);
        return true;
    }

    public void ReadNull()
    {
        Expect(JsonToken.Null);
        SkipNull();
    }

    /// <summary>
    /// The result points into the text and is still escaped; nothing is copied until it is decoded.
    /// </summary>
    public JsonString? ReadString()
    {
        if (Expect(JsonToken.Null | JsonToken.Text) == JsonToken.Text)
        {
            return ScanString();
        }

        SkipNull();
        return null;
    }

    /// <summary>Cuts off the fraction, and numbers beyond the range at its ends.</summary>
    public int? ReadInt() => (int?)ReadDouble();

    /// <inheritdoc cref="ReadInt"/>
    /// <remarks>Exact up to 2^53.</remarks>
    public long? ReadLong() => (long?)ReadDouble();

    /// <summary>
    /// Rounds to the nearest float; a number too large for one becomes infinity.
    /// </summary>
    public float? ReadFloat() => (float?)ReadDouble();

    /// <summary>
    /// The other number methods convert this result, so they share its syntax and its precision. A
    /// null in the text stays null and doesn't become 0.
    /// </summary>
    public double? ReadDouble()
    {
        if (Expect(JsonToken.Null | JsonToken.Number) == JsonToken.Number)
        {
            return ScanNumber();
        }

        SkipNull();
        return null;
    }

    public bool? ReadBool()
    {
        // Decided by the first letter alone; SkipLiteral then checks the whole word.
        var token = Expect(JsonToken.Null | JsonToken.True | JsonToken.False);
        if (token == JsonToken.Null)
        {
            SkipNull();
            return null;
        }

        SkipLiteral(token == JsonToken.True ? "true" : "false", "bool");
        return token == JsonToken.True;
    }

    /// <summary>Any value as a tree, in which every number is a double.</summary>
    public object? ReadObject()
    {
        // PeekValue leaves the value's first character unread, so the method chosen below reads
        // the value from its start.
        switch (PeekValue())
        {
            case JsonToken.Null:
                ReadNull();
                return null;
            case JsonToken.Text:
                return ReadString()?.ToString();
            case JsonToken.Number:
                return ReadDouble();
            case JsonToken.ObjectBegin:
                return ReadDictionary();
            case JsonToken.ArrayBegin:
                return ReadList();
            // True or false: PeekValue has thrown for whatever isn't a value.
            default:
                return ReadBool();
        }
    }

    public Dictionary<string, object?>? ReadDictionary()
    {
        // Must come before the recursion, so that deep nesting ends in a ParseException and not in
        // a stack overflow. Where parsing throws, depth stays raised, which doesn't matter as the
        // reader is then of no use.
        Descend();
        var members = JsonReaderUtils.ParseDictionary(this, static reader => reader.ReadObject());
        depth--;
        return members;
    }

    public List<object?>? ReadList()
    {
        Descend();
        var elements = JsonReaderUtils.ParseList(this, static reader => reader.ReadObject());
        depth--;
        return elements;
    }

    /// <summary>Skips a value of any kind.</summary>
    public void IgnoreObject()
    {
        // Skipping still checks the structure, because brackets inside strings must not be taken
        // for signs. Escapes aren't decoded, so a broken one passes unnoticed.
        switch (PeekValue())
        {
            case JsonToken.Null:
                ReadNull();
                break;
            case JsonToken.Text:
                ReadString();
                break;
            case JsonToken.Number:
                ReadDouble();
                break;
            case JsonToken.ObjectBegin:
                IgnoreMembers();
                break;
            case JsonToken.ArrayBegin:
                IgnoreElements();
                break;
            default:
                ReadBool();
                break;
        }
    }

    /// <summary>
    /// An override must throw as well: Check, PeekValue and the others go on after the call as if
    /// the text were right.
    /// </summary>
    [DoesNotReturn]
    protected virtual void ThrowError(string message) =>
        throw new ParseException(message, TextLocation.Create(text, 0, position, 32), text[tokenPosition..position]);

    private static JsonToken Classify(char character) => character switch
    {
        '"' => JsonToken.Text,
        ',' => JsonToken.Comma,
        '-' or (>= '0' and <= '9') => JsonToken.Number,
        ':' => JsonToken.Colon,
        '[' => JsonToken.ArrayBegin,
        ']' => JsonToken.ArrayEnd,
        'f' => JsonToken.False,
        'n' => JsonToken.Null,
        't' => JsonToken.True,
        '{' => JsonToken.ObjectBegin,
        '}' => JsonToken.ObjectEnd,
        _ => char.IsWhiteSpace(character) ? JsonToken.Whitespace : JsonToken.Undefined,
    };

    /// <summary>
    /// ASCII digits only, unlike char.IsDigit, because the scanners subtract '0' to get the digit's
    /// value.
    /// </summary>
    private static bool IsDigit(char character) => character is >= '0' and <= '9';

    /// <summary>
    /// Exponent -2 gives index 126 and is looked up; 200 gives index 328, outside the table, and is
    /// computed.
    /// </summary>
    private static double PowerOfTen(int exponent) =>
        exponent - LeastExponent is >= 0 and < 256 and var index ? Powers[index] : Math.Pow(10, exponent);

    // Reads only the first character: what follows depends on the caller.
    private JsonToken Next()
    {
        JsonToken token;
        do
        {
            // Past the end of the text this throws the index error; there is no token for the end.
            token = Tokens[text[position++]];
        }
        while (token == JsonToken.Whitespace);

        tokenPosition = position - 1;
        return token;
    }

    private JsonToken Expect(JsonToken expected)
    {
        var token = Next();
        Check(token, expected);
        return token;
    }

    private void Check(JsonToken token, JsonToken expected)
    {
        // The kinds are bit flags, so expected may name several, and one shared bit is enough.
        if ((token & expected) == 0)
        {
            ThrowError($"Unexpected token '{token}' expected '{expected}'");
        }
    }

    /// <summary>
    /// Unlike Peek, it throws for a sign that begins no value, and it moves past white space for
    /// good.
    /// </summary>
    private JsonToken PeekValue()
    {
        var token = Next();
        if ((token & Values) == 0)
        {
            ThrowError($"Unexpected token: {token}");
        }

        position = tokenPosition;
        return token;
    }

    private void Descend()
    {
        // 512 nested levels pass, the 513th throws.
        if (++depth > Json.MaxDepth)
        {
            ThrowError("Too many levels");
        }
    }

    private void IgnoreMembers()
    {
        Descend();
        // The result needs no check: IgnoreObject comes here only after it has seen the opening
        // brace.
        ReadObjectStart();
        while (ReadKey() is not null)
        {
            IgnoreObject();
        }

        depth--;
    }

    private void IgnoreElements()
    {
        Descend();
        ReadArrayStart();
        for (var hasNext = ReadArrayInitial(); hasNext; hasNext = ReadArrayNext())
        {
            IgnoreObject();
        }

        depth--;
    }

    // Always false, as the answer to "is there a value?".
    private bool SkipNull()
    {
        SkipLiteral("null", "null");
        return false;
    }

    private void SkipLiteral(string literal, string kind)
    {
        // Compares from the token's start, so the letter that Next consumed is checked again with
        // the rest.
        if (!text.AsSpan(tokenPosition, literal.Length).SequenceEqual(literal))
        {
            ThrowError(string.Create(CultureInfo.InvariantCulture, $"Unexpected string when {kind} expected at '{tokenPosition}'"));
        }

        position = tokenPosition + literal.Length;
    }

    private JsonString ScanString()
    {
        // Expects the opening quote to be consumed already.
        var start = position;
        while (true)
        {
            var length = text.AsSpan(position).IndexOfAny('"', '\\');
            // Without a closing quote the position becomes the text's length, and the next line
            // throws the index error.
            position = length < 0 ? text.Length : position + length;
            if (text[position] == '"')
            {
                // The length is taken before the increment, so it leaves out the closing quote
                // while the position moves past it. For "ab" at the text's start: start 1, quote
                // at 3, length 2, next position 4.
                return new JsonString(text, start, position++ - start);
            }

            position += 2;
        }
    }

    /// <summary>
    /// Gathers the digits as one whole number and scales once at the end. For -12.5e1: 12, then 125
    /// with exponent -1, then the written 1 makes it 0, so 125 times 1, negated to -125.
    /// </summary>
    private double ScanNumber()
    {
        // Goes back to the sign or first digit, which Next has consumed.
        position = tokenPosition;
        var isNegative = text[position] == '-';
        if (isNegative)
        {
            position++;
        }

        var value = ScanDigits(0);
        var exponent = 0;
        if (text[position] == '.')
        {
            var start = ++position;
            value = ScanDigits(value);
            // Minus the count of fraction digits: two digits after the point give -2.
            exponent = start - position;
        }

        if (text[position] is 'e' or 'E')
        {
            position++;
            exponent += ScanExponent();
        }

        // Looks at the character after the number without consuming it, as a comma or bracket
        // there belongs to the next read.
        if ((Tokens[text[position]] & WordBreaks) == 0)
        {
            ThrowError("Unexpected character after number");
        }

        value *= PowerOfTen(exponent);
        return isNegative ? -value : value;
    }

    /// <summary>
    /// Continues from the given value: 12 followed by the digits "5" gives 125. With no digit the
    /// value comes back unchanged. Long runs of digits lose precision, as the sum is a double.
    /// </summary>
    private double ScanDigits(double value)
    {
        for (; IsDigit(text[position]); position++)
        {
            value = (value * 10) + (text[position] - '0');
        }

        return value;
    }

    /// <summary>
    /// Begins after the e: "-3" gives -3.
    /// </summary>
    private int ScanExponent()
    {
        var isNegative = text[position] == '-';
        if (isNegative)
        {
            position++;
        }

        var exponent = 0;
        for (; IsDigit(text[position]); position++)
        {
            exponent = (exponent * 10) + (text[position] - '0');
        }

        return isNegative ? -exponent : exponent;
    }
}
