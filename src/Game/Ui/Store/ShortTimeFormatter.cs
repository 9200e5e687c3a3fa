using System.Globalization;
using System.Text;

namespace Spirefold;

/// <summary>Durations where there is little room, in their two largest units: "1d5h", "45m10s".</summary>
public static class ShortTimeFormatter
{
    public static string Format(TimeSpan span)
    {
        var text = new StringBuilder();
        AppendFormat(span, text);
        return text.ToString();
    }

    public static void AppendFormat(TimeSpan span, StringBuilder sb)
    {
        var sign = span < TimeSpan.Zero ? "-" : "";
        var length = span.Duration();
        var text = CultureInfo.InvariantCulture;
        _ = length switch
        {
            { Days: >= 1 } => sb.Append(text, $"{sign}{length.Days}d{length.Hours}h"),
            { Hours: >= 1 } => sb.Append(text, $"{sign}{length.Hours}h{length.Minutes}m"),
            _ => sb.Append(text, $"{sign}{length.Minutes}m{length.Seconds}s"),
        };
    }
}
