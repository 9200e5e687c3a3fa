namespace TransactionSystem;

/// <summary>
/// A city once had thirteen titles; now others stand between them. A saved game knows its title by number, so the number is changed once,
/// to the title that the city's people have earned by now. Nothing is paid for those in between.
/// </summary>
public sealed class PatcherPopulationTitles : IPatcher
{
    /// <summary>Of games whose number means one of today's titles.</summary>
    private const string Flag = "titles_35";

    /// <summary>Up to this one, the next title has stayed the same.</summary>
    private const int FirstChanged = 6;

    private static readonly string[] OldTitles =
        ["population_market_town", "population_harbour_town", "population_city", "population_large_city", "population_capital", "population_metropolis", "population_wonder"];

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
        if (number < FirstChanged || blob.Flags.ContainsKey(Flag))
        {
            return;
        }

        // People may have left since: a title is never taken away.
        var old = OldTitles[Math.Min(number - FirstChanged, OldTitles.Length - 1)];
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
