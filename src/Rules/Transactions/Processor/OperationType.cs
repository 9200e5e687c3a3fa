namespace TransactionSystem;

public enum OperationType
{
    Other = 0,
    Commit = 1,
    Pull = 2,
    Push = 3,
    Synchronize = 4,
    HardSynchronize = 5,
    StartupBlobLoad = 6,
    HandleBatchEndpoint = 7,
    HandleInitEndpoint = 8,
}
