using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Guilds;

/// <summary>What the guild service tells or is told. Its text is JSON.</summary>
public abstract class GuildRecord
{
    public abstract Dictionary<string, object?> ToDictionary();

    public override string ToString() => Json.Serialize(ToDictionary());
}

/// <summary>
/// The JSON keys of a kind of record: how each is read, and how it is written, in this order. A key that isn't read is skipped; one that isn't
/// written, or whose value is null, is left out. A value that doesn't fit its key ends the reading with an exception.
/// </summary>
internal sealed class GuildKeys<T>(params (string Name, Action<T, JsonReader>? Read, Func<T, object?>? Write)[] keys)
    where T : class
{
    private readonly Dictionary<string, Action<T, JsonReader>?> readers = keys.ToDictionary(static key => key.Name, static key => key.Read);

    /// <summary>Null for JSON null.</summary>
    public TRecord? Parse<TRecord>(JsonReader reader)
        where TRecord : class, T, new()
    {
        var record = new TRecord();
        return Fill(record, reader) ? record : null;
    }

    /// <summary>False for JSON null.</summary>
    public bool Fill(T record, JsonReader reader)
    {
        if (!reader.ReadObjectStart())
        {
            return false;
        }

        while (reader.ReadKey() is { } key)
        {
            if (!readers.TryGetValue(key.ToString(), out var read))
            {
                Log<GuildsService>.Info("Unknown key '{0}' in parsing {1} with value '{2}'", key, typeof(T).Name, reader.ReadObject());
            }
            else if (read is null)
            {
                reader.IgnoreObject();
            }
            else
            {
                read(record, reader);
            }
        }

        return true;
    }

    public Dictionary<string, object?> Write(T record)
    {
        var members = new Dictionary<string, object?>();
        foreach (var (name, _, write) in keys)
        {
            if (write?.Invoke(record) is { } value)
            {
                members[name] = value;
            }
        }

        return members;
    }
}

/// <summary>Reads the values of records. Where a record can't do without, null throws.</summary>
internal static class GuildValues
{
    public static T Need<T>(T? value)
        where T : struct => value ?? throw new FormatException("A value is null.");

    public static T Need<T>(T? value)
        where T : class => value ?? throw new FormatException("A value is null.");

    public static string Text(JsonReader reader) => Need(reader.ReadString()).ToString();

    public static int Int(JsonReader reader) => Need(reader.ReadInt());

    public static DateTime Seconds(JsonReader reader) => TimeUtil.TimestampToDateTime(Need(reader.ReadLong()));

    public static DateTime Milliseconds(JsonReader reader) => TimeUtil.MillisecondsTimestampToDateTime(Need(reader.ReadLong()));

    public static object Seconds(DateTime time) => TimeUtil.DateTimeToTimestamp(time);

    public static object Milliseconds(DateTime time) => (long)TimeUtil.DateTimeToMillisecondsTimestamp(time);

    /// <summary>Null for anything that is no list.</summary>
    public static List<T>? List<T>(JsonReader reader, Func<JsonReader, T> read)
    {
        if (reader.Peek() == JsonToken.ArrayBegin)
        {
            return JsonReaderUtils.ParseList(reader, read);
        }

        reader.IgnoreObject();
        return null;
    }
}
