using System.Text;
using System.Text.RegularExpressions;

namespace Quarn.Core.JsonUtil;

/// <summary>Hides what must never reach a log: in JSON text, whole or broken, also where it stands escaped inside another text, and in addresses.</summary>
public static partial class JsonSecrets
{
    private const string Hidden = "***";

    private const string Names =
        "secret|password|token|sso_token|access_token|accessToken|auth_token|refresh_token|client_secret|api_key"
        + "|receipt|receipts|receipt_data|receipt_signature|receipt_user_id|transaction_receipt|purchaseToken|INAPP_PURCHASE_DATA|INAPP_DATA_SIGNATURE";

    /// <summary>The text with the values of all members and query parameters replaced that have the name of a secret.</summary>
    public static string Mask(string text) => MaskQueries(MaskMembers(text));

    /// <summary>For plain addresses.</summary>
    public static string MaskQueries(string text) => text.Contains('=') ? SecretParameter().Replace(text, "$1" + Hidden) : text;

    private static string MaskMembers(string text)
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
            copied = EndOfValue(text, value, EscapeOf(text, value) ?? secret.Groups["escape"].Length);
        }

        return masked.Append(text, copied, text.Length - copied).ToString();
    }

    // One backslash more or less before a quote, as in a broken text, must not give a secret away.
    [GeneratedRegex($"""\x22(?:{Names})(?<escape>\\*)"\s*:\s*""", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex SecretMember();

    [GeneratedRegex($"""([?&](?:{Names})=)[^&#\s'\\\x22]*""", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex SecretParameter();

    /// <summary>The number of backslashes before the quote that opens a text; null for other values.</summary>
    private static int? EscapeOf(string text, int start)
    {
        var quote = start;
        while (quote < text.Length && text[quote] == '\\')
        {
            quote++;
        }

        return quote < text.Length && text[quote] == '"' ? quote - start : null;
    }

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
