/*
 * Brings the files of chosen batches into the game and takes the old ones out. RunNewBatches is a
 * coroutine: each system chooses a batch, failed fetches end the run, LoadDifferences unloads and
 * loads through the file loaders, and then the systems are told. The batches and manifest hash of
 * the last finished run are what the next one compares with, so they are replaced after loading.
 * Counts in the active file table decide whether a file is really loaded or unloaded.
 */
using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class DLCSystemCoordinator
{
    /// <summary>
    /// A system without a batch has null here or, before the first finished run, no key. Both
    /// compare as an empty set, so all its files are new.
    /// </summary>
    private Dictionary<GameDLCSystem, Batch?> currentLoadedBatches = [];
    private string lastSucessfulManifestFetch = "";

    /// <summary>Whether all files of a group, and of those that it depends on, came with the program or have been fetched.</summary>
    public static bool CheckIfGroupIsLoadableWithoutDownload(DlcFrameworkConfig config, ManifestGroup group)
    {
        // Serves to gather the entries. Nothing is acquired or fetched, so disposing it gives
        // nothing back.
        using var batch = new Batch(config, "CheckForLoadableFileBatch");
        batch.AddGroupAndDependencies(group);
        // A shipped copy only has to exist, but a fetched one must have its full size: 400 bytes
        // of a file of 1000 don't count. Hashes aren't checked here.
        return batch.Entries.All(static entry =>
            entry.StreamingAssetsFileRef?.Exists == true
            || (entry.UncompressedFileRef is { Exists: true } copy && copy.Length == entry.File.Size));
    }

    /// <summary>Asks every system what it needs now, and brings the difference into play. A run that fails leaves the last one's choice in force.</summary>
    private IEnumerator RunNewBatches(BatchContext context, bool usingNewManifest, DlcGameState state)
    {
        var config = Config;
        var batches = new Dictionary<GameDLCSystem, Batch?>();
        var differences = new List<BatchDiff>();
        foreach (var system in gameDLCSystems)
        {
            batches[system] = ChooseBatch(system, context, state, out var difference);
            differences.Add(difference);
        }

        // Has to stay ahead of LoadDifferences, which begins by unloading what is in use.
        ThrowExceptionsForBatches(batches.Values);
        if (usingNewManifest)
        {
            TrackStat("DLC", "DLC_manifest", "new_manifest_overwrite", "foreground", config.Manifest!.Hash!, $"{context}", 0);
        }

        DownloadingStatus.Value = DlcCheckpointStatus.Loading;
        yield return LoadDifferences(config, differences);
        // All loaders finish up before the first system hears of its batch. Systems whose batch
        // stayed the same are told too.
        fileLoaders.ForEach(static loader => loader.AfterLoadComplete());
        foreach (var system in gameDLCSystems.Where(s => batches[s] is not null))
        {
            system.OnBatchLoaded(batches[system]);
        }

        // Reached when no step above threw; otherwise the next run still compares with the older
        // batches.
        currentLoadedBatches = batches;
        lastSucessfulManifestFetch = config.Manifest!.Hash ?? "";
        DownloadingStatus.Value = DlcCheckpointStatus.None;
        TrackStat("DLC", "DLC_batches", "complete", $"{context}", lastSucessfulManifestFetch, "", 0);
    }

    /// <summary>When nothing changed, the batch that the system has already.</summary>
    private Batch? ChooseBatch(GameDLCSystem system, BatchContext context, DlcGameState state, out BatchDiff difference)
    {
        var previous = currentLoadedBatches.GetValueOrDefault(system);
        var batch = context == BatchContext.Tier0
            ? system.CreateTier0Batch(Config)
            : system.CreateBatchForGameState(Config, state, differentManifest: lastSucessfulManifestFetch != Config.Manifest!.Hash);
        difference = new BatchDiff(previous?.Entries, batch?.Entries);
        // With a and b before and b and c now, a is left only and c right only, so the new batch
        // is taken. An empty batch equals none.
        if (difference.LeftOnly.Count > 0 || difference.RightOnly.Count > 0)
        {
            return batch;
        }

        // A system may hand back the very batch that it has; that one is still in use and mustn't
        // be disposed.
        if (batch != previous)
        {
            batch?.Dispose();
        }

        return previous;
    }

    /// <summary>First everything out, then everything in. A file that others hold too is left alone.</summary>
    private IEnumerator LoadDifferences(BrindleMatchDlcConfig config, List<BatchDiff> differences)
    {
        // Counts entries, not real loads: 3 out and 2 in for one system and 1 in for another make
        // 6 steps, even if some are shared and skipped.
        var progress = new LoadingProgress(0, differences.Sum(static d => d.LeftOnly.Count + d.RightOnly.Count));
        LoadingProgressUpdated?.Invoke(progress);
        // Out comes first because the table refuses a path under a new hash while the old one is
        // held.
        foreach (var entry in differences.SelectMany(static d => d.LeftOnly))
        {
            // The loader is looked up first, so a file that none can load never touches the count.
            // LoadFile does the same, which keeps both sides in balance.
            if (FindLoader(entry) is { } loader && config.ActiveFileTable!.TryRelease(entry.File) == ReleaseResult.Success_RefCountIsZero)
            {
                yield return loader.UnloadFile(entry.LoadableFileRef!, entry.File);
            }

            Advance();
        }

        // All at once: each waits for the disk and for other threads most of the time.
        var loads = new List<Task>();
        foreach (var entry in differences.SelectMany(static d => d.RightOnly))
        {
            var load = new TaskCompletionSource();
            loads.Add(load.Task);
            CoroutineExtension.StartCoroutine(config.CoroutineHost, LoadFile(config, entry), (_, exception) =>
            {
                // A failed load is a step as well. The task carries its exception to the wait
                // below.
                Advance();
                _ = exception is null ? load.TrySetResult() : load.TrySetException(exception);
            });
        }

        // Waits for the rest even when one has failed, so no load is still running when the
        // exception leaves.
        yield return Wait.Until(() => loads.TrueForAll(static l => l.IsCompleted));
        // Rethrows the first failure in list order as it was, without an AggregateException around
        // it.
        loads.Find(static l => l.IsFaulted)?.GetAwaiter().GetResult();

        void Advance()
        {
            progress = progress with { LoadStepsCompleted = progress.LoadStepsCompleted + 1 };
            LoadingProgressUpdated?.Invoke(progress);
        }
    }

    private IEnumerator LoadFile(BrindleMatchDlcConfig config, BatchEntry entry)
    {
        // When two systems bring the same file, the first gets count 1 and loads it; the second
        // gets 2 and ends here. The shared wait in LoadDifferences covers both.
        if (FindLoader(entry) is not { } loader || config.ActiveFileTable!.TryAcquire(entry.File) != AcquireResult.Success_RefCountIsOne)
        {
            yield break;
        }

        if (!config.PipelineFactory!.SkipVerifyIfSizeMatches)
        {
            yield return VerifyFile(entry);
        }

        yield return loader.LoadFile(entry.LoadableFileRef!, entry.File);
    }

    /// <summary>
    /// The first loader in the list that accepts the file wins, so their order matters.
    /// </summary>
    private DlcFileLoader? FindLoader(BatchEntry entry) => fileLoaders.Find(loader => loader.CanLoadFile(entry.File));

    /// <summary>Names the file that makes one start after the other fail.</summary>
    private static IEnumerator VerifyFile(BatchEntry entry)
    {
        byte[]? bytes = null;
        yield return KvAssetManager.LoadDataEngineWebRequest(entry.LoadableFileRef!.FullPath, read => bytes = read);
        if (bytes is null)
        {
            throw new FileNotFoundException($"The game's file {entry.File.Path} is missing.");
        }

        var digest = LocalWork.Run(() => HashUtil.ComputeSHA1HashString(bytes));
        // Waiting frame by frame keeps Result below from blocking.
        yield return Wait.Until(() => digest.IsCompleted);
        if (!string.Equals(digest.Result, entry.File.Hash, StringComparison.OrdinalIgnoreCase))
        {
            throw new InvalidDataException($"The game's file {entry.File.Path} is damaged.");
        }
    }

    /// <summary>What could not be fetched ends the run before anything is taken out.</summary>
    private void ThrowExceptionsForBatches(IEnumerable<Batch?> batches)
    {
        var failed = batches.Where(static b => b?.EncounteredErrors == true).ToArray();
        if (failed.Length == 0)
        {
            return;
        }

        DownloadingStatus.Value = DlcCheckpointStatus.None;
        // Shortages are added up: 300 and 200 bytes report 500. Other failures add 0, so lack of
        // space wins over being offline when both occur.
        var bytesRequired = failed.SelectMany(static b => b!.Entries).Sum(static e => (e.FetchException as OutOfDiskSpaceException)?.BytesRequired ?? 0);
        throw bytesRequired > 0 ? new OutOfStorageException(bytesRequired) : new OfflineException();
    }
}
