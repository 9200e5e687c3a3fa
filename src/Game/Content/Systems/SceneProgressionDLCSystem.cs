namespace Spirefold;

/// <summary>Content that is needed only once the player is known.</summary>
public sealed class SceneProgressionDLCSystem : GameDLCSystem, IDisposable
{
    public const string ManifestGroupPrefix = "SceneProgression";

    private Batch? currentBatch;
    private string? backgroundFetchManifestHash;

    public event EventHandler? SceneProgressionDLCBatchLoaded;

    public Batch? CreateTier0Batch(DlcFrameworkConfig config) => null;

    public Batch CreateBatchForGameState(DlcFrameworkConfig config, DlcGameState state, bool differentManifest) =>
        CreateBatch(config, "GameState SceneProgression", group => state.BackgroundDownloadManifest || DLCSystemCoordinator.CheckIfGroupIsLoadableWithoutDownload(config, group));

    /// <summary>Once for each manifest.</summary>
    public Batch? GetBatchForBackgroundFetch(DlcFrameworkConfig config)
    {
        if (config.Manifest!.Hash == backgroundFetchManifestHash)
        {
            return null;
        }

        backgroundFetchManifestHash = config.Manifest.Hash;
        return CreateBatch(config, "Background SceneProgression", static _ => true);
    }

    public ManifestSufficiency CheckManifestSufficiencyForGameState(Manifest? manifest, Manifest? newManifest, DlcGameState state) => ManifestSufficiency.ManifestSufficient;

    public void OnBatchLoaded(Batch? loadedBatch)
    {
        if (loadedBatch != currentBatch)
        {
            SceneProgressionDLCBatchLoaded?.Invoke(this, EventArgs.Empty);
        }

        currentBatch = loadedBatch;
    }

    /// <summary>After errors the next request makes the batch again.</summary>
    public void OnBackgroundBatchComplete(Batch completedBatch)
    {
        if (completedBatch.EncounteredErrors)
        {
            backgroundFetchManifestHash = "";
        }

        completedBatch.Dispose();
    }

    public void Dispose() => currentBatch?.Dispose();

    private static Batch CreateBatch(DlcFrameworkConfig config, string name, Func<ManifestGroup, bool> isWanted)
    {
        var batch = new Batch(config, name);
        foreach (var group in config.Manifest!.Groups!.Where(g => g.Name!.StartsWith(ManifestGroupPrefix, StringComparison.Ordinal) && isWanted(g)))
        {
            batch.AddGroupAndDependencies(group);
        }

        return batch;
    }
}
