/*
 * Builds typed collections by driving a JsonReader through an object or array, while the caller's
 * delegate reads the values. The delegate must consume exactly one value, nulls included, because
 * the loop next expects the sign that follows it.
 */
namespace Quarn.Core.JsonUtil;

public static class JsonReaderUtils
{
    /// <summary>Null for null. Of a repeated key the last value stays.</summary>
    public static Dictionary<string, T>? ParseDictionary<T>(JsonReader reader, Func<JsonReader, T> parser)
    {
        if (!reader.ReadObjectStart())
        {
            return null;
        }

        var members = new Dictionary<string, T>();
        while (reader.ReadKey() is { } key)
        {
            // Decodes the name, so differently escaped spellings of one key meet in one entry.
            members[key.ToString()] = parser(reader);
        }

        return members;
    }

    /// <summary>Null for null.</summary>
    public static List<T>? ParseList<T>(JsonReader reader, Func<JsonReader, T> parser)
    {
        if (!reader.ReadArrayStart())
        {
            return null;
        }

        var elements = new List<T>();
        for (var hasNext = reader.ReadArrayInitial(); hasNext; hasNext = reader.ReadArrayNext())
        {
            elements.Add(parser(reader));
        }

        return elements;
    }
}
