/*
 * Formats values by patterns from one bundle of the translator and by the culture of the
 * selector's current locale. Dates and times share Format, which turns the translators'
 * placeholders into .NET ones. A relative time is cut into units by Split, each is worded by
 * FormatUnit, and the joined parts go into a pattern for the direction. The locale is read at each
 * use and nothing is cached, so a change of locale shows in the next call.
 */
using System.Globalization;

namespace Quarn.Content.QLocalization;

/// <summary>Numbers, dates and times in the current locale. The patterns are texts, which translators write.</summary>
public sealed class LocaleFormatter(Translator translator, LocaleSelector selector)
{
    private const string Bundle = "QLocDateTimeFormats";

    // The character at index i sets bit i.
    private const string RelativeTimeFlags = "-+.smhdwMy$#%";
    private const string UnitFlags = "smhdwMy";
    /// <summary>
    /// Added when the flags name no unit; it leaves out weeks and, through $, allows two units at
    /// most.
    /// </summary>
    private const string DefaultFlags = "smhdMy$";

    /// <summary>
    /// The braces belong to the placeholder, so "{d}" can't match inside "{dd}" and the order is
    /// free. Dates and times need separate tables because "{mm}" is the month here and the minutes
    /// there.
    /// </summary>
    private static readonly (string Placeholder, string Pattern)[] DatePatterns =
        [("{d}", "d"), ("{dd}", "dd"), ("{m}", "M"), ("{M}", "MMMM"), ("{mm}", "MM"), ("{yyyy}", "yyyy")];

    private static readonly (string Placeholder, string Pattern)[] TimePatterns =
    [
        ("{g}", "h"), ("{G}", "H"), ("{h}", "hh"), ("{H}", "HH"), ("{i}", "mm"),
        ("{mm}", "mm"), ("{s}", "s"), ("{ss}", "ss"), ("{a}", "tt"), ("{A}", "tt"),
    ];

    /// <summary>
    /// Must stay sorted from the largest to the smallest, since Split takes units off in this
    /// order. A year counts as 365 days and a month as 30.
    /// </summary>
    private static readonly (char Flag, int Seconds, string Name)[] Units =
    [
        ('y', 31_536_000, "YRS"), ('M', 2_592_000, "MTH"), ('w', 604_800, "WKS"), ('d', 86_400, "DAY"),
        ('h', 3_600, "HRS"), ('m', 60, "MIN"), ('s', 1, "SEC"),
    ];

    private CultureInfo Culture => selector.CurrentLocale.Culture;

    /// <summary>Only the digits, whatever is asked for.</summary>
    public static string FormatDuration(int raw, bool reqHours = false, bool hasSeconds = false) => raw.ToString(CultureInfo.InvariantCulture);

    /// <summary>The translators' pattern of that name, or null.</summary>
    public string? GetFormat(string type) => translator.Exists(Bundle, type) ? translator.GetOriginalString(Bundle, type) : null;

    /// <summary>Up to three decimals; as "shortNumber" whole thousands, millions and so on.</summary>
    public string FormatNumber(double raw, string type = "number")
    {
        // Without a translated pattern for "shortNumber", Shorten finds no entry and the number is
        // written in full.
        var (value, pattern) = type == "shortNumber" ? Shorten(raw, GetFormat(type) ?? "") : (raw, "{n}");
        return pattern.Replace("{n}", value.ToString("#,##0.###", Culture));
    }

    public string FormatCurrency(double raw, string type = "number") =>
        (GetFormat("currency") ?? "{n}").Replace("{n}", FormatNumber(raw, type));

    public string FormatDate(DateTime date, string type = "date") => Format(date, type, "date", DatePatterns);

    public string FormatTime(DateTime date, string type = "time") => Format(date, type, "time", TimePatterns);

    /// <summary>
    /// Flags: s m h d w M y for the units to use (all but weeks when none is named), + for "in" and - for "ago",
    /// . for a decimal at the end, $ for two units at most, # for the medium and % for the short style.
    /// </summary>
    public string FormatRelativeTime(int duration, string flags)
    {
        if (flags.AsSpan().ContainsAnyExcept(RelativeTimeFlags))
        {
            throw new ArgumentException($"There is an unknown flag in \"{flags}\".", nameof(flags));
        }

        // Flags such as "+" become "+smhdMy$", so the limit of two units comes with the default
        // units.
        if (!flags.AsSpan().ContainsAny(UnitFlags))
        {
            flags += DefaultFlags;
        }

        // Both signs together count as none.
        var direction = (flags.Contains('+'), flags.Contains('-')) switch
        {
            (true, false) => "IN",
            (false, true) => "AGO",
            _ => "BLANK",
        };
        // The style only picks the wording of the units, and # goes before %. The pattern around
        // them still follows the direction: "+#" uses RELTIME_MEDIUM_ for the units inside
        // RELTIME_IN.
        var style = flags.Contains('#') ? "MEDIUM" : flags.Contains('%') ? "SHORT" : direction;
        var separator = selector.CurrentLocale.Language switch
        {
            "he" => " ו-",
            "ja" or "ko" or "zh" => "",
            _ => " ",
        };
        var parts = Split(duration, flags).Select(part => FormatUnit(part.Amount, $"RELTIME_{style}_{part.Unit}"));
        return (GetFormat($"RELTIME_{direction}") ?? "{time}").Replace("{time}", string.Join(separator, parts));
    }

