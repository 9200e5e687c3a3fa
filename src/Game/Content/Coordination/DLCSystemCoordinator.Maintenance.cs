using System.Collections;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>For developers and their tools, where content comes from a host and copies of it are kept. The game itself only uses the timeout.</summary>
public sealed partial class DLCSystemCoordinator
{
    private const string NewManifest = "newManifest.zip";

    private bool copyingManifest;

    /// <summary>The newest manifest of those that came with the program and were kept since.</summary>
    public void LoadStartupManifest()
    {
        var loader = new ManifestLoader_Zip(Config, Persistent(Manifest.kDefaultOutputFilename), Persistent("tempManifest.zip"))
        {
            RequireManifestAppVersion = Config.BuildInfo?.DlcAppVersion,
        };
        loader.PrimaryFileRefs.Add(new FileRef(new StandardFileSystem(Config, PackageFolder.Path, allowCreatingFolders: false), Manifest.kDefaultOutputFilename));
        Config.Manifest = loader.Load(copyToPersistentDataPath: true, out _, StreamCopyArgs.Default);
    }

    /// <summary>On a worker. What can't be loaded leaves the reference empty.</summary>
    public IEnumerator LoadManifest(ManifestLoader manifestLoader, bool copyToPersistentDataPath, Ref<Manifest> manifestRef) => Work(
        () =>
        {
            if (manifestLoader.Load(copyToPersistentDataPath, out _, StreamCopyArgs.Default) is { } manifest)
            {
                manifestRef.Value = manifest;
            }
        },
        "A manifest could not be loaded");

    /// <summary>Between two files of the persistent folder. One copy at a time.</summary>
    public IEnumerator CopyManifest(string source, string destination)
    {
        yield return Wait.Until(() => !copyingManifest);
        copyingManifest = true;
        yield return Work(() => Persistent(source).CopyTo(Persistent(destination)), $"DLC failed to copy manifest {source} to {destination}");
        copyingManifest = false;
    }

    /// <summary>Deletes the local copies that neither manifest lists.</summary>
    public IEnumerator DeleteObsoleteFiles(Manifest? manifest, Manifest? newManifest)
    {
        if (manifest is null || newManifest is null)
        {
            yield break;
        }

        var deleter = new BulkFileDeleter(Config, Config.PersistentDataFileSystem!);
        foreach (var name in new[] { Manifest.kDefaultOutputFilename, NewManifest, EmergencyCrashRecoverySystem.CounterFile })
        {
            deleter.Keep(Persistent(name));
        }

        deleter.KeepAllFilesInManifests(manifest, newManifest);
        yield return Work(deleter.DeleteAllFilesNotInFilesToKeep, "Failed to delete obsolete files");
    }

    /// <summary>Asks a host for the manifest past all caches that are older than an hour.</summary>
    public string GetCdnManifestFileName() => DLCFileHelper.TimestampFilename(Manifest.kDefaultOutputFilename, useHoursInsteadOfTicks: true);

    /// <summary>What needn't be fetched of each file: the bytes that are here.</summary>
    public Dictionary<BatchEntry, long> DetermineBytesToSkip(IEnumerable<Batch> batches)
    {
        var bytes = new Dictionary<BatchEntry, long>(new BatchEntryPathComparer());
        foreach (var entry in batches.SelectMany(static batch => batch.Entries))
        {
            var isHere = (entry.LoadableFileRef == entry.StreamingAssetsFileRef && entry.StreamingAssetsFileRef?.Exists == true)
                || (entry.UncompressedFileRef is { Exists: true } copy && copy.Length == entry.File.Size);
            bytes.TryAdd(entry, isHere ? entry.File.Size : entry.GetProgress().ReceivedBytes);
        }

        return bytes;
    }

    /// <summary>In milliseconds, until a host of content answers; 0 where there is none.</summary>
    public int GetConfigTimeout() => (Config.CdnFileSystem as HttpFileSystem)?.TimeoutForRequestsInMilliseconds ?? 0;

    public void ChangeConfigTimeout(int timeoutMilliseconds)
    {
        if (Config.CdnFileSystem is HttpFileSystem host)
        {
            host.TimeoutForRequestsInMilliseconds = timeoutMilliseconds;
        }
    }

    public void DebugDeleteLocalData() => new BulkFileDeleter(Config, Config.PersistentDataFileSystem!).DeleteAllFilesNotInFilesToKeep();

    /// <summary>Damages a local copy, to see how the game copes.</summary>
    public void DebugCorruptFile()
    {
        if (Config.PersistentDataFileSystem!.ListAllFiles().FirstOrDefault() is { } file)
        {
            Corrupt(file);
        }
    }

    public void DebugCorruptManifest() => Corrupt(Persistent(Manifest.kDefaultOutputFilename));

    /// <summary>Every file of the manifest in use, and where there is a copy.</summary>
    public List<DebugManifestFileInfo> DebugListOfAllFilesInManifest()
    {
        using var batch = new Batch(Config, "DEBUG");
        Config.Manifest?.Groups?.ForEach(group => batch.AddGroupAndDependencies(group));
        return
        [
            .. batch.Entries.Select(static entry => new DebugManifestFileInfo(
                Path.GetFileName(entry.ToString()),
                BatchEntry.GetFirstFileRefThatExists(entry.UncompressedFileRef, entry.StreamingAssetsFileRef) is not null,
                entry.CdnFileRef?.Exists == true)),
        ];
    }

    private static void Corrupt(FileRef file)
    {
        const int Length = 4096;
        using var stream = file.Open(FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        stream.Write([.. Enumerable.Range(0, Length).Select(static i => (byte)(1 - (i % 2)))]);
        stream.SetLength(Length);
    }

    private FileRef Persistent(string path) => new(Config.PersistentDataFileSystem!, path);

    private IEnumerator Work(Action work, string failure)
    {
        var task = TaskUtil.RunOnWorker(work);
        yield return Wait.Until(() => task.IsCompleted);
        if (task.Exception is { } exception)
        {
            Config.Logger.Error("{0}: {1}", failure, exception.GetBaseException());
        }
    }
}

public readonly record struct DebugManifestFileInfo(string FileName, bool FileExistsLocally, bool FileExistsRemotely);
