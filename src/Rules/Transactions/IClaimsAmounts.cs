namespace TransactionSystem;

/// <summary>A transaction that names amounts which no rule can look up. Those beyond all play are refused before it runs: the rules add and multiply as they are.</summary>
public interface IClaimsAmounts
{
    /// <summary>More than the game gives at once, by far.</summary>
    const int MaxAmount = 100_000_000;

    IEnumerable<int> ClaimedAmounts { get; }
}
