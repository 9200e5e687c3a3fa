using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// The saved game: loaded at the start, held in step with the game server, and finished at the end.
public sealed partial class ModelRoot
{
    private static readonly TimeSpan SyncPeriod = TimeSpan.FromSeconds(60);
    private static readonly TimeSpan DefaultPullPeriod = TimeSpan.FromMinutes(20);

    /// <summary>Loads the saved game or begins a new one, and brings the city to the board.</summary>
    public async Task PerformStartupBlobCheckAsync(LoadingScreenController? loadingScreen)
    {
        var load = await Step("BlobCheck", TransactionProcessor.StartupBlobLoadAsync(AskPlayer));
        if (!load.LoadedLocalBlob)
        {
            await Step("NewPlayer", NewPlayerHelper.NewPlayer(TransactionProcessor));
            IsFirstLoad = true;
        }
        else if (TransactionProcessor.IsOfAnotherPlayer)
        {
            // The account has changed: its city is the first to be seen.
            await Step("OtherPlayersCity", SynchronizeFirst());
        }

        await GameComponent.Instance.Breathe();
        await Step("SessionStart", TransactionProcessor.CommitAsync(new SessionStart(TimeContext.UtcNow)));
        await GameComponent.Instance.Breathe();
        LoadReport.RecordStart("GameboardStart");
        GameboardModel.Start();
        LoadReport.RecordEnd("GameboardStart");
        await GameComponent.Instance.Breathe();
        OuterToDoList.Enable();
        InnerToDoList.Enable();
        LoadReport.RecordStart("TOS");
        TermsOfServiceDialogController.CheckAndPotentiallyShow();
        LoadReport.RecordEnd("TOS");
        FTUESystem.Running = true;
        await GameComponent.Instance.Breathe();
        LoadReport.RecordStart("Stats");
        await SessionStartStats.LogSessionStartStats();
        LoadReport.RecordEnd("Stats");

        async Task<RetryChoice> AskPlayer() =>
            loadingScreen != null && await loadingScreen.ShowCorruptProgressMessageAsync() == ButtonType.TryAgain ? RetryChoice.Retry : RetryChoice.Ignore;
    }

    /// <summary>Brings device and game server into line as soon as the player is signed in, and again and again from then on.</summary>
    public async Task KeepInSync()
    {
        if (!clientPackages.LoggedIn.Value)
        {
            clientPackages.LoggedIn.Changed += OnLoggedIn;
            return;
        }

        var pullPeriod = await Step("TransactionProcessorSynchronizeAsync", SynchronizeFirst());
        if (!isDisposed)
        {
            RealtimeScheduler.Schedule(new ScheduledAction(RealtimeScheduler.Elapsed, SyncPeriod, () => _ = ScheduledSync()));
            SchedulePull(pullPeriod);
        }
    }

    /// <summary>Banks what was earned, and waits until the processor has saved all that was played. A lesson ends with it, and comes again.</summary>
    public async Task FinishWork()
    {
        EngineTimeContext.Instance.Remember();
        var isInLesson = TransactionProcessor.GetSuspendStateWithoutWaiting() != SuspendState.NotSuspended;
        FTUESystem.Running = false;
        CitySim.CollectAccumulatedGold();
        await TransactionProcessor.GetSuspendStateAsync();
        if (isInLesson || (ServiceAddress.IsConfigured && clientPackages.LoggedIn.Value))
        {
            // A lesson sends what it has saved. And the player may go on at another computer.
            await TransactionProcessor.SynchronizeAsync();
        }
    }

    private void OnLoggedIn(object? sender, EventArgs? args)
    {
        if (clientPackages.LoggedIn.Value)
        {
            clientPackages.LoggedIn.Changed -= OnLoggedIn;
            _ = KeepInSync();
        }
    }

    private async Task<TimeSpan> SynchronizeFirst()
    {
        try
        {
            var sync = await TransactionProcessor.SynchronizeAsync(new SyncOptions { AlwaysPull = true });
            var pull = sync.GetLastPullOrNull();
            if (sync.GetLastPush().ResultType == PushResultType.NoLocalChanges && pull?.ResultType == PullResultType.NoRemoteBlob)
            {
                await NewPlayerHelper.NewPlayer(TransactionProcessor);
            }

            Judge(sync);
            return GetPullPeriod(sync);
        }
        catch (Exception exception)
        {
            Log<ModelRoot>.Error(exception, "The first synchronization failed. The next one comes in a minute.");
            return DefaultPullPeriod;
        }
    }

    private async Task ScheduledSync()
    {
        EngineTimeContext.Instance.Remember();
        try
        {
            Judge(await TransactionProcessor.SynchronizeAsync());
        }
        catch (Exception exception)
        {
            Log<ModelRoot>.Info(exception, "A synchronization failed. The next one comes in a minute.");
        }
    }

    private async Task ScheduledSyncWithPull()
    {
        var period = DefaultPullPeriod;
        try
        {
            period = GetPullPeriod(await TransactionProcessor.SynchronizeAsync(new SyncOptions { AlwaysPull = true }));
        }
        catch (Exception exception)
        {
            Log<ModelRoot>.Info(exception, "A synchronization with the server's copy failed.");
        }

        if (!isDisposed)
        {
            SchedulePull(period);
        }
    }

    private void SchedulePull(TimeSpan period) =>
        RealtimeScheduler.Schedule(new ScheduledAction(RealtimeScheduler.Elapsed + period, () => _ = ScheduledSyncWithPull()));

    private static TimeSpan GetPullPeriod(SyncResult sync) =>
        sync.GetLastPullOrNull()?.InitResult?.TTL is > 0 and var seconds ? TimeSpan.FromSeconds(seconds) : DefaultPullPeriod;

    /// <summary>Tells the player what both sides could not settle between them.</summary>
    private static void Judge(SyncResult sync)
    {
        if (sync.Iterations.Any(static i => i.Push.ResultType == PushResultType.RemoteBlobRequiresClientUpgrade
            || i.Pull?.ResultType == PullResultType.RemoteBlobRequiresClientUpgrade))
        {
            ForceUpgrade.Show();
        }
        else if (ProgressLossInfo.FromTransactionResults(sync.GetTransactionResults()).Severity == ProgressLossSeverity.Major)
        {
            ServerRollback.Show();
        }
    }

    private static void TransactionProcessor_SaveFailed(object? sender, SaveFailedEventArgs args) => MainThread.Post(LocalSaveFailure.Show);

    private async Task<T> Step<T>(string name, Task<T> work)
    {
        LoadReport.RecordStart(name);
        var result = await work;
        LoadReport.RecordEnd(name);
        return result;
    }
}
