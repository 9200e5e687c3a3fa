using Quarn.Qdk.Services.Common;
using Spirefold;

namespace LightweightJson;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class JsonReaderExtensions
{
    public static int? ReadInt32(this IJsonReader reader) => checked((int?)reader.ReadInt64());

    public static DateTimeOffset? ReadUnixSeconds(this IJsonReader reader) => reader.ReadInt64()?.UnixSecondsToDateTimeOffset();

    public static Pid ReadStringAsPid(this IJsonReader reader) => new(reader.ReadString());

    public static T ReadStringAsEnum<T>(this IJsonReader reader)
        where T : struct, Enum => Enum.Parse<T>(reader.ReadString()!);

    /// <summary>Replaces what the list holds; a null element counts as 0.</summary>
    public static void ReadArrayOfInt32s(this IJsonReader reader, List<int> list)
    {
        list.Clear();
        foreach (var _ in reader.ReadArray(returnEmptyOnNull: true)!)
        {
            list.Add(reader.ReadInt32() ?? 0);
        }
    }

    /// <summary>Null for null, which stays unread.</summary>
    public static T? ReadObjectAsClass<T>(this IJsonReader reader)
        where T : class, IJsonReaderDeserializable, new()
    {
        if (reader.CurrentToken == Token.Null)
        {
            return null;
        }

        var value = new T();
        value.Deserialize(reader);
        return value;
    }
}
