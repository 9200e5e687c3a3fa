namespace Spirefold;

/// <summary>What to take out and what to put in to come from one set of files to another.</summary>
public sealed class BatchDiff
{
    private static readonly BatchEntryPathComparer Comparer = new();

    public BatchDiff(IEnumerable<BatchEntry>? leftSet, IEnumerable<BatchEntry>? rightSet)
    {
        LeftOnly = new HashSet<BatchEntry>(leftSet ?? [], Comparer);
        RightOnly = new HashSet<BatchEntry>(rightSet ?? [], Comparer);
        foreach (var entry in LeftOnly.Where(RightOnly.Contains).ToArray())
        {
            Intersection.Add(entry);
            LeftOnly.Remove(entry);
            RightOnly.Remove(entry);
        }
    }

    public HashSet<BatchEntry> LeftOnly { get; }

    /// <summary>The left set's entries.</summary>
    public HashSet<BatchEntry> Intersection { get; } = new(Comparer);

    public HashSet<BatchEntry> RightOnly { get; }
}
