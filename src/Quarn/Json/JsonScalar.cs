using System.Buffers;
using System.Globalization;
using System.Text;
using Quarn.Core.Util;

namespace Quarn.Core.JsonUtil;

/// <summary>How <see cref="Json"/> writes everything that holds no other values.</summary>
internal static class JsonScalar
{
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

    public static void AppendKey(StringBuilder builder, object key) =>
        AppendString(builder, key as string ?? ConvertInvariant.ToString(key));

    private static void AppendString(StringBuilder builder, ReadOnlySpan<char> text)
    {
        builder.Append('"');
        while (text.IndexOfAnyExcept(Plain) is >= 0 and var length)
        {
            builder.Append(text[..length]);
            AppendEscaped(builder, text[length]);
            text = text[(length + 1)..];
        }

        builder.Append(text).Append('"');
    }

    private static void AppendEscaped(StringBuilder builder, char character)
    {
        switch (character)
        {
            case '"' or '\\':
                builder.Append('\\').Append(character);
                break;
            case '\b':
                builder.Append("\\b");
                break;
            case '\t':
                builder.Append("\\t");
                break;
            case '\n':
                builder.Append("\\n");
                break;
            case '\f':
                builder.Append("\\f");
                break;
            case '\r':
                builder.Append("\\r");
                break;
            default:
                builder.Append(CultureInfo.InvariantCulture, $"\\u{(int)character:x4}");
                break;
        }
    }
}
