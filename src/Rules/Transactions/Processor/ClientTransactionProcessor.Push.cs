/*
 * Sends the queued batches to the batch endpoint one after another and removes what the server has
 * settled. PushAsyncInternal closes the current batch, asks whether the transactions may go, and
 * hands over to SendAllBatches. For each batch, SendBatch makes the call, HandleTransactionResults
 * passes the results to the transactions, and Judge decides whether to go on, send again or end. A
 * Push object gathers the results for the caller, while LastSyncedCas goes from one answer into
 * the next call. What isn't settled stays in the queue for a later push.
 */
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>Has the game server run what was committed here, batch by batch, and takes its answers to heart.</summary>
public partial class ClientTransactionProcessor
{
    /// <summary>The game server remembers its answers to 50 batches. After a stop it must not meet an older one again.</summary>
    private const int MaxUnsavedBatches = 25;

    /// <summary>Answered, but on the disk still as if they were not. On a full one they stay so over many pushes.</summary>
    private int unsavedBatches;

    /// <summary>The queue is of a version whose saved game had other fields, and with them other checksums. The next push says so.</summary>
    private bool isOfOlderVersion;

    public Task<PushResult> PushAsync() => RunOperation(OperationType.Push, nameof(PushAsync), async context =>
    {
        context.OperationLog.AppendLine(LogLevel.Info, "Starting Push Operation");
        return await SaveAndTell(context, await PushAsyncInternal(context));
    });

    /// <summary>For operations that hold the lock, and save the files later.</summary>
    protected virtual async Task<PushResult> PushAsyncInternal(OperationContext context)
    {
        var log = context.OperationLog;
        if (isSuspended)
        {
            log.AppendLine(LogLevel.Info, "Push: Suspended");
            return new PushResult(PushResultType.Suspended);
        }

        // Closed first, so that a commit during the calls starts a batch of its own and doesn't
        // slip into one that is being sent.
        Batcher.EndCurrentBatch();
        // A queue of another player counts as no changes. It stays where it is and is not sent
        // under the present Pid.
        if (Batcher.BatchList.Batches.Count == 0 || IsOfAnotherPlayer)
        {
            log.AppendLine(LogLevel.Info, "Push: NoLocalChanges");
            return new PushResult(PushResultType.NoLocalChanges);
        }

        // Asked over the whole queue at once: if the sum of it is RetryLater, no batch goes out,
        // not even those in front.
        var pushability = GetAggregatedPushability(context, Batcher.BatchList.Batches.SelectMany(static b => b.Transactions));
        log.AppendLineFormat(LogLevel.Info, "Aggregated Pushability = {0}", pushability);
        if (pushability == Pushability.RetryLater)
        {
            return new PushResult(PushResultType.TransactionWantsToRetryLater);
        }

        try
        {
            // The await keeps the finally from running before the push is over. The active variant
            // hashes are gathered once and go with each batch.
            return await SendAllBatches(context, new Push(GetActiveVariantHashesInternal()));
        }
        finally
        {
            // Runs on early ends and exceptions too, since by then batches may have been
            // shortened, rewritten or counted as sent.
            Batcher.Save();
        }
    }

    protected virtual Pushability GetAggregatedPushability(OperationContext context, IEnumerable<Transaction?> transactions) =>
        PushabilityHelper.GetAggregatedPushability(context, transactions);

