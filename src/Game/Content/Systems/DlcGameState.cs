namespace Spirefold;

/// <summary>What the content systems know of the player.</summary>
public sealed class DlcGameState
{
    public bool BackgroundDownloadManifest { get; set; }

    public string? LocaleCode { get; set; }
}
