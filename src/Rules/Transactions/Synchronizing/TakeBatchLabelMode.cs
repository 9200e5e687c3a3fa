namespace TransactionSystem;

/// <summary>Whether the server label of an answer is taken over.</summary>
public enum TakeBatchLabelMode
{
    Always = 0,
    Never = 1,
}
