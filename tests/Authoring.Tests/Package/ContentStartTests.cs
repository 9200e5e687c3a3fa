/*
 * Runs the two startup tiers of a DLCSystemCoordinator on a private copy of the package, whole or
 * damaged. The constructor makes the copy and points PackageFolder.Path at it; Dispose puts the
 * path back. A test may damage a file with Spoil, then builds a coordinator with Make and drives
 * its coroutines to their end with Run. The coordinators of one test share the database, the
 * completion flag, the list of stats and the boot object, so what one start leaves behind is there
 * for the next.
 */
using System.Collections;
using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>The game's own way to its content, with the package as it is delivered, and with one that something happened to.</summary>
public sealed class ContentStartTests : IDisposable
{
    /// <summary>
    /// Read before the constructor redirects PackageFolder.Path, so it keeps the place of the real
    /// package for copying and for Dispose.
    /// </summary>
    private static readonly string Original = PackageFolder.Path;

    private readonly HeadlessHost host = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly ProtoDatabase database = new();
    private readonly Observable<bool> isComplete = new(false);
    private readonly List<string> stats = [];
    private KvAssetManager boot;

    /// <summary>
    /// Field initialisers have run by now, so the host exists before the boot object is made.
    /// </summary>
    public ContentStartTests()
    {
        foreach (var file in Directory.GetFiles(Original, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(Original, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        // From here on the copy is the package, and Spoil can change files without harming the one
        // that other tests read.
        PackageFolder.Path = folder;
        boot = new SceneObject("boot").Add<KvAssetManager>();
    }

    /// <summary>
    /// The host ends first, while its files still exist; the shared path is restored before the
    /// copy is deleted.
    /// </summary>
    public void Dispose()
    {
        host.Dispose();
        PackageFolder.Path = Original;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void BothTiersBringEverythingIntoPlayAndNothingTwice()
    {
        using var coordinator = Make();
        var steps = new List<LoadingProgress>();
        coordinator.LoadingProgressUpdated += steps.Add;

        Run(coordinator.DoTier0Startup());

        Assert.True(database.IsLoaded.Value);
        // The last report must have completed as many steps as the first one announced.
        Assert.Equal(steps[0].TotalLoadSteps, steps[^1].LoadStepsCompleted);
        Assert.NotNull(KvAssetManager.Load<SceneObject>("Buildings/Anywhere/Park_1a"));
        Assert.Equal("Park_1a", KvAssetManager.Load<SceneObject>("Park_1a")!.Name);
        Assert.Null(KvAssetManager.Load<SceneObject>("Nowhere"));
        Assert.NotNull(TextSprites.Find("epyellow"));
        Assert.Contains(KvAssetManager.GetLocaleFiles("en_US"), path => KvAssetManager.OpenLocaleStream(path) is not null);

        // Cleared so that the next check sees tier 1 alone: a single default report, with no load
        // steps in it.
        steps.Clear();
        Run(coordinator.DoTier1Startup());

        Assert.Equal([default], steps);
        Assert.Equal(coordinator.Config.Manifest!.Hash, coordinator.GetManifestHash());
        // The counter file marks a start that isn't complete yet. It outlasts both tiers and goes
        // as soon as isComplete turns true.
        Assert.True(File.Exists(CounterPath));
        isComplete.Value = true;
        Assert.False(File.Exists(CounterPath));
        Assert.Equal(["start", "complete", "complete", "complete"], stats);
    }

    [Fact]
    public void GameDataCanAlsoComeFromAFileOfAToolsOwn()
    {
        var loader = new ProtoDBLoader(".protodb", database, static () => null);
        // A path without a file isn't an error here: nothing is thrown and the load count stays 0.
        loader.LoadProtoDbFile(Path.Combine(folder, "nowhere"));
        Assert.Equal(0, loader.ProtoDBLoadCount.Value);
        loader.LoadProtoDbFile(Directory.GetFiles(folder, "*.protodb*", SearchOption.AllDirectories).Single());
        Assert.Equal((1, true), (loader.ProtoDBLoadCount.Value, database.IsLoaded.Value));
    }

    [Theory]
    [InlineData("manifest.zip", null)]
    [InlineData("manifest.zip", "damaged")]
    [InlineData("*.protodb", null)]
    [InlineData("*.protodb", "damaged")]
    public void WithoutItsDataTheGameSaysSoAndKeepsWhatItHad(string file, string? fault)
    {
        // Marks the database as loaded before the start, so the last check shows that a failed
        // load doesn't take that away.
        database.LoadCustom(static _ => true);
        Spoil(file, fault);
        using var coordinator = Make();

        var failure = Assert.ThrowsAny<Exception>(() => Run(coordinator.DoTier0Startup()));

        Assert.True(failure is FileNotFoundException or InvalidDataException, $"{failure}");
        Assert.True(database.IsLoaded.Value);
    }

    [Fact]
    public void AStartThatFailsTwiceNamesTheDamagedFile()
    {
        // The first start asks for a restart. Starts 2, 3 and 4 throw an error that names the
        // bundle, and the callback given to DoTier0Startup is called at start 4 only.
        Spoil("buildings_*", "damaged");
        using (var first = Make())
        {
            Assert.Throws<RestartRequiredException>(() => Run(first.DoTier0Startup()));
        }

        // As the reload of the scene does.
        boot.SceneObject.DestroyNow();
        boot = new SceneObject("boot").Add<KvAssetManager>();
        for (var start = 2; start <= 4; start++)
        {
            // Each start has a coordinator of its own, so the memory of earlier failures must lie
            // outside it.
            using var next = Make();
            var shown = new List<bool>();
            var failure = Assert.Throws<InvalidDataException>(() => Run(next.DoTier0Startup(shown.Add)));
            Assert.Contains("buildings.bundle", failure.Message);
            Assert.Equal(start == 4, shown.Count > 0);
        }
    }

    [Fact]
    public void AHostOfContentKeepsItsTimeoutThoughTheNewManifestCannotBeRead()
    {
        using var coordinator = Make("https://content.example.com");
        Run(coordinator.DoTier0Startup());
        // Damaged only after tier 0, which needs a readable manifest itself. Tier 1 then fails on
        // it, and the timeout must be the same positive number before and after.
        Spoil("manifest.zip", "damaged");
        var timeout = coordinator.GetConfigTimeout();

        Assert.ThrowsAny<Exception>(() => Run(coordinator.DoTier1Startup()));

        Assert.Equal((true, timeout), (timeout > 0, coordinator.GetConfigTimeout()));
    }

    [Fact]
    public void AnUnwritableDataFolderKeepsNobodyFromPlaying()
    {
        // A file in this place keeps the folder from being created, so nothing can be stored
        // there. Both the start and its completion must go through all the same.
        File.WriteAllText(BrindleMatchDlcConfig.DLCCachePath, "a file where the folder should be");
        using var coordinator = Make();

        Run(coordinator.DoTier0Startup());
        isComplete.Value = true;

        Assert.True(database.IsLoaded.Value);
    }

    [Fact]
    public void LocalCopiesAreKeptAsLongAsAManifestListsThem()
    {
        using var coordinator = Make();
        Run(coordinator.DoTier0Startup());
        Assert.All(coordinator.DebugListOfAllFilesInManifest(), static file => Assert.True(file.FileExistsLocally, file.FileName));

        coordinator.LoadStartupManifest();
        Run(coordinator.CopyManifest(Manifest.kDefaultOutputFilename, "old.zip"));
        // The same manifest is passed twice, and old.zip, the copy made just before, has to go.
        // The counter file and the manifest stay, although the package's own list doesn't need to
        // name them.
        Run(coordinator.DeleteObsoleteFiles(coordinator.Config.Manifest, coordinator.Config.Manifest));
        Assert.Equal(
            [EmergencyCrashRecoverySystem.CounterFile, Manifest.kDefaultOutputFilename],
            Directory.GetFiles(BrindleMatchDlcConfig.DLCCachePath).Select(Path.GetFileName).Order());

        // A damaged copy gives way to what came with the program.
        coordinator.DebugCorruptManifest();
        coordinator.LoadStartupManifest();
        Assert.NotNull(coordinator.Config.Manifest);
        coordinator.DebugDeleteLocalData();
        Assert.Empty(Directory.GetFiles(BrindleMatchDlcConfig.DLCCachePath));
    }

    private static string CounterPath => Path.Combine(BrindleMatchDlcConfig.DLCCachePath, EmergencyCrashRecoverySystem.CounterFile);

    /// <summary>
    /// Builds a coordinator with its three systems and a loader for each file extension. The caller
    /// disposes of it. An empty cdnLocation is the usual case; only the timeout test passes an
    /// address.
    /// </summary>
    private DLCSystemCoordinator Make(string cdnLocation = "")
    {
        var coordinator = new DLCSystemCoordinator(new BrindleMatchDlcConfig(cdnLocation, boot)
        {
            StartupComplete = isComplete,
            TrackStat = (_, _, phylum, _, _, _, _) => stats.Add(phylum),
        });
        coordinator.RegisterDLCSystem(new GlobalDataDLCSystem());
        coordinator.RegisterDLCSystem(new SceneProgressionDLCSystem());
        coordinator.RegisterDLCSystem(new LanguageDLCSystem());
        coordinator.RegisterFileLoader(new AssetBundleLoader(".bundle"));
        coordinator.RegisterFileLoader(new ProtoDBLoader(".protodb", database, static () => null));
        coordinator.RegisterFileLoader(new LocalizationLoader(".bytes", static () => { }));
        return coordinator;
    }

    /// <summary>
    /// Turns a coroutine into a task that the host runs until it ends. A failure goes into the task
    /// and comes out of Run as an exception, which is what lets the tests use Assert.Throws on a
    /// coroutine.
    /// </summary>
    private void Run(IEnumerator routine) => host.Run(() =>
    {
        var end = new TaskCompletionSource();
        CoroutineExtension.StartCoroutine(boot, routine, (_, failure) =>
        {
            if (failure is null)
            {
                end.SetResult();
            }
            else
            {
                end.SetException(failure);
            }
        });
        return end.Task;
    });

    /// <summary>
    /// Deletes the file when fault is null; any other text flips one bit in its middle. The length
    /// stays the same, so only a look at the content can reveal the damage. Single throws unless
    /// exactly one file at the top of the folder matches.
    /// </summary>
    private void Spoil(string pattern, string? fault)
    {
        var path = Directory.GetFiles(folder, pattern).Single();
        var bytes = File.ReadAllBytes(path);
        File.Delete(path);
        if (fault is not null)
        {
            bytes[bytes.Length / 2] ^= 1;
            File.WriteAllBytes(path, bytes);
        }
    }
}
