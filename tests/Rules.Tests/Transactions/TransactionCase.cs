namespace Rules.Tests.Transactions;

/// <summary>One transaction on the test world, and what comes of it.</summary>
internal sealed record TransactionCase(Transaction Transaction, TransactionResultType Result = TransactionResultType.Success)
{
    /// <summary>Sets the stage on the fresh saved game.</summary>
    public Action<PlayerBlob>? Given { get; init; }

    /// <summary>What is read from the saved game afterwards, and what it should be.</summary>
    public (Func<PlayerBlob, object?> Read, object? Expected)? Then { get; init; }
}
