namespace TransactionSystem;

/// <summary>Runs transactions for one that is made of others.</summary>
public interface ITransactionProcessor
{
    /// <summary>Answers with one result for each transaction.</summary>
    /// <param name="context">The operation that is going on.</param>
    /// <param name="transactions">In the order of their run.</param>
    /// <param name="checksum">Of the saved game as it is now.</param>
    /// <param name="stopOnFailure">Leaves the transactions after a failed one unprocessed.</param>
    Task<List<TransactionResult>> ProcessTransactionsAsync(
        OperationContext context, IReadOnlyList<Transaction?> transactions, int checksum, bool stopOnFailure);
}
