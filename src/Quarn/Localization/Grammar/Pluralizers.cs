/*
 * Plural rules by language, for counts that Pluralizer has already stripped of their sign; a
 * language without a rule for fractions treats them as plural.
 */
namespace Quarn.Content.QLocalization;

public static class Pluralizers
{
    public static Pluralizer En { get; } = new(static n => n == 1 ? Plural.Singular : Plural.Plural);

    /// <summary>
    /// 0, 1 and 1.5 are singular.
    /// </summary>
    public static Pluralizer Fr { get; } = new(
        static n => n < 2 ? Plural.Singular : Plural.Plural,
        static n => n > 2 ? Plural.Plural : Plural.Singular);

    /// <summary>
    /// The last two digits decide: 103 is plural, 11 and 100 are singular.
    /// </summary>
    public static Pluralizer Ar { get; } = new(
        static n => n == 2 ? Plural.Two : n % 100 is >= 3 and <= 10 ? Plural.Plural : Plural.Singular,
        static n => n % 100 is >= 3 and <= 10 ? Plural.Plural : Plural.Singular);

    public static Pluralizer Pl { get; } = new(static n => n == 1 ? Plural.Singular : IsFew(n) ? Plural.Few : Plural.Plural);

    /// <summary>
    /// 21 is singular and 22 few, but 11 and 12 are plural.
    /// </summary>
    public static Pluralizer Ru { get; } = new(
        static n => n % 10 == 1 && n % 100 != 11 ? Plural.Singular : IsFew(n) ? Plural.Few : Plural.Plural);

    private static bool IsFew(long n) => n % 10 is >= 2 and <= 4 && n % 100 is < 12 or > 14;
}
