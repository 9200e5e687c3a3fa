/*
 * Checks the Translator from loading tables to finished sentences. Most tests load one bundle
 * through TestTexts.Load, make tokens with TK (a text from a bundle) or TN (a name) and pass them
 * to T, which picks the sentence's variation, inflects the inserted words and merges prepositions
 * with articles. The last test builds translators directly, to control which files exist, and then
 * reads tables from the engine's built-in assets.
 */
using System.Globalization;
using Quarn.Content.QLocalization.Engine;
using Quarn.Core.QLogger;
using Quarn.Tests.Logging;
using Spirefold.Engine;

namespace Quarn.Content.QLocalization;

public class TranslatorTests
{
    [Fact]
    public void PlaceholdersAreFilledByPositionOrName()
    {
        var translator = TestTexts.Load("en_US", "B", new()
        {
            ["numbered"] = "{1} of {0}, {5} {",
            ["named"] = "{who} pays {cost} for {what}",
            ["empty"] = "",
        }).Translator;

        // Arguments may be used in any order. A placeholder without an argument stays as written,
        // and the unclosed brace at the end is dropped.
        Assert.Equal("2.5 of a, {5} ", translator.T("B", "numbered", "a", 2.5));
        // Unlike a numbered placeholder, a named one without a value becomes empty, and the
        // surplus name x is ignored. The sentence starts with a capital although the value was
        // "ann".
        Assert.Equal("Ann pays 1000 for ", translator.TNamed("B", "named", new Dictionary<string, object?> { ["cost"] = 1000, ["who"] = "ann", ["x"] = 1 }));
        // TNamed2 takes names and values in turn instead of a dictionary.
        Assert.Equal("Ann pays 5 for tea", translator.TNamed2("B", "named", "who", "ann", "cost", 5, "what", "tea"));
        Assert.Equal("{who} pays {cost} for {what}", translator.GetOriginalString("B", "named"));
        // An empty text is treated like a missing one: the key appears in brackets.
        Assert.Equal(("[empty]", "[missing]"), (translator.T("B", "empty"), translator.T("B", "missing")));
    }

    [Fact]
    public void ABundleThatIsNotLoadedIsLogged()
    {
        var translator = TestTexts.Load("en_US", "B", []).Translator;
        // The capture starts after loading, so it holds just what the three calls below log.
        using var log = new LogCapture(LogLevel.Error);

        // Without its bundle a key comes back bare, not in brackets as for a missing key in a
        // loaded bundle.
        Assert.Equal("key", translator.T("other", "key"));
        Assert.Equal("", translator.TK("other", "key").Value);
        Assert.False(translator.Exists("other", "key"));

        Assert.Equal(
            ["Error translating other/key for en_US.", "Error creating token for other/key.", "Error checking if other/key exists."], log.Texts);
    }

    [Fact]
    public void InsertedWordsAndSentenceAgree()
    {
        // The list given to When has one entry per placeholder: the second sentence needs a
        // feminine {0} and accepts anything as {1}. The slot {1:accusative} asks the inserted word
        // for that case.
        var translator = TestTexts.Load("ru_RU", "B", new()
        {
            ["coin"] = new LocText("монета") { Attributes = "fem" }
                .When("accusative,singular", "монету").When("few", "монеты").When("plural", "монет"),
            ["got"] = new LocText("{0} получил {1:accusative}").When(["fem", ""], "{0} получила {1:accusative}"),
        }).Translator;

        // 21 counts as singular in Russian, which together with the accusative from the slot
        // selects монету. The feminine name selects получила.
        Assert.Equal("Анна получила монету", translator.T("B", "got", translator.TN("анна", Gender.Feminine), translator.TK("B", "coin", 21)));
        // 3 is few, and no variation names both few and accusative, so the one for few is used.
        // Attribute names are accepted in any case.
        Assert.Equal("Иван получил монеты", translator.T("B", "got", translator.TN("иван", "MASC"), translator.TK("B", "coin", 3)));
        Assert.Equal("Иван получил монет", translator.T("B", "got", translator.TN("иван", "masc"), translator.TK("B", "coin", "plural", 1)));
        // The known name is "fem"; an unknown one gives null and not a token without gender.
        Assert.Null(translator.TN("анна", "feminine"));
    }

