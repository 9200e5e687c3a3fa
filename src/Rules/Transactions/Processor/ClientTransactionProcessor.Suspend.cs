using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>Suspended, transactions run in memory only: nothing reaches the files or the server. A restart ends that.</summary>
public partial class ClientTransactionProcessor
{
    public async Task<SuspendResult> SuspendAsync()
    {
        Trace(nameof(SuspendAsync));
        using var locked = await mutex.WaitAndGetReleaserAsync();
        var state = isSuspended ? SuspendState.AlreadySuspended : SuspendState.Suspended;
        Log<ClientTransactionProcessor>.Warn("Suspend: {0}", state);
        isSuspended = true;
        return new SuspendResult(state);
    }

    public async Task<ResumeResult> ResumeAsync(ResumeType resumeType)
    {
        Trace(nameof(ResumeAsync));
        using var locked = await mutex.WaitAndGetReleaserAsync();
        if (!isSuspended)
        {
            Log<ClientTransactionProcessor>.Warn("Resume: NotSuspended");
            return new ResumeResult(ResumeResultType.NotSuspended);
        }

        isSuspended = false;
        var log = new OperationLog();
        try
        {
            return new ResumeResult(resumeType switch
            {
                ResumeType.SaveChanges => await SaveChanges(log),
                ResumeType.RevertChanges => RevertChanges(log),
                _ => throw new NotImplementedException($"Missing case: {resumeType}"),
            });
        }
        finally
        {
            MakeLogCall(log);
        }
    }

    /// <summary>What still runs reaches neither the files nor the server: the next game may have them by now. Commits that still come are canceled.</summary>
    public void End() => isSuspended = HasEnded = true;

    public async Task<SuspendState> GetSuspendStateAsync()
    {
        Trace(nameof(GetSuspendStateAsync));
        using var locked = await mutex.WaitAndGetReleaserAsync();
        return CurrentSuspendState;
    }

    /// <summary>An operation that is going on or waiting may be about to change it.</summary>
    public SuspendState GetSuspendStateWithoutWaiting()
    {
        Trace(nameof(GetSuspendStateWithoutWaiting));
        return CurrentSuspendState;
    }

    /// <summary>Talks to another server version from now on. The work runs under the lock, and must not wait for this processor.</summary>
    public async Task SwitchServerLabelAsync(string? serverLabel, Func<Task>? additionalWorkToPerform = null)
    {
        Trace(nameof(SwitchServerLabelAsync));
        using var locked = await mutex.WaitAndGetReleaserAsync();
        Log<ClientTransactionProcessor>.Info("SwitchServerLabelAsync({0})", serverLabel);
        InitLabel = BatchLabel = serverLabel;
        await (additionalWorkToPerform?.Invoke() ?? Task.CompletedTask);
    }

    /// <summary>The variants in force, and those that queued transactions were run under.</summary>
    public async Task<HashSet<string>> GetActiveVariantHashesAsync()
    {
        Trace(nameof(GetActiveVariantHashesAsync));
        using var locked = await mutex.WaitAndGetReleaserAsync();
        return GetActiveVariantHashesInternal();
    }

    private SuspendState CurrentSuspendState => isSuspended ? SuspendState.Suspended : SuspendState.NotSuspended;

    private HashSet<string> GetActiveVariantHashesInternal() =>
        [VariantHash, .. Batcher.BatchList.Batches.Select(static b => b.VariantHash).OfType<string>()];

    private async Task<ResumeResultType> SaveChanges(OperationLog log)
    {
        log.AppendLine(LogLevel.Warn, "Resume: Saved");
        Batcher.Save();
        files.Blob.TakeSnapshot();
        await StageAndCommit(log);
        return ResumeResultType.Saved;
    }

    private ResumeResultType RevertChanges(OperationLog log)
    {
        log.AppendLine(LogLevel.Warn, "Resume: Reverted");
        Batcher.Load();
        files.Blob.TryLoad();
        InitializeLastProcessedChecksum();
        return ResumeResultType.Reverted;
    }
}
