using Quarn.Content.QLocalization;

namespace Spirefold.Authoring;

internal static class EnglishWords
{
    /// <summary>For words whose plural follows the rules.</summary>
    public static LocText Noun(string singular) => LocText.Noun(singular, Plural(singular));

    private static string Plural(string word) => word switch
    {
        _ when word.EndsWith("Works", StringComparison.Ordinal) => word,
        [.., 's' or 'x'] or [.., 'c' or 's', 'h'] => word + "es",
        [.., not ('a' or 'e' or 'i' or 'o' or 'u'), 'y'] => word[..^1] + "ies",
        _ => word + "s",
    };
}
