/*
 * Fetches through GetObjectOrThrow, which rejects a missing key, a null and a wrong type with a
 * message naming the key. The getters for basic types ask it for object, which any non-null value
 * satisfies, and convert afterwards, so there an unsuitable value shows as an exception from the
 * converter. A null key is handled differently: it is logged, and the lookup returns the type's
 * default without throwing.
 */
using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>Reads what a parsed JSON object must have: a missing or null value is an error, and so is one that does not convert.</summary>
public static partial class CollectionsUtil
{
    /// <summary>The stored value itself, which must be of the type. A null key gives the type's default.</summary>
    public static T GetObjectOrThrow<T>(this IDictionary<string, object?> dict, string key)
    {
        if (!Preconditions.NotNull(key))
        {
            return default!;
        }

        if (!dict.TryGetValue(key, out var value))
        {
            throw new Exception($"The given dictionary does not have an entry for {key}");
        }

        // Null comes first: the type pattern does not match it, and the last arm needs a value to
        // call GetType on. Nothing is converted, so a boxed int asked for as long throws.
        return value switch
        {
            null => throw new Exception($"The value for {key} in the dictionary was null."),
            T typed => typed,
            _ => throw new Exception($"The value for {key} is not of type {typeof(T).FullName}: {value}, actual type: {value.GetType().FullName}"),
        };
    }

    public static int GetIntOrThrow(this IDictionary<string, object?> dict, string key) =>
        ConvertInvariant.ToInt32(dict.GetObjectOrThrow<object>(key));

    public static long GetLongOrThrow(this IDictionary<string, object?> dict, string key) =>
        ConvertInvariant.ToInt64(dict.GetObjectOrThrow<object>(key));

    public static double GetDoubleOrThrow(this IDictionary<string, object?> dict, string key) =>
        ConvertInvariant.ToDouble(dict.GetObjectOrThrow<object>(key));

    /// <summary>
    /// Narrowing a double beyond the float range gives infinity and does not throw.
    /// </summary>
    public static float GetFloatOrThrow(this IDictionary<string, object?> dict, string key) => (float)dict.GetDoubleOrThrow(key);

    public static bool GetBoolOrThrow(this IDictionary<string, object?> dict, string key) =>
        ConvertInvariant.ToBoolean(dict.GetObjectOrThrow<object>(key));

    public static decimal GetDecimalOrThrow(this IDictionary<string, object?> dict, string key) =>
        ConvertInvariant.ToDecimal(dict.GetObjectOrThrow<object>(key));

    public static string GetStringOrThrow(this IDictionary<string, object?> dict, string key) =>
        StringUtil.ToStringInvariant(dict.GetObjectOrThrow<object>(key));

    public static IDictionary<string, object?> GetDictionaryOrThrow(this IDictionary<string, object?> dict, string key) =>
        dict.GetObjectOrThrow<IDictionary<string, object?>>(key);

    /// <summary>
    /// The lookup gives null only for a null key, and that null is passed on. An exception from an
    /// element's converter ends the whole read.
    /// </summary>
    public static List<T> GetListOrThrow<T>(this IDictionary<string, object?> dict, string key) =>
        dict.GetObjectOrThrow<IList<object?>>(key) is { } list ? ConvertList<T>(list, throwOnError: true) : null!;
}
