using System.Collections;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Brings content into play. Its systems choose what the game needs now, its loaders take each file in or out, and what is shared or
/// unchanged stays where it is. Everything runs in routines on the main thread.
/// </summary>
public sealed partial class DLCSystemCoordinator : IDisposable
{
    private const int TimeoutForNewManifest = 10_000;

    private readonly List<GameDLCSystem> gameDLCSystems = [];
    private readonly List<DlcFileLoader> fileLoaders = [];
    private readonly EmergencyCrashRecoverySystem emergencyCrashRecoverySystem;
    private BrindleMatchDlcConfig? newConfig;
    private bool checkpointRunning;
    private bool isDisposed;

    public DLCSystemCoordinator(BrindleMatchDlcConfig config)
    {
        Config = config;
        UICoordinator = new DLCUICoordinator(this);
        emergencyCrashRecoverySystem = new EmergencyCrashRecoverySystem(config);
    }

    /// <summary>Files that were loaded or unloaded, of those that are due.</summary>
    public event Action<LoadingProgress>? LoadingProgressUpdated;

    /// <summary>Bytes that have come, of those that are due. Only where content comes from a host.</summary>
    public event Action<TransferProgress>? DownloadProgressUpdated;

    public BrindleMatchDlcConfig Config { get; private set; }

    public Observable<DlcCheckpointStatus> DownloadingStatus { get; } = new(DlcCheckpointStatus.None);

    public DLCUICoordinator UICoordinator { get; }

    public string GetManifestHash() => Config.Manifest?.Hash ?? "NO MANIFEST";

    /// <summary>In the order in which they are asked.</summary>
    public void RegisterDLCSystem(GameDLCSystem system) => gameDLCSystems.Add(system);

    /// <summary>The first that can load a file gets it.</summary>
    public void RegisterFileLoader(DlcFileLoader fileLoader) => fileLoaders.Add(fileLoader);

    public T? GetFileLoader<T>()
        where T : DlcFileLoader => fileLoaders.OfType<T>().FirstOrDefault();

    public T? GetDLCSystem<T>()
        where T : GameDLCSystem => gameDLCSystems.OfType<T>().FirstOrDefault();

    /// <summary>For who fetches content.</summary>
    public void RaiseDownloadProgressUpdated(TransferProgress progress) => DownloadProgressUpdated?.Invoke(progress);

    /// <summary>What the game needs before it knows its player.</summary>
    /// <param name="showChecking">Told when the player should see that the content is being checked, and when that is over.</param>
    public IEnumerator DoTier0Startup(Action<bool>? showChecking = null)
    {
        Config.PipelineFactory!.SkipVerifyIfSizeMatches = true;
        var isLongCheck = emergencyCrashRecoverySystem.CheckForTooManyCrashes();
        if (isLongCheck)
        {
            showChecking?.Invoke(true);
        }

        var manifest = new Ref<Manifest>();
        yield return LoadManifestStreaming(manifest);
        Config.Manifest = manifest.IsSet ? manifest.Value : throw new FileNotFoundException("The list of the game's content could not be read.");
        yield return RunNewBatches(BatchContext.Tier0, usingNewManifest: false, new DlcGameState());
        if (isLongCheck)
        {
            showChecking?.Invoke(false);
        }
    }

    /// <summary>What the player's state needs, perhaps from a newer manifest.</summary>
    public IEnumerator DoTier1Startup()
    {
        yield return null;
        var state = Config.GetCurrentDlcGameState();
        var manifest = new Ref<Manifest>();
        yield return LoadCdnOrNewManifest(manifest);
        newConfig = new BrindleMatchDlcConfig(Config, manifest.IsSet ? manifest.Value : null);
        var sufficiency = CheckManifestSufficiencyForGameState(state);
        if (sufficiency == ManifestSufficiency.NeitherSufficient)
        {
            throw new OfflineException();
        }

        yield return RunNewBatches(BatchContext.Tier1, ChooseManifest(sufficiency), state);
    }

