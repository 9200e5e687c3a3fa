namespace TransactionSystem;

/// <summary>The saved games and other stored data that the transactions of one operation use.</summary>
public sealed class BlobContext(OperationContext operationContext, PlayerBlob? primaryPlayerBlob = null) : IDisposable
{
    private readonly OperationContext operationContext = operationContext;

    public void RequestPrimaryPlayerBlob()
    {
    }

    /// <summary>The saved game that the transactions change.</summary>
    public PlayerBlob GetPrimaryPlayerBlobOrThrow() =>
        GetPrimaryPlayerBlobOrNull() ?? throw new TransactionResultException(TransactionResultType.MissingPrimaryBlob);

    public PlayerBlob? GetPrimaryPlayerBlobOrNull() => primaryPlayerBlob;

    public Task FetchRequestedData() => Task.CompletedTask;

    public void Dispose()
    {
    }
}
