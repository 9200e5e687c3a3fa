/*
 * Copies JSON text to the sink while checking it, dropping white space and adding the writer's own
 * line breaks. Copy calls CopyNext until the text is used up; CopyNext chooses by the character at
 * the index and compares it with the last one written to see whether it may stand there. Brackets
 * go through the writer's group stack, which lets the text continue or close what the writer
 * began. A violation throws ArgumentException, and what was copied before it stays in the sink.
 */
using System.Globalization;

namespace Quarn.Core.JsonUtil;

/// <summary>Checks text that is to become part of a written document, and copies it without its white space.</summary>
internal ref struct SerializedJson(string json, JsonWriter writer, TextWriter sink)
{
    public const string WhiteSpace = "\t\n\r ";

    private int index;
    /// <summary>
    /// The last character written, white space not counted. The initial space means nothing yet: a
    /// value may start, but a comma may not.
    /// </summary>
    private char last = ' ';

    /// <summary>
    /// True and false end in e, null in l, and a quote here is a closing one, since strings are
    /// copied whole.
    /// </summary>
    private readonly bool HasValueEnded => last is ']' or '}' or 'e' or 'l' or '"' || char.IsAsciiDigit(last);

    /// <summary>Groups may stay open, and may end that the writer began.</summary>
    public void Copy()
    {
        while (index < json.Length)
        {
            CopyNext(json[index]);
        }

        // The writer puts its own comma before the next value, so one left here would be doubled.
        if (last == ',')
        {
            throw Invalid("Ending comma in serialized JSON string");
        }
    }

    private void CopyNext(char character)
    {
        switch (character)
        {
            case '\t' or '\n' or '\r' or ' ':
                // Leaves the last character as it was, so 1 2 is still refused as two values
                // without a comma.
                index++;
                break;
            case '"':
                Check(!HasValueEnded, "Unexpected string start in serialized json string");
                CopyString();
                break;
            case '-' or (>= '0' and <= '9'):
                // Tested here and not by Check, which would have the message built for every
                // number.
                if (HasValueEnded)
                {
                    throw InvalidAt(index, $"Unexpected number start {character} in serialized json string");
                }

                CopyNumber();
                break;
            case '[':
                Open(JsonWriter.GroupType.Array, "Unexpected array start in serialized JSON string");
                break;
            case '{':
                Open(JsonWriter.GroupType.Object, "Unexpected object start in serialized JSON string");
                break;
            case ']':
                Close(JsonWriter.GroupType.Array, "Serialized JSON string will unexpectedly terminate an array");
                break;
            case '}':
                Close(JsonWriter.GroupType.Object, "Serialized JSON string will unexpectedly terminate an object");
                break;
            case ',':
                Check(HasValueEnded, "Unexpected comma in serialized JSON string");
                sink.Write(',');
                writer.BreakLine();
                Advance(character);
                break;
            case ':':
                // A string becomes a key only in an object or at the top level, so ["a":1] is
                // refused. With the colon as last character, a value may follow.
                Check(last == '"' && writer.MayHoldKey, "Unexpected colon not after a string terminator for an object key");
                sink.Write(':');
                Advance(character);
                break;
            case 't':
                CopyLiteral("true");
                break;
            case 'f':
                CopyLiteral("false");
                break;
            case 'n':
                CopyLiteral("null");
                break;
            default:
                throw InvalidAt(index, $"Unexpected character '{character}' in serialized JSON string");
        }
    }

    private void Advance(char written)
    {
        last = written;
        index++;
    }

    private void Open(JsonWriter.GroupType group, string problem)
    {
        Check(!HasValueEnded, problem);

        // Each level indents all that is in it.
        Check(writer.Depth < Json.MaxDepth, "Too many levels in serialized JSON string");
        // Writes the bracket, enters the group in the writer's stack and breaks the line.
        writer.Open(group);
        Advance(json[index]);
    }

    private void Close(JsonWriter.GroupType group, string problem)
    {
        // The order matters: TryClose writes the bracket and changes the stack, so a dangling
        // colon or comma must be ruled out first.
        Check(last is not (':' or ',') && writer.TryClose(group), problem);
        Advance(json[index]);
    }

    private void CopyLiteral(string literal)
    {
        // Only the literal's own letters are compared; in truex the x is refused as the next
        // character.
        Check(json.AsSpan(index).StartsWith(literal), "Unexpected token in serialized JSON string");
        CopyTo(index + literal.Length);
    }

    /// <summary>
    /// Writes the text from the index up to the end, which is exclusive and must lie beyond the
    /// index, and keeps both fields in step.
    /// </summary>
    private void CopyTo(int end)
    {
        sink.Write(json.AsSpan(index, end - index));
        last = json[end - 1];
        index = end;
    }

    private void CopyString()
    {
        // Starts behind the opening quote and writes nothing until the closing one is found, so no
        // part of a broken string reaches the sink.
        for (var i = index + 1; i < json.Length; i++)
        {
            switch (json[i])
            {
                case '"':
                    CopyTo(i + 1);
                    return;
                case '\\':
                    // Continues behind the whole escape, so that an escaped quote does not end the
                    // string.
                    i = EndOfEscape(i);
                    break;
                case <= '\u001f' and var control:
                    throw InvalidAt(i, $"Unescaped control character {(int)control} found in JSON string");
            }
        }

        throw Invalid("String unterminated in serialized JSON string");
    }

    private readonly int EndOfEscape(int backslash)
    {
        var i = backslash + 1;
        // With nothing after the backslash, the returned index ends the caller's loop, which then
        // reports the string as unterminated.
        if (i == json.Length || json[i] is '"' or '\\' or '/' or 'b' or 'f' or 'n' or 'r' or 't')
        {
            return i;
        }

        if (json[i] != 'u')
        {
            throw InvalidAt(backslash, $"Unexpected escape sequence \\{json[i]} in JSON string");
        }

        if (i + 5 >= json.Length)
        {
            throw InvalidAt(i, "Unexpected end of string where hex digit is expected in serialized JSON string");
        }

        // The end is fixed once; i moves onto each digit before it is checked and stops on the
        // fourth, the last character of the escape.
        for (var end = i + 4; i < end;)
        {
            if (!char.IsAsciiHexDigit(json[++i]))
            {
                throw InvalidAt(i, $"Unexpected character {json[i]} where hex digit expected in serialized JSON string");
            }
        }

        return i;
    }

    private void CopyNumber()
    {
        // The first character is already known to be a minus or a digit, so the scan starts behind
        // it.
        var (i, hasPoint, hasExponent) = (index + 1, false, false);
        for (; i < json.Length && json[i] is not ('\t' or '\n' or '\r' or ' ' or ',' or ']' or '}'); i++)
        {
            switch (json[i])
            {
                case >= '0' and <= '9':
                    break;
                case '+' or '-':
                    // A sign inside a number belongs to its exponent: 1e-5 passes, 1-5 does not.
                    if (json[i - 1] is not ('e' or 'E'))
                    {
                        throw InvalidAt(i, $"Serialized json string has {json[i]} not at beginning or immediately after exponent");
                    }

                    break;
                case '.':
                    // One point at most, and none in the exponent: 1.2.3 and 1e2.5 are both
                    // refused.
                    if (hasPoint || hasExponent)
                    {
                        throw InvalidAt(i, "Serialized json string has an unexpected decimal");
                    }

                    hasPoint = true;
                    break;
                case 'e' or 'E':
                    if (hasExponent)
                    {
                        throw InvalidAt(i, "Serialized JSON string has a number with multiple exponents");
                    }

                    hasExponent = true;
                    break;
                default:
                    throw InvalidAt(i, $"Unexpected character {json[i]} in serialized JSON string");
            }
        }

        CopyTo(i);
    }

    private readonly void Check(bool isFine, string problem)
    {
        if (!isFine)
        {
            // Reports the index of the character being handled, as the index moves on only after
            // the checks.
            throw InvalidAt(index, problem);
        }
    }

    private readonly ArgumentException InvalidAt(int position, string problem) =>
        Invalid(string.Create(CultureInfo.InvariantCulture, $"{problem} at index {position}"));

    /// <summary>
    /// The message quotes the text as JsonSecrets.Mask returns it, so exceptions of this type
    /// should be made here.
    /// </summary>
    private readonly ArgumentException Invalid(string problem) => new($"{problem}.  String: {JsonSecrets.Mask(json)}");
}
