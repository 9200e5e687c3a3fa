/*
 * Loads the game's content in two steps and reports the progress to the loading screen.
 * Tier0DLCStartup makes the coordinator, gives it its systems and file loaders, and runs the first
 * step. Tier1DLCStartup runs the second on that same coordinator, so it has to come later. Both go
 * through Load, which turns the coordinator's coroutine into a task and listens to its progress
 * events only while that runs.
 */
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class ClientPackages
{
    /// <summary>Null until the content has begun to load.</summary>
    public DLCSystemCoordinator? DLCSystemCoordinator { get; private set; }

    /// <summary>Loads what the game needs before it knows its player: game data, models and texts.</summary>
    public Task Tier0DLCStartup(GameComponent boot, LoadingScreenController? loadingScreen)
    {
        // A repeated start gets a fresh coordinator, and the old one is disposed before its
        // reference is lost. At the first start there is none, and nothing happens here.
        DLCSystemCoordinator?.Dispose();
        // The lambdas look up language, settings and network at each call, not now. They test
        // isDisposed ahead of Net, because Net comes out of Qdk, which Dispose has disposed by
        // then.
        var coordinator = DLCSystemCoordinator = new DLCSystemCoordinator(new BrindleMatchDlcConfig(GetContentLocation(boot.BuildInfo), boot)
        {
            BuildInfo = boot.BuildInfo,
            TrackStat = StatManager.TrackCount,
            GetLocaleCode = () => Localization.LocaleSelector.CurrentLocale.Code,
            IsOnline = () => !isDisposed && Net.NetStatus.IsOnline,
            ShouldBackgroundDownload = () => boot.ProtoDB.GetSetting(Settings.BackgroundDlc) && !isDisposed && Net.NetStatus.IsOnline,
            GetNewManifestCheckInterval = () => boot.ProtoDB.GetSetting(Settings.DLCCheckForNewManifestInterval),
            StartupComplete = boot.DLCStartupComplete,
            StartupBlocked = boot.DLCStartupBlocked,
        });
        coordinator.RegisterDLCSystem(new GlobalDataDLCSystem());
        coordinator.RegisterDLCSystem(new SceneProgressionDLCSystem());
        coordinator.RegisterDLCSystem(new LanguageDLCSystem());
        coordinator.RegisterFileLoader(new AssetBundleLoader(".bundle"));
        // The model root is looked up at each call, as there may be none yet; the loader then gets
        // null for the processor.
        coordinator.RegisterFileLoader(new ProtoDBLoader(".protodb", boot.BaseProtoDB, () => boot.ModelRoot.Value?.TransactionProcessor));
        coordinator.RegisterFileLoader(new LocalizationLoader(".bytes", ReloadLocaleStrings));
        return Load(
            coordinator.DoTier0Startup(isChecking => loadingScreen?.ShowTechnicalDifficultiesMessage(isChecking, StartupTexts.CheckingForCriticalUpdates)),
            boot,
            loadingScreen,
            StartupTexts.FetchingContentProgressTier0);
    }

    /// <summary>Loads what this player's game needs beside.</summary>
    public async Task Tier1DLCStartup(GameComponent boot, LoadingScreenController? loadingScreen)
    {
        // Throws when Tier0DLCStartup has not run, as there is no coordinator. A failed load
        // throws here too, so the listener below is registered only after a success.
        await Load(DLCSystemCoordinator!.DoTier1Startup(), boot, loadingScreen, StartupTexts.FetchingContentProgressTier1);
        DLCSystemCoordinator.UICoordinator.RegisterListenerForDownloads();
    }

    /// <summary>Empty when all content comes with the program.</summary>
    private static string GetContentLocation(BuildInfo? build)
    {
        // An active override wins over the build's address, even with an empty value, which then
        // means no remote content. Version and target are appended to either: "host", "1.2" and
        // "desktop" give "host/1.2/desktop".
        var address = PellionOverrideHelper.IsDLCPathOverrideActive() ? PellionOverrideHelper.GetDLCPathOverrideValue() : build?.DlcS3BaseURL ?? "";
        return address.Length == 0 ? "" : $"{address}/{build?.DlcAppVersion}/{build?.DlcBuildTarget}";
    }

    /// <summary>
    /// The division is done in floats and keeps the fraction: 1572864 bytes are 1.5.
    /// </summary>
    private static float ConvertBytesToMegabytes(long bytes) => bytes / 1048576f;

    private async Task Load(System.Collections.IEnumerator steps, Component routineHost, LoadingScreenController? loadingScreen, TextName fetching)
    {
        var end = new TaskCompletionSource();
        // Held in a local, so that the handlers are taken off the coordinator they were put on,
        // even if a new start has replaced the property meanwhile.
        var coordinator = DLCSystemCoordinator!;
        coordinator.DownloadProgressUpdated += ShowDownload;
        coordinator.LoadingProgressUpdated += ShowLoading;
        try
        {
            // The callback ends the task. A failure must bring its exception, which the await
            // below then throws to the caller.
            CoroutineExtension.StartCoroutine(routineHost, steps, (isSuccess, exception) => _ = isSuccess ? end.TrySetResult() : end.TrySetException(exception!));
            await end.Task;
        }
        finally
        {
            // Runs after a failure as well. Handlers left behind would go on writing to this
            // loading screen at later loads.
            coordinator.DownloadProgressUpdated -= ShowDownload;
            coordinator.LoadingProgressUpdated -= ShowLoading;
        }

        void ShowDownload(TransferProgress progress)
        {
            // With nothing expected, the share below would be a division by zero.
            if (loadingScreen != null && progress.ExpectedBytes > 0)
            {
                var (current, total) = (ConvertBytesToMegabytes(progress.ReceivedBytes), ConvertBytesToMegabytes(progress.ExpectedBytes));
                // The names of the two locals are handed over as the names of the text's
                // arguments, so renaming them changes what the text receives. 5242880 of 20971520
                // bytes give "5.0", "20.0" and a share of 0.25.
                loadingScreen.UpdateProgress(fetching, current / total, nameof(current), $"{current:F1}", nameof(total), $"{total:F1}");
            }
        }

        void ShowLoading(LoadingProgress progress)
        {
            if (loadingScreen != null && progress.TotalLoadSteps > 0)
            {
                // Without the cast this would be a division of integers: 3 of 4 steps would show 0
                // and not 0.75.
                loadingScreen.UpdateProgress(StartupTexts.LoadingContent, (float)progress.LoadStepsCompleted / progress.TotalLoadSteps);
            }
        }
    }
}
