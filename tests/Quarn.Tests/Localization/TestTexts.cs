/*
 * Turns dictionaries of texts into serialized string tables and into a ready LocalizationPackage.
 * Load builds on Table, so tests that use it also pass through the real serializer and loader.
 */
namespace Quarn.Content.QLocalization;

/// <summary>Small string tables, as files and loaded.</summary>
internal static class TestTexts
{
    public static byte[] Table(string bundle, Dictionary<string, LocText> texts)
    {
        var package = new LocPackage();
        foreach (var (key, text) in texts)
        {
            text.AddTo(package, bundle, key);
        }

        var output = new MemoryStream();
        StringBinarySerializer.Serialize(package, output);
        return output.ToArray();
    }

    /// <summary>With the one bundle loaded, and its locale in use.</summary>
    public static LocalizationPackage Load(string locale, string bundle, Dictionary<string, LocText> texts)
    {
        var table = Table(bundle, texts);
        // The table is served for whatever path is asked. Each request gets a new stream, because
        // one that has been read stands at its end.
        var package = new LocalizationPackage(new LocalizationSettings(), _ => new StreamResult(new MemoryStream(table)), _ => [bundle]);
        package.LocaleSelector.RegisterLocale(new Locale(locale));
        package.LocaleSelector.ChangeLocale(locale);
        // The locale is registered and chosen before this, so the strings load for it. A failed
        // load stops the test here and not at some missing text later.
        Assert.True(package.Translator.ReloadStrings().IsSuccessful);
        return package;
    }
}
