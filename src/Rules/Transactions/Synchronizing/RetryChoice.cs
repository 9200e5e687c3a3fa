namespace TransactionSystem;

/// <summary>The player's answer when the saved game is damaged and the server can't help.</summary>
public enum RetryChoice
{
    Abort = 0,
    Retry = 1,
    Ignore = 2,
}
