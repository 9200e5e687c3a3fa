using Quarn.Core.QLogger;

namespace Quarn.Content.QLocalization;

/// <summary>The known locales, and the one in use.</summary>
public sealed class LocaleSelector
{
    private readonly Dictionary<string, Locale> locales = [];
    private readonly Dictionary<string, string> overrides = [];

    /// <summary>The default, en_US when none is given, is also the first in use.</summary>
    public LocaleSelector(Locale? defaultLocale = null)
    {
        DefaultLocale = CurrentLocale = defaultLocale ?? new Locale("en_US");
        RegisterLocale(DefaultLocale);
    }

    /// <summary>Also raised for a change to the locale in use.</summary>
    public event EventHandler<LocaleChangedEventArgs>? LocaleChanged;

    public Locale DefaultLocale { get; private set; }

    public Locale CurrentLocale { get; private set; }

    /// <summary>In order of registration.</summary>
    public IReadOnlyCollection<Locale> AllLocales => locales.Values;

    /// <summary>Takes the place of a locale with the same code.</summary>
    public void RegisterLocale(Locale locale)
    {
        Log<LocaleSelector>.Trace("Registering locale {0}.", locale.Code);
        locales[locale.Code] = locale;
        CurrentLocale = CurrentLocale.Code == locale.Code ? locale : CurrentLocale;
        DefaultLocale = DefaultLocale.Code == locale.Code ? locale : DefaultLocale;
    }

    /// <summary>Makes a code mean another one. It is found by its lower-case form with two parts at most.</summary>
    public void RegisterLocaleOverride(string deviceLocaleCode, string overrideLocaleCode)
    {
        Log<LocaleSelector>.Trace("Registering locale override {0}->{1}.", deviceLocaleCode, overrideLocaleCode);
        overrides[deviceLocaleCode] = overrideLocaleCode;
    }

    /// <summary>The locale of that code, or else the first one of its language, or null.</summary>
    public Locale? GetLocale(string localeCode)
    {
        var code = overrides.GetValueOrDefault(GetOverrideKey(localeCode), localeCode);
        if (locales.TryGetValue(code, out var locale))
        {
            return locale;
        }

        var languageLength = code.IndexOf('_');
        return languageLength > 0
            ? locales.Values.FirstOrDefault(known => known.Code.StartsWith(code[..languageLength], StringComparison.Ordinal))
            : null;
    }

    /// <summary>Stays with the current locale when the code is unknown. Returns the one in use.</summary>
    public Locale ChangeLocale(string localeCode)
    {
        Log<LocaleSelector>.Info("Changing locale from {0} to {1}.", CurrentLocale.Code, localeCode);
        if (GetLocale(localeCode) is { } locale)
        {
            var previous = CurrentLocale;
            CurrentLocale = locale;
            LocaleChanged?.Invoke(this, new LocaleChangedEventArgs(previous));
        }

        return CurrentLocale;
    }

    private static string GetOverrideKey(string localeCode)
    {
        var key = localeCode.ToLowerInvariant();
        return key.Length > 5 && key.Split('_') is [var language, var region, ..] ? $"{language}_{region}" : key;
    }
}
