using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>Brings the saved game back at start-up: out of its file or, when that is damaged, out of the server's copy.</summary>
public partial class ClientTransactionProcessor
{
    /// <summary>Comes before every other operation.</summary>
    /// <param name="corruptBlobRetryHandler">Asks the player whether to try again, while neither the file nor the server helps.</param>
    public Task<StartupBlobLoadResult> StartupBlobLoadAsync(MakeRetryChoiceHandler? corruptBlobRetryHandler) =>
        RunOperation(OperationType.StartupBlobLoad, nameof(StartupBlobLoadAsync), async context =>
        {
            var loaded = files.Blob.TryLoad();
            var recovery = await RecoverBlobIfCorruptAsync(context);
            while (recovery.ResultType == BlobRecoveryResultType.Failed && await WantsRetry(recovery, corruptBlobRetryHandler))
            {
                recovery = await RecoverBlobIfCorruptAsync(context);
            }

            if (recovery.ResultType == BlobRecoveryResultType.Failed)
            {
                StartNew();
            }

            InitializeLastProcessedChecksum();
            isOfOlderVersion = Batcher.GetLastTransaction() is { } last && last.ChecksumAtEnd != LastProcessedChecksum;
            var result = new StartupBlobLoadResult(loaded || recovery.ResultType == BlobRecoveryResultType.RecoveredFromRemoteData, recovery);
            await InvokeOperationCompleteHandler(new OperationCompleteInfo(context, result));
            return result;
        });

    protected virtual async Task<BlobRecoveryResult> RecoverBlobIfCorruptAsync(OperationContext context)
    {
        if (PrimaryPlayerBlob.LoadState.Value != BlobLoadState.Corrupted)
        {
            return new BlobRecoveryResult(BlobRecoveryResultType.NotCorrupt, null);
        }

        context.OperationLog.AppendLine(LogLevel.Error, "Local blob corrupt!  Need to sync with the server to recover.");
        var syncResult = await SynchronizeAsyncInternal(context, new SyncOptions { AlwaysPull = true, PullOptions = TakeEverything });
        if (syncResult.Iterations[^1].Pull?.ResultType is not (PullResultType.AlreadyInSync or PullResultType.FastForward))
        {
            return new BlobRecoveryResult(BlobRecoveryResultType.Failed, syncResult);
        }

        PrimaryPlayerBlob.LoadState.Value = BlobLoadState.LoadedExisting;
        return new BlobRecoveryResult(BlobRecoveryResultType.RecoveredFromRemoteData, syncResult);
    }

    /// <summary>Nobody is asked when the server has nothing to recover from.</summary>
    private static async Task<bool> WantsRetry(BlobRecoveryResult recovery, MakeRetryChoiceHandler? askPlayer) =>
        recovery.SyncResult?.GetLastPullOrNull()?.ResultType != PullResultType.NoRemoteBlob
        && askPlayer is not null
        && await askPlayer() == RetryChoice.Retry;

    private void StartNew()
    {
        // Without a patcher, reading may have stopped half-way.
        PrimaryPlayerBlob.Deserialize(null, throwIfBadJson: true);
        PrimaryPlayerBlob.LoadState.Value = BlobLoadState.CreatedNew;
    }
}
