namespace TransactionSystem;

/// <summary>
/// More titles have come between the others, twice. A saved game knows its title by number, so the number is changed once, to the title that the
/// city's people have earned by now. Nothing is paid for those in between.
/// </summary>
public sealed class PatcherPopulationTitles : IPatcher
{
    /// <summary>Of games whose number means one of today's titles.</summary>
    private const string Flag = "titles_53";

    /// <summary>Up to this one, the next title has always been the same.</summary>
    private const int FirstChanged = 6;

    /// <summary>The newest first: by which flag a game of that time is known, and its titles from the first one that has another number today.</summary>
    private static readonly (string? Flag, int First, string[] Titles)[] OldLists =
    [
        ("titles_35", 32, ["pearl", "star", "wonder"]),
        (null, FirstChanged, ["market_town", "harbour_town", "city", "large_city", "capital", "metropolis", "wonder"]),
    ];

    /// <summary>For a game that has just reached that title.</summary>
    public static void Mark(PlayerBlob blob)
    {
        if (blob.PopulationMilestoneIndex.Value >= FirstChanged)
        {
            blob.Flags[Flag] = 1;
        }
    }

    public void PatchBlob(PlayerBlob blob)
    {
        var titles = blob.ProtoDB.GetDataByTypeAndId<ProtoPopulationMilestones>("city1_population")?.Milestones ?? [];
        var number = blob.PopulationMilestoneIndex.Value;
        var (_, first, names) = OldLists.First(l => l.Flag is null || blob.Flags.ContainsKey(l.Flag));
        if (number < first || blob.Flags.ContainsKey(Flag))
        {
            return;
        }

        // People may have left since: a title is never taken away.
        var old = $"population_{names[Math.Min(number - first, names.Length - 1)]}";
        var kept = Array.FindIndex(titles, t => t.LocId == old);
        if (kept >= 0)
        {
            var people = blob.Cities.Values.Max(static city => (int?)AdvancePopulation.CountPeople(city)) ?? 0;
            blob.PopulationMilestoneIndex.Value = Math.Max(kept, Array.FindLastIndex(titles, t => t.Population <= people));
            Mark(blob);
        }
    }

    public void PatchTransaction(Transaction transaction)
    {
    }
}
