namespace TransactionSystem;

/// <summary>What a transaction gets: the log and the data of the operation that runs it, and everything that outlives both.</summary>
public sealed class OperationContext : IDisposable
{
    private readonly Lazy<BatchTimer?> batchTimer;

    /// <summary>On the device, where the player's saved game is at hand.</summary>
    public OperationContext(
        OperationType operationType,
        OperationLog operationLog,
        TransactionContext transactionContext,
        ITransactionProcessor? transactionProcessor,
        PlayerBlob primaryPlayerBlob)
        : this(operationType, operationLog, transactionContext, transactionProcessor, c => new BlobContext(c, primaryPlayerBlob))
    {
        if (operationType is > OperationType.StartupBlobLoad or < OperationType.Other)
        {
            throw new ArgumentException(
                $"Constructor for client-side operations is not using a client-side OperationType: {operationType}", nameof(operationType));
        }

        if (transactionContext.ClientServer == ClientServerType.Server)
        {
            throw new ArgumentException("Only use this constructor on the client.");
        }

        ArgumentNullException.ThrowIfNull(primaryPlayerBlob);
    }

    /// <summary>On the game server, which fetches the saved game.</summary>
    public OperationContext(
        OperationType operationType,
        OperationLog operationLog,
        TransactionContext transactionContext,
        ITransactionProcessor? transactionProcessor)
        : this(operationType, operationLog, transactionContext, transactionProcessor, static c => new BlobContext(c))
    {
        if (operationType is not (OperationType.Other or OperationType.HandleBatchEndpoint or OperationType.HandleInitEndpoint))
        {
            throw new ArgumentException(
                $"Constructor for server-side operations is not using a server-side OperationType: {operationType}", nameof(operationType));
        }

        if (transactionContext.ClientServer == ClientServerType.Client)
        {
            throw new ArgumentException("Only use this constructor on the server.");
        }
    }

    internal OperationContext(
        OperationType operationType,
        OperationLog operationLog,
        TransactionContext transactionContext,
        ITransactionProcessor? transactionProcessor,
        Func<OperationContext, BlobContext> createBlobContext)
    {
        ArgumentNullException.ThrowIfNull(operationLog);
        ArgumentNullException.ThrowIfNull(transactionContext);
        OperationType = operationType;
        OperationLog = operationLog;
        TransactionContext = transactionContext;
        TransactionProcessor = transactionProcessor;
        BlobContext = createBlobContext(this);
        ConversationContext = new ConversationContext(this);
        TransactionControlBlock = new TransactionControlBlock(transactionContext.ProtoDB);
        batchTimer = new(() =>
            transactionContext.ClientServer == ClientServerType.Server && BatchTimer.ShouldTrack(this) ? new BatchTimer() : null);
    }

    public OperationType OperationType { get; }

    public OperationLog OperationLog { get; }

    public TransactionContext TransactionContext { get; }

    public BlobContext BlobContext { get; }

    public ConversationContext ConversationContext { get; }

    public TransactionControlBlock TransactionControlBlock { get; }

    /// <summary>On the server, for some batches only.</summary>
    public BatchTimer? BatchTimer => batchTimer.Value;

    /// <summary>Runs the parts of composite transactions.</summary>
    public ITransactionProcessor? TransactionProcessor { get; }

    /// <summary>Gets everything that the transactions of this operation asked for, at once.</summary>
    public Task FetchRequestedData() => Task.WhenAll(BlobContext.FetchRequestedData(), ConversationContext.FetchRequestedData());

    public void Dispose()
    {
        BlobContext.Dispose();
        TransactionControlBlock.Dispose();
    }
}
