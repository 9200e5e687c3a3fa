using System.Text;
using System.Text.RegularExpressions;

namespace Quarn.Core.JsonUtil;

/// <summary>Hides what must never reach a log in JSON text, whole or broken, also where it stands escaped inside another text.</summary>
public static partial class JsonSecrets
{
    private const string Hidden = "***";

    /// <summary>The text with the values of all members named secret, password, token or sso_token replaced.</summary>
    public static string Mask(string text)
    {
        var secret = SecretMember().Match(text);
        if (!secret.Success)
        {
            return text;
        }

        var masked = new StringBuilder(text.Length);
        var copied = 0;
        for (; secret.Success; secret = SecretMember().Match(text, copied))
        {
            var value = secret.Index + secret.Length;
            masked.Append(text, copied, value - copied).Append(Hidden);
            copied = EndOfValue(text, value, secret.Groups["escape"].Length);
        }

        return masked.Append(text, copied, text.Length - copied).ToString();
    }

    // Starts at the quote and looks back for its backslashes: a long run of them is not searched from each of its places.
    [GeneratedRegex("""(?<=(?<escape>\\*)")(?:secret|password|token|sso_token)\k<escape>"\s*:\s*""", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex SecretMember();

    // A value that never ends is secret to the end of the text.
    private static int EndOfValue(string text, int start, int escape)
    {
        var (depth, backslashes, inString) = (0, 0, false);
        for (var i = start; i < text.Length; i++)
        {
            var c = text[i];
            if (c == '"' && IsDelimiter(backslashes, escape))
            {
                inString = !inString;
                if (!inString && depth == 0)
                {
                    return i + 1;
                }
            }
            else if (!inString)
            {
                if (depth == 0 && c is ',' or '}' or ']')
                {
                    return i;
                }

                depth += c is '{' or '[' ? 1 : c is '}' or ']' ? -1 : 0;
                if (depth == 0 && c is '}' or ']')
                {
                    return i + 1;
                }
            }

            backslashes = c == '\\' ? backslashes + 1 : 0;
        }

        return text.Length;
    }

    // Each time JSON text is put into a string, n backslashes before a quote become 2n + 1.
    private static bool IsDelimiter(int backslashes, int escape)
    {
        for (; escape > 0; escape = (escape - 1) / 2)
        {
            backslashes = (backslashes - 1) / 2;
        }

        return backslashes % 2 == 0;
    }
}
