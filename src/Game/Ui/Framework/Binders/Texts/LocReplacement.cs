using System.Globalization;

namespace Spirefold;

/// <summary>A placeholder of a text, and the member of the host that fills it.</summary>
public sealed class LocReplacement
{
    /// <summary>Rounds up to a whole number, or below ten to one decimal, so that a price never reads as less than it is.</summary>
    public const string RoundedUp = "N0or1";

    /// <summary>Days count as hours.</summary>
    public const string WithoutDays = "HMS";

    public string ReplacementKey { get; init; } = "";

    public ReplacementType Type { get; set; }

    [BindableProperty]
    public string PropertyName { get; init; } = "";

    /// <summary>The element of a list.</summary>
    public int Index { get; init; }

    public string StringFormat { get; set; } = "";

    /// <summary>So many of days, hours, minutes and seconds.</summary>
    public int TimerPartLimit { get; init; } = 3;

    /// <summary>Shown in place of the host's value.</summary>
    public string OverrideValue { get; init; } = "";

    public string LocalizedTokenPackage { get; init; } = "";

    public float LocalizedTokenCount { get; init; }

    internal object? Convert(object value, CultureInfo culture) => Type switch
    {
        ReplacementType.Timer => GameHelper.SecondsAsFormattedString(
            System.Convert.ToInt32(value, CultureInfo.InvariantCulture), TimerPartLimit, !StringFormat.Equals(WithoutDays, StringComparison.OrdinalIgnoreCase)),
        ReplacementType.Number when StringFormat.Length > 0 => FormatNumber(value, culture),
        ReplacementType.Token => value,
        ReplacementType.DateTime when StringFormat.Length > 0 =>
            GameHelper.UnixTimeStampToDateTime(System.Convert.ToDouble(value, CultureInfo.InvariantCulture)).ToString(StringFormat, culture),
        ReplacementType.LocalizedToken => GameHelper.TK(LocalizedTokenPackage, value.ToString()!, (decimal)LocalizedTokenCount),
        _ => value.ToString(),
    };

    private string FormatNumber(object value, CultureInfo culture)
    {
        var text = System.Convert.ToString(value, CultureInfo.InvariantCulture);
        if (StringFormat != RoundedUp)
        {
            _ = double.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out var number);
            return number.ToString(StringFormat, culture);
        }

        _ = float.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out var amount);
        var rounded = MathF.Abs(amount) < 10 ? MathF.Ceiling(amount * 10) * 0.1f : MathF.Ceiling(amount);
        return rounded.ToString(rounded % 1 == 0 ? "N0" : "N1", culture);
    }
}
