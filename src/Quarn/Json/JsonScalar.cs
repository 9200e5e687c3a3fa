/*
 * Appends single values to a StringBuilder as JSON. Append chooses the form by the value's runtime
 * type, and whatever needs quotes, keys included, ends in AppendString. That copies the runs
 * measured by CountPlain and lets Escape encode the character that ended each run.
 */
using System.Buffers;
using System.Globalization;
using System.Text;
using Quarn.Core.Util;

namespace Quarn.Core.JsonUtil;

/// <summary>How <see cref="Json"/> writes everything that holds no other values.</summary>
internal static class JsonScalar
{
    /// <summary>
    /// Printable ASCII without the quote and the backslash. Everything else is escaped, so strings
    /// come out as pure ASCII.
    /// </summary>
    private static readonly SearchValues<char> Plain =
        SearchValues.Create([.. Enumerable.Range(' ', '~' - ' ' + 1).Select(static c => (char)c).Where(static c => c is not ('"' or '\\'))]);

    /// <summary>Numbers, bools and null stand bare; all else is a string of its invariant text.</summary>
    public static void Append(StringBuilder builder, object? value)
    {
        switch (value)
        {
            case null:
                builder.Append("null");
                break;
            case string text:
                AppendString(builder, text);
                break;
            case bool truth:
                builder.Append(truth ? "true" : "false");
                break;
            case double number:
                // Fifteen digits hide binary rounding: 0.1 + 0.2 is written as 0.3. A whole double
                // such as 5.0 becomes 5 and is read back as an integer.
                builder.Append(CultureInfo.InvariantCulture, $"{number:G15}");
                break;
            case float number:
                builder.Append(CultureInfo.InvariantCulture, $"{number:G7}");
                break;
            case long or int or uint or sbyte or byte or short or ushort or ulong or decimal:
                builder.Append(CultureInfo.InvariantCulture, $"{value}");
                break;
            default:
                AppendString(builder, ConvertInvariant.ToString(value));
                break;
        }
    }

    /// <summary>
    /// Names must be strings in JSON, so a number used as a key is quoted too.
    /// </summary>
    public static void AppendKey(StringBuilder builder, object key) =>
        AppendString(builder, key as string ?? ConvertInvariant.ToString(key));

    /// <summary>How many characters from the start need no escape.</summary>
    public static int CountPlain(ReadOnlySpan<char> text) => text.IndexOfAnyExcept(Plain) is >= 0 and var length ? length : text.Length;

    /// <summary>Writes the escape of one character, six at most, and returns its length.</summary>
    public static int Escape(char character, Span<char> target)
    {
        var shortForm = character switch
        {
            '"' or '\\' => character,
            '\b' => 'b',
            '\t' => 't',
            '\n' => 'n',
            '\f' => 'f',
            '\r' => 'r',
            _ => '\0',
        };
        target[0] = '\\';
        // '\0' means that no short form exists; the null character itself also goes on to the long
        // form.
        if (shortForm != '\0')
        {
            target[1] = shortForm;
            return 2;
        }

        target[1] = 'u';
        ((int)character).TryFormat(target[2..], out _, "x4", CultureInfo.InvariantCulture);
        return 6;
    }

    private static void AppendString(StringBuilder builder, ReadOnlySpan<char> text)
    {
        // Allocated once outside the loop, since stack memory is freed only on return; Append
        // copies it before it is reused.
        Span<char> escape = stackalloc char[6];
        builder.Append('"');
        for (var plain = CountPlain(text); plain < text.Length; plain = CountPlain(text))
        {
            // For a"b the first round appends a and \", and leaves b for the final append.
            builder.Append(text[..plain]).Append(escape[..Escape(text[plain], escape)]);
            text = text[(plain + 1)..];
        }

        builder.Append(text).Append('"');
    }
}
