namespace TransactionSystem;

public static class DesyncHelper
{
    public static bool DidAnyTransactionsDesync(IEnumerable<TransactionResult> transactionResults) => transactionResults.Any(static r => r.Desynced);
}
