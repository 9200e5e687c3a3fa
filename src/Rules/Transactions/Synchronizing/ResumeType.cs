namespace TransactionSystem;

/// <summary>What becomes of the transactions that were committed meanwhile.</summary>
public enum ResumeType
{
    SaveChanges = 0,
    RevertChanges = 1,
}