    /// <summary>The same at a later time. One at a time; the next waits.</summary>
    public IEnumerator DoDlcCheckpoint(DlcGameState? state = null)
    {
        yield return Wait.Until(() => !checkpointRunning);
        checkpointRunning = true;
        Exception? failure = null;
        yield return CoroutineExtension.StartCoroutine(Config.CoroutineHost, RunCheckpoint(state ?? Config.GetCurrentDlcGameState()), (_, e) => failure = e);
        checkpointRunning = false;
        if (failure is not null)
        {
            throw failure;
        }
    }

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            emergencyCrashRecoverySystem.Dispose();
            gameDLCSystems.ForEach(static system => (system as IDisposable)?.Dispose());
            UICoordinator.Dispose();
        }
    }

    internal void TrackStat(string counter, string kingdom, string phylum, string @class, string family, string genus, int value) =>
        Config.TrackStat?.Invoke(counter, kingdom, phylum, @class, family, genus, value);

    private IEnumerator RunCheckpoint(DlcGameState state)
    {
        yield return null;
        for (var triesLeft = 2; triesLeft > 0; triesLeft--)
        {
            var sufficiency = CheckManifestSufficiencyForGameState(state);
            if (sufficiency != ManifestSufficiency.NeitherSufficient)
            {
                yield return RunNewBatches(BatchContext.GameState, ChooseManifest(sufficiency), state);
                yield break;
            }

            DownloadingStatus.Value = DlcCheckpointStatus.FetchingManifest;
            var manifest = new Ref<Manifest>();
            yield return LoadManifestStreaming(manifest);
            if (!manifest.IsSet)
            {
                DownloadingStatus.Value = DlcCheckpointStatus.None;
                throw new OfflineException();
            }

            newConfig = new BrindleMatchDlcConfig(Config, manifest.Value);
        }

        KvDebugLog.SplunkLog("The CDN manifest wasn't sufficient.  This shouldn't be possible.", KvDebugLog.ErrorType.DLCSystem);
        DownloadingStatus.Value = DlcCheckpointStatus.None;
    }

    /// <summary>The worst answer of all systems.</summary>
    private ManifestSufficiency CheckManifestSufficiencyForGameState(DlcGameState state)
    {
        var newManifest = (newConfig ?? throw new InvalidOperationException("The second tier must have run before.")).Manifest;
        return gameDLCSystems.Select(s => s.CheckManifestSufficiencyForGameState(Config.Manifest, newManifest, state))
            .Aggregate(ManifestSufficiency.ManifestSufficient, Comparer.Max);
    }

    private bool ChooseManifest(ManifestSufficiency sufficiency)
    {
        var isNew = sufficiency == ManifestSufficiency.NewManifestSufficient;
        Config = isNew ? newConfig! : Config;
        return isNew;
    }

    /// <summary>The player waits for it, so that a host of content gets less time than for files. The game has none: its manifest came with the program.</summary>
    private IEnumerator LoadCdnOrNewManifest(Ref<Manifest> manifest)
    {
        var timeout = GetConfigTimeout();
        ChangeConfigTimeout(TimeoutForNewManifest);
        try
        {
            yield return LoadManifestStreaming(manifest);
        }
        finally
        {
            ChangeConfigTimeout(timeout);
        }
    }

    /// <summary>The manifest that came with the program. A damaged one is an exception; a missing one leaves the reference empty.</summary>
    private IEnumerator LoadManifestStreaming(Ref<Manifest> manifest) =>
        KvAssetManager.LoadDataEngineWebRequest($"{PackageFolder.Path}/{Manifest.kDefaultOutputFilename}", bytes =>
        {
            using var stream = new MemoryStream(bytes, writable: false);
            manifest.Value = ManifestUtil.LoadFromZip(Config, stream, validateHash: true);
        });
}
