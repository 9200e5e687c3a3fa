/*
 * Checks how content batches are put together from a manifest, how their files are acquired and
 * released, and when a batch may close. The constructor builds one config with a real temporary
 * folder, a package file system that only lends its paths, and a manifest whose groups refer to
 * each other. The DLC systems and the Make helper build batches from that config, and its
 * ActiveFileTable is what lets separate batches know of each other's files.
 */
namespace Game.Tests.Content;

public sealed class BatchTests : IDisposable
{
    private static readonly ManifestFile Shared = new() { Path = "shared.bundle", Hash = "A1", Size = 5 };

    private readonly ManifestGroup baseline = new() { Name = "Baseline", Files = [Shared, new() { Path = "base.bundle", Hash = "B1", Size = 3 }] };
    private readonly DlcFrameworkConfig config = new() { Logger = new RamLogger() };

    public BatchTests()
    {
        config.ActiveFileTable = new ActiveFileTable(config);
        config.PersistentDataFileSystem = new StandardFileSystem(config, Directory.CreateTempSubdirectory().FullName, allowCreatingFolders: true);
        config.StreamingAssetsFileSystem = new NonFunctionalFileSystem(config, "/package");
        var scenes = new ManifestGroup { Name = "SceneProgression1", Files = [Shared, new() { Path = "scene.bundle", Hash = "C1" }], Groups = [baseline] };
        // Closes the circle: baseline needs scenes and scenes needs baseline. Code that follows
        // groups without remembering where it has been would not end.
        baseline.Groups = [scenes];
        config.Manifest = new Manifest { Hash = "M1", Groups = [baseline, new() { Name = "ProtoDB", Files = [new() { Path = "x.protodb", Hash = "D1" }] }, scenes, new() { Name = "video" }] };
    }

    public void Dispose()
    {
        config.Dispose();
        Directory.Delete(((StandardFileSystem)config.PersistentDataFileSystem!).RootPath, recursive: true);
    }

    [Fact]
    public void SystemsChooseTheirGroupsWithAllThatTheseNeed()
    {
        using var global = new GlobalDataDLCSystem();
        using var scenes = new SceneProgressionDLCSystem();

        // Groups that need each other end, and a file that two of them share comes once.
        Assert.Equal(["shared.bundle", "base.bundle", "scene.bundle", "x.protodb"], Paths(global.CreateTier0Batch(config)));
        // The order follows the walk: a group's own files first, then those of the groups it
        // needs. Starting at scenes therefore puts scene.bundle before base.bundle, while tier 0
        // starts at baseline and has them the other way round.
        Assert.Equal(["shared.bundle", "scene.bundle", "base.bundle"], Paths(scenes.CreateBatchForGameState(config, new DlcGameState(), false)));
        Assert.NotNull(scenes.GetBatchForBackgroundFetch(config));
        // A system hands out its background batch once; the second call has nothing left to give.
        Assert.Null(scenes.GetBatchForBackgroundFetch(config));
        // The hash goes between name and extension, so base.bundle with hash B1 becomes
        // base_B1.bundle.
        Assert.Equal("/package/base_B1.bundle", global.CreateTier0Batch(config).Entries[1].LoadableFileRef!.FullPath);
    }

    [Theory]
    [InlineData(null, ManifestSufficiency.ManifestSufficient)]
    [InlineData(false, ManifestSufficiency.ManifestSufficient)]
    [InlineData(true, ManifestSufficiency.NewManifestSufficient)]
    public void ANewerManifestMaySayThatItIsNeeded(bool? isRequired, ManifestSufficiency answer)
    {
        using var system = new GlobalDataDLCSystem();
        baseline.Meta = isRequired is null ? null : new Dictionary<string, object?> { ["requiredUpdate"] = isRequired };

        Assert.Equal(answer, system.CheckManifestSufficiencyForGameState(null, config.Manifest, new DlcGameState()));
        // A value that is not a boolean is an error and is not read as yes or no.
        baseline.Meta = new Dictionary<string, object?> { ["requiredUpdate"] = "yes" };
        Assert.Throws<InvalidDataException>(() => GlobalDataDLCSystem.ManifestUpdateIsRequired(config.Manifest));
    }

