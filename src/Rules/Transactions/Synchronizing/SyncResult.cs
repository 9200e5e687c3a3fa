namespace TransactionSystem;

/// <summary>At least one round of push and pull.</summary>
public sealed record SyncResult(IReadOnlyList<SyncIterationResult> Iterations)
{
    public PushResult GetLastPush() => Iterations[^1].Push;

    public PullResult? GetLastPullOrNull() => Iterations.LastOrDefault(static i => i.Pull is not null)?.Pull;

    /// <summary>The server's latest result for a transaction; null when it was not asked.</summary>
    public TransactionResult? GetTransactionResult(Transaction transaction) => GetTransactionResults().GetValueOrDefault(transaction);

    /// <summary>The server's latest result for each transaction.</summary>
    public Dictionary<Transaction, TransactionResult> GetTransactionResults()
    {
        var results = new Dictionary<Transaction, TransactionResult>();
        foreach (var (transaction, result) in Iterations.SelectMany(static i => i.Push.TransactionResults ?? new Dictionary<Transaction, TransactionResult>()))
        {
            results[transaction] = result;
        }

        return results;
    }
}
