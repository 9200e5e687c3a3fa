/*
 * Turns JSON text into dictionaries, lists, strings, boxed numbers and booleans. ParseValue acts
 * on the token that NextToken finds; ParseObject and ParseArray call it again for their contents,
 * through ParseNested, which counts the depth. They share one position that only moves forward.
 * Malformed text mostly ends in null, which looks the same as a null literal, while strict mode
 * throws where the text ends early or a number is bad.
 */
using System.Buffers;
using System.Globalization;
using System.Text;
using Spirefold.Engine;

namespace Quarn.Core.JsonUtil;

/// <summary>The forgiving reader behind <see cref="Json.Deserialize(string?)"/>.</summary>
internal ref struct JsonTreeParser(ReadOnlySpan<char> text, bool isStrict = false)
{
    // A document full of broken numbers is reported by its first few.
    private const int MaxComplaints = 8;
    /// <summary>
    /// Caps the size guess for a new dictionary, so that one huge object does not make its small
    /// neighbours reserve as much.
    /// </summary>
    private const int MaxExpectedMembers = 16;
    private const int KnownTexts = 512;
    /// <summary>
    /// Longer texts are not looked up in the table of known texts.
    /// </summary>
    private const int MaxKnownLength = 32;

    /// <summary>
    /// A number or literal runs up to the next of these characters.
    /// </summary>
    private static readonly SearchValues<char> WordBreaks = SearchValues.Create(" \t\n\r{}[],:\"");
    /// <summary>
    /// Boxed once, so that the booleans of a tree need no allocation each.
    /// </summary>
    private static readonly object True = true;
    private static readonly object False = false;

    // Most numbers of a saved game are small.
    private static readonly object[] SmallNumbers = [.. Enumerable.Range(0, 256).Select(static n => (object)(long)n)];

    private readonly ReadOnlySpan<char> text = text;
    private int position;
    private int depth;
    private int complaints;
    /// <summary>
    /// Made at the first string with an escape and used again for later ones.
    /// </summary>
    private StringBuilder? decoded;

    /// <summary>Short texts met before. Large documents repeat their keys and ids thousands of times.</summary>
    private string?[]? knownTexts;

    /// <summary>Members of the object that ended last: its neighbours are often alike.</summary>
    private int lastMemberCount;

    private enum Token
    {
        None,
        CurlyOpen,
        CurlyClose,
        SquaredOpen,
        SquaredClose,
        Colon,
        Comma,
        String,
        Number,
        True,
        False,
        Null,
    }

    /// <summary>
    /// Also true after a failure that moved the position to the end, such as a string without its
    /// closing quote.
    /// </summary>
    public readonly bool IsAtEnd => text[position..].IsWhiteSpace();

    public object? ParseValue() => NextToken() switch
    {
        Token.CurlyOpen => ParseNested(isObject: true),
        Token.SquaredOpen => ParseNested(isObject: false),
        Token.String => ParseString(),
        Token.Number => ParseNumber(),
        Token.True => True,
        Token.False => False,
        _ => null,
    };

    // Leaves the first character of a value, and a colon, to be read; consumes everything else.
    private Token NextToken()
    {
        while (position < text.Length && text[position] is ' ' or '\t' or '\n' or '\r')
        {
            position++;
        }

        if (position == text.Length)
        {
            return isStrict ? throw new OverflowException("The text ends too soon.") : Token.None;
        }

        switch (text[position])
        {
            case '{':
                return Token.CurlyOpen;
            case '[':
                return Token.SquaredOpen;
            case '"':
                return Token.String;
            case ':':
                return Token.Colon;
            case '-' or (>= '0' and <= '9'):
                return Token.Number;
            case '}':
                position++;
                return Token.CurlyClose;
            case ']':
                position++;
                return Token.SquaredClose;
            case ',':
                position++;
                return Token.Comma;
            default:
                // The word has at least one character, since white space and the other word breaks
                // were handled above. An unknown word is consumed whole and counts as None.
                return ReadWord() switch
                {
                    "true" => Token.True,
                    "false" => Token.False,
                    "null" => Token.Null,
                    _ => Token.None,
                };
        }
    }

    private ReadOnlySpan<char> ReadWord()
    {
        var rest = text[position..];
        var length = rest.IndexOfAny(WordBreaks);
        var word = length < 0 ? rest : rest[..length];
        position += word.Length;
        return word;
    }

    private object? ParseNested(bool isObject)
    {
        // In lenient mode the groups around this one then find no token and return null too, so
        // nesting that is too deep makes the whole result null.
        if (depth == Json.MaxDepth)
        {
            // As if the text were cut off here.
            position = text.Length;
            return null;
        }

        // Steps over the opening bracket, which NextToken left unread.
        position++;
        depth++;
        object? value = isObject ? ParseObject() : ParseArray();
        depth--;
        return value;
    }

    private Dictionary<string, object?>? ParseObject()
    {
        var members = new Dictionary<string, object?>(Math.Min(lastMemberCount, MaxExpectedMembers));
        while (true)
        {
            switch (NextToken())
            {
                case Token.None:
                    return null;
                case Token.CurlyClose:
                    lastMemberCount = members.Count;
                    return members;
                // Commas are skipped wherever they stand, so missing, doubled and trailing ones
                // are accepted: {"a":1 "b":2,} has two members.
                case Token.Comma:
                    break;
                default:
                    if (ParseString() is not { } key || NextToken() != Token.Colon)
                    {
                        // Gives up this object only; the reader around it goes on from the
                        // position reached.
                        return null;
                    }

                    // NextToken leaves the colon unread.
                    position++;
                    // A repeated key keeps its last value, and a value that could not be read is
                    // stored as null.
                    members[key] = ParseValue();
                    break;
            }
        }
    }

    private List<object?>? ParseArray()
    {
        var elements = new List<object?>();
        while (true)
        {
            switch (NextToken())
            {
                case Token.None or Token.Colon:
                    return null;
                case Token.SquaredClose:
                    return elements;
                case Token.Comma:
                    break;
                // NextToken has already consumed the literal words, so ParseValue would read the
                // element after them instead.
                case Token.True:
                    elements.Add(True);
                    break;
                case Token.False:
                    elements.Add(False);
                    break;
                case Token.Null:
                    elements.Add(null);
                    break;
                default:
                    // An opening bracket, a quote or the start of a number is still unread, so
                    // ParseValue finds the same token again.
                    elements.Add(ParseValue());
                    break;
            }
        }
    }

    // Whatever stands first is taken for the opening quote.
    private string? ParseString()
    {
        if (position == text.Length)
        {
            return null;
        }

        position++;
        var start = position;
        // Without a closing quote the position is now at the end, so the groups around the string
        // end as well.
        if (!SkipToQuoteOrEscape())
        {
            return null;
        }

        if (text[position] == '"')
        {
            // Without escapes the text is a plain slice of the input and can be shared. The
            // increment steps over the closing quote.
            return Share(text[start..position++]);
        }

        decoded ??= new StringBuilder();
        decoded.Clear();
        // Each round adds the plain run before a backslash, then the decoded character. For a\nb
        // the rounds add a and a line feed, and b is added after the loop.
        while (text[position] == '\\')
        {
            decoded.Append(text[start..position]);
            if (!DecodeEscape())
            {
                return null;
            }

            start = position;
            if (!SkipToQuoteOrEscape())
            {
                return null;
            }
        }

        return decoded.Append(text[start..position++]).ToString();
    }

    private string Share(ReadOnlySpan<char> value)
    {
        // The hash below reads the first character, so empty text must not reach it.
        if (value.Length is 0 or > MaxKnownLength)
        {
            return value.ToString();
        }

        knownTexts ??= new string?[KnownTexts];
        // Hashes first, last and middle character and the length. For "id" that is 105 * 31 + 100
        // * 7 + 100 * 131 + 2 = 17057, which falls in slot 161.
        ref var known = ref knownTexts[((value[0] * 31) + (value[^1] * 7) + (value[value.Length / 2] * 131) + value.Length) % KnownTexts];
        // A slot holds the latest text that fell into it. The full comparison makes a collision
        // cost an allocation, never a wrong string.
        return known is not null && value.SequenceEqual(known) ? known : known = value.ToString();
    }

    private bool SkipToQuoteOrEscape()
    {
        // Stops on the quote or backslash without consuming it, or at the end of the text if there
        // is none.
        var length = text[position..].IndexOfAny('"', '\\');
        position = length < 0 ? text.Length : position + length;
        return length >= 0;
    }

    // An unknown escape is dropped with its backslash. False where the text ends.
    private bool DecodeEscape()
    {
        position++;
        if (position == text.Length)
        {
            return false;
        }

        var escape = text[position++];
        switch (escape)
        {
            case '"' or '\\' or '/':
                decoded!.Append(escape);
                break;
            case 'b':
                decoded!.Append('\b');
                break;
            case 'f':
                decoded!.Append('\f');
                break;
            case 'n':
                decoded!.Append('\n');
                break;
            case 'r':
                decoded!.Append('\r');
                break;
            case 't':
                decoded!.Append('\t');
                break;
            case 'u':
                decoded!.Append(ReadCodeUnit());
                break;
        }

        return true;
    }

    private char ReadCodeUnit()
    {
        // This and a bad hex digit throw in lenient mode too, unlike most malformed text.
        if (text.Length - position < 4)
        {
            position = text.Length;
            throw new OverflowException("The text ends inside a \\u escape.");
        }

        var digits = text.Slice(position, 4);
        position += 4;
        // Gives one UTF-16 unit. A character outside the basic plane comes as two escapes, whose
        // halves are appended one after the other.
        return ushort.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var unit)
            ? (char)unit
            : throw new FormatException($"\\u{digits} is no character.");
    }

    private object? ParseNumber()
    {
        // Takes all up to the next word break, so 12abc is one bad number and not 12 with
        // something after it.
        var word = ReadWord();
        if (isStrict)
        {
            // Only a point selects double here: 1.5 is read, while 1e5 goes to long.Parse and
            // throws. Without the cast to object, both branches would become double and integers
            // would lose their type.
            return word.Contains('.')
                ? (object)double.Parse(word, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture)
                : long.Parse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
        }

        if (word.IndexOfAny('.', 'e', 'E') < 0)
        {
            // The cast to ulong turns a negative number into a huge one, so a single comparison
            // checks for 0 to 255. Thus 7 returns the shared box, while -1 and 256 are boxed anew.
            return !long.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var integer) ? RejectNumber("Int64", word)
                : (ulong)integer < (ulong)SmallNumbers.Length ? SmallNumbers[integer]
                : integer;
        }

        // An infinity could not be read again once written.
        const NumberStyles Style = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;
        return double.TryParse(word, Style, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number
            : RejectNumber("Double", word);
    }

    private object? RejectNumber(string type, ReadOnlySpan<char> word)
    {
        // Only the log is limited; a rejected number becomes null however many came before it.
        if (complaints++ < MaxComplaints)
        {
            EngineConsole.Log($"QMiniJSON {type}.Parse threw an exception: '{word}' is malformed or out of range.");
        }

        return null;
    }
}
