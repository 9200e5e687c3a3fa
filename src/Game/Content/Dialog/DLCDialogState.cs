namespace Spirefold;

/// <summary>What the dialog about content has to say.</summary>
public enum DLCDialogState
{
    Unknown = 0,
    OutOfContent = 1,
    OutOfStorage = 2,
    Offline = 3,
    EndOfContent = 4,
    RestartRequired = 5,
}
