using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace RulesSystem;

/// <summary>Reads rule sets from the JSON text of settings and experiment overrides.</summary>
public sealed class JsonReader
{
    private JsonReader()
    {
    }

    /// <summary>Null, and a log line, for text that is no rule set.</summary>
    public static RulesConfig? CreateConfigFromJSONString(string jsonString)
    {
        try
        {
            return new RulesConfig([.. List(Object(Json.Deserialize(jsonString)), "config").Select(ReadEntry)]);
        }
        catch (Exception exception)
        {
            Log<JsonReader>.Error($"JsonReader: Invalid json for config: {exception}");
            return null;
        }
    }

    /// <summary>Null without a log line when there is no rule set: the text is empty or "{}".</summary>
    public static RulesConfig? TryParseRulesConfigFromJsonString(string description, string? jsonString)
    {
        if (string.IsNullOrEmpty(jsonString) || jsonString == "{}" || CreateConfigFromJSONString(jsonString) is not { } config)
        {
            return null;
        }

        Log<JsonReader>.Info($"Using {description} json override");
        return config;
    }

    private static RulesAndOverrides ReadEntry(object? json)
    {
        var entry = Object(json);
        var rules = List(entry, "rules").Select(Object).Select(r => new Rule(Text(r["input"]), Text(r["comparison"]), Text(r["reference"])));
        return new RulesAndOverrides(
            Text(entry.GetValueOrDefault("name")),
            [.. rules],
            Object(entry["overrides"]).ToDictionary(static o => o.Key, static o => Text(o.Value)));
    }

    private static Dictionary<string, object?> Object(object? json) =>
        json as Dictionary<string, object?> ?? throw new FormatException("An object is expected.");

    private static List<object?> List(Dictionary<string, object?> parent, string key) =>
        parent[key] as List<object?> ?? throw new FormatException($"A list is expected under \"{key}\".");

    private static string? Text(object? json) =>
        json is null or string ? (string?)json : throw new FormatException($"A text is expected, not {json}.");
}
