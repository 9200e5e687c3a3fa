namespace Spirefold;

/// <summary>Fonts have groups of their own for each language, which no batch asks for: the program brings its font along.</summary>
public sealed class LanguageDLCSystem : GameDLCSystem
{
    public const string kFontGroupPrefix = "fonts";

    public static string GetGroupNameForLocale(string locale) => $"{kFontGroupPrefix}_{locale.ToLowerInvariant()}";

    public Batch? CreateTier0Batch(DlcFrameworkConfig config) => null;

    public Batch? CreateBatchForGameState(DlcFrameworkConfig config, DlcGameState state, bool differentManifest) => null;

    public Batch? GetBatchForBackgroundFetch(DlcFrameworkConfig config) => null;

    public ManifestSufficiency CheckManifestSufficiencyForGameState(Manifest? manifest, Manifest? newManifest, DlcGameState state) => ManifestSufficiency.ManifestSufficient;

    public void OnBatchLoaded(Batch? loadedBatch)
    {
    }

    public void OnBackgroundBatchComplete(Batch completedBatch)
    {
    }
}
