using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>Pushes and pulls until both sides agree, within bounds.</summary>
public partial class ClientTransactionProcessor
{
    /// <summary>Who plays while a slow server answers always has something new.</summary>
    private const int MaxIterations = 10;

    private static readonly PullOptions TakeEverything = new() { TakeRemoteBlobMode = TakeRemoteBlobMode.Always };

    private static readonly PullOptions TakeOnlyLabelAndVariants =
        new() { SkipUnpushedBatchesCheck = true, TakeRemoteBlobMode = TakeRemoteBlobMode.Never };

    public Task<SyncResult> SynchronizeAsync(SyncOptions syncOptions = default) =>
        RunOperation(OperationType.Synchronize, nameof(SynchronizeAsync), async context =>
        {
            context.OperationLog.AppendLine(LogLevel.Info, "Starting Sync Operation");
            return await SaveAndTell(context, await SynchronizeAsyncInternal(context, syncOptions));
        });

    /// <summary>
    /// For a change of account: pushes everything, then runs the task, then takes the saved game of whoever the player is now. When the
    /// push fails, nothing else happens. The task must not wait for this processor.
    /// </summary>
    public Task<HardSyncResult> HardSynchronizeAsync(Func<Task> taskFunction)
    {
        ArgumentNullException.ThrowIfNull(taskFunction);
        return RunOperation(OperationType.HardSynchronize, nameof(HardSynchronizeAsync), context => HardSynchronize(context, taskFunction));
    }

    /// <summary>A round in which the server accepted something is free, up to a point; of the others there are two.</summary>
    protected virtual async Task<SyncResult> SynchronizeAsyncInternal(OperationContext context, SyncOptions syncOptions)
    {
        var log = context.OperationLog;
        var iterations = new List<SyncIterationResult>();
        var automaticRetriesLeft = 1;
        while (automaticRetriesLeft >= 0 && iterations.Count < MaxIterations)
        {
            log.AppendLineFormat(LogLevel.Info, "--- Iteration {0} ---", iterations.Count);
            var iteration = await SynchronizeIteration(context, syncOptions);
            iterations.Add(iteration);
            if (iteration.Push.ResultType == PushResultType.UnknownVariantBlob && iteration.Pull?.ResultType == PullResultType.AlreadyInSync)
            {
                log.AppendLine(LogLevel.Info, "Pulled variants and retrying push to fix UnknownVariantBlob");
                automaticRetriesLeft--;
            }
            else if (iteration.Pull?.ResultType is not (PullResultType.NoRemoteBlob or PullResultType.Suspended or PullResultType.MustPushFirst))
            {
                break;
            }
            else if (iteration.Push.TransactionResults?.Values.Any(static r => r.ResultType == TransactionResultType.Success) == true)
            {
                log.AppendLine(LogLevel.Info, "At least one transaction succeeded on the server; continuing.");
            }
            else
            {
                automaticRetriesLeft--;
            }
        }

        return new SyncResult(iterations);
    }

    protected virtual async Task<SyncIterationResult> SynchronizeIteration(OperationContext context, SyncOptions syncOptions)
    {
        var push = await PushAsyncInternal(context);

        // A server that has lost the game accepts everything, and keeps nothing of it. The pull offers it the device's.
        var isLostThere = LastSyncedCas is not null && push.BatchResults?.Any(static r => r is { ResultType: BatchResultType.Success, Cas: null }) == true;
        var pull = syncOptions.AlwaysPull || IsOfAnotherPlayer || isLostThere ? await PullAsyncInternal(context, syncOptions.PullOptions) : null;
        return push.ResultType switch
        {
            PushResultType.Desync when pull is null =>
                new(push, await PullAsyncInternal(context, syncOptions.PullOptions with { TakeRemoteBlobMode = TakeRemoteBlobMode.Always })),
            PushResultType.UnknownVariantBlob => new(push, await PullAsyncInternal(context, TakeOnlyLabelAndVariants)),
            _ => new(push, pull),
        };
    }

    /// <summary>Gives up everything that the server doesn't know, and takes its saved game.</summary>
    protected virtual Task<PullResult> DiscardLocalChanges(OperationContext context)
    {
        context.OperationLog.AppendLine(LogLevel.Error, nameof(DiscardLocalChanges));
        Batcher.DiscardAll();
        return PullAsyncInternal(context, TakeEverything);
    }

    private async Task<HardSyncResult> HardSynchronize(OperationContext context, Func<Task> taskFunction)
    {
        var log = context.OperationLog;
        log.AppendLine(LogLevel.Info, nameof(HardSynchronizeAsync));
        var syncResult = await SynchronizeAsyncInternal(context, default);
        if (syncResult.GetLastPush().ResultType is not (PushResultType.NoLocalChanges or PushResultType.PushedAllChanges))
        {
            log.AppendLine(LogLevel.Error, "Push Failed");
            await StageAndCommit(log);
            return new HardSyncResult(HardSyncResultType.PushFailed, syncResult);
        }

        // A stop in the middle of the change must not leave anything of the old account in the queue.
        await StageAndCommit(log);
        await taskFunction();
        Batcher.DiscardAll();
        var pullResult = await PullAsyncInternal(context, TakeEverything);
        return await SaveAndTell(context, pullResult.ResultType switch
        {
            PullResultType.NoRemoteBlob => new HardSyncResult(HardSyncResultType.NoRemoteBlob, syncResult, pullResult),
            PullResultType.FastForward => new HardSyncResult(HardSyncResultType.Success, syncResult, pullResult),
            var other => new HardSyncResult(HardSyncResultType.PullFailed, syncResult, pullResult, other.ToString()),
        });
    }
}
