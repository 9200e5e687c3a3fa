using System.Net;

namespace Spirefold;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class UriExtensions
{
    private static readonly char[] queryArgDelimiters = ['&', ':'];

    /// <summary>A part without a value has an empty one.</summary>
    /// <exception cref="ArgumentException">A key comes twice.</exception>
    public static Dictionary<string, string> DecodeQueryParameters(this Uri uri)
    {
        var found = new Dictionary<string, string>();
        foreach (var part in uri.Query.TrimStart('?').Split(queryArgDelimiters, StringSplitOptions.RemoveEmptyEntries))
        {
            if (part.Split('=', StringSplitOptions.RemoveEmptyEntries) is [var key, .. var value])
            {
                found.Add(WebUtility.UrlDecode(key), WebUtility.UrlDecode(string.Join('=', value)));
            }
        }

        return found;
    }
}
