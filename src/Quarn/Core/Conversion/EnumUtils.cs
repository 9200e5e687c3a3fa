using System.Numerics;

namespace Quarn.Core.Util;

public static class EnumUtils
{
    /// <summary>The member of exactly that name, or the default.</summary>
    public static T ParseSafe<T>(string? value, T defaultValue)
        where T : struct, Enum =>
        value is not null && Enum.IsDefined(typeof(T), value) ? Enum.Parse<T>(value) : defaultValue;

    /// <summary>The members that the value contains, in ascending order; unions are members of more than one bit.</summary>
    public static IEnumerable<T> GetFlags<T>(T value, bool includeZero = false, bool includeUnions = false)
        where T : struct, Enum
    {
        var valueBits = ConvertInvariant.ToUInt64(value);
        foreach (var member in Enum.GetValues<T>())
        {
            var bits = ConvertInvariant.ToUInt64(member);
            if (bits == 0 ? includeZero : (valueBits & bits) == bits && (includeUnions || BitOperations.IsPow2(bits)))
            {
                yield return member;
            }
        }
    }
}
