using System.Diagnostics.CodeAnalysis;

namespace Quarn.Core.Net;

/// <summary>Reads and extends the query of an address. Nothing is escaped or unescaped.</summary>
public static class UriUtils
{
    [return: NotNullIfNotNull(nameof(uri))]
    public static Uri? AddQueryInfoList(Uri? uri, IReadOnlyCollection<KeyValuePair<string, string?>>? list)
    {
        if (uri is null || list is not { Count: > 0 })
        {
            return uri;
        }

        var added = string.Join('&', list.Select(static p => $"{p.Key}={p.Value}"));
        var builder = new UriBuilder(uri);
        builder.Query = builder.Query.Length > 1 ? $"{builder.Query}&{added}" : added;
        return builder.Uri;
    }

    /// <summary>Null for a relative address.</summary>
    public static List<KeyValuePair<string, string>>? GetQueryInfoList(Uri? uri)
    {
        if (uri is not { IsAbsoluteUri: true })
        {
            return null;
        }

        return uri.Query.Trim('?')
            .Split(['&', ';'], StringSplitOptions.RemoveEmptyEntries)
            .Select(static part => part.Split('=', 2))
            .Select(static pair => KeyValuePair.Create(pair[0], pair.Length > 1 ? pair[1] : ""))
            .ToList();
    }
}
