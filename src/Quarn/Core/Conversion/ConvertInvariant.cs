using System.Globalization;

namespace Quarn.Core.Util;

/// <summary>Conversions between the basic types, always in the invariant culture. Null gives the type's zero.</summary>
/// <remarks>What does not convert raises a format, overflow or invalid-cast error.</remarks>
public static class ConvertInvariant
{
    private static readonly CultureInfo culture = CultureInfo.InvariantCulture;

    public static bool ToBoolean(object? value) => Convert.ToBoolean(value, culture);

    public static byte ToByte(object? value) => Convert.ToByte(value, culture);

    public static char ToChar(object? value) => Convert.ToChar(value, culture);

    /// <summary>Unlike other texts, a null one is an error.</summary>
    public static char ToChar(string value) => Convert.ToChar(value, culture);

    public static DateTime ToDateTime(object? value) => Convert.ToDateTime(value, culture);

    public static decimal ToDecimal(object? value) => Convert.ToDecimal(value, culture);

    public static double ToDouble(object? value) =>
        value is string text ? InRange(Convert.ToDouble(text, culture), text) : Convert.ToDouble(value, culture);

    public static short ToInt16(object? value) => Convert.ToInt16(value, culture);

    public static int ToInt32(object? value) => Convert.ToInt32(value, culture);

    public static long ToInt64(object? value) => Convert.ToInt64(value, culture);

    public static sbyte ToSByte(object? value) => Convert.ToSByte(value, culture);

    public static float ToSingle(object? value) =>
        value is string text ? (float)InRange(Convert.ToSingle(text, culture), text) : Convert.ToSingle(value, culture);

    public static ushort ToUInt16(object? value) => Convert.ToUInt16(value, culture);

    public static uint ToUInt32(object? value) => Convert.ToUInt32(value, culture);

    public static ulong ToUInt64(object? value) => Convert.ToUInt64(value, culture);

    /// <summary>Up to 15 significant digits.</summary>
    public static string ToString(double value) => value.ToString("G15", culture);

    /// <summary>Up to 7 significant digits.</summary>
    public static string ToString(float value) => value.ToString("G7", culture);

    public static string ToString<T>(T value)
        where T : struct, IFormattable => value.ToString(null, culture);

    public static string ToString(object? value) => value switch
    {
        double number => ToString(number),
        float number => ToString(number),
        _ => Convert.ToString(value, culture) ?? "",
    };

    /// <summary>Whether a number that is not finite was really written as such, and not merely too large.</summary>
    internal static bool IsNotFiniteText(string? text) => text.AsSpan().Trim() is "NaN" or "Infinity" or "-Infinity";

    // The runtime reads a number beyond the range as infinity, and the symbols in any letter case.
    private static double InRange(double value, string text)
    {
        if (double.IsFinite(value) || IsNotFiniteText(text))
        {
            return value;
        }

        throw text.AsSpan().ContainsAnyInRange('0', '9')
            ? new OverflowException("Value was either too large or too small.")
            : new FormatException("Input string was not in a correct format.");
    }
}
