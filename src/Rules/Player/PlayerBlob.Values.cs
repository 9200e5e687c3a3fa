/*
 * Carries values between the parsed JSON of a saved game and typed fields and collections. Most
 * single values go from an Extract method to TryConvert, where an exception becomes a log entry
 * and null. The Populate methods get their source from Collection and, except for sets, pass each
 * entry through a Try method, whose flag decides between dropping the entry and failing the read.
 * The Copy methods refill one collection from another. Numbers and dates are converted with the
 * invariant culture, so the machine's locale has no effect.
 */
using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>
/// How the records of a saved game read and write their values. A date is the clock's ticks, a colon, and its offset in
/// whole minutes. Numbers and bools that don't convert are logged and read as nothing; texts and collections throw.
/// </summary>
public partial class PlayerBlob
{
    /// <summary>
    /// Must give the same text as SerializeDateTimeOffset, in the form that ParseDate reads. The
    /// ticks are those of the local clock, not of UTC: an offset of minus five and a half hours is
    /// written as the ticks followed by ":-330".
    /// </summary>
    public static void WriteDate(JsonTextWriter json, DateTimeOffset date)
    {
        // The longest text is 19 digits of ticks, the colon and an offset such as -840, 24
        // characters in all, so it fits the buffer.
        Span<char> text = stackalloc char[32];
        text.TryWrite(CultureInfo.InvariantCulture, $"{date.Ticks}:{(int)date.Offset.TotalMinutes}", out var length);
        json.Value(text[..length]);
    }

    public static string? SerializeDateTimeOffset(DateTimeOffset? date) =>
        date is { } value ? string.Create(CultureInfo.InvariantCulture, $"{value.Ticks}:{(int)value.Offset.TotalMinutes}") : null;

    /// <summary>
    /// A missing key and a stored null both give null. A value of another type throws from the
    /// cast, since this doesn't go through TryConvert.
    /// </summary>
    public static string? ExtractString(IReadOnlyDictionary<string, object?> source, string key) => (string?)source.GetValueOrDefault(key);

    /// <summary>
    /// A missing key gives null, but a key with a stored null gives 0, because ToInt32 turns null
    /// into 0.
    /// </summary>
    public static int? ExtractInt(IReadOnlyDictionary<string, object?> source, string key) => Extract(source, key, "Int32", ToInt32);

    public static long? ExtractLong(IReadOnlyDictionary<string, object?> source, string key) => Extract(source, key, "Int64", ToInt64);

    /// <summary>
    /// As with the numbers, a stored null converts, here to false; only a missing key or a failed
    /// conversion gives null.
    /// </summary>
    public static bool? ExtractBool(IReadOnlyDictionary<string, object?> source, string key) =>
        Extract(source, key, "Boolean", static v => Convert.ToBoolean(v, CultureInfo.InvariantCulture));

    /// <summary>
    /// The null test comes first so that an absent id isn't logged as a failed conversion. A text
    /// that is no Guid is logged and gives null; a value that is no text throws.
    /// </summary>
    public static Guid? ExtractGuid(IReadOnlyDictionary<string, object?> source, string key) =>
        ExtractString(source, key) is null ? null : Extract(source, key, "Guid", static v => Guid.Parse((string)v!));

    public static float? ExtractFloat(IReadOnlyDictionary<string, object?> source, string key) => throw new NotSupportedException();

    /// <summary>
    /// A text in the wrong form throws from ParseDate, while a number out of range is logged and
    /// gives null.
    /// </summary>
    public static DateTimeOffset? ExtractDateTimeOffset(IReadOnlyDictionary<string, object?> source, string key) =>
        ObjectToDateTimeOffset(key, source.GetValueOrDefault(key));

    /// <summary>Older saves hold a number of seconds since 1970.</summary>
    public static DateTimeOffset? ExtractDateTimeOffset_LegacyWasUnixSeconds(IReadOnlyDictionary<string, object?> source, string key) =>
        source.GetValueOrDefault(key) switch
        {
            null => null,
            string text => ParseDate(text),
            _ => Extract(source, key, "DateTimeOffset", static v => ToInt64(v).UnixSecondsToDateTimeOffset()),
        };

    /// <summary>Older saves hold a number of milliseconds since 1970, null among them.</summary>
    public static DateTimeOffset? ExtractDateTimeOffset_LegacyWasUnixMilliseconds(IReadOnlyDictionary<string, object?> source, string key) =>
        source.GetValueOrDefault(key) is string text
            ? ParseDate(text)
            : Extract(source, key, "DateTimeOffset", static v => ToInt64(v).UnixMillisecondsToDateTimeOffset());

