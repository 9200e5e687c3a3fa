namespace Quarn.Content.QLocalization;

/// <summary>All of the game's localization. There are no texts before the translator's first reload.</summary>
public sealed class LocalizationPackage
{
    /// <inheritdoc cref="Translator(LocalizationSettings, LocaleSelector, Func{string, StreamResult}, Func{string, IEnumerable{string}})"/>
    public LocalizationPackage(
        LocalizationSettings settings, Func<string, StreamResult> findResource, Func<string, IEnumerable<string>>? getLocaleFiles = null)
    {
        Settings = settings;
        LocaleSelector = new LocaleSelector();
        Translator = new Translator(settings, LocaleSelector, findResource, getLocaleFiles);
        Formatter = new LocaleFormatter(Translator, LocaleSelector);
    }

    public LocalizationSettings Settings { get; }

    public LocaleSelector LocaleSelector { get; }

    public Translator Translator { get; }

    public LocaleFormatter Formatter { get; }
}
