namespace Spirefold;

/// <summary>What the dialog about content shows. Sizes are in megabytes.</summary>
public sealed class DLCUIModel(DLCUICoordinator coordinator)
{
    public DLCUICoordinator Coordinator => coordinator;

    public DLCDialogState DialogState { get; set; }

    public float DownloadSizeMB { get; set; }

    public float DownloadProgressMB { get; set; }

    public float StorageRequiredMB { get; set; }

    public bool IsOnline { get; set; }

    public bool RestartRequired { get; set; }

    public string ExceptionString { get; set; } = "";
}
