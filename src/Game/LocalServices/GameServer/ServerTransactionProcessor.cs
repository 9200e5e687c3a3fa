using TransactionSystem.Hooks;

namespace Spirefold;

/// <summary>Runs transactions again that a device has run, and marks those that found or left another game than there.</summary>
internal sealed class ServerTransactionProcessor(PlayerBlob blob, bool expectsMismatch) : ITransactionProcessor
{
    private readonly ITransactionProcessorHook[] hooks = [new TransactionProcessorHookStats(), new TransactionProcessorHookQuestCurrency()];

    /// <summary>For the parts of a composite transaction, which is undone as a whole.</summary>
    public Task<List<TransactionResult>> ProcessTransactionsAsync(
        OperationContext context, IReadOnlyList<Transaction?> transactions, int checksum, bool stopOnFailure) =>
        ProcessAsync(context, transactions, checksum, stopOnFailure, backup: null);

    public async Task<List<TransactionResult>> ProcessAsync(
        OperationContext context, IReadOnlyList<Transaction?> transactions, int checksum, bool stopOnFailure, PlayerBlobBackup? backup)
    {
        var results = new List<TransactionResult>(transactions.Count);
        foreach (var transaction in transactions)
        {
            if (transaction is null)
            {
                results.Add(new TransactionResult(TransactionResultType.TransactionWasNull));
                continue;
            }

            var beginning = checksum;
            backup?.Take(blob);
            var result = await hooks.RunAsync(context, transaction);
            checksum = blob.ComputeChecksum();
            if (result.ResultType != TransactionResultType.Success)
            {
                await transaction.UndoSideEffects(context);
                if (checksum != beginning && backup is not null)
                {
                    backup.Restore(blob);
                    checksum = blob.ComputeChecksum();
                }
            }

            Compare(transaction, result, beginning, checksum);
            results.Add(result);

            // What was played after one from the future has to wait with it.
            if ((stopOnFailure && result.ResultType != TransactionResultType.Success)
                || result.ResultType == TransactionResultType.InvalidTimestampAfterGraceWindow)
            {
                break;
            }
        }

        while (results.Count < transactions.Count)
        {
            results.Add(new TransactionResult(TransactionResultType.NotProcessed));
        }

        return results;
    }

    private void Compare(Transaction transaction, TransactionResult result, int beginning, int end)
    {
        if (expectsMismatch)
        {
            return;
        }

        result.ResultFlags |=
            (transaction.ChecksumAtBeginning == beginning ? 0 : TransactionResultFlags.ChecksumAtBeginningFail)
            | (transaction.ChecksumAtEnd == end ? 0 : TransactionResultFlags.ChecksumAtEndFail);
    }
}
