namespace TransactionSystem;

/// <summary>Whether the experiment variants of an answer are taken over.</summary>
public enum TakeVariantsMode
{
    Always = 0,
    Never = 1,
}