    // Entries of threshold, divisor and pattern, the largest first.
    private static (double Value, string Pattern) Shorten(double raw, string format)
    {
        // The first threshold reached wins. With "1000000|1000000|{n}M,1000|1000|{n}K", 1999 gives
        // "1K", as the quotient is cut and not rounded. Entries without exactly three parts are
        // skipped, and a number below every threshold stays whole.
        foreach (var entry in format.Split(','))
        {
            if (entry.Split('|') is [var threshold, var divisor, var pattern]
                && raw >= double.Parse(threshold, CultureInfo.InvariantCulture))
            {
                return (Math.Truncate(raw / double.Parse(divisor, CultureInfo.InvariantCulture)), pattern);
            }
        }

        return (raw, "{n}");
    }

    /// <summary>
    /// Takes each wanted unit off the duration in turn: 3,725 seconds with the default flags give 1
    /// HRS and 2 MIN, with 5 seconds left to round into the minutes.
    /// </summary>
    private static List<(decimal Amount, string Unit)> Split(int duration, string flags)
    {
        var isDefault = flags.Contains('$');
        var parts = new List<(decimal Amount, string Unit)>();
        var (rest, lastSeconds) = (duration, 1);
        foreach (var (flag, seconds, name) in Units)
        {
            if (flags.Contains(flag) && rest >= seconds && !(isDefault && parts.Count == 2))
            {
                parts.Add((rest / seconds, name));
                (rest, lastSeconds) = (rest % seconds, seconds);
            }
        }

        if (parts.Count == 0)
        {
            // No wanted unit fits, so the largest one that does is used, whether flagged or not:
            // 90 seconds with "h" give 1 MIN. For zero or less, Find returns an empty entry with 0
            // seconds, which is replaced by seconds to avoid dividing by zero.
            var unit = Array.Find(Units, unit => duration >= unit.Seconds);
            unit = unit.Seconds == 0 ? Units[^1] : unit;
            parts.Add((duration / unit.Seconds, unit.Name));
            (rest, lastSeconds) = (duration % unit.Seconds, unit.Seconds);
        }

        // Without $ or . the remainder is dropped.
        if (rest > 0 && (isDefault || flags.Contains('.')))
        {
            var (amount, name) = parts[^1];
            // Halves go to the even neighbour: 2.5 becomes 2.
            var rounded = Math.Round(amount + ((decimal)rest / lastSeconds), flags.Contains('.') ? 1 : 0);
            // With "mh$", 3,599 seconds round to 60 MIN, which fills an hour. The split then
            // starts again with 3599 - 59 + 60 = 3600 and gives 1 HRS; that duration leaves no
            // remainder, so it isn't rounded again.
            if (Array.Exists(Units, u => flags.Contains(u.Flag) && u.Seconds > lastSeconds && u.Seconds <= rounded * lastSeconds))
            {
                // Sixty minutes are an hour.
                return Split(duration - rest + lastSeconds, flags);
            }

            parts[^1] = (rounded, name);
        }

        return parts;
    }

    // Entries of plural form and text. A language without an entry for the form uses its last.
    private string FormatUnit(decimal amount, string type)
    {
        var locale = selector.CurrentLocale;
        // Hebrew 2 and Arabic 1 have names of their own in the patterns; other amounts use the
        // name of their plural form.
        var form = (locale.Language, amount) switch
        {
            ("he", 2) => "two",
            ("ar", 1) => "one",
            _ => LocaleEnums.StringValue(locale.Pluralizer.ForDecimal(amount)),
        };
        var entries = (GetFormat(type) ?? "{n}").Split('|');
        var entry = Array.Find(entries, entry => entry.StartsWith($"{form}:", StringComparison.Ordinal)) ?? entries[^1];
        // Cuts off the form up to the first colon. An entry without a colon is used whole, since
        // IndexOf gives -1 and the slice starts at 0.
        return entry[(entry.IndexOf(':') + 1)..].Replace("{n}", FormatNumber((double)amount));
    }

    private string Format(DateTime date, string type, string defaultType, (string Placeholder, string Pattern)[] patterns)
    {
        // An unknown type falls back to the default one. If that is missing too, the format stays
        // null and ToString uses the culture's general date and time pattern.
        var format = GetFormat(type) ?? GetFormat(defaultType);
        foreach (var (placeholder, pattern) in patterns)
        {
            format = format?.Replace(placeholder, pattern);
        }

        try
        {
            return date.ToString(format, Culture);
        }
        catch (FormatException error)
        {
            // Translators write the patterns, so the error names the type, the converted pattern
            // and the locale to help find the bad entry.
            throw new FormatException(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"Error formatting {date:o} in {type} by {format} with culture {selector.CurrentLocale.Code}: {error.Message}"),
                error);
        }
    }
}
