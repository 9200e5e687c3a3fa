using System.Globalization;
using System.Numerics;

namespace Quarn.Core.Util;

/// <summary>Texts of values and values of texts in the invariant culture, with defaults in place of errors.</summary>
public static class StringUtil
{
    private static readonly CultureInfo culture = CultureInfo.InvariantCulture;

    public static string ToStringInvariant(object? o) => ConvertInvariant.ToString(o);

    public static string ToStringInvariant(IFormattable formattable, string? format) => formattable.ToString(format, culture);

    public static int ParseInt(string? s, int defaultValue) => TryParseInvariant(s, out int result) ? result : defaultValue;

    public static bool ParseBool(string? s, bool defaultValue) => bool.TryParse(s, out var result) ? result : defaultValue;

    /// <summary>Takes any usual way to write a number: signs on either side, parentheses, group separators, an exponent.</summary>
    public static float ParseFloat(string? s, float defaultValue) => TryParse(s, NumberStyles.Any, out float result) ? result : defaultValue;

    /// <summary>On failure the result is 0.</summary>
    public static bool TryParseInvariant<T>(string? s, out T result)
        where T : struct, INumber<T> => TryParse(s, StyleOf<T>(), out result);

    private static NumberStyles StyleOf<T>() => default(T) switch
    {
        float or double => NumberStyles.Float | NumberStyles.AllowThousands,
        decimal => NumberStyles.Number,
        _ => NumberStyles.Integer,
    };

    private static bool TryParse<T>(string? s, NumberStyles style, out T result)
        where T : struct, INumber<T>
    {
        if (T.TryParse(s, style, culture, out result) && (T.IsFinite(result) || ConvertInvariant.IsNotFiniteText(s)))
        {
            return true;
        }

        result = T.Zero;
        return false;
    }
}
