using System.Globalization;
using Quarn.Core.Util;

namespace Quarn.Content.QLocalization;

/// <summary>Merges a preposition with the article that opens the inserted words, as in "zu" and "der Park": "zum Park".</summary>
public sealed class Conjugator
{
    private const char NoForm = '-';

    private readonly CultureInfo culture;
    private readonly Dictionary<(string Article, string Preposition), string> forms = [];

    /// <summary>Each article has one form for each preposition, "-" for none; "x|y" is x before a vowel and y otherwise.</summary>
    internal Conjugator(string culture, string prepositions, params (string Article, string Forms)[] table)
    {
        this.culture = CultureUtil.GetCultureInfo(culture);
        foreach (var (article, row) in table)
        {
            foreach (var (preposition, form) in prepositions.Split(' ').Zip(row.Split(' ')))
            {
                if (form[0] != NoForm)
                {
                    forms[(article, preposition)] = form;
                }
            }
        }
    }

    public string Conjugate(string antecedent, string replacement, bool useSpace)
    {
        // An article ends with its apostrophe, or before a space.
        var end = replacement.AsSpan().IndexOfAny(' ', '\'');
        if (end >= 0)
        {
            var rest = replacement[(end + 1)..];
            var article = replacement[..(replacement[end] == ' ' ? end : end + 1)];
            if (forms.TryGetValue((article.ToLower(culture), antecedent.ToLower(culture)), out var form))
            {
                form = ChooseForm(form, rest);
                return form.EndsWith('\'') ? form + rest : $"{form} {rest}";
            }
        }

        return useSpace ? $"{antecedent} {replacement}" : antecedent + replacement;
    }

    private static string ChooseForm(string form, string rest) =>
        form.Split('|') is [var beforeVowel, var otherwise] ? Vowels.OpenFrench(rest.AsSpan().TrimStart()) ? beforeVowel : otherwise : form;
}
