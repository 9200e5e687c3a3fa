using System.Globalization;
using RulesSystem;

namespace Spirefold.Authoring;

/// <summary>
/// How the game fits itself to desktop computers. It begins with a guess from the graphics card. After each two seconds of play it looks at
/// the frame rate, and two of the same verdict move it to the next tier.
/// </summary>
internal static class PerformanceRules
{
    private const int FramesPerSecond = 60;

    // Lines of the largest displays: none of them is cut.
    private const int MostLines = 4320;

    // What cards tell that have memory of their own. The others get a quarter of a laptop's 16 GB.
    private const int LargeCardMB = 4500;

    public static string Classification { get; } = Write(
        new RulesAndOverrides("Desktops", [], Texts(
            ("PerfLevel", "Medium"),
            ("MinDPIFactor", 1),
            ("MedDPIFactor", 1),
            ("MaxDPI", 960),
            ("ScreenMaxHeight", MostLines),
            ("RTMinHeight", 480),
            ("RTMaxHeight", MostLines),
            ("TierChangeLen", 1),
            ("MaxStepDowns", 6),
            ("MaxStepUps", 2))),
        new RulesAndOverrides("Large graphics cards", [new Rule("GpuMemMB", "GREATER_THAN", Text(LargeCardMB))], Texts(("PerfLevel", "High"))),
        new RulesAndOverrides("No graphics card", [new Rule("GpuName", "REGEX_MATCH", "(?i)llvmpipe|software|basic render")], Texts(("PerfLevel", "Low"))));

    // The interface stays sharp at any scale, but a city in half the lines is a blur: fewer details come first.
    public static string Tiers { get; } = Write(
    [
        new RulesAndOverrides("Desktops", [], Texts(("RackFPS", FramesPerSecond), ("FactoryFPS", FramesPerSecond), ("DPIAdjust", 0))),
        Scale(1, 1),
        Scale(2, 0.9f),
        Scale(3, 0.85f),
        Scale(4, 0.8f),
        Scale(5, 0.7f),
        Scale(6, 0.6f),
    ]);

    private static RulesAndOverrides Scale(int tier, float scale) =>
        new($"Tier {tier}", [new Rule("TierIndex", "EQUAL", Text(tier))], Texts(("RTScale", scale)));

    private static Dictionary<string, string?> Texts(params (string Name, object Value)[] values) => values.ToDictionary(static v => v.Name, static v => Text(v.Value));

    private static string? Text(object value) => Convert.ToString(value, CultureInfo.InvariantCulture);

    private static string Write(params RulesAndOverrides[] sets) => JsonWriter.ConvertConfigToJsonString(new RulesConfig(sets), humanReadable: false);
}