    private async Task<PushResult> SendAllBatches(OperationContext context, Push push)
    {
        var log = context.OperationLog;
        // This very list is kept, to notice below if the queue has been given another one during a
        // call.
        var batches = Batcher.BatchList.Batches;

        // What is committed meanwhile comes behind them, and waits for the next push.
        var (i, left) = (0, batches.Count);
        while (left > 0)
        {
            if (push.BatchResults.Count > 0)
            {
                log.AppendLine(LogLevel.Info, "---");
            }

            // The count goes on from push to push. With 25 answers not yet saved, the next batch
            // waits until queue and Cas are on the disk; if that fails, the push ends before the
            // server is asked again.
            if (unsavedBatches >= MaxUnsavedBatches)
            {
                Batcher.Save();
                files.LastSyncedCas.TakeSnapshot(LastSyncedCas);
                await StageAndCommit(log);
                if (!IsSaved)
                {
                    return push.End(PushResultType.Exception, "What the server has answered can't be saved.");
                }
            }

            var batch = batches[i];
            var (batchResult, failure) = await SendBatch(context, batch, push);
            // Ends at the first failure, because later batches build on this one and must not
            // overtake it.
            if (batchResult is null)
            {
                return push.End(PushResultType.Exception, failure);
            }

            if (isSuspended || batches != Batcher.BatchList.Batches)
            {
                // As if the answer had been lost: the server knows a batch that it has answered.
                log.AppendLine(LogLevel.Info, "Push: Suspended meanwhile");
                return push.End(PushResultType.Suspended);
            }

            // Comes before Judge, so that settled transactions leave the queue even when the
            // verdict ends the push.
            await HandleTransactionResults(context, batch, batchResult, push);
            var isDone = batch.Transactions.Count == 0;
            if (isDone)
            {
                batches.RemoveAt(i);
            }

            if (batchResult.Exception is not null)
            {
                log.AppendLineFormat(LogLevel.Error, "Push: BatchResult.Exception: {0}", batchResult.Exception);
            }

            // The batch may already be out of the list here. Judge can still rewrite it, but an
            // empty one isn't sent again.
            var (sendAgain, end) = Judge(batch, batchResult, push, log);
            if (end is not null)
            {
                return end;
            }

            // i is the place of the next batch, left the number still to send. Of three batches,
            // the first is emptied and removed: i stays 0, left is 2. The second keeps a
            // transaction: i is 1, left is 1. The third, now at 1, is next. A batch to be sent
            // again changes neither number.
            i += isDone || sendAgain ? 0 : 1;
            left -= isDone || !sendAgain ? 1 : 0;
        }

        // Cleared only once the loop has run to its end. After an early end the batches still
        // waiting need the flag at the next push.
        isOfOlderVersion = false;
        // Batches before i were sent and kept something; those from i on came in during the push.
        var committedMeanwhile = batches.Skip(i).SelectMany(static b => b.Transactions).FirstOrDefault();
        // The server hasn't seen what was committed meanwhile, so the synced state is the one that
        // the first of those transactions began with. If it began at 70 and the blob is at 90 now,
        // 70 is noted. Pull compares the server's checksum with this value.
        LastSyncedChecksum = committedMeanwhile?.ChecksumAtBeginning ?? PrimaryPlayerBlob.ComputeChecksum();
        files.LastSyncedChecksum.TakeSnapshot(LastSyncedChecksum);
        files.LastSyncedCas.TakeSnapshot(LastSyncedCas);
        NoteOwner(Context.PrimaryPid.Value);
        // One batch that went out of step is enough for Desync, even if those after it succeeded.
        var result = push.End(push.IsDesynced ? PushResultType.Desync : PushResultType.PushedAllChanges);
        log.AppendLineFormat(LogLevel.Info, "Push: {0}", result.ResultType);
        return result;
    }

    /// <summary>Answers with the server's result, or else with what went wrong. The batch then stays as it was.</summary>
    private async Task<(BatchResult? Result, string? Failure)> SendBatch(OperationContext context, TransactionBatch batch, Push push)
    {
        var log = context.OperationLog;
        log.AppendLineFormat(
            LogLevel.Info,
            "Push: Batch: {0}, PushCount: {1} to ServerLabel: {2}, LastSyncedCas = {3}",
            batch.Guid,
            batch.PushCount,
            batch.ServerLabel ?? "null",
            LastSyncedCas);
        BatchResult? result;
        try
        {
            // Exceptions of the call end here and become the failure text, so that SendAllBatches
            // can still return the results of earlier batches.
            result = await CallBatchEndpoint(context, batch, push);
        }
        catch (Exception exception)
        {
            return (null, exception.Message);
        }

        if (result is null)
        {
            LogFailedResponse(log, "null response");
            return (null, "null response");
        }

        // Taken before the result type is looked at, so an answer that reports an exception still
        // updates the Cas for the next call. An answer without one leaves the old value.
        if (result.Cas is { } cas)
        {
            log.AppendLineFormat(LogLevel.Info, "Push: ResponseCas = {0}", cas);
            LastSyncedCas = cas;
        }

        // Counts answers, not successes: one that reports an exception counts too, while a call
        // that threw or gave null does not.
        unsavedBatches++;
        push.BatchResults.Add(result);
        // Handled like a failed call: the transactions hear nothing of it and stay in the batch.
        // The answer itself is already in BatchResults.
        if (result.ResultType == BatchResultType.Exception)
        {
            LogFailedResponse(log, "BatchResultType.Exception: " + result.Exception);
            return (null, result.Exception ?? "(no exception message)");
        }

        return (result, null);
    }