    /// <summary>A bare number counts as ticks without an offset. The name serves the log.</summary>
    public static DateTimeOffset? ObjectToDateTimeOffset(string name, object? value) => value switch
    {
        null => null,
        string text => ParseDate(text),
        _ => TryConvert(name, value, "DateTimeOffset", static v => new DateTimeOffset(ToInt64(v), TimeSpan.Zero)),
    };

    /// <summary>Refills the collection; a missing key or a list leaves it empty.</summary>
    public static void PopulateDictionary<TKey, TValue>(
        IReadOnlyDictionary<string, object?> source,
        IDictionary<TKey, TValue> dest,
        string key,
        Func<string, TKey> keyConverter,
        Func<string, object?, TValue> valueConverter,
        bool ignoreConversionExceptions = false)
    {
        // Clearing comes before the lookup, so old entries go even if the key is missing or the
        // lookup throws.
        dest.Clear();
        if (Collection<Dictionary<string, object?>>(source, key) is not { } entries)
        {
            return;
        }

        foreach (var (name, value) in entries)
        {
            // The value is converted only if the key was. If either fails, the entry is dropped
            // when exceptions are ignored; otherwise the exception ends the read with the
            // collection partly filled.
            if (TryConvertKey(name, keyConverter, ignoreConversionExceptions, out var convertedKey)
                && TryConvertEntry(name, value, valueConverter, ignoreConversionExceptions, out var convertedValue))
            {
                // Add stands outside the guarded conversions: two names that convert to the same
                // key, such as "1" and "01" read as numbers, make a dictionary throw even when
                // conversion errors are ignored.
                dest.Add(convertedKey, convertedValue);
            }
        }
    }

    public static void PopulateList<T>(
        IReadOnlyDictionary<string, object?> source,
        IList<T> dest,
        string key,
        Func<object?, T> valueConverter,
        bool ignoreConversionExceptions = false)
    {
        dest.Clear();
        foreach (var element in Collection<List<object?>>(source, key) ?? [])
        {
            // A dropped element leaves no gap: if the second of three fails and errors are
            // ignored, the third moves to position 1. Callers that rely on positions must not
            // ignore errors.
            if (TryConvertEntry(key, element, (_, e) => valueConverter(e), ignoreConversionExceptions, out var converted))
            {
                dest.Add(converted);
            }
        }
    }

    public static void PopulateHashSet(IReadOnlyDictionary<string, object?> source, ISet<string> dest, string key)
    {
        dest.Clear();
        foreach (var element in Collection<List<object?>>(source, key) ?? [])
        {
            // Elements that aren't texts are turned into texts, so the number 5 becomes "5" and
            // merges with a "5" already there.
            dest.Add(ToText(element)!);
        }
    }

    /// <summary>
    /// Writes the pairs in the order the sequence yields them; nothing is sorted here, so a stable
    /// text needs a stable source.
    /// </summary>
    public static void WriteMap(JsonTextWriter json, IEnumerable<KeyValuePair<string, int>> map)
    {
        json.BeginObject();
        foreach (var (key, value) in map)
        {
            json.Key(key).Value(value);
        }

        json.EndObject();
    }

    public static void WriteList(JsonTextWriter json, IEnumerable<string> list)
    {
        json.BeginArray();
        foreach (var item in list)
        {
            json.Value(item);
        }

        json.EndArray();
    }

    /// <summary>
    /// Throws on a bad text. Used as a key converter, it leaves it to PopulateDictionary whether
    /// that drops the entry or ends the read.
    /// </summary>
    public static int ParseInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    public static long ParseLong(string text) => long.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>An empty object for everything that is none.</summary>
    public static IReadOnlyDictionary<string, object?> ToObject(object? json) =>
        json as Dictionary<string, object?> ?? (IReadOnlyDictionary<string, object?>)System.Collections.ObjectModel.ReadOnlyDictionary<string, object?>.Empty;

    /// <summary>Null counts as 0, halves go to the even number.</summary>
    public static int ToInt32(object? value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);

    /// <summary>
    /// Follows the same rules as ToInt32: null gives 0, 2.5 gives 2 and 3.5 gives 4. A value out of
    /// range throws, which TryConvert turns into null for the Extract methods.
    /// </summary>
    public static long ToInt64(object? value) => Convert.ToInt64(value, CultureInfo.InvariantCulture);

    /// <summary>
    /// Null stays null and a string is returned as it is; a number such as 1.5 becomes "1.5" in any
    /// locale.
    /// </summary>
    public static string? ToText(object? value) => value is null or string ? (string?)value : Convert.ToString(value, CultureInfo.InvariantCulture);

    /// <summary>Refills the collection with the same entries; records are shared, not copied.</summary>
    public static void CopyDictionary<TKey, TValue>(IDictionary<TKey, TValue> dest, IEnumerable<KeyValuePair<TKey, TValue>> source)
    {
        // The target is emptied before the source is read, so the two must not be the same
        // collection, nor may the source be a lazy view of the target.
        dest.Clear();
        foreach (var (key, value) in source)
        {
            dest.Add(key, value);
        }
    }