    /// <summary>
    /// Forms are separated by bars, the first being the base text. In the German row, count 1 takes
    /// das Haus, whose article merges with von into vom Haus, while count 2 takes Häusern, which
    /// has no article and leaves von alone.
    /// </summary>
    [Theory]
    [InlineData("ar_EG", "{1} {0}", "عملة|two:عملتان|plural:عملات", "2 عملتان", "5 عملات", "11 عملة")]
    [InlineData("de_DE", "{1} Minuten von {0}", "das Haus|plural:Häusern", "1 Minuten vom Haus", "2 Minuten von Häusern")]
    [InlineData("es_ES", "{1} pasos a {0}", "el parque|plural:los parques", "1 pasos al parque", "2 pasos a los parques")]
    [InlineData("fr_FR", "{1} pas de {0}", "le parc|plural:les parcs", "1.5 pas du parc", "2 pas des parcs")]
    [InlineData("fr_FR", "{1} villes {0:possessive}", "Émile", "2 villes d'Émile")]
    [InlineData("it_IT", "{1} foglie di {0}", "l'albero|plural:gli alberi", "1 foglie dell'albero", "9 foglie degli alberi")]
    [InlineData("pl_PL", "{1} {0}", "moneta|few:monety|plural:monet", "1 moneta", "22 monety", "12 monet")]
    [InlineData("pt_BR", "{1} ruas de {0}", "a casa|plural:as casas", "1 ruas da casa", "2 ruas das casas")]
    [InlineData("sv_SE", "{1} av {0:possessive} hus", "Ann", "1 av Anns hus")]
    public void EveryLanguageFollowsItsOwnGrammar(string locale, string sentence, string forms, params string[] expected)
    {
        // A part with a colon adds a variation, and one without sets the base value.
        var word = forms.Split('|').Select(static form => form.Split(':')).Aggregate(
            new LocText(""), static (text, form) => form is [var plural, var value] ? text.When(plural, value) : text with { Value = form[0] });
        var translator = TestTexts.Load(locale, "B", new() { ["word"] = word, ["sentence"] = sentence }).Translator;

        Assert.All(expected, text =>
        {
            // The count is read from the expected text itself. As a number it selects the word's
            // form, and as a string it is inserted unchanged, so 1.5 is not reformatted by the
            // locale.
            var count = text[..text.IndexOf(' ')];
            Assert.Equal(text, translator.T("B", "sentence", translator.TK("B", "word", decimal.Parse(count, CultureInfo.InvariantCulture)), count));
        });
    }

    [Fact]
    public void ASlotChangesItsWordsForOneSentenceOnly()
    {
        // A silent slot prints nothing but still lets its argument decide the variation. Named
        // placeholders can also be filled by position, as T is used here.
        var translator = TestTexts.Load("en_US", "B", new()
        {
            ["owned"] = "{who:possessive} city",
            ["plain"] = "welcome, {who}",
            ["greeting"] = new LocText("{who:silent}He is here").When("fem", "{who:silent}She is here"),
        }).Translator;
        var ann = translator.TN("Ann", Gender.Feminine);

        // The same token is used in all four sentences. The repeat shows that the possessive
        // ending is not added to the token itself, and the last line that the plain name is still
        // there.
        Assert.Equal("Ann's city", translator.T("B", "owned", ann));
        Assert.Equal("Ann's city", translator.T("B", "owned", ann));
        Assert.Equal("She is here", translator.T("B", "greeting", ann));
        Assert.Equal("welcome, Ann", translator.T("B", "plain", ann));
    }

