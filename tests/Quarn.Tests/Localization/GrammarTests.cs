/*
 * Checks the grammar rules of single languages: number forms, prepositions merging with articles,
 * possessives, and the choice among a text's variations. The first three tests ask a new Locale
 * for its Pluralizer, Conjugator or Substituter and compare the answers with a table of examples.
 * The last one needs no locale and goes through Best, which builds a small LocPackage for each
 * question.
 */
namespace Quarn.Content.QLocalization;

public class GrammarTests
{
    [Theory]
    [InlineData("en", "1 -1 1.0", "", "", "0 2 1.5")]
    [InlineData("fr", "0 1 1.5", "", "", "2 2.5")]
    [InlineData("ar", "0 1 11 100 2.5", "2", "", "3 10 110 3.5")]
    [InlineData("pl", "1", "", "2 4 22", "0 5 12 14 21 1.5")]
    [InlineData("ru", "1 21 101", "", "2 4 22", "0 5 11 12 14 1.5 9223372036854775815")]
    public void EachLanguageCountsInItsOwnWay(string locale, string singular, string two, string few, string plural)
    {
        var pluralizer = new Locale(locale).Pluralizer;
        // A form that the language lacks has an empty column, which splits into no counts and
        // checks nothing.
        foreach (var (expected, counts) in new[] { (Plural.Singular, singular), (Plural.Two, two), (Plural.Few, few), (Plural.Plural, plural) })
        {
            foreach (var count in counts.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                // The count stands on both sides so that a failure shows which number was put in
                // the wrong form.
                Assert.Equal((count, expected), (count, pluralizer.ForDecimal(decimal.Parse(count, System.Globalization.CultureInfo.InvariantCulture))));
            }
        }
    }

    /// <summary>
    /// The preposition matches in any case, as Zu with Der Park gives zum Park. Pairs without a
    /// merged form stay apart (mit der Bahn), and so does an article with no noun after it (à les).
    /// </summary>
    [Theory]
    [InlineData("de", "Zu", "Der Park", "zum Park")]
    [InlineData("de", "mit", "der Bahn", "mit der Bahn")]
    [InlineData("it", "di", "l'albero", "dell'albero")]
    [InlineData("it", "in", "gli uffici", "negli uffici")]
    [InlineData("fr", "de", "des arbres", "d'arbres")]
    [InlineData("fr", "de", "des maisons", "de maisons")]
    [InlineData("fr", "à", "les", "à les")]
    [InlineData("es", "a", "el parque", "al parque")]
    [InlineData("pt", "a", "as casas", "às casas")]
    public void PrepositionsMergeWithArticles(string locale, string antecedent, string value, string expected) =>
        Assert.Equal(expected, new Locale(locale).Conjugator!.Conjugate(antecedent, value, useSpace: true));

    /// <summary>
    /// The ending depends on the last letter and the language: Jess takes a bare apostrophe in
    /// German and nothing in Swedish. French puts a word in front instead, shortened before a
    /// vowel, accented or not.
    /// </summary>
    [Theory]
    [InlineData("en", "Ann Jess", "Ann's Jess'")]
    [InlineData("de", "Ann Jess", "Anns Jess'")]
    [InlineData("sv", "Ann Jess", "Anns Jess")]
    [InlineData("nb", "Ann Max", "Anns Max'")]
    [InlineData("fr", "Émile Max", "d'Émile de Max")]
    public void NamesHavePossessiveForms(string locale, string names, string expected) =>
        Assert.Equal(expected, string.Join(' ', names.Split(' ').Select(new Locale(locale).Substituter!)));

    [Fact]
    public void TheClosestVariationIsChosen()
    {
        // An exact match wins, few falls back to plural, and singular falls back to the base text.
        // Gender outweighs number, and of two equally good variations the earlier one is taken.
        Assert.Equal("few", Best("few", "plural", "few"));
        Assert.Equal("plural", Best("few", "plural"));
        Assert.Equal("base", Best("singular", "plural", "few"));
        Assert.Equal("fem", Best("fem,plural", "plural", "fem"));
        Assert.Equal("definite,fem", Best("definite,fem", "fem", "definite,fem", "fem,definite"));
        Assert.Equal("nominative", Best("", "genitive", "nominative"));
        Assert.Equal("base", Best("genitive", "nominative"));
    }

    /// <summary>
    /// Gives each variation its own attribute list as its text, so the returned string names the
    /// variation that was chosen, or is "base" when none fits.
    /// </summary>
    private static string Best(string asked, params string[] variations)
    {
        var package = new LocPackage();
        variations.Aggregate(new LocText("base"), static (text, attributes) => text.When(attributes, attributes)).AddTo(package, "B", "k");
        return package.GetString(package.Find("B", "k")!.GetBestVariation(ignoreCase: false, [default(LocStringAttributes).With(asked)]));
    }
}
