/*
 * Runs transactions on the player blob in memory, queues the successful ones for the server and
 * rolls back failed ones. CommitAsync goes through RunOperation to CommitAsyncInternal, where
 * RunTransactionsLocallyAsync fetches data and ProcessTransactionsAsync runs the transaction; Keep
 * then queues it, and SaveAndTell receives the result. LastProcessedChecksum ties the steps
 * together: it must match the blob before a transaction may run, and is set again after the run.
 * The checksums written on the transactions form a chain, which SanityCheckConsecutiveChecksums
 * follows after a commit.
 */
using Quarn.Core.QLogger;
using TransactionSystem.Hooks;

namespace TransactionSystem;

/// <summary>Runs transactions on the saved game, queues them for the server, and saves both.</summary>
public partial class ClientTransactionProcessor
{
    /// <summary>
    /// The blob as it was before the transaction now running. RunTransactionsLocallyAsync hands it
    /// on, while the interface method passes null and so gets no rollback.
    /// </summary>
    private readonly PlayerBlobBackup backup;
    /// <summary>
    /// The end of the queue at the last check, where the next walk may stop. While it is null, the
    /// walk covers the whole queue.
    /// </summary>
    private Transaction? lastChecked;

    /// <summary>Runs a transaction. When the task ends, what it changed is saved; a refused one has changed nothing.</summary>
    public Task<CommitResult> CommitAsync(Transaction transaction)
    {
        ArgumentNullException.ThrowIfNull(transaction);
        return RunOperation(OperationType.Commit, nameof(CommitAsync), Commit, transaction);

        async Task<CommitResult> Commit(OperationContext context)
        {
            context.OperationLog.AppendLine(LogLevel.Info, "Starting Commit Operation");
            return await SaveAndTell(context, await CommitAsyncInternal(context, transaction));
        }
    }

    Task<List<TransactionResult>> ITransactionProcessor.ProcessTransactionsAsync(
        OperationContext context, IReadOnlyList<Transaction?> transactions, int checksum, bool stopOnFailure) =>
        ProcessTransactionsAsync(context, transactions, checksum, stopOnFailure, backupBlob: null);

    protected virtual async Task<CommitResult> CommitAsyncInternal(OperationContext context, Transaction transaction)
    {
        var log = context.OperationLog;
        // Asked before the run, because the blob logged here must be the state the batch starts
        // from. After the run the transaction has already changed it.
        if (Batcher.WouldStartNewBatch(VariantHash, BatchLabel))
        {
            log.AppendLine(LogLevel.Info, "Starting a new batch");
            if (LogBlobContents)
            {
                log.AppendLineFormat(LogLevel.Info, "BatchStartBlob = {0}", PrimaryPlayerBlob.SerializeAsLatestSupportedVersion());
            }
        }

        // ProcessTransactionsAsync gives one result per transaction, and so does the refusal path,
        // so one transaction yields one result. An override that breaks this ends in the exception
        // below.
        if (await RunTransactionsLocallyAsync(context, [transaction]) is not [var result])
        {
            throw new InvalidOperationException("There should never be more than one TransactionResult during a Commit.");
        }

        var succeeded = result.ResultType == TransactionResultType.Success;
        // A failed transaction stays out of the queue. Its changes are rolled back, so the queue
        // still leads to the state the blob has.
        if (succeeded)
        {
            Keep(transaction, log);
        }

        SanityCheckConsecutiveChecksums(context);
        return new CommitResult(succeeded ? CommitResultType.Success : CommitResultType.TransactionFailed, transaction, result);
    }

    protected virtual async Task<List<TransactionResult>> RunTransactionsLocallyAsync(OperationContext context, IReadOnlyList<Transaction?> transactions)
    {
        try
        {
            // The transactions first say what they need, then one fetch gets it, all before the
            // first of them runs. A TransactionResultException from either step refuses the whole
            // list with the same result type; other exceptions go to the caller.
            foreach (var transaction in transactions)
            {
                await (transaction?.RequestData(context) ?? Task.CompletedTask);
            }

            await context.FetchRequestedData();
        }
        catch (TransactionResultException refusal)
        {
            return [.. transactions.Select(t => RefuseToRun(t, new TransactionResult(refusal.ResultType, refusal.Message), context.OperationLog))];
        }

        using var modifications = new BlobModificationLogger(PrimaryPlayerBlob, context.OperationLog);
        // The await keeps the modification logger alive until the run is over. The checksum is
        // computed from the blob as it is now, so a change made since LastProcessedChecksum was
        // set shows up as a difference.
        return await ProcessTransactionsAsync(context, transactions, PrimaryPlayerBlob.ComputeChecksum(), stopOnFailure: false, backup);
    }

