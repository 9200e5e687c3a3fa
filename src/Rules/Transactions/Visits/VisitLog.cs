using System.Globalization;

namespace TransactionSystem;

/// <summary>
/// The text in which visitors leave their likes for a host, one for each city and week. Every visit adds one entry:
/// <c>~version|salt|visit number|visitor</c>, then <c>|x,z,data</c> for each like.
/// </summary>
internal static class VisitLog
{
    private const int FieldsBeforeLikes = 4;

    public static string WriteEntry(VisitCity visit, long visitor)
    {
        var likes = string.Concat(visit.Actions!.Select(static a => Invariant($"{VisitCity.kVisitPayloadDelimiter}{a.X},{a.Z},{a.Data}")));
        return Invariant($"{VisitCity.kVisitDelimiter}{VisitCity.kVisitVersion}|{visit.Salt}|{visit.VisitNum + 1}|{visitor}{likes}");
    }

    /// <summary>Adds the likes of a text by their tiles. What is malformed, twice there, or meant for an earlier city, counts for nothing.</summary>
    public static void Read(string text, int salt, Dictionary<int, List<TileVisit>> likes)
    {
        foreach (var entry in text.Split(VisitCity.kVisitDelimiter).Distinct())
        {
            var fields = entry.Split(VisitCity.kVisitPayloadDelimiter);
            if (fields.Length < FieldsBeforeLikes
                || !TryParse(fields[0], out var version) || version != VisitCity.kVisitVersion
                || !TryParse(fields[1], out var saltThen) || saltThen != salt
                || !long.TryParse(fields[3], NumberStyles.Integer, CultureInfo.InvariantCulture, out var visitor))
            {
                continue;
            }

            foreach (var like in fields.AsSpan(FieldsBeforeLikes))
            {
                if (like.Split(',') is [var x, var z, var data] && TryParse(x, out var column) && TryParse(z, out var row)
                    && new TileCoordinates(column, row) is { IsOnBoard: true, index: var tile })
                {
                    likes.TryAdd(tile, []);
                    likes[tile].Add(new TileVisit(visitor, data));
                }
            }
        }
    }

    private static bool TryParse(string text, out int number) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    private static string Invariant(FormattableString text) => FormattableString.Invariant(text);
}
