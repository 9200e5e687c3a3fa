using Quarn.Content.QLocalization;

namespace Spirefold;

public static partial class GameHelper
{
    private const string MainScreen = "MainScreen";

    private static readonly TextName DefaultPlayerName = new(MainScreen, "Default_Wizard_Name");
    private static readonly TextName Days = new(MainScreen, "TimeSpan_Days");
    private static readonly TextName ObjectSingular = new("Util", "ObjectSingular");
    private static readonly TextName ObjectPlural = new("Util", "ObjectPlural");

    /// <summary>By the parts that are shown: days 8, hours 4, minutes 2, seconds 1.</summary>
    private static readonly TextName[] Durations =
    [
        new(MainScreen, "TimeSpan_"),
        new(MainScreen, "TimeSpan_S"),
        new(MainScreen, "TimeSpan_M"),
        new(MainScreen, "TimeSpan_MS"),
        new(MainScreen, "TimeSpan_H"),
        new(MainScreen, "TimeSpan_HS"),
        new(MainScreen, "TimeSpan_HM"),
        new(MainScreen, "TimeSpan_HMS"),
        new(MainScreen, "TimeSpan_D"),
        new(MainScreen, "TimeSpan_DS"),
        new(MainScreen, "TimeSpan_DM"),
        new(MainScreen, "TimeSpan_DMS"),
        new(MainScreen, "TimeSpan_DH"),
        new(MainScreen, "TimeSpan_DHS"),
        new(MainScreen, "TimeSpan_DHM"),
        new(MainScreen, "TimeSpan_DHMS"),
    ];

    private static Translator Translator => ClientPackages.Instance.Localization.Translator;

    /// <summary>A text in the player's language, its placeholders filled by position.</summary>
    public static string T(TextName name, params object?[]? replacements) => T(name.Bundle, name.Key, replacements);

    /// <inheritdoc cref="T(TextName, object?[])"/>
    /// <returns>A blank when package or key is empty.</returns>
    public static string T(string? package, string? key, params object?[]? replacements) =>
        string.IsNullOrEmpty(package) || string.IsNullOrEmpty(key) ? " " : Translator.T(package, key, replacements);

    /// <summary>The same, with placeholders filled by name.</summary>
    public static string T(string? package, string? key, IReadOnlyDictionary<string, object?> replacements) =>
        string.IsNullOrEmpty(package) || string.IsNullOrEmpty(key) ? " " : Translator.TNamed(package, key, replacements);

    /// <inheritdoc cref="T2(string, string, object?[])"/>
    public static string T2(TextName name, params object?[]? replacements) => T2(name.Bundle, name.Key, replacements);

    /// <summary>Names and values in turn.</summary>
    /// <exception cref="ArgumentException">A name without its value, or one that is no text.</exception>
    public static string T2(string? package, string? key, params object?[]? replacements)
    {
        if (replacements is null or [])
        {
            return T(package, key);
        }

        if (replacements.Length % 2 != 0)
        {
            throw new ArgumentException("'replacements' parameter should contain an even number of elements.");
        }

        var named = new Dictionary<string, object?>();
        for (var i = 0; i < replacements.Length; i += 2)
        {
            var name = replacements[i] as string ?? throw new ArgumentException("'replacements' parameter contains an invalid key type.");
            named[name] = replacements[i + 1];
        }

        return T(package, key, named);
    }

    /// <summary>Words to be put into another text, in the form for the count.</summary>
    public static LocalizerToken TK(string package, string key, decimal? count = null) => Translator.TK(package, key, count);

    /// <summary>What one of something is called; empty for nothing.</summary>
    public static string NameOf(LocalizedObjectReference? name) => name is { Package: { } package, Key: { } key } ? T(ObjectSingular, TK(package, key)) : "";

    /// <summary>"3 cottages".</summary>
    public static string NameOf(LocalizedObjectReference? name, int amount) =>
        amount != 1 && name is { Package: { } package, Key: { } key } ? $"{FormatNumber(amount)} {T(ObjectPlural, TK(package, key, amount))}" : NameOf(name);

    /// <summary>A player's or a city's name to be put into a text.</summary>
    public static LocalizerToken TN(string name, Gender? gender = null) => Translator.TN(name, gender);

    public static bool LocKeyExists(string package, string key) => Translator.Exists(package, key);

    public static string FormatNumber(double number, string numberType = "number", bool isCurrency = false)
    {
        var formatter = ClientPackages.Instance.Localization.Formatter;
        return isCurrency ? formatter.FormatCurrency(number, numberType) : formatter.FormatNumber(number, numberType);
    }

    public static string LocalizedDuration(TimeSpan duration, int partLimit = int.MaxValue, bool allowDays = true) =>
        SecondsAsFormattedString((int)duration.TotalSeconds, partLimit, allowDays);

    /// <summary>The largest parts that are not zero, at most as many as the limit; without one all four. Without days they count as hours.</summary>
    public static string SecondsAsFormattedString(int timeInSeconds, int partLimit = int.MaxValue, bool allowDays = true)
    {
        var time = TimeSpan.FromSeconds(Math.Max(0, timeInSeconds));
        var (parts, hours) = partLimit == int.MaxValue ? (15, time.Hours) : ChooseParts(timeInSeconds, time, partLimit, allowDays);
        var name = Durations[parts];
        return Translator.TNamed(name.Bundle, name.Key, new Dictionary<string, object?>
        {
            ["days"] = time.Days,
            ["dayToken"] = TK(Days.Bundle, Days.Key, time.Days),
            ["hours"] = hours,
            ["minutes"] = time.Minutes,
            ["seconds"] = time.Seconds,
        });
    }

    private static (int Parts, int Hours) ChooseParts(int timeInSeconds, TimeSpan time, int partLimit, bool allowDays)
    {
        var parts = 0;
        var hours = time.Hours;
        if (time.Days >= 1 && allowDays)
        {
            // They are shown whatever the limit.
            (parts, partLimit) = (8, partLimit - 1);
        }
        else
        {
            hours += 24 * time.Days;
        }

        Take(hours, 4);
        Take(time.Minutes, 2);
        Take(time.Seconds, 1);
        return (timeInSeconds < 1 ? parts | 1 : parts, hours);

        void Take(int amount, int part)
        {
            if (amount >= 1 && partLimit >= 1)
            {
                parts |= part;
                partLimit--;
            }
        }
    }
}
