namespace TransactionSystem;

/// <summary>Queues what was committed on the device until the game server has accepted it.</summary>
public sealed class TransactionBatcher
{
    private readonly IObjectStorage<TransactionBatchList>? storage;
    private readonly IPatcher? patcher;

    public TransactionBatcher(IObjectStorage<TransactionBatchList>? storage, IPatcher? patcher)
    {
        this.storage = storage;
        this.patcher = patcher;
        Load();
    }

    public TransactionBatchList BatchList { get; private set; } = new();

    /// <summary>Takes the next transaction, while it has room and was begun under the same variants and server label.</summary>
    public TransactionBatch? CurrentBatch { get; private set; }

    /// <summary>Below 1 a batch is never full.</summary>
    public int MaxTransactionsPerBatch { get; set; }

    /// <summary>Goes back to what was saved last.</summary>
    public void Load()
    {
        BatchList = storage?.Load() ?? new TransactionBatchList();
        foreach (var batch in BatchList.Batches)
        {
            batch.Transactions.RemoveAll(static t => t is null);
        }

        BatchList.Batches.RemoveAll(static b => b.Transactions.Count == 0);
        PatchTransactions();
        CurrentBatch = BatchList.Batches.LastOrDefault();
    }

    public bool WouldStartNewBatch(string? variantHash, string? serverLabel) =>
        CurrentBatch is null
        || CurrentBatch.VariantHash != variantHash
        || CurrentBatch.ServerLabel != serverLabel
        || (MaxTransactionsPerBatch >= 1 && CurrentBatch.Transactions.Count >= MaxTransactionsPerBatch);

    public void AddTransaction(Transaction transaction, string? variantHash, string? serverLabel, bool saveToStorage)
    {
        ArgumentNullException.ThrowIfNull(transaction);
        if (WouldStartNewBatch(variantHash, serverLabel))
        {
            CurrentBatch = new TransactionBatch([], variantHash) { ServerLabel = serverLabel };
            BatchList.Batches.Add(CurrentBatch);
        }

        CurrentBatch!.Transactions.Add(transaction);
        if (saveToStorage)
        {
            Save();
        }
    }

    public Transaction? GetFirstTransaction() =>
        BatchList.Batches.Select(static b => b.Transactions.FirstOrDefault()).FirstOrDefault(static t => t is not null);

    public Transaction? GetLastTransaction() => GetTransactionsBackwards().FirstOrDefault();

    /// <summary>The latest first.</summary>
    public IEnumerable<Transaction> GetTransactionsBackwards()
    {
        for (var i = BatchList.Batches.Count - 1; i >= 0; i--)
        {
            for (var j = BatchList.Batches[i].Transactions.Count - 1; j >= 0; j--)
            {
                if (BatchList.Batches[i].Transactions[j] is { } transaction)
                {
                    yield return transaction;
                }
            }
        }
    }

    /// <summary>False when it was not queued.</summary>
    public bool RemoveBatch(TransactionBatch transactionBatch, bool saveToStorage)
    {
        var removed = BatchList.Batches.Remove(transactionBatch);
        if (removed && saveToStorage)
        {
            Save();
        }

        return removed;
    }

    /// <summary>The next transaction begins a new batch.</summary>
    public void EndCurrentBatch() => CurrentBatch = null;

    public void DiscardAll()
    {
        EndCurrentBatch();
        BatchList.Batches.Clear();
        Save();
    }

    /// <summary>Reaches the file with the next commit of the save files.</summary>
    public void Save() => storage?.TakeSnapshot(BatchList);

    private void PatchTransactions()
    {
        foreach (var transaction in BatchList.Batches.SelectMany(static b => b.Transactions))
        {
            patcher?.PatchTransaction(transaction!);
        }
    }
}
