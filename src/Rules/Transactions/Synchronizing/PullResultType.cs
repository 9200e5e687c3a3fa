namespace TransactionSystem;

public enum PullResultType
{
    NoRemoteBlob = 0,
    AlreadyInSync = 1,
    FastForward = 2,
    Exception = 3,
    RemoteBlobRequiresClientUpgrade = 4,
    Suspended = 5,
    MustPushFirst = 6,
}
