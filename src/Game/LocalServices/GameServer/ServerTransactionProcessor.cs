using TransactionSystem.Hooks;

namespace Spirefold;

/// <summary>Runs transactions again that a device has run, and marks those that found or left another game than there.</summary>
internal sealed class ServerTransactionProcessor(PlayerBlob blob, bool expectsMismatch) : ITransactionProcessor
{
    private readonly ITransactionProcessorHook[] hooks = [new TransactionProcessorHookStats(), new TransactionProcessorHookQuestCurrency(), new ReturnedHearts()];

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
            var device = context.TransactionContext.DeviceId.Value;
            var lastTime = blob.MostRecentTransactionMap.GetValueOrDefault(device);
            backup?.Take(blob);
            var result = await hooks.RunAsync(context, transaction);
            checksum = ForgetTimeIfDeviceDid(transaction, device, lastTime);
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

    /// <summary>
    /// Without a network a device doesn't know its id, and notes no time under it. That alone must not make both sides differ.
    /// </summary>
    private int ForgetTimeIfDeviceDid(Transaction transaction, long device, DateTimeOffset before)
    {
        var (times, checksum) = (blob.MostRecentTransactionMap, blob.ComputeChecksum());
        if (checksum == transaction.ChecksumAtEnd || !times.TryGetValue(device, out var noted) || noted == before)
        {
            return checksum;
        }

        SetTime(before);
        if (blob.ComputeChecksum() == transaction.ChecksumAtEnd)
        {
            return transaction.ChecksumAtEnd;
        }

        SetTime(noted);
        return checksum;

        void SetTime(DateTimeOffset time)
        {
            if (time == default)
            {
                times.Remove(device);
            }
            else
            {
                times[device] = time;
            }
        }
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
