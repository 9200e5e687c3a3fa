namespace TransactionSystem;

public sealed class CommitResult
{
    public CommitResult(CommitResultType resultType, Transaction transaction, TransactionResult transactionResult, string? message = null)
    {
        ArgumentNullException.ThrowIfNull(transaction);
        ArgumentNullException.ThrowIfNull(transactionResult);
        ResultType = resultType;
        Transaction = transaction;
        TransactionResult = transactionResult;
        Message = message;
    }

    public CommitResultType ResultType { get; }

    public Transaction Transaction { get; }

    public TransactionResult TransactionResult { get; }

    public string? Message { get; }

    public override string ToString() =>
        $"CommitResult(CommitResultType.{ResultType}, {Transaction.GetLogText(TransactionResult)}, {(Message is null ? "null" : $"\"{Message}\"")})";
}