    /// <summary>
    /// Keeps the order of the source. As with CopyDictionary, the source must not depend on the
    /// target.
    /// </summary>
    public static void CopyList<T>(IList<T> dest, IEnumerable<T> source)
    {
        dest.Clear();
        foreach (var item in source)
        {
            dest.Add(item);
        }
    }

    /// <summary>
    /// Equal items of the source merge into one, by the comparison that the target set uses.
    /// </summary>
    public static void CopyHashSet<T>(ISet<T> dest, IEnumerable<T> source)
    {
        dest.Clear();
        foreach (var item in source)
        {
            dest.Add(item);
        }
    }

    /// <summary>For collections where null is no number.</summary>
    public static int ToNonNullInt32(object? value) => ToInt32(value ?? throw new InvalidCastException());

    /// <summary>
    /// Looks for the key, not for a value: a missing key is null without a log entry, while a
    /// stored null goes on to the converter, which decides what it means.
    /// </summary>
    private static T? Extract<T>(IReadOnlyDictionary<string, object?> source, string key, string target, Func<object?, T> convert)
        where T : struct => source.TryGetValue(key, out var value) ? TryConvert(key, value, target, convert) : null;

    private static T? TryConvert<T>(string key, object? value, string target, Func<object?, T> convert)
        where T : struct
    {
        try
        {
            return convert(value);
        }
        catch (Exception exception)
        {
            // The log names the key and the type of the value, not the value itself.
            Log<PlayerBlob>.Error(exception, $"Failed to convert dictionary key \"{key}\" ({value?.GetType().FullName}) to {target}");
            return null;
        }
    }

    /// <summary>
    /// Has three outcomes: the kind asked for is returned, null or the other kind of collection
    /// gives null, and a single value such as a number or text throws. The first arm must stay
    /// first, since the second one matches both kinds of collection.
    /// </summary>
    private static TCollection? Collection<TCollection>(IReadOnlyDictionary<string, object?> source, string key)
        where TCollection : class => source.GetValueOrDefault(key) switch
    {
        TCollection collection => collection,
        null or Dictionary<string, object?> or List<object?> => null,
        var other => throw new InvalidCastException(
            $"Could not cast {key} value to Dictionary<string,object>. It is of type {other.GetType().Name}"),
    };

    /// <summary>
    /// Gives false only when exceptions are ignored. Otherwise a failure leaves as an
    /// InvalidCastException with the first exception inside, so callers have one type to expect.
    /// </summary>
    private static bool TryConvertKey<TKey>(string name, Func<string, TKey> convert, bool ignoreExceptions, out TKey converted)
    {
        try
        {
            converted = convert(name);
            return true;
        }
        catch (Exception exception)
        {
            converted = default!;
            return ignoreExceptions
                ? false
                : throw new InvalidCastException($"Could not convert {name} to a {typeof(TKey).Name}", exception);
        }
    }

    /// <summary>
    /// Works as TryConvertKey does, but also puts the inner message into its own, which helps where
    /// a converter reads a whole record and fails deep inside it.
    /// </summary>
    private static bool TryConvertEntry<T>(
        string name, object? value, Func<string, object?, T> convert, bool ignoreExceptions, out T converted)
    {
        try
        {
            converted = convert(name, value);
            return true;
        }
        catch (Exception exception)
        {
            converted = default!;
            return ignoreExceptions
                ? false
                : throw new InvalidCastException($"Could not convert {value} to a {typeof(T).Name}: {exception.Message}", exception);
        }
    }

    /// <summary>
    /// Reads one character at a time. In "100:-330" the digits build 100, the colon moves it to the
    /// ticks and resets value and sign, the minus turns the sign, and 330 ends as minus 330
    /// minutes.
    /// </summary>
    private static DateTimeOffset ParseDate(string text)
    {
        var (ticks, value, sign) = (0L, 0L, 1);
        foreach (var character in text)
        {
            switch (character)
            {
                case >= '0' and <= '9':
                    value = (value * 10) + (character - '0');
                    break;
                // A minus is taken only while the value is still 0, so "1-2" falls through to the
                // default arm and throws.
                case '-' when value == 0:
                    sign = -sign;
                    break;
                case ':':
                    (ticks, value, sign) = (sign * value, 0, 1);
                    break;
                default:
                    throw new InvalidCastException("String is not in the correct format to be parsed as a DateTimeOffset");
            }
        }

        // The constructor checks the ranges: an offset beyond 14 hours either way throws, as do
        // ticks that no date has.
        return new DateTimeOffset(ticks, TimeSpan.FromMinutes((int)(sign * value)));
    }
}
