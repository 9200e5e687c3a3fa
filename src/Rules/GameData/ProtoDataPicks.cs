namespace Spirefold;

/// <summary>Picks that every machine must repeat: they rest on the order of the game data alone.</summary>
internal static class ProtoDataPicks
{
    public static T? PickVariation<T>(this IEnumerable<T> records, Func<T, bool> isCandidate, int variation)
        where T : ProtoData
    {
        var count = records.Count(isCandidate);
        return count == 0 ? null : records.Where(isCandidate).ElementAt((int)(Math.Abs((long)variation) % count));
    }

    /// <summary>The record with the highest bound that the value reaches, of equal ones the last; the lowest when it reaches none.</summary>
    public static T? HighestReached<T>(this IEnumerable<T> records, Func<T, long> bound, long value)
        where T : ProtoData
    {
        T? reached = null, lowest = null;
        foreach (var record in records)
        {
            var at = bound(record);
            reached = at <= value && (reached is null || at >= bound(reached)) ? record : reached;
            lowest = lowest is null || at < bound(lowest) ? record : lowest;
        }

        return reached ?? lowest;
    }
}
