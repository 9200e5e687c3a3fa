namespace TransactionSystem;

/// <summary>Whether a transaction may go to the game server now.</summary>
public enum Pushability
{
    Ready = 0,
    RetryLater = 1,
}
