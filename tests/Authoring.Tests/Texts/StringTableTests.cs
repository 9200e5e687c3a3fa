/*
 * Checks the string tables by loading them into a real LocalizationPackage and asking its
 * translator and formatter for results. Load serves the written byte arrays from memory, so no
 * files are involved. One test goes through the locales, one follows the text references in the
 * game data, and one writes a small translation of its own.
 */
using Quarn.Content.QLocalization;

namespace Spirefold.Authoring;

public class StringTableTests
{
    [Fact]
    public void EveryLanguageSpeaks()
    {
        foreach (var locale in StringTables.Locales.Keys)
        {
            var package = Load(StringTables.Write(locale), StringTables.WriteStartup(locale));

            Assert.Equal("Elvary", package.Translator.T("Dialogs", "npcCity_Elvary_name"));
            Assert.StartsWith("12", package.Formatter.FormatNumber(12_345, "shortNumber"));
            Assert.Contains("2031", package.Formatter.FormatDate(new DateTime(2031, 3, 9)));
            Assert.Contains("2", package.Formatter.FormatRelativeTime(7200, "+"));
        }
    }

    [Fact]
    public void WhateverARecordSaysOfItselfIsAText()
    {
        var translator = Load(StringTables.Write("en_US")).Translator;
        // Reflection looks at each property of each record. Package and key are taken from the two
        // reference types, and other properties give default, which is filtered out below.
        var references =
            from record in GameData.Build().Data.Values
            from property in record.GetType().GetProperties()
            select property.PropertyType == typeof(LocalizedStringReference) && property.GetValue(record) is LocalizedStringReference text ? (text.Package, text.Key)
                : property.PropertyType == typeof(LocalizedObjectReference) && property.GetValue(record) is LocalizedObjectReference name ? (name.Package, name.Key)
                : default;

        var known = references.Where(static reference => reference != default).ToLookup(reference => translator.Exists(reference.Package!, reference.Key!));

        Assert.Empty(known[false]);
        // Guards the check above, which would also pass if the query found no references at all.
        Assert.NotEmpty(known[true]);
    }

    [Fact]
    public void ATranslationMayReorderNamesAndLeaveTextsOut()
    {
        // Only the date format is given. The month still reads March and the city still has its
        // name, so what a translation leaves out is filled in; a key that isn't known throws
        // instead.
        var german = new LocaleTexts { ["QLocDateTimeFormats"] = new() { ["date"] = "{d}. {M} {yyyy}" } };

        var package = Load(StringTables.Write(german, static _ => true));

        Assert.Equal("9. March 2031", package.Formatter.FormatDate(new DateTime(2031, 3, 9)));
        Assert.Equal("Elvary", package.Translator.T("Dialogs", "npcCity_Elvary_name"));
        Assert.Throws<InvalidDataException>(() => StringTables.Write(new LocaleTexts { ["Dialogs"] = new() { ["typo"] = "" } }, static _ => true));
    }

    /// <summary>
    /// The index of a table serves as its path: two tables are listed as "0" and "1", and the
    /// opener parses that back into an index. The strings must be loaded before the package is
    /// handed out.
    /// </summary>
    private static LocalizationPackage Load(params byte[][] tables)
    {
        var package = new LocalizationPackage(
            new LocalizationSettings(),
            path => new StreamResult(new MemoryStream(tables[int.Parse(path)])),
            _ => tables.Select((_, index) => $"{index}"));
        Assert.True(package.Translator.ReloadStrings().IsSuccessful);
        return package;
    }
}
