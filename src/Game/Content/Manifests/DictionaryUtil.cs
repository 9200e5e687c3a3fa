using System.Globalization;

namespace Spirefold;

/// <summary>Typed look-ups in an object of a JSON tree.</summary>
public static class DictionaryUtil
{
    /// <summary>Null also for a value of another type.</summary>
    public static T? GetType<T>(IDictionary<string, object?> dict, string key)
        where T : class => dict.TryGetValue(key, out var value) ? value as T : null;

    /// <summary>Converts numbers, flags and their texts. What can't be converted throws.</summary>
    public static T? GetNullableType<T>(IDictionary<string, object?> dict, string key)
        where T : struct => dict.TryGetValue(key, out var value) && value is not null
            ? (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture)
            : null;

    public static T? GetEnum<T>(IDictionary<string, object?> dict, string key, bool ignoreCase)
        where T : struct, Enum => dict.TryGetValue(key, out var value) && value is not null
            ? Enum.Parse<T>((string)value, ignoreCase)
            : null;

    /// <summary>Null where there is no list. An element of another type throws.</summary>
    public static List<TOut>? MapList<TIn, TOut>(IDictionary<string, object?> dict, string key, Func<TIn, TOut> mappingFunc) =>
        dict.TryGetValue(key, out var value) && value is not null
            ? ((List<object?>)value).ConvertAll(element => mappingFunc((TIn)element!))
            : null;
}
