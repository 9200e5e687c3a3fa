namespace TransactionSystem;

public enum CommitResultType
{
    Success = 0,
    TransactionFailed = 1,
}
