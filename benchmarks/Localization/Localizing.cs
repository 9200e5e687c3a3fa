/*
 * Compares translation, with arguments by position and by name, with a plain string.Format, and
 * times the loading of the string table. Setup serializes the texts to bytes and lets the package
 * load them from there, so translation works on a loaded table.
 */
using BenchmarkDotNet.Attributes;
using Quarn.Content.QLocalization;

namespace Spirefold.Benchmarks;

/// <summary>A sentence with two inserted words, one of them counted, and the loading of 5,000 texts.</summary>
[MemoryDiagnoser]
public class Localizing
{
    /// <summary>
    /// Reused between calls, so the dictionary itself is not part of the measured allocation.
    /// </summary>
    private readonly Dictionary<string, object?> named = [];
    private LocalizationPackage package = null!;
    private byte[] table = [];

    [GlobalSetup]
    public void Load()
    {
        var texts = new LocPackage();
        new LocText("{owner:possessive} city earned {amount} {currency} today").AddTo(texts, "Main", "earned");
        LocText.Noun("coin", "coins").AddTo(texts, "Main", "coin");
        for (var i = 0; i < 5_000; i++)
        {
            // Doubled braces leave {amount} and {currency} as placeholders, while i is filled in
            // at once. The texts spread over ten bundles, 500 in each.
            new LocText($"Building number {i} brings {{amount}} {{currency}} an hour").When("plural", $"Form {i}").AddTo(texts, $"Bundle{i % 10}", $"building_{i}_name");
        }

        var output = new MemoryStream();
        StringBinarySerializer.Serialize(texts, output);
        table = output.ToArray();
        package = new LocalizationPackage(new LocalizationSettings(), _ => new StreamResult(new MemoryStream(table)), _ => ["table"]);
        package.Translator.ReloadStrings();
    }

    [Benchmark(Baseline = true)]
    public string StringFormat() => string.Format("{0}'s city earned {1} {2} today", "Ann", 12, "coins");

    [Benchmark]
    public string Translate()
    {
        var translator = package.Translator;
        // The arguments follow the placeholders' order in the sentence: owner, amount, currency.
        return translator.T("Main", "earned", translator.TN("Ann"), 12, translator.TK("Main", "coin", 12));
    }

    [Benchmark]
    public string TranslateNamed()
    {
        var translator = package.Translator;
        (named["owner"], named["amount"], named["currency"]) = (translator.TN("Ann"), 12, translator.TK("Main", "coin", 12));
        return translator.TNamed("Main", "earned", named);
    }

    [Benchmark]
    public bool LoadTable() => package.Translator.ReloadStrings().IsSuccessful;
}
