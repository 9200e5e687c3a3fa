namespace TransactionSystem;

public enum SuspendState
{
    NotSuspended = 0,
    Suspended = 1,
    AlreadySuspended = 2,
}
