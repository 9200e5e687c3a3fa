namespace TransactionSystem;

public enum ResumeResultType
{
    NotSuspended = 0,
    Saved = 1,
    Reverted = 2,
}