    [Fact]
    public void ASharedFileIsLoadedOnceAndNeverInTwoVersions()
    {
        using var first = Make(Shared);
        using var second = Make(Shared);
        using var newer = Make(new ManifestFile { Path = Shared.Path, Hash = "A2" });

        Assert.Equal(AcquireResult.Success_RefCountIsOne, first.Entries[0].TryAcquire());
        Assert.Equal(AcquireResult.Success_RefCountIsGreaterThanOne, second.Entries[0].TryAcquire());
        // The path is held with hash A1, so A2 is refused until the last holder of A1 lets go.
        Assert.Equal(AcquireResult.AlreadyAcquiredWithADifferentHash, newer.Entries[0].TryAcquire());
        // Disposing a batch gives back what it had acquired, which is why the release by the
        // second batch brings the count to zero.
        first.Dispose();
        Assert.Equal(ReleaseResult.Success_RefCountIsZero, second.Entries[0].TryRelease());
        Assert.Equal(AcquireResult.Success_RefCountIsOne, newer.Entries[0].TryAcquire());

        // A file with other content goes out and comes in.
        var change = new BatchDiff([.. first.Entries, .. Make(new ManifestFile { Path = "same", Hash = "S" }).Entries], [.. Make(new ManifestFile { Path = "same", Hash = "S" }).Entries, .. newer.Entries]);
        // Entries match only if path and hash agree. The shared path with A1 on the left and A2 on
        // the right therefore appears on both sides, and "same" is the only common one.
        Assert.Equal((Shared.Hash, "S", "A2"), (change.LeftOnly.Single().File.Hash, change.Intersection.Single().File.Hash, change.RightOnly.Single().File.Hash));
    }

    [Fact]
    public void ABatchClosesOnlyWhenAllOfItIsDecided()
    {
        using var batch = Make(Shared, new() { Path = "b", Hash = "B" });
        batch.Entries[0].State = BatchEntryState.Present;
        // The second entry has no outcome yet, so closing is refused and the batch can still be
        // completed later.
        Assert.Throws<InvalidOperationException>(batch.MarkComplete);

        // A failure is an outcome too: it lets the batch close, but marks it as having errors.
        batch.Entries[1].State = BatchEntryState.FailedToFetch;
        batch.MarkComplete();

        Assert.Equal((BatchState.Complete, true), (batch.State, batch.EncounteredErrors));
        Assert.Throws<InvalidOperationException>(() => batch.AddGroup(baseline));
    }

    /// <summary>
    /// Two ways out of the folder: climbing up with dots, and a rooted path, which Path.Combine
    /// would take as it is and drop the folder before it.
    /// </summary>
    [Theory]
    [InlineData("../outside")]
    [InlineData("/etc/hostname")]
    public void AManifestReachesNoFileOutsideOfTheContentFolder(string path)
    {
        var folder = config.PersistentDataFileSystem!;

        Assert.False(folder.FileExists(path));
        Assert.Throws<IOException>(() => folder.Open(path, FileMode.Create, FileAccess.Write, FileShare.None));
        Assert.Throws<IOException>(() => folder.DeleteFile(path));
        folder.Open("a/b/inside", FileMode.Create, FileAccess.Write, FileShare.None).Dispose();
        // Listed paths are relative to the root. Finding a single file also shows that the refused
        // calls left nothing in the folder.
        Assert.Equal(Path.Combine("a", "b", "inside"), folder.ListAllFiles().Single().Path);
    }

    private static IEnumerable<string?> Paths(Batch batch) => batch.Entries.Select(static e => e.File.Path);

    private Batch Make(params ManifestFile[] files)
    {
        var batch = new Batch(config, "test");
        batch.AddGroup(new() { Name = "test", Files = [.. files] });
        return batch;
    }
}
