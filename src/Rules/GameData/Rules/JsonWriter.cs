using Quarn.Core.JsonUtil;

namespace RulesSystem;

/// <summary>Writes rule sets in the form that <see cref="JsonReader"/> reads.</summary>
public static class JsonWriter
{
    public static string ConvertConfigToJsonString(RulesConfig config, bool humanReadable)
    {
        var json = ConvertConfigToJson(config);
        return humanReadable ? Json.SerializeHumanReadable(json) : Json.Serialize(json);
    }

    public static object ConvertConfigToJson(RulesConfig config) => new Dictionary<string, object?>
    {
        ["config"] = config.RulesAndOverridesArray.Select(WriteEntry).ToList(),
    };

    private static object WriteEntry(RulesAndOverrides entry) => new Dictionary<string, object?>
    {
        ["name"] = entry.Name,
        ["rules"] = entry.Rules.Select(WriteRule).ToList(),
        ["overrides"] = entry.Overrides,
    };

    private static object WriteRule(Rule rule) => new Dictionary<string, object?>
    {
        ["input"] = rule.InputName,
        ["comparison"] = rule.Comparison,
        ["reference"] = rule.RefString,
    };
}
