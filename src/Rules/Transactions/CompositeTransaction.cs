/*
 * Runs a list of transactions as one and answers with a result that holds the inner results.
 * Processing is left to the context's transaction processor, which is told to stop at the first
 * failure; what had succeeded before it is then undone. Data requests, undoing and the server's
 * answer are passed on to the inner transactions, leaving out null entries. Results belong to
 * transactions by index, so neither list may be reordered or thinned out.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Transactions that succeed or fail together.</summary>
[ProtoContract]
public sealed partial class CompositeTransaction : Transaction
{
    /// <summary>An entry is null where the reader did not know the transaction.</summary>
    [ProtoMember(1)] public List<Transaction?> Transactions { get; set; } = [];

    public override async Task RequestData(OperationContext context)
    {
        // Awaited one by one, so no two inner transactions work on the context at the same time.
        foreach (var transaction in Transactions.OfType<Transaction>())
        {
            await transaction.RequestData(context);
        }
    }

    public override async Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var results = await context.TransactionProcessor!.ProcessTransactionsAsync(context, Transactions, ChecksumAtBeginning, stopOnFailure: true);
        // -1 when all succeeded; the loop below then starts at -2 and does nothing.
        var failed = results.FindIndex(static r => r.ResultType != TransactionResultType.Success);
        // Goes back from the last success to the first, as later transactions may build on earlier
        // ones. With a failure at index 2, entries 1 and 0 are undone and marked Reverted, and
        // entry 2 keeps its own result type.
        for (var i = failed - 1; i >= 0; i--)
        {
            await Transactions[i]!.UndoSideEffects(context);
            results[i].ResultType = TransactionResultType.Reverted;
        }

        return new CompositeTransactionResult(
            failed < 0 ? TransactionResultType.Success : TransactionResultType.OneOrMoreTransactionsFailed, results);
    }

    public override async Task UndoSideEffects(OperationContext context)
    {
        // AsEnumerable selects LINQ's Reverse, which leaves the list alone. The list's own Reverse
        // returns nothing and would turn it around in place, breaking the match by index.
        foreach (var transaction in Transactions.AsEnumerable().Reverse().OfType<Transaction>())
        {
            await transaction.UndoSideEffects(context);
        }
    }

    public override async Task HandleServerResultAsync(OperationContext context, TransactionResult serverResult)
    {
        foreach (var (transaction, result) in Pair(serverResult))
        {
            await transaction.HandleServerResultAsync(context, result);
        }
    }

    public override Pushability GetPushability(OperationContext context) => PushabilityHelper.GetAggregatedPushability(context, Transactions);

    /// <summary>
    /// One unrecoverable inner error is enough. A plain result has no pairs and gives false.
    /// </summary>
    public override bool IsUnrecoverableError(TransactionResult result) => Pair(result).Any(static p => p.Transaction.IsUnrecoverableError(p.Result));

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) =>
        new(Pair(result).Select(static p => p.Transaction.GetProgressLossInfo(p.Result)));

    /// <summary>As each transaction shows its own result.</summary>
    public override string GetLogText(TransactionResult result) => result is CompositeTransactionResult { Results: { } results }
        ? new TransactionStringBuilder(result)
            .Append(results.Select((r, i) => Transactions.ElementAtOrDefault(i)?.GetLogText(r) ?? r.ToString()).ToArray())
            .Append(result.ResultType)
            .Append(result.Message)
            .ToString()
        : result.ToString();

    public override string ToString() => new TransactionStringBuilder(this).Append(Transactions).ToString();

    /// <summary>Nothing when the whole was answered with a plain result. The server's list may be short.</summary>
    private IEnumerable<(Transaction Transaction, TransactionResult Result)> Pair(TransactionResult result)
    {
        var results = (result as CompositeTransactionResult)?.Results;
        // A missing result list makes the comparison with null false, so the loop never starts.
        // With three transactions and two results, the first two are paired. A null transaction is
        // passed over but still uses up its index, which keeps later pairs aligned.
        for (var i = 0; i < Transactions.Count && i < results?.Count; i++)
        {
            if (Transactions[i] is { } transaction)
            {
                yield return (transaction, results[i]);
            }
        }
    }
}
