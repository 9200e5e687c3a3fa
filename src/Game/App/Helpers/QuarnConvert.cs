/*
 * Formats values with the invariant culture and parses text by trying several cultures in turn.
 * The TryParseFlexible overloads differ just in the number type and share TryParse for the order
 * of attempts.
 */
using System.Globalization;

namespace Spirefold;

/// <summary>Between numbers and texts, whatever the player's language.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class QuarnConvert
{
    /// <summary>
    /// Func cannot declare an out parameter, so the parsers need a delegate type of their own.
    /// </summary>
    private delegate bool Parser<T>(string? text, CultureInfo culture, out T result);

    public static string ToStringInvariant(object? o) => Convert.ToString(o, CultureInfo.InvariantCulture) ?? "";

    public static string ToStringInvariant(IFormattable formattable, string format) => formattable.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>As everybody writes numbers, or else as the player's language does.</summary>
    public static bool TryParseFlexible(string? s, out float result) =>
        TryParse(s, static (string? t, CultureInfo c, out float r) => float.TryParse(t, NumberStyles.Any, c, out r), out result);

    public static bool TryParseFlexible(string? s, out double result) =>
        TryParse(s, static (string? t, CultureInfo c, out double r) => double.TryParse(t, NumberStyles.Any, c, out r), out result);

    /// <summary>
    /// A number too large for decimal makes this return false.
    /// </summary>
    public static bool TryParseFlexible(string? s, out decimal result) =>
        TryParse(s, static (string? t, CultureInfo c, out decimal r) => decimal.TryParse(t, NumberStyles.Any, c, out r), out result);

    public static string RemoveCurrencySymbols(string s) => s;

    /// <summary>
    /// The first culture that accepts the text wins. "1.234,5" is refused by the invariant one,
    /// then read as 1234.5 if the current culture is German. Null fails throughout and leaves zero.
    /// </summary>
    private static bool TryParse<T>(string? text, Parser<T> parse, out T result) =>
        parse(text, CultureInfo.InvariantCulture, out result) || parse(text, CultureInfo.CurrentCulture, out result) || parse(text, CultureInfo.CurrentUICulture, out result);
}
