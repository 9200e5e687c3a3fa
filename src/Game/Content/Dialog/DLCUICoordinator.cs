using Quarn.Core.Platform;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Keeps what the player may be told about content, and whether content is being loaded. The game never opens the dialog: all of its content
/// comes with the program.
/// </summary>
public sealed class DLCUICoordinator(DLCSystemCoordinator coordinator) : IDisposable
{
    private const string DownloadingStat = "dlcDownloading";
    private const string StorageStat = "dlcStorageFull";
    private const string RestartStat = "dlcSoftRestart";

    private DLCDialogViewModel? currentViewModel;
    private long storageRequiredBytes;
    private long downloadSizeBytes;

    /// <summary>True while content is fetched or loaded.</summary>
    public Observable<bool> Downloading { get; } = new(false);

    public DLCUIModel Model => field ??= new DLCUIModel(this);

    /// <summary>At least 0.01, so that nothing is said to take no room.</summary>
    public static float ConvertToMB(long bytes) => Math.Max(0.01f, (float)Math.Round(bytes / 1048576.0, 2));

    public static string GetStatStringForStateName(DLCDialogState state) => state switch
    {
        DLCDialogState.OutOfContent => DownloadingStat,
        DLCDialogState.RestartRequired => RestartStat,
        DLCDialogState.OutOfStorage => StorageStat,
        _ => "",
    };

    /// <summary>From now on <see cref="Downloading"/> follows the content.</summary>
    public void RegisterListenerForDownloads()
    {
        coordinator.DownloadingStatus.Changed -= OnStatusChanged;
        coordinator.DownloadingStatus.Changed += OnStatusChanged;
        OnStatusChanged(this, null);
    }

    public void SetState(DLCDialogState state)
    {
        Model.DialogState = state;
        Model.DownloadSizeMB = ConvertToMB(downloadSizeBytes);
        Model.StorageRequiredMB = ConvertToMB(storageRequiredBytes);
        Model.IsOnline = coordinator.Config.IsOnline();
        currentViewModel?.NotifyAllPropertiesChanged();
    }

    public void HandleException(Exception exception, bool restartRequired)
    {
        Model.RestartRequired = restartRequired;
        switch (exception)
        {
            case RestartRequiredException or OfflineException:
                break;
            case OutOfStorageException storage:
                storageRequiredBytes = storage.BytesRequired;
                break;
            default:
                Model.ExceptionString = "";
                coordinator.Config.Logger.Error("Unknown exception occured: {0}", exception);
                KvCrashReportingManager.LogHandledException(exception);
                break;
        }

        currentViewModel?.NotifyAllPropertiesChanged();
    }

    public void OnDownloadProgressUpdated(TransferProgress progress)
    {
        downloadSizeBytes = progress.ExpectedBytes;
        Model.DownloadProgressMB = ConvertToMB(progress.ReceivedBytes);
        Model.DownloadSizeMB = ConvertToMB(downloadSizeBytes);
        currentViewModel?.NotifyAllPropertiesChanged();
    }

    /// <summary>The dialog that is on the screen, until it is closed.</summary>
    public void Attach(DLCDialogViewModel viewModel) => currentViewModel = viewModel;

    public void CloseDialog()
    {
        DialogBase.Close(currentViewModel?.SceneObject);
        currentViewModel = null;
    }

    /// <summary>Notes that the player agreed; the game goes on until its next start.</summary>
    public void RestartGame()
    {
        TrackDialog("accept", RestartStat);
        CloseDialog();
    }

    /// <summary>For who opens the dialog. Only what the player can do something about is counted.</summary>
    public void LogDialogOpenStats(DLCDialogState state)
    {
        if (GetStatStringForStateName(state) is { Length: > 0 } name)
        {
            TrackDialog("view", name);
        }
    }

    public void LaunchHelpPage() => TrackDialog("show_me", StorageStat);

    public void LogOutOfStorageDialogClosed() => TrackDialog("close", StorageStat);

    public void Dispose() => coordinator.DownloadingStatus.Changed -= OnStatusChanged;

    private void OnStatusChanged(object? sender, EventArgs? args)
    {
        var isDownloading = coordinator.DownloadingStatus.Value != DlcCheckpointStatus.None;
        var hasEnded = Downloading.Value && !isDownloading;
        Downloading.Value = isDownloading;
        if (hasEnded && Model.DialogState == DLCDialogState.OutOfContent)
        {
            TrackDialog("complete", $"{DownloadingStat}_{downloadSizeBytes}");
            CloseDialog();
        }
    }

    private void TrackDialog(string action, string state) =>
        coordinator.TrackStat("DLC", "dialog", action, state, $"{DeviceInfo.GetClientId()}", "", 1);
}
