namespace TransactionSystem;

public enum BackingStoreState
{
    Committed = 0,
    Staged = 1,
}
