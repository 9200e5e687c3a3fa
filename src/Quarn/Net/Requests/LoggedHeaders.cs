/*
 * Writes headers into log text, one line each, with the values of secret ones replaced by "***".
 */
using System.Text;

namespace Quarn.Core.Net;

/// <summary>Headers as logs may show them.</summary>
internal static class LoggedHeaders
{
    /// <summary>
    /// Ignores case, as header names do, so "authorization" is masked too. A new secret header must
    /// be added here.
    /// </summary>
    private static readonly HashSet<string> Secret = new(StringComparer.OrdinalIgnoreCase) { "Authorization", "Cookie", "Set-Cookie" };

    public static string Mask(string name, string value) => Secret.Contains(name) ? "***" : value;

    public static StringBuilder AppendHeaders(this StringBuilder text, string label, IEnumerable<KeyValuePair<string, string>>? headers)
    {
        foreach (var (name, value) in headers ?? [])
        {
            text.Append($"{label}: {name} = {Mask(name, value)}\n");
        }

        return text;
    }
}
