namespace Spirefold;

/// <summary>What the content layer is busy with.</summary>
public enum DlcCheckpointStatus
{
    None = 0,
    FetchingManifest = 1,
    Downloading = 2,
    Loading = 3,
}
