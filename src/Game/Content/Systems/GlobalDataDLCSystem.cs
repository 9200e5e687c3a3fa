/*
 * Builds batches from the startup groups and their dependencies, and keeps the loaded one. A batch
 * is created from the config's manifest, and comes back through OnBatchLoaded once loaded; from
 * then on this class owns it. CreateBatchForGameState offers it again as long as the manifest is
 * the same. A newer manifest is demanded only if its own baseline group says so.
 */
namespace Spirefold;

/// <summary>What every start needs: the game data and the base assets.</summary>
public sealed class GlobalDataDLCSystem : GameDLCSystem, IDisposable
{
    public const string kBaselineAssetGroup = "Baseline";
    public const string kProtoDBAssetGroup = "ProtoDB";

    private static readonly string[] StartupGroups = [kBaselineAssetGroup, kProtoDBAssetGroup];

    private Batch? currentBatch;

    /// <summary>Whether that manifest says that its players must not stay with an older one.</summary>
    public static bool ManifestUpdateIsRequired(Manifest? manifest)
    {
        if (manifest is null)
        {
            return false;
        }

        // A manifest without the baseline group is treated as damaged, while a missing flag just
        // means that no update is required.
        var group = manifest.GetGroupByName(kBaselineAssetGroup) ?? throw new InvalidDataException($"The manifest has no group {kBaselineAssetGroup}.");
        if (group.Meta is not IDictionary<string, object?> meta || !meta.TryGetValue("requiredUpdate", out var isRequired))
        {
            return false;
        }

        // A flag that is there but null, a string or a number throws, and isn't taken for false.
        return isRequired as bool? ?? throw new InvalidDataException("requiredUpdate must be true or false.");
    }

    public Batch CreateTier0Batch(DlcFrameworkConfig config) => CreateBatch(config, "GlobalDataDLCSystemTier0");

    /// <summary>
    /// With an unchanged manifest this is null until a batch has been loaded.
    /// </summary>
    public Batch? CreateBatchForGameState(DlcFrameworkConfig config, DlcGameState state, bool differentManifest) =>
        differentManifest ? CreateBatch(config, "GlobalDataDLCSystemProgress") : currentBatch;

    public Batch? GetBatchForBackgroundFetch(DlcFrameworkConfig config) => null;

    /// <summary>
    /// Only the new manifest counts here; the current one and the player's state don't change the
    /// answer.
    /// </summary>
    public ManifestSufficiency CheckManifestSufficiencyForGameState(Manifest? manifest, Manifest? newManifest, DlcGameState state) =>
        ManifestUpdateIsRequired(newManifest) ? ManifestSufficiency.NewManifestSufficient : ManifestSufficiency.ManifestSufficient;

    public void OnBatchLoaded(Batch? loadedBatch)
    {
        currentBatch?.Dispose();
        currentBatch = loadedBatch;
    }

    public void OnBackgroundBatchComplete(Batch completedBatch)
    {
    }

    public void Dispose() => currentBatch?.Dispose();

    private static Batch CreateBatch(DlcFrameworkConfig config, string name)
    {
        var batch = new Batch(config, name);
        // The config must have its manifest and groups by now. A startup group that the manifest
        // lacks is passed over without an error.
        foreach (var group in config.Manifest!.Groups!.Where(static g => StartupGroups.Contains(g.Name)))
        {
            batch.AddGroupAndDependencies(group);
        }

        return batch;
    }
}
