namespace TransactionSystem;

public enum BlobRecoveryResultType
{
    NotCorrupt = 0,
    RecoveredFromRemoteData = 1,
    Failed = 2,
}