    private async Task<BatchResult?> CallBatchEndpoint(OperationContext context, TransactionBatch batch, Push push)
    {
        // What was logged here stays here.
        var processLogs = batch.Transactions.ConvertAll(static t => t?.ClientProcessLog);
        // Cleared for the time of the call only, because the batch itself is the argument.
        batch.Transactions.ForEach(static t => t?.ClientProcessLog = null);
        try
        {
            // Pid and Cas are read when Ask runs the call. A mismatch is announced if an earlier
            // batch of this push went out of step, or if the queue comes from an older version.
            var response = await Ask(context, () => EndpointCaller.CallBatchEndpointAsync(Context.PrimaryPid.Value, new BatchEndpointArgs
            {
                Batch = batch,
                SetOfActiveVariantHashes = push.ActiveVariantHashes,
                Cas = LastSyncedCas,
                DeviceId = Context.DeviceId.Value,
                ChecksumMismatchExpected = push.IsDesynced || isOfOlderVersion,
            }));
            return response.BatchResult;
        }
        finally
        {
            // Runs after a failed call too, so that the logs are there for the next attempt and
            // for HandleTransactionResults. They go back by position, so the batch must keep its
            // order and length during the call.
            for (var i = 0; i < processLogs.Count; i++)
            {
                batch.Transactions[i]?.ClientProcessLog = processLogs[i];
            }

            // Counts attempts, including failed ones. SendBatch logs the number before it is
            // raised.
            batch.PushCount++;
        }
    }

    /// <summary>Takes out of the batch what the server accepted, and what it never will.</summary>
    private async Task HandleTransactionResults(OperationContext context, TransactionBatch batch, BatchResult batchResult, Push push)
    {
        var log = context.OperationLog;
        // A copy, because transactions are removed from the batch in the loop, while index i has
        // to stay in line with the server's results.
        var sent = batch.Transactions.ToList();
        for (var i = 0; i < sent.Count; i++)
        {
            log.AppendLineFormat(LogLevel.Info, "Transaction[{0}]: {1}", i, sent[i]);
            if (sent[i] is not { } transaction)
            {
                log.AppendLine(LogLevel.Error, "Transaction Not Processed At All");
                // Removes the first null that is left. The loop comes here once for each null
                // sent, so two nulls are gone after two passes.
                batch.Transactions.Remove(null);
                continue;
            }

            // Without a result list the comparison is false, and with a short one it fails at the
            // end. Of three sent with two results, the third counts as NotProcessed.
            var result = i < batchResult.TransactionResults?.Count
                ? batchResult.TransactionResults[i]
                : new TransactionResult(TransactionResultType.NotProcessed);
            // The local log is of use for finding where client and server parted, so it is written
            // for these two results. Flags on the transaction's own result raise the level to
            // Error.
            if (batchResult.ResultType is BatchResultType.Desync or BatchResultType.ChecksumMismatchDueToCasDifference)
            {
                var level = result.ResultFlags == TransactionResultFlags.None ? LogLevel.Info : LogLevel.Error;
                log.AppendLineFormat(level, "Client-side log:\n[\n{0}]", transaction.ClientProcessLog);
            }

            // Set by key, so that a transaction sent again in the same push ends up with its
            // latest result.
            push.TransactionResults[transaction] = result;
            // The transaction hears its result first, then the hooks, and only then may it leave
            // the batch.
            await transaction.HandleServerResultAsync(context, result);
            foreach (var hook in processorHooks)
            {
                await hook.PostHandleServerResultAsync(context, transaction, result);
            }

            if (IsSettled(context, transaction, result))
            {
                batch.Transactions.Remove(transaction);
            }
        }
    }

    /// <summary>
    /// Tells whether the transaction can leave the queue. Success settles it; otherwise the
    /// transaction itself says whether the error is beyond recovery, and if not it stays for
    /// another push.
    /// </summary>
    private static bool IsSettled(OperationContext context, Transaction transaction, TransactionResult result)
    {
        var log = context.OperationLog;
        if (result.ResultType == TransactionResultType.Success)
        {
            return true;
        }

        // NotProcessed is not logged as a failure, since the server gave no verdict on it. It
        // still goes through the question below.
        if (result.ResultType != TransactionResultType.NotProcessed)
        {
            log.AppendLineFormat(
                transaction.GetLogLevelForResult(context, result), "Transaction Failed Remotely: Result: {0}", transaction.GetLogText(result));
        }

        var discard = transaction.IsUnrecoverableError(result);
        log.AppendLine(LogLevel.Info, discard ? "Discarding." : "Keeping.");
        return discard;
    }

