namespace Spirefold;

/// <summary>How a saved game was obtained.</summary>
public enum BlobLoadState
{
    NotLoaded = 0,
    LoadedExisting = 1,
    CreatedNew = 2,
    Corrupted = 3,
}
