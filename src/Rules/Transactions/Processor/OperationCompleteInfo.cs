namespace TransactionSystem;

/// <summary>An operation that has ended, with the result that belongs to its kind.</summary>
public sealed class OperationCompleteInfo(OperationContext operationContext, object result)
{
    public OperationContext OperationContext { get; } = operationContext;

    public CommitResult? CommitResult => result as CommitResult;

    public PullResult? PullResult => result as PullResult;

    public PushResult? PushResult => result as PushResult;

    public SyncResult? SyncResult => result as SyncResult;

    public HardSyncResult? HardSyncResult => result as HardSyncResult;

    public StartupBlobLoadResult? StartupBlobLoadResult => result as StartupBlobLoadResult;
}
