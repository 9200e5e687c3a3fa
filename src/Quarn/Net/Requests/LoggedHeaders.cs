using System.Text;

namespace Quarn.Core.Net;

/// <summary>Headers as logs may show them.</summary>
internal static class LoggedHeaders
{
    public static string Mask(string name, string value) =>
        name.Equals("Authorization", StringComparison.OrdinalIgnoreCase) ? "***" : value;

    public static StringBuilder AppendHeaders(this StringBuilder text, string label, IEnumerable<KeyValuePair<string, string>>? headers)
    {
        foreach (var (name, value) in headers ?? [])
        {
            text.Append($"{label}: {name} = {Mask(name, value)}\n");
        }

        return text;
    }
}
