namespace TransactionSystem;

public readonly record struct SyncOptions
{
    /// <summary>Pulls after every push, and not only when the push showed that the local state is out of date.</summary>
    public bool AlwaysPull { get; init; }

    public PullOptions PullOptions { get; init; }
}
