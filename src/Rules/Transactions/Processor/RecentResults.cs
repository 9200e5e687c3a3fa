namespace TransactionSystem;

/// <summary>The latest results of the processor, for whoever looks for a fault.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class RecentResults : IRecentResults
{
    /// <summary>Below 1 all are kept.</summary>
    public int NumberToKeep { get; set; } = 10;

    /// <summary>The oldest first.</summary>
    public List<object> Results { get; } = [];

    public void AddResult(object result)
    {
        while (NumberToKeep > 0 && Results.Count >= NumberToKeep)
        {
            Results.RemoveAt(0);
        }

        Results.Add(result);
    }
}
