using Quarn.Core.Util;

namespace Quarn.Payments.IAP;

public sealed class FetchTransactionHistoryResult : Result
{
    public FetchTransactionHistoryResult(IReadOnlyList<TransactionHistory> transactionsHistory) => TransactionsHistory = transactionsHistory;

    public FetchTransactionHistoryResult(ErrorInfo errorInfo)
        : base(errorInfo)
    {
    }

    public IReadOnlyList<TransactionHistory> TransactionsHistory { get; } = [];
}
