using System.Globalization;

namespace Quarn.Core.ProtoBuf;

/// <summary>
/// Takes apart the path to a member, field numbers, element indices and map keys separated by "~", and turns a value from
/// outside into the member's.
/// </summary>
public static class FieldPath
{
    private const char Separator = '~';

    /// <summary>Takes off the first component as a number.</summary>
    public static int SplitField(string field, out string rest) =>
        int.Parse(SplitFieldString(field, out rest), NumberStyles.Integer, CultureInfo.InvariantCulture);

    /// <summary>Takes off the first component as it stands.</summary>
    public static string SplitFieldString(string field, out string rest)
    {
        var end = field.IndexOf(Separator);
        rest = end < 0 ? "" : field[(end + 1)..];
        return end < 0 ? field : field[..end];
    }

    /// <summary>An absent value gives the empty text, never an absent one.</summary>
    public static string ToText(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;

    public static int ToInt32(object? value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);

    public static long ToInt64(object? value) => Convert.ToInt64(value, CultureInfo.InvariantCulture);

    public static bool ToBoolean(object? value) => Convert.ToBoolean(value, CultureInfo.InvariantCulture);

    public static float ToSingle(object? value) => Convert.ToSingle(value, CultureInfo.InvariantCulture);

    public static double ToDouble(object? value) => Convert.ToDouble(value, CultureInfo.InvariantCulture);

    /// <summary>Takes the names of members, numbers as text, 32-bit integers and the values of any enumeration.</summary>
    public static T ToEnum<T>(object? value) where T : struct, Enum =>
        value is string text ? Enum.Parse<T>(text, ignoreCase: true) : (T)value!;
}
