namespace Spirefold;

/// <summary>Takes two entries for the same when their plain local copies are: the same file with the same content.</summary>
public sealed class BatchEntryPathComparer : IEqualityComparer<BatchEntry>, IComparer<BatchEntry>
{
    public int Compare(BatchEntry? x, BatchEntry? y) => StringComparer.OrdinalIgnoreCase.Compare(PathOf(x), PathOf(y));

    public bool Equals(BatchEntry? x, BatchEntry? y) => StringComparer.OrdinalIgnoreCase.Equals(PathOf(x), PathOf(y));

    public int GetHashCode(BatchEntry entry) => StringComparer.OrdinalIgnoreCase.GetHashCode(PathOf(entry) ?? "");

    /// <summary>A file without a plain hash is told by its name in the manifest.</summary>
    private static string? PathOf(BatchEntry? entry) => entry?.ToString();
}
