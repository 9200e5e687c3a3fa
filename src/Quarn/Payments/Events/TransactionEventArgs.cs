namespace Quarn.Payments.IAP;

public sealed class TransactionEventArgs(Transaction transaction) : EventArgs
{
    public Transaction Transaction { get; } = transaction;
}
