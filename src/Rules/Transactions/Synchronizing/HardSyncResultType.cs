namespace TransactionSystem;

public enum HardSyncResultType
{
    NoRemoteBlob = 0,
    Success = 1,
    PushFailed = 2,
    PullFailed = 3,
}
