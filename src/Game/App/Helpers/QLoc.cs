/*
 * Passes its arguments unchanged to GameHelper, so the blank for an empty package or key and the
 * exceptions of T2 for bad pairs come from there.
 */
namespace Spirefold;

/// <summary>The texts of <see cref="GameHelper"/> by a shorter name.</summary>
public static class QLoc
{
    public static string T(string? package, string? key, params object?[]? replacements) => GameHelper.T(package, key, replacements);

    public static string T(string? package, string? key, IReadOnlyDictionary<string, object?> replacements) => GameHelper.T(package, key, replacements);

    public static string T2(string? package, string? key, params object?[]? replacements) => GameHelper.T2(package, key, replacements);
}
