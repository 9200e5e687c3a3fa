/*
 * Reads the text that assigns a player to a variant and answers which value an override has for
 * it. ExperimentOverrides calls Parse once per experiment and run, then asks GetValue and
 * GetBinary for each override.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>The variant of an experiment that the player is in, and its variables where the server sent some.</summary>
public sealed class ExperimentVariant
{
    private string? variant;
    private Dictionary<string, string?>? variables;

    /// <summary>A plain variant name, or a JSON object {"variant": name, "vars": {…}}.</summary>
    public static ExperimentVariant Parse(string text)
    {
        if (!text.StartsWith('{'))
        {
            return new ExperimentVariant { variant = text };
        }

        // Starts with the whole text as the variant, which remains if the JSON cannot be read. A
        // failure later on, such as "vars" not being an object, keeps what was read before it.
        var parsed = new ExperimentVariant { variant = text };
        try
        {
            var json = Json.Deserialize(text) as Dictionary<string, object?> ?? throw new FormatException("No JSON object");
            parsed.variant = json.GetValueOrDefault("variant")?.ToString();
            parsed.variables = [];
            // For {"variant": "b", "vars": {"price": 5}} this stores "5" under "price"; missing or
            // null "vars" leave no variables.
            foreach (var (name, value) in (Dictionary<string, object?>?)json.GetValueOrDefault("vars") ?? [])
            {
                parsed.variables[name] = Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture);
            }
        }
        catch (Exception exception)
        {
            Log<ExperimentOverrides>.Error($"{exception.Message}. Malformed serialized experiment data: {text}");
        }

        return parsed;
    }

    /// <summary>
    /// A named variable is looked up without falling back on the pairs, so a plain variant name
    /// gives null for it.
    /// </summary>
    public string? GetValue(ProtoDataOverride dataOverride) => string.IsNullOrEmpty(dataOverride.variableName)
        ? dataOverride.GetValueForString(variant)
        : variables?.GetValueOrDefault(dataOverride.variableName);

    /// <summary>
    /// Variables hold only text, so an override that names one never has bytes.
    /// </summary>
    public byte[]? GetBinary(ProtoDataOverride dataOverride) =>
        string.IsNullOrEmpty(dataOverride.variableName) ? dataOverride.GetBinaryForString(variant) : null;
}