    /// <summary>What an answered batch means for the rest of the push.</summary>
    private (bool SendAgain, PushResult? End) Judge(TransactionBatch batch, BatchResult batchResult, Push push, OperationLog log)
    {
        // Looked at before the batch's own result type, so one such transaction ends the push
        // whatever the batch as a whole reports.
        if (batchResult.TransactionResults.Exists(static r => r.ResultType == TransactionResultType.InvalidTimestampAfterGraceWindow))
        {
            log.AppendLine(LogLevel.Warn, "Push: The rest was played while the clock was ahead. It waits until the server's has come there.");
            return (false, push.End(PushResultType.TransactionWantsToRetryLater));
        }

        switch (batchResult.ResultType)
        {
            // Success lets the push go on. Transactions that were kept stay in their batch, which
            // is not sent again in this push.
            case BatchResultType.Success:
                return (false, null);
            case BatchResultType.TransactionFailure
                or BatchResultType.Desync
                or BatchResultType.HandledCasMismatch
                or BatchResultType.ChecksumMismatchDueToCasDifference:
                push.IsDesynced = true;
                // The push goes on, but later batches are sent with ChecksumMismatchExpected, and
                // the whole ends as Desync.
                return (false, null);
            case BatchResultType.UnknownVariantBlob:
                log.AppendLineFormat(LogLevel.Error, "Batch Failed Remotely: {0}", batchResult.ResultType);
                // With the same hash, sending again would bring the same answer, so the push ends
                // and the caller has to pull first.
                if (batch.VariantHash == VariantHash)
                {
                    log.AppendLine(LogLevel.Warn, "Local VariantHash is the same as the failed batch; need to pull new variants and retry.");
                    return (false, push.End(PushResultType.UnknownVariantBlob));
                }

                log.AppendLineFormat(LogLevel.Warn, "Rewriting batch VariantHash from {0} to {1}", batch.VariantHash, VariantHash);
                // The batch now carries the present hash. If the server doesn't know that one
                // either, the test above ends the push, so this can't go round forever.
                batch.VariantHash = VariantHash;
                return (true, null);
            case BatchResultType.RemoteBlobRequiresClientUpgrade:
                log.AppendLineFormat(LogLevel.Error, "Batch Failed Remotely: {0}", batchResult.ResultType);
                // Works like the variant hash above: an older label is replaced once and the batch
                // sent again, while a refusal under the present label ends the push.
                if (batch.ServerLabel == BatchLabel)
                {
                    log.AppendLine(LogLevel.Error, "This batch is already using the same ServerLabel as the CTP is; force upgrade required");
                    return (false, push.End(PushResultType.RemoteBlobRequiresClientUpgrade, batchResult.Exception));
                }

                log.AppendLineFormat(LogLevel.Warn, "Rewriting batch ServerLabel from {0} to {1}", batch.ServerLabel, BatchLabel);
                batch.ServerLabel = BatchLabel;
                return (true, null);
            // Ends the push, because without knowing the result there is no telling what later
            // batches would build on.
            default:
                log.AppendLineFormat(LogLevel.Error, "Push: the server's result is unknown: {0}", batchResult.ResultType);
                return (false, push.End(PushResultType.Exception, $"Unknown result {batchResult.ResultType}"));
        }
    }

    private void LogFailedResponse(OperationLog log, string text)
    {
        // Affects the log alone. SendBatch reports the failure to its caller either way.
        if (LogFailedResponses)
        {
            log.AppendLine(LogLevel.Error, text);
        }
    }

    /// <summary>What one push gathers.</summary>
    private sealed class Push(HashSet<string> activeVariantHashes)
    {
        public HashSet<string> ActiveVariantHashes { get; } = activeVariantHashes;

        /// <summary>
        /// Holds the answers that came, in order, those that report an exception included. A batch
        /// sent again has one entry for each answer.
        /// </summary>
        public List<BatchResult> BatchResults { get; } = [];

        public Dictionary<Transaction, TransactionResult> TransactionResults { get; } = [];

        /// <summary>The server's state is no longer the one that later batches began with.</summary>
        public bool IsDesynced { get; set; }

        /// <summary>
        /// Also used for early ends, so the caller gets what was gathered up to then. The
        /// collections are handed over as they are, not copied.
        /// </summary>
        public PushResult End(PushResultType type, string? message = null) => new(type, BatchResults, TransactionResults, message);
    }
}