    /// <summary>Without a backup, the changes of failed transactions stay: whoever called undoes them.</summary>
    protected virtual async Task<List<TransactionResult>> ProcessTransactionsAsync(
        OperationContext context, IReadOnlyList<Transaction?> transactions, int checksum, bool stopOnFailure, PlayerBlobBackup? backupBlob)
    {
        var log = context.OperationLog;
        var results = new List<TransactionResult>(transactions.Count);
        foreach (var transaction in transactions)
        {
            // A null entry gets a result but does not stop the run, even with stopOnFailure.
            if (transaction is null)
            {
                log.AppendLine(LogLevel.Warn, "Null transaction.  Possibly a serialization issue or a transaction that was removed.");
                results.Add(new TransactionResult(TransactionResultType.TransactionWasNull));
                continue;
            }

            // A refusal changes neither value, so the transactions after it are refused as well.
            // With LastProcessedChecksum 7 and a blob at 9, none of them runs.
            if (LastProcessedChecksum != checksum)
            {
                results.Add(RefuseToRun(transaction, new TransactionResult(TransactionResultType.BlobModifiedOutsideOfTransactionSystem), log));
                continue;
            }

            // Taken anew before each run, so that undoing the third transaction leaves the changes
            // of the first two in place.
            backupBlob?.Take(PrimaryPlayerBlob);
            transaction.ChecksumAtBeginning = checksum;
            log.AppendLineFormat(LogLevel.Info, "Running: {0}", transaction);
            var result = await processorHooks.RunAsync(context, transaction);
            checksum = PrimaryPlayerBlob.ComputeChecksum();
            if (result.ResultType != TransactionResultType.Success)
            {
                await transaction.UndoSideEffects(context);
                checksum = Revert(transaction, result, checksum, backupBlob, log);
            }

            // The end of this transaction is the beginning of the next. After a failure this is
            // the checksum Revert answers with, which describes the blob whether or not there was
            // a backup.
            transaction.ChecksumAtEnd = LastProcessedChecksum = checksum;
            results.Add(result);
            LogResult(context, transaction, result);
            if (stopOnFailure && result.ResultType != TransactionResultType.Success)
            {
                break;
            }
        }

        // Result i must belong to transaction i. If the third of five fails with stopOnFailure,
        // three results exist here and two NotProcessed are added.
        while (results.Count < transactions.Count)
        {
            results.Add(new TransactionResult(TransactionResultType.NotProcessed));
        }

        return results;
    }

    /// <summary>Each transaction must begin where the one before it ended. Goes back from the end of the queue to where the last check began.</summary>
    protected virtual void SanityCheckConsecutiveChecksums(OperationContext context)
    {
        Transaction? next = null;
        // Read before lastChecked moves on to the present end of the queue, or the walk would stop
        // at its first step.
        var checkedBefore = lastChecked;
        lastChecked = Batcher.GetLastTransaction();
        foreach (var transaction in Batcher.GetTransactionsBackwards())
        {
            // The walk goes backwards, so next is the newer of the two. If A ends at 12 and B
            // begins at 15, the pair is reported as A, then B.
            if (next is not null && transaction.ChecksumAtEnd != next.ChecksumAtBeginning)
            {
                SanityCheckConsecutiveChecksumsFailed(context, transaction, next);
            }

            // Tested after the comparison, so that the link from the last checked transaction to
            // the first new one is covered too. If that transaction has left the queue, the walk
            // goes on to the front.
            if (transaction == checkedBefore)
            {
                return;
            }

            next = transaction;
        }
    }

