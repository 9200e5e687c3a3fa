/*
 * Turns attribute names into enum values, and plurals back into names, through arrays whose order
 * has to follow the enums' numbers.
 */
namespace Quarn.Content.QLocalization;

/// <summary>The names by which tables and callers know the grammatical attributes; unknown names read as null.</summary>
public static class LocaleEnums
{
    private static readonly string[] Genders = ["common", "fem", "masc", "neuter"];
    private static readonly string[] Articles = ["definite", "indefinite", "construct"];
    private static readonly string[] Plurals = ["singular", "two", "few", "plural"];
    private static readonly string[] Cases =
        ["accusative", "nominative", "genitive", "dative", "instrumental", "vocative", "locative", "prepositional"];

    public static Gender? GenderFromString(string? name) => (Gender?)Find(Genders, name);

    public static Article? ArticleFromString(string? name) => (Article?)Find(Articles, name);

    public static Case? CaseFromString(string? name) => (Case?)Find(Cases, name);

    public static Plural? PluralFromString(string? name) => (Plural?)Find(Plurals, name);

    /// <summary>
    /// Reverses PluralFromString: Few is 3, so index 2, "few". A value of 0 has no name and throws.
    /// </summary>
    public static string StringValue(Plural plural) => Plurals[(int)plural - 1];

    /// <summary>
    /// Enums start at 1, so "masc" at index 2 becomes 3, Masculine. Matching is exact and
    /// case-sensitive; null or an unknown name gives -1 and so null.
    /// </summary>
    private static int? Find(string[] names, string? name) => Array.IndexOf(names, name) is >= 0 and var index ? index + 1 : null;
}
