namespace Spirefold;

public sealed class ButtonClickedEventArgs(ButtonType buttonType) : EventArgs
{
    public ButtonType ButtonType { get; } = buttonType;
}

/// <summary>The buttons of the error screen.</summary>
public enum ButtonType
{
    TryLoadingAnyway = 0,
    TryDownloadingAFix = 1,
    TryAgain = 2,
}
