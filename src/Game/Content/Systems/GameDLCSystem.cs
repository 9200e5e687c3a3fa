namespace Spirefold;

/// <summary>Chooses the content that one area of the game needs. No batch means nothing.</summary>
public interface GameDLCSystem
{
    Batch? CreateTier0Batch(DlcFrameworkConfig config);

    /// <param name="differentManifest">Whether the manifest is another one than in the last run.</param>
    Batch? CreateBatchForGameState(DlcFrameworkConfig config, DlcGameState state, bool differentManifest);

    Batch? GetBatchForBackgroundFetch(DlcFrameworkConfig config);

    ManifestSufficiency CheckManifestSufficiencyForGameState(Manifest? manifest, Manifest? newManifest, DlcGameState state);

    void OnBatchLoaded(Batch? loadedBatch);

    void OnBackgroundBatchComplete(Batch completedBatch);
}