    /// <summary>
    /// Logs and returns; the commit keeps its result.
    /// </summary>
    protected virtual void SanityCheckConsecutiveChecksumsFailed(OperationContext context, Transaction first, Transaction second) =>
        context.OperationLog.AppendLineFormat(
            LogLevel.Error,
            "Consecutive checksums differ: {0}.End = {1}, {2}.Beginning = {3}",
            first,
            first.ChecksumAtEnd,
            second,
            second.ChecksumAtBeginning);

    private static TransactionResult RefuseToRun(Transaction? transaction, TransactionResult refusal, OperationLog log)
    {
        log.AppendLineFormat(LogLevel.Error, "ProcessTransaction: {0}, Result: {1}", transaction, refusal);
        return refusal;
    }

    private void Keep(Transaction transaction, OperationLog log)
    {
        // The order matters: BeginAnew empties the queue and so must come before AddTransaction,
        // and IsOfAnotherPlayer is asked before NoteOwner changes the owner.
        if (transaction is NewPlayer)
        {
            if (IsOfAnotherPlayer)
            {
                BeginAnew(transaction);
            }

            // Who is signed in before the server hears of it has another game: this one must never be sent there.
            NoteOwner(Context.PrimaryPid.Value);
        }

        // Queue and blob follow the same condition, so that while suspended neither is written
        // from here without the other.
        Batcher.AddTransaction(transaction, VariantHash, BatchLabel, saveToStorage: !isSuspended);
        log.AppendLineFormat(LogLevel.Info, "Added transaction to batch {0}", Batcher.CurrentBatch?.Guid);
        if (!isSuspended)
        {
            files.Blob.TakeSnapshot();
        }
    }

    /// <summary>Under another account. What was played before belongs to the old one, and the server of the new one had nothing until now.</summary>
    private void BeginAnew(Transaction first)
    {
        // The transaction ran on the old account's blob and carries its checksum. The new account
        // starts from nothing, so the beginning becomes the checksum of a blob read from null.
        using var nothing = new PlayerBlob(Context.ProtoDB, Context.Patcher);
        nothing.Deserialize(null, throwIfBadJson: true);
        first.ChecksumAtBeginning = nothing.ComputeChecksum();
        // Push sends this value as Cas. The one from the old account must not go along with the
        // new game.
        LastSyncedCas = null;
        files.LastSyncedCas.TakeSnapshot(null);
        files.Blob.KeepWhenReplaced("A new account begins another game.");
        Batcher.DiscardAll();
    }

    /// <summary>Puts back what a failed transaction changed, and answers with the checksum after that.</summary>
    private int Revert(Transaction transaction, TransactionResult result, int checksum, PlayerBlobBackup? backupBlob, OperationLog log)
    {
        // Equal checksums mean the failed transaction left the blob as it was, so there is nothing
        // to restore or flag.
        if (transaction.ChecksumAtBeginning == checksum)
        {
            return checksum;
        }

        log.AppendLine(LogLevel.Error, "BlobModifiedByUnsuccessfulTransaction; reverting blob");
        result.ResultFlags |= TransactionResultFlags.BlobModifiedByUnsuccessfulTransaction;
        // If a transaction began at 40 and failed at 55, a backup brings the answer back to 40.
        // Without one the blob keeps the changes and the answer is 55.
        backupBlob?.Restore(PrimaryPlayerBlob);
        return PrimaryPlayerBlob.ComputeChecksum();
    }

    private void LogResult(OperationContext context, Transaction transaction, TransactionResult result)
    {
        var log = context.OperationLog;
        var level = transaction.GetLogLevelForResult(context, result);
        // Written without a line end; one of the two branches below completes the line.
        log.AppendFormat(level, "Result: {0}, ChecksumAtBeginning: {1}", transaction.GetLogText(result), transaction.ChecksumAtBeginning);
        if (transaction.ChecksumAtBeginning == transaction.ChecksumAtEnd)
        {
            log.AppendLine(level, ", ChecksumAtEnd: (unchanged)");
        }
        else
        {
            log.AppendLineFormat(level, ", ChecksumAtEnd: {0}", transaction.ChecksumAtEnd);
        }

        if (LogBlobContents && PrimaryPlayerBlob.IsDirty)
        {
            log.AppendLineFormat(LogLevel.Info, "Modified Blob: {0}", PrimaryPlayerBlob.SerializeAsLatestSupportedVersion());
        }
    }
}
