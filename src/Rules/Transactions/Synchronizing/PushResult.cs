namespace TransactionSystem;

/// <param name="ResultType">The outcome.</param>
/// <param name="BatchResults">The server's answers in order; null when it was not asked.</param>
/// <param name="TransactionResults">The server's result for each transaction that it was sent; null when it was not asked.</param>
/// <param name="Message">What failed.</param>
public sealed record PushResult(
    PushResultType ResultType,
    IReadOnlyList<BatchResult>? BatchResults = null,
    IReadOnlyDictionary<Transaction, TransactionResult>? TransactionResults = null,
    string? Message = null);
