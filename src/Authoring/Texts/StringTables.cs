using Quarn.Content.QLocalization;

namespace Spirefold.Authoring;

/// <summary>Makes the string tables that the game loads.</summary>
internal static class StringTables
{
    /// <summary>The bundle that comes with the program, so that it can speak before any content has arrived.</summary>
    private const string StartupBundle = "Startup";

    private static readonly LocaleTexts Original = EnglishTexts.All;

    /// <summary>Every language by its locale code.</summary>
    public static IReadOnlyDictionary<string, LocaleTexts> Locales { get; } = new Dictionary<string, LocaleTexts> { ["en_US"] = Original };

    /// <summary>The table of the content package.</summary>
    public static byte[] Write(string localeCode) => Write(Locales[localeCode], static bundle => bundle != StartupBundle);

    /// <summary>The table that comes with the program.</summary>
    public static byte[] WriteStartup(string localeCode) => Write(Locales[localeCode], static bundle => bundle == StartupBundle);

    /// <summary>What a translation lacks stays English. A text that English does not have is a mistake.</summary>
    internal static byte[] Write(LocaleTexts locale, Func<string, bool> isWanted)
    {
        CheckKeys(locale);
        var package = new LocPackage();
        foreach (var (name, bundle) in Original.Bundles.Where(bundle => isWanted(bundle.Key)))
        {
            var translated = locale.Bundles.GetValueOrDefault(name)?.Texts;
            foreach (var (key, original) in bundle.Texts)
            {
                (translated?.GetValueOrDefault(key) ?? original).AddTo(package, name, key, original);
            }
        }

        var output = new MemoryStream();
        StringBinarySerializer.Serialize(package, output);
        return output.ToArray();
    }

    private static void CheckKeys(LocaleTexts locale)
    {
        foreach (var (name, bundle) in locale.Bundles)
        {
            var known = Original.Bundles.GetValueOrDefault(name)?.Texts;
            if (bundle.Texts.Keys.FirstOrDefault(key => known?.ContainsKey(key) != true) is { } unknown)
            {
                throw new InvalidDataException($"{name}/{unknown} is no text of the game.");
            }
        }
    }
}
