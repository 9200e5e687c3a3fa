/*
 * Binds a locale code to its culture and to the plural, contraction and possessive rules of its
 * language. The constructor settles all of it once, and FastLocalizer and LocaleFormatter read it
 * from there. Equality and hash code rest on the culture alone, so two locales with different
 * grammar can still be equal.
 */
using System.Globalization;
using Quarn.Core.Util;

namespace Quarn.Content.QLocalization;

/// <summary>A language and region, such as en_US, with its conventions and grammar. Locales of one culture are equal.</summary>
public sealed class Locale : IEquatable<Locale>
{
    private readonly int hashCode;

    /// <summary>Grammar that is not given comes with the language. An unknown language throws an <see cref="ArgumentException"/>.</summary>
    public Locale(string localeCode, Pluralizer? pluralizer = null, Conjugator? conjugator = null, Func<string, string>? substituter = null)
    {
        Code = localeCode;
        // Grammar goes by the first two letters, whatever the region; a code shorter than that
        // throws here.
        Language = localeCode[..2].ToLowerInvariant();
        // Culture names take a hyphen: en_US is looked up as en-US.
        Culture = CultureUtil.GetCultureInfo(localeCode.Replace('_', '-'));
        if (Culture.Name == "th-TH")
        {
            Culture = ThaiNames.ApplyTo(Culture);
        }

        // Taken after the Thai culture has been replaced, so that it agrees with the culture
        // Equals compares.
        hashCode = Culture.GetHashCode();
        Pluralizer = pluralizer ?? Language switch
        {
            "ar" => Pluralizers.Ar,
            "fr" => Pluralizers.Fr,
            "pl" => Pluralizers.Pl,
            "ru" => Pluralizers.Ru,
            _ => Pluralizers.En,
        };
        // Null means that the language has no contractions, and FastLocalizer then skips that
        // step.
        Conjugator = conjugator ?? Language switch
        {
            "de" => Conjugators.De,
            "es" => Conjugators.Es,
            "fr" => Conjugators.Fr,
            "it" => Conjugators.It,
            "pt" => Conjugators.Pt,
            _ => null,
        };
        // For a language without an entry, possessive names stay as they are.
        Substituter = substituter ?? Language switch
        {
            "da" or "de" or "nl" => Substituters.Da,
            "en" => Substituters.En,
            "fr" => Substituters.Fr,
            "no" or "nb" => Substituters.No,
            "sv" => Substituters.Sv,
            _ => null,
        };
    }

    public string Code { get; }

    public CultureInfo Culture { get; }

    /// <summary>In its own language.</summary>
    public string Name => Culture.NativeName;

    public bool IsRtl => Language is "ar" or "he";

    public Pluralizer Pluralizer { get; }

    public Conjugator? Conjugator { get; }

    /// <summary>Gives a name its possessive form.</summary>
    public Func<string, string>? Substituter { get; }

    internal string Language { get; }

    /// <summary>
    /// A null locale passes a null culture on, which equals nothing.
    /// </summary>
    public bool Equals(Locale? other) => ReferenceEquals(this, other) || Culture.Equals(other?.Culture);

    public override bool Equals(object? obj) => Equals(obj as Locale);

    public override int GetHashCode() => hashCode;

    public override string ToString() => Code;
}
