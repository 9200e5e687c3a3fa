namespace TransactionSystem;

/// <summary>One patcher after the other.</summary>
public sealed class CompositePatcher(IReadOnlyList<IPatcher> patchers) : IPatcher
{
    public IReadOnlyList<IPatcher> Patchers { get; } = patchers;

    public void PatchBlob(PlayerBlob blob)
    {
        foreach (var patcher in Patchers)
        {
            patcher.PatchBlob(blob);
        }
    }

    public void PatchTransaction(Transaction transaction)
    {
        foreach (var patcher in Patchers)
        {
            patcher.PatchTransaction(transaction);
        }
    }
}