    [Fact]
    public void APrepositionMergesWithTheInsertedArticle()
    {
        // Merging works on a plain string as well as on tokens. In "von{0}" the preposition
        // touches the slot, and the space comes from merging; a name without an article leaves zu
        // as it is.
        var translator = TestTexts.Load("de_DE", "B", new() { ["go"] = "Fahr zu {0}", ["end"] = "von{0}" }).Translator;

        Assert.Equal("Fahr zum Park", translator.T("B", "go", "der Park"));
        Assert.Equal("Fahr zu Anna", translator.T("B", "go", "Anna"));
        Assert.Equal("vom Park", translator.T("B", "end", "der Park"));
    }

    [Fact]
    public void LongTextsEndAtAWord()
    {
        var translator = TestTexts.Load("en_US", "B", new() { ["k"] = "" }).Translator;

        // The last argument is a tolerance: 12 characters fit into 10 plus 2 and stay whole. In
        // the second text the space after "somewhat" lies within reach, so the cut falls there;
        // the third has no space and is cut after exactly 10 characters.
        Assert.Equal("a short text", translator.Truncate("a short text", 10, 2));
        Assert.Equal("a somewhat ...", translator.Truncate("a somewhat longer text", 10, 4));
        Assert.Equal("unbreakabl...", translator.Truncate("unbreakabletext", 10, 2));
    }

    [Fact]
    public void TablesLoadByListOrManifestAndADamagedOneFails()
    {
        // Both tables hold the bundle A with the same key, so the value shows which was read last.
        // The blank line in the manifest must be skipped.
        var files = new Dictionary<string, byte[]>
        {
            ["Localization/manifest"] = "tables/A\n\ntables/C\n"u8.ToArray(),
            ["tables/A/en_US"] = TestTexts.Table("A", new() { ["k"] = "first" }),
            ["tables/C/en_US"] = TestTexts.Table("A", new() { ["k"] = "second" }),
        };
        var (settings, selector) = (new LocalizationSettings(), new LocaleSelector());
        var translator = new Translator(settings, selector, Open);
        Assert.True(translator.ReloadStrings().IsSuccessful);
        Assert.Equal("second", translator.T("A", "k"));
        // Naming a bundle reloads the table listed under that name, so its text now replaces the
        // one from tables/C.
        Assert.True(translator.ReloadStrings(bundleName: "A").IsSuccessful);
        Assert.Equal("first", translator.T("A", "k"));

        files["tables/C/en_US"] = files["tables/C/en_US"][..^1];
        Assert.Equal(LoadError.InvalidFormat, translator.ReloadStrings().ErrorValue);
        // A damaged table leaves nothing loaded, not even the texts of the intact tables/A.
        Assert.False(translator.Exists("A", "k"));

        files.Remove("tables/C/en_US");
        Assert.Equal(LoadError.NotFound, translator.ReloadStrings().ErrorValue);
        // A missing table is reported too, but the others stay in use.
        Assert.True(translator.Exists("A", "k"));

        using var host = new HeadlessHost();
        BuiltInAssets.Add("tables/C/en_US", new TextAsset("C", TestTexts.Table("C", new() { ["k"] = "from the program" })));
        // The last argument lists the tables for a locale code and takes the place of the
        // manifest, which does not exist among the built-in assets.
        translator = new Translator(settings, selector, EngineQLocAssetLoader.FindResource, static code => [$"tables/C/{code}"]);
        Assert.True(translator.ReloadStrings().IsSuccessful);
        Assert.Equal("from the program", translator.T("C", "k"));
        Assert.Equal(LoadError.NotFound, EngineQLocAssetLoader.FindResource("tables/A/en_US").ErrorValue);

        // Looks into files at the time of the call, so the changes made above reach the same
        // translator at its next reload.
        StreamResult Open(string path) =>
            files.TryGetValue(path, out var bytes) ? new StreamResult(new MemoryStream(bytes)) : new StreamResult(LoadError.NotFound, path);
    }
}
