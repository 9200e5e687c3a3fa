namespace Spirefold;

/// <summary>The dialog about content that is missing, too large, or new.</summary>
public sealed class DLCDialogViewModel : ViewModelBase
{
    private const string Prefix = "DLC_Dialog_";

    private DLCUIModel? model;

    public string HeaderLocKey => $"{Prefix}Header_{State}";

    public string ContinueOrRestartButtonLocKey => Prefix + (RestartRequired ? "Generic_Restart" : "Generic_Ok");

    public string EndOfContentLocKey => Prefix + (IsOnline ? "EndOfContent_Online" : "EndOfContent_Offline");

    public string OutOfContentLocKey => Prefix + "OutOfContent_Downloading";

    public string RestartRequiredLocKey => Prefix + "OutOfContent_Restart";

    public DLCDialogState State => model?.DialogState ?? DLCDialogState.Unknown;

    public bool RestartRequired => model?.RestartRequired == true;

    public bool IsOnline => model?.IsOnline == true;

    public float StorageAmountRequiredMB => model?.StorageRequiredMB ?? 0;

    public float DownloadSizeMB => model?.DownloadSizeMB ?? 0;

    public float DownloadProgressMB => model?.DownloadProgressMB ?? 0;

    public float DownloadProgressPercent => DownloadSizeMB > 0 ? DownloadProgressMB / DownloadSizeMB : 0;

    public int PercentInt => (int)MathF.Floor(DownloadProgressPercent * 100);

    public string ExceptionString => model?.ExceptionString ?? "";

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (ValidateArguments(models, out model))
        {
            base.Initialize(parent, models);
            model.Coordinator.Attach(this);
        }
    }

    public void CloseDialog()
    {
        if (State == DLCDialogState.OutOfStorage)
        {
            model?.Coordinator.LogOutOfStorageDialogClosed();
        }

        model?.Coordinator.CloseDialog();
    }

    public void Restart() => model?.Coordinator.RestartGame();

    public void LaunchHelpPage() => model?.Coordinator.LaunchHelpPage();
}
