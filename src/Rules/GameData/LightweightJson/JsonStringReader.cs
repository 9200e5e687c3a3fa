using System.Globalization;
using System.Text;

namespace LightweightJson;

/// <summary>Reads JSON from a text, or from a stretch of it. Positions count from the start of the whole text.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class JsonStringReader : IJsonReader
{
    private readonly string input;
    private readonly int end;
    private int peekPosition = -1;
    private Token currentToken;

    public JsonStringReader(string input)
        : this(input, 0, input.Length)
    {
    }

    public JsonStringReader(string input, int offset, int length)
    {
        this.input = input;
        Position = offset;
        end = offset + length;
    }

    private enum Place
    {
        Start,
        AfterValue,
        AfterComma,
    }

    public int Position { get; set; }

    public Token CurrentToken
    {
        get
        {
            if (Position != peekPosition)
            {
                currentToken = Peek();
                peekPosition = Position;
            }

            return currentToken;
        }
    }

    public IEnumerable<string>? ReadObject(bool returnEmptyOnNull) => CurrentToken switch
    {
        Token.ObjectStart => ReadKeys(Position + 1),
        Token.Null => SkipWord() && returnEmptyOnNull ? [] : null,
        _ => throw Unexpected("object or null"),
    };

    public IEnumerable<Token>? ReadArray(bool returnEmptyOnNull) => CurrentToken switch
    {
        Token.ArrayStart => ReadElements(Position + 1),
        Token.Null => SkipWord() && returnEmptyOnNull ? [] : null,
        _ => throw Unexpected("array or null"),
    };

    public bool Skip()
    {
        switch (CurrentToken)
        {
            case Token.ObjectStart:
                return ReadKeys(Position + 1).All(static _ => true);
            case Token.ArrayStart:
                return ReadElements(Position + 1).All(static _ => true);
            case Token.String:
                ReadString();
                return true;
            case Token.Number or Token.True or Token.False or Token.Null:
                return SkipWord();
            default:
                return false;
        }
    }

    public bool? ReadBool()
    {
        switch (Peek())
        {
            case Token.True:
                Position += 4;
                return true;
            case Token.False:
                Position += 5;
                return false;
            case Token.Null:
                Position += 4;
                return null;
            case Token.EndOfInput:
                throw new UnexpectedEndOfInputException("bool");
            case var token:
                throw new UnexpectedTokenException(token, Position, "bool");
        }
    }

    public string? ReadString()
    {
        var token = Peek();
        if (token == Token.Null)
        {
            Position += 4;
            return null;
        }

        if (token != Token.String)
        {
            throw new UnexpectedTokenException(token, Position, "string or null");
        }

        Position++;
        var text = new StringBuilder();
        while (Take("string") is not '"' and var character)
        {
            if (character != '\\')
            {
                text.Append(character);
            }
            else if (ReadEscape() is { } escaped)
            {
                text.Append(escaped);
            }
        }

        return text.ToString();
    }

    public long? ReadInt64()
    {
        var token = Peek();
        if (token == Token.Null)
        {
            Position += 4;
            return null;
        }

        if (token != Token.Number)
        {
            throw new UnexpectedTokenException(token, Position, "integer");
        }

        var isNegative = input[Position] == '-';
        Position += isNegative ? 1 : 0;
        return Take("integer") switch
        {
            '0' => 0,
            >= '1' and <= '9' and var first => ReadDigits(first, isNegative),
            var other => throw new FormatException(
                $"Unexpected character '{other}' while reading Int64.  Use ReadDouble if you aren't 100% sure the number will be an integer."),
        };
    }

    public double? ReadDouble()
    {
        switch (CurrentToken)
        {
            case Token.Number:
                var start = Position;
                SkipWord();
                return double.Parse(input.AsSpan(start, Position - start), NumberStyles.Float, CultureInfo.InvariantCulture);
            case Token.Null:
                SkipWord();
                return null;
            default:
                throw Unexpected("double");
        }
    }

    private static bool EndsWord(char character) => character is ' ' or '\t' or '\n' or '\r' or '"' or ',' or ':' or '[' or ']' or '{' or '}';

    private Token Peek()
    {
        while (Position < end && input[Position] is ' ' or '\t' or '\n' or '\r')
        {
            Position++;
        }

        return Position >= end ? Token.EndOfInput : input[Position] switch
        {
            '{' => Token.ObjectStart,
            '}' => Token.ObjectEnd,
            '[' => Token.ArrayStart,
            ']' => Token.ArrayEnd,
            ':' => Token.Colon,
            ',' => Token.Comma,
            '"' => Token.String,
            '-' or (>= '0' and <= '9') => Token.Number,
            't' when StandsHere("true") => Token.True,
            'f' when StandsHere("false") => Token.False,
            'n' when StandsHere("null") => Token.Null,
            _ => Token.InvalidJson,
        };
    }

    private bool StandsHere(string word) => input.AsSpan(Position, end - Position).StartsWith(word, StringComparison.Ordinal);

    private char Take(string beingParsed) => Position < end ? input[Position++] : throw new UnexpectedEndOfInputException(beingParsed);

    private bool SkipWord()
    {
        while (Position < end && !EndsWord(input[Position]))
        {
            Position++;
        }

        return true;
    }

    // An escape that JSON does not know is dropped.
    private char? ReadEscape() => Take("string") switch
    {
        '"' => '"',
        '\\' => '\\',
        '/' => '/',
        'b' => '\b',
        'f' => '\f',
        'n' => '\n',
        'r' => '\r',
        't' => '\t',
        'u' => ReadCodeUnit(),
        _ => null,
    };

    private char ReadCodeUnit()
    {
        var code = 0;
        for (var i = 0; i < 4; i++)
        {
            var digit = Take("string");
            code = char.IsAsciiHexDigit(digit)
                ? (code << 4) | Convert.ToInt32(digit.ToString(), 16)
                : throw new FormatException(@"Invalid characters in \u#### sequence.");
        }

        return (char)code;
    }

    // The smallest value has no positive counterpart, so a negative number grows downwards.
    private long ReadDigits(char first, bool isNegative)
    {
        var sign = isNegative ? -1 : 1;
        var value = (long)(first - '0') * sign;
        for (; Position < end && char.IsAsciiDigit(input[Position]); Position++)
        {
            try
            {
                value = checked((value * 10) + ((input[Position] - '0') * sign));
            }
            catch (OverflowException)
            {
                throw new OverflowException($"Arithmetic overflow at position {Position} while reading integer.");
            }
        }

        return Position < end && input[Position] is '.' or 'e' or 'E'
            ? throw new FormatException("Unexpected floating point data while reading integer.  Use ReadDouble instead.")
            : value;
    }

    private IEnumerable<string> ReadKeys(int start)
    {
        Position = start;
        for (var place = Place.Start; ;)
        {
            switch (CurrentToken, place)
            {
                case (Token.ObjectEnd, not Place.AfterComma):
                    Position++;
                    yield break;
                case (Token.Comma, Place.AfterValue):
                    Position++;
                    place = Place.AfterComma;
                    break;
                case (Token.String, not Place.AfterValue):
                    var key = ReadString()!;
                    if (CurrentToken != Token.Colon)
                    {
                        throw Unexpected("colon");
                    }

                    Position++;

                    // A look at the value moves to its start: whoever only looks has not read it.
                    _ = CurrentToken;
                    var value = Position;
                    yield return key;
                    SkipUnread(value, "value");
                    place = Place.AfterValue;
                    break;
                case (Token.String, _):
                    throw Unexpected("comma");
                default:
                    throw Unexpected(place switch
                    {
                        Place.Start => "string or }",
                        Place.AfterValue => "comma or }",
                        _ => "string",
                    });
            }
        }
    }

    private IEnumerable<Token> ReadElements(int start)
    {
        Position = start;
        for (var place = Place.Start; ;)
        {
            switch (CurrentToken, place)
            {
                case (Token.ArrayEnd, not Place.AfterComma):
                    Position++;
                    yield break;
                case (Token.Comma, Place.AfterValue):
                    Position++;
                    place = Place.AfterComma;
                    break;
                case (Token.Comma or Token.ArrayEnd, _):
                    throw Unexpected(place == Place.Start ? "value or ]" : "value");
                case (_, Place.AfterValue):
                    throw Unexpected("comma or ]");
                case (var token, _):
                    var element = Position;
                    yield return token;
                    SkipUnread(element, place == Place.Start ? "value or ]" : "value");
                    place = Place.AfterValue;
                    break;
            }
        }
    }

    private void SkipUnread(int start, string expected)
    {
        if (Position == start && !Skip())
        {
            throw Unexpected(expected);
        }
    }

    private UnexpectedTokenException Unexpected(string expected) => new(CurrentToken, Position, expected);
}
