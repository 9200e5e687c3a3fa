using System.Globalization;
using Quarn.Core.JsonUtil;

namespace Quarn.Core.Platform;

/// <summary>
/// What ties a build to its online services: addresses, app ids and keys. Each comes from the environment variable
/// SPIREFOLD_NAME or from settings.json beside the program; the source holds none. Never log a value.
/// </summary>
public static class BuildSettings
{
    private static readonly Lazy<Dictionary<string, object?>> File = new(ReadFile);

    /// <summary>Null when the setting is not there, or empty: so a variable can also take one away.</summary>
    public static string? Get(string name)
    {
        var value = Environment.GetEnvironmentVariable("SPIREFOLD_" + name) ?? Convert.ToString(File.Value.GetValueOrDefault(name), CultureInfo.InvariantCulture);
        return string.IsNullOrEmpty(value) ? null : value;
    }

    /// <summary>0 when the setting is not there or is no number.</summary>
    public static long GetNumber(string name) =>
        long.TryParse(Get(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private static Dictionary<string, object?> ReadFile()
    {
        var path = Path.Combine(AppContext.BaseDirectory, "settings.json");
        if (!System.IO.File.Exists(path))
        {
            return [];
        }

        return Json.Deserialize(System.IO.File.ReadAllText(path)) as Dictionary<string, object?>
            ?? throw new FormatException($"{path} holds no JSON object.");
    }
}
