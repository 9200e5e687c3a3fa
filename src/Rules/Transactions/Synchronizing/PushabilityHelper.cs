namespace TransactionSystem;

public static class PushabilityHelper
{
    /// <summary>One transaction that wants to wait makes all wait.</summary>
    public static Pushability GetAggregatedPushability(OperationContext context, IEnumerable<Transaction?> transactions) =>
        transactions.Aggregate(Pushability.Ready, (all, t) => t?.GetPushability(context) > all ? Pushability.RetryLater : all);
}
