namespace TransactionSystem;

public enum PushResultType
{
    NoLocalChanges = 0,
    PushedAllChanges = 1,
    Exception = 2,
    RemoteBlobRequiresClientUpgrade = 3,
    Suspended = 4,
    TransactionWantsToRetryLater = 5,
    Desync = 6,
    UnknownVariantBlob = 7,
}
