/*
 * Looks up values by key and converts them. The numeric and boolean getters end in Convert, which
 * uses Find for the lookup and gives the caller's default on null or on a failed conversion;
 * GetObject, GetOrDefault and GetList read through Find directly. A null key is logged as a failed
 * precondition and then treated as missing. GetList copies into a new list, while GetDictionary
 * returns the stored object, so changes to it show in the parent.
 */
using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>Reads parsed JSON objects: what is missing, null or does not convert gives the default.</summary>
public static partial class CollectionsUtil
{
    public static object? GetObject(this IDictionary<string, object?> dict, string key, object? defaultValue = null) =>
        Find(dict, key) ?? defaultValue;

    /// <summary>The stored value itself if it is of the type; nothing is converted.</summary>
    public static T? GetOrDefault<T>(this IDictionary<string, object?> dict, string key, T? defaultValue = default) =>
        Find(dict, key) is T value ? value : defaultValue;

    /// <summary>
    /// Does not go through Find, which takes only dictionaries of object values, and so has its own
    /// test for a null key.
    /// </summary>
    public static string? GetString<T>(this IDictionary<string, T> dict, string key, string? defaultValue = null) =>
        Preconditions.NotNull(key) && dict.TryGetValue(key, out var value) && value is not null
            ? StringUtil.ToStringInvariant((object)value)
            : defaultValue;

    public static int GetInt(this IDictionary<string, object?> dict, string key, int defaultValue = 0) =>
        Convert(dict, key, defaultValue, ConvertInvariant.ToInt32);

    public static long GetLong(this IDictionary<string, object?> dict, string key, long defaultValue = 0) =>
        Convert(dict, key, defaultValue, ConvertInvariant.ToInt64);

    public static double GetDouble(this IDictionary<string, object?> dict, string key, double defaultValue = 0) =>
        Convert(dict, key, defaultValue, ConvertInvariant.ToDouble);

    /// <summary>
    /// Reads a double and narrows it, so a value beyond the float range, such as 1e300, becomes
    /// infinity and not the default.
    /// </summary>
    public static float GetFloat(this IDictionary<string, object?> dict, string key, float defaultValue = 0) =>
        (float)dict.GetDouble(key, defaultValue);

    public static bool GetBool(this IDictionary<string, object?> dict, string key, bool defaultValue = false) =>
        Convert(dict, key, defaultValue, ConvertInvariant.ToBoolean);

    public static decimal GetDecimal(this IDictionary<string, object?> dict, string key, decimal defaultValue = 0) =>
        Convert(dict, key, defaultValue, ConvertInvariant.ToDecimal);

    /// <summary>
    /// The lambda is needed because a method returning int does not convert to a delegate returning
    /// a nullable int. A null result tells a missing or unusable value apart from a stored 0.
    /// </summary>
    public static int? GetNullableInt(this IDictionary<string, object?> dict, string key) =>
        Convert<int?>(dict, key, null, static value => ConvertInvariant.ToInt32(value));

    public static long? GetNullableLong(this IDictionary<string, object?> dict, string key) =>
        Convert<long?>(dict, key, null, static value => ConvertInvariant.ToInt64(value));

    public static bool? GetNullableBool(this IDictionary<string, object?> dict, string key) =>
        Convert<bool?>(dict, key, null, static value => ConvertInvariant.ToBoolean(value));

    public static IDictionary<string, object?>? GetDictionary(
        this IDictionary<string, object?> dict, string key, IDictionary<string, object?>? defaultValue = null) =>
        dict.GetOrDefault(key, defaultValue);

    /// <summary>
    /// The empty dictionary is not stored under the key, so entries added to it do not reach the
    /// parent.
    /// </summary>
    public static IDictionary<string, object?> GetDictionaryOrDefault(this IDictionary<string, object?> dict, string key) =>
        dict.GetDictionary(key) ?? new Dictionary<string, object?>();

    /// <summary>A new dictionary; a value of another type is an invalid cast.</summary>
    public static Dictionary<string, T> GetDictionaryOrDefault<T>(this IDictionary<string, object?> dict, string key) =>
        dict.GetDictionaryOrDefault(key).ToDictionary(static entry => entry.Key, static entry => (T)entry.Value!);

    /// <summary>A new list of the elements that convert.</summary>
    public static List<T>? GetList<T>(this IDictionary<string, object?> dict, string key, List<T>? defaultValue = null) =>
        Find(dict, key) is IList<object?> list ? ConvertList<T>(list, throwOnError: false) : defaultValue;

    public static List<T> GetListOrDefault<T>(this IDictionary<string, object?> dict, string key) => dict.GetList<T>(key) ?? [];

    /// <summary>Calls the action for every entry whose value is there and converts.</summary>
    public static void SafeForEach<T>(this IDictionary<string, object?> dict, Action<string, T> predicate)
    {
        if (!Preconditions.NotNull(predicate))
        {
            return;
        }

        // The action must not add entries here: unlike the list overload, this loop uses an
        // enumerator, which such a change invalidates in a Dictionary.
        foreach (var (key, value) in dict)
        {
            // Null is skipped first, since TryConvert would turn it into zero or false for a basic
            // type and the action would see a value that was not there.
            if (value is not null && TryConvert(value, throwOnError: false, out T converted))
            {
                predicate(key, converted);
            }
        }
    }

    /// <summary>Calls the action for every element that is there and converts; the list may grow meanwhile.</summary>
    public static void SafeForEach<T>(this IList<object?> list, Action<T> predicate)
    {
        if (!Preconditions.NotNull(predicate))
        {
            return;
        }

        // Indexed, with the count read anew each round, so elements that the action appends are
        // visited too. A foreach over a List would throw after such a change.
        for (var i = 0; i < list.Count; i++)
        {
            if (list[i] is { } value && TryConvert(value, throwOnError: false, out T converted))
            {
                predicate(converted);
            }
        }
    }

    /// <summary>
    /// Gives null for a null key, a missing key and a stored null alike, so its callers cannot tell
    /// these apart.
    /// </summary>
    private static object? Find(IDictionary<string, object?> dict, string key) =>
        Preconditions.NotNull(key) && dict.TryGetValue(key, out var value) ? value : null;

    private static T Convert<T>(IDictionary<string, object?> dict, string key, T defaultValue, Func<object?, T> convert)
    {
        try
        {
            // A null must not reach the converter, which would return zero or false in place of
            // the caller's default.
            return Find(dict, key) is { } value ? convert(value) : defaultValue;
        }
        catch (Exception e) when (IsConversionError(e))
        {
            return defaultValue;
        }
    }
}
