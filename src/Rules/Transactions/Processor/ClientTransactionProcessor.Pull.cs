/*
 * Asks the init endpoint for the player's state and decides how much of the answer replaces what
 * is held here. PullAsyncInternal refuses while suspended or while unpushed transactions could be
 * lost, calls the endpoint, then takes the batch label, the variants and the blob, in that order.
 * TakeRemoteBlob reads the remote game into a separate blob and ends in KeepLocalBlob, FastForward
 * or a refusal. FastForward moves the blob, both checksums, the Cas and the owner together, since
 * commits and pushes rely on them agreeing.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;

namespace TransactionSystem;

/// <summary>Takes over the player's state as the game server holds it.</summary>
public partial class ClientTransactionProcessor
{
    public Task<PullResult> PullAsync(PullOptions pullOptions = default) => RunOperation(OperationType.Pull, nameof(PullAsync), async context =>
    {
        context.OperationLog.AppendLine(LogLevel.Info, "Starting Pull Operation");
        return await SaveAndTell(context, await PullAsyncInternal(context, pullOptions));
    });

    /// <summary>For operations that hold the lock, and save the files later.</summary>
    protected virtual async Task<PullResult> PullAsyncInternal(OperationContext context, PullOptions pullOptions)
    {
        var log = context.OperationLog;
        if (isSuspended)
        {
            log.AppendLine(LogLevel.Info, "Pull: Suspended");
            return new PullResult(PullResultType.Suspended);
        }

        // False only if the check is skipped and the mode is Never. Skipping the check while the
        // blob may still be replaced does not get past the next condition.
        var mayLoseBatches = !pullOptions.SkipUnpushedBatchesCheck || pullOptions.TakeRemoteBlobMode != TakeRemoteBlobMode.Never;
        // A queue of another player does not hold the pull back: PushAsyncInternal would not send
        // it, and FastForward discards it.
        if (mayLoseBatches && !IsOfAnotherPlayer && Batcher.GetFirstTransaction() is not null)
        {
            log.AppendLine(LogLevel.Info, "Pull: Local batches must be pushed first.");
            return new PullResult(PullResultType.MustPushFirst);
        }

        var (answer, refusal) = await CallInitEndpoint(context, call => Ask(context, call));
        // Only a good answer without a blob leads here, not a refusal. The second call does not go
        // through Ask, and its outcome replaces that of the first.
        if (answer is { Blob: null } && GetSettledGame() is { } settled)
        {
            // The player's only copy. A server that can takes it over, and what is committed meanwhile would be missing there.
            OfferedGame = settled;
            (answer, refusal) = await CallInitEndpoint(context, static call => call());
            // Reached even if the endpoint call fails, because CallInitEndpoint turns its
            // exceptions into a refusal. Otherwise the offer would still stand at the next call.
            OfferedGame = null;
        }

        // CallInitEndpoint fills exactly one of the two, so without an answer there is a refusal.
        if (answer is null)
        {
            return refusal!;
        }

        // The state may have changed during the calls. From here to the end nothing is awaited, so
        // one check is enough before the answer is applied.
        if (isSuspended)
        {
            log.AppendLine(LogLevel.Info, "Pull: Suspended meanwhile");
            return new PullResult(PullResultType.Suspended, answer);
        }

        // Label and variants are taken before the blob is judged, and stay taken if the blob is
        // then refused.
        TakeBatchLabel(answer, pullOptions.TakeBatchLabelMode, log);
        if (answer.VariantHash is null)
        {
            log.AppendLine(LogLevel.Error, "Pull: InitEndpoint returned VariantHash of null!");
            return new PullResult(PullResultType.Exception, answer, "VariantHash is null");
        }

        TakeVariants(answer, answer.VariantHash, pullOptions.TakeVariantsMode, log);
        return TakeRemoteBlob(answer, pullOptions.TakeRemoteBlobMode, log);
    }

    /// <summary>A server that has been idle may miss the first call.</summary>
    protected virtual async Task<T> ColdStartRetryLoop<T>(Func<Task<T>> func)
    {
        try
        {
            // The await has to be inside the try, or a failure of the running task would pass this
            // catch by.
            return await func();
        }
        catch (Exception exception)
        {
            Log<ClientTransactionProcessor>.Info("Trying again after: {0}", exception.Message);
            // Outside the try: a second failure goes to the caller, so there are two attempts at
            // most.
            return await func();
        }
    }

    /// <summary>
    /// Answers with a result or a refusal, never both. The caller's ask decides how the call is
    /// made, and the retry lies inside it, so both attempts count as one call to ask.
    /// </summary>
    private async Task<(InitResult? Answer, PullResult? Refusal)> CallInitEndpoint(
        OperationContext context, Func<Func<Task<InitEndpointResponse>>, Task<InitEndpointResponse>> ask)
    {
        var log = context.OperationLog;
        InitEndpointResponse response;
        try
        {
            response = await ask(() => ColdStartRetryLoop(
                () => EndpointCaller.CallInitEndpointAsync(Context.PrimaryPid.Value, Context.DeviceId.Value, InitLabel)));
        }
        catch (Exception exception)
        {
            log.AppendLineFormat(LogLevel.Error, "Pull: exception: {0}", exception.Message);
            return (null, new PullResult(PullResultType.Exception, null, exception.Message));
        }

        // Anything but 200 is a refusal, even if a result came along. That result is passed on for
        // the caller to look at, but not applied.
        if (response.StatusCode != 200)
        {
            log.AppendLine(LogLevel.Error, $"Pull: InitEndpoint Invalid StatusCode={response.StatusCode}");
            return (null, new PullResult(PullResultType.Exception, response.InitResult, $"Invalid StatusCode={response.StatusCode}"));
        }

        if (response.InitResult is null)
        {
            log.AppendLine(LogLevel.Error, "Pull: null response");
            return (null, new PullResult(PullResultType.Exception, null, "null response"));
        }

        return (response.InitResult, null);
    }

    private void TakeBatchLabel(InitResult answer, TakeBatchLabelMode mode, OperationLog log)
    {
        var label = answer.Version;
        // A missing label, one with a '$' in it, such as "a$b", and the present one change
        // nothing, whatever the mode.
        if (string.IsNullOrEmpty(label) || label.Contains('$') || label == BatchLabel)
        {
            return;
        }

        if (mode == TakeBatchLabelMode.Never)
        {
            log.AppendLineFormat(LogLevel.Info, "Pull: Ignoring BatchLabel {0}", label);
            return;
        }

        log.AppendLineFormat(LogLevel.Info, "Pull: Init response changed BatchLabel to {0}", label);
        // New batches are made with this label. Those already queued keep their own until Judge
        // rewrites them.
        BatchLabel = label;
    }

    private void TakeVariants(InitResult answer, string hash, TakeVariantsMode mode, OperationLog log)
    {
        if (hash == VariantHash)
        {
            return;
        }

        if (mode == TakeVariantsMode.Never)
        {
            log.AppendLineFormat(LogLevel.Warn, "Pull: Ignoring VariantHash {0}.", hash);
            return;
        }

        log.AppendLineFormat(LogLevel.Warn, "Pull: VariantHash changing from {0} to {1}!", VariantHash, hash);
        // Hash and variants come from the same answer and change together, so that the hash names
        // the variants in use.
        VariantHash = hash;
        Variants.Value = answer.Variants;
        files.Variants.TakeSnapshot(answer.Variants);
    }

    private PullResult TakeRemoteBlob(InitResult answer, TakeRemoteBlobMode mode, OperationLog log)
    {
        // AlreadyInSync here means that the local blob stays; nothing has been compared.
        if (mode == TakeRemoteBlobMode.Never)
        {
            log.AppendLine(LogLevel.Info, "Pull: Keeping LocalBlob (TakeRemoteBlobMode.Never)");
            return new PullResult(PullResultType.AlreadyInSync, answer);
        }

        if (answer.Blob is null)
        {
            log.AppendLine(LogLevel.Info, "Pull: NoRemoteBlob, StatusCode: 200");
            return new PullResult(PullResultType.NoRemoteBlob, answer);
        }

        if (LogBlobContents)
        {
            log.AppendLineFormat(LogLevel.Info, "Pull: RemoteBlob = {0}", answer.Blob);
        }

        log.AppendLineFormat(LogLevel.Info, "Pull: Cas = {0}", answer.Cas);
        // Read into a blob of its own, so that an unreadable or too new game leaves
        // PrimaryPlayerBlob untouched.
        using var remote = new PlayerBlob(Context.ProtoDB, Context.Patcher);
        try
        {
            remote.Deserialize(answer.Blob, throwIfBadJson: true);
        }
        catch (Exception exception)
        {
            log.AppendLineFormat(LogLevel.Error, "Pull: the server's saved game can't be read: {0}", exception);
            return new PullResult(PullResultType.Exception, answer, exception.Message);
        }

        // A game of a later version than this client knows is refused before its checksum is used.
        // The message carries the version number.
        if (remote.Version > PlayerBlob.kLatestSupportedVersion)
        {
            log.AppendLineFormat(LogLevel.Error, "Pull: RemoteBlobRequiresClientUpgrade: {0}", remote.Version);
            return new PullResult(PullResultType.RemoteBlobRequiresClientUpgrade, answer, FormattableString.Invariant($"{remote.Version}"));
        }

        var checksum = remote.ComputeChecksum();
        log.AppendLineFormat(LogLevel.Info, "Pull: Checksum = {0}", checksum);
        // Compared with the last synced state, not with the blob as it is now: the question is
        // whether the server has moved since. With 30 synced and 30 received, the local blob
        // stays; with 31 it goes on. Mode Always skips this, and for another player equal numbers
        // don't count.
        if (mode != TakeRemoteBlobMode.Always && LastSyncedChecksum == checksum && !IsOfAnotherPlayer)
        {
            return KeepLocalBlob(answer, log);
        }

        // The queue was looked at before the call, but a commit may have come in since. Copying
        // the remote blob now would wipe out its changes, so this holds in mode Always too.
        if (Batcher.GetFirstTransaction() is not null && !IsOfAnotherPlayer)
        {
            log.AppendLine(LogLevel.Info, "Pull: Something was committed meanwhile.");
            return new PullResult(PullResultType.MustPushFirst, answer);
        }

        return FastForward(answer, remote, checksum, log);
    }

    private PullResult KeepLocalBlob(InitResult answer, OperationLog log)
    {
        log.AppendLine(
            LogLevel.Info,
            LogBlobContents ? "Pull: Keeping LocalBlob: " + PrimaryPlayerBlob.SerializeAsLatestSupportedVersion() : "Pull: Keeping LocalBlob");
        log.AppendLineFormat(LogLevel.Info, "Actual LocalBlob Checksum: {0}", PrimaryPlayerBlob.ComputeChecksum());
        log.AppendLine(LogLevel.Info, "Pull: AlreadyInSync");
        NoteOwner(Context.PrimaryPid.Value);
        return new PullResult(PullResultType.AlreadyInSync, answer);
    }

    private PullResult FastForward(InitResult answer, PlayerBlob remote, int checksum, OperationLog log)
    {
        // A corrupted blob is not asked for its checksum. If the contents are equal, nothing is
        // lost and nothing needs keeping. This has to come before the copy and the snapshot below.
        if (PrimaryPlayerBlob.LoadState.Value != BlobLoadState.Corrupted && PrimaryPlayerBlob.ComputeChecksum() != checksum)
        {
            files.Blob.KeepWhenReplaced("The server's saved game takes its place.");
        }

        if (IsOfAnotherPlayer)
        {
            // It was played in the other game.
            Batcher.DiscardAll();
        }

        PrimaryPlayerBlob.CopyFrom(remote);
        LastSyncedChecksum = checksum;
        // Taken from the blob after the copy. With the old value, the next commit would be refused
        // as BlobModifiedOutsideOfTransactionSystem.
        LastProcessedChecksum = PrimaryPlayerBlob.ComputeChecksum();
        LastSyncedCas = answer.Cas;
        files.LastSyncedChecksum.TakeSnapshot(LastSyncedChecksum);
        files.LastSyncedCas.TakeSnapshot(LastSyncedCas);
        files.Blob.TakeSnapshot();
        // Comes after the test of IsOfAnotherPlayer above, which has to see the old owner.
        NoteOwner(Context.PrimaryPid.Value);
        var result = new PullResult(PullResultType.FastForward, answer);
        log.AppendLineFormat(LogLevel.Info, "Pull: {0}", result);
        return result;
    }

    private void NoteOwner(Pid player)
    {
        if (Owner != player)
        {
            Owner = player;
            // The default Pid is stored as null, so that no owner and an unset one look the same
            // in the file.
            files.Owner.TakeSnapshot(player == default ? null : player.ToString());
        }
    }
}
