/*
 * Checks the built content package in PackageFolder.Path against its sources, its own manifest and
 * the program's start. A second package is saved to a temporary folder and compared with the
 * first, file by file, through ReadAll. The other tests only read the package, so it has to be
 * built before they run.
 */
using Spirefold.Engine;

namespace Spirefold.Authoring;

public sealed class ContentPackageTests
{
    [Fact]
    public void TheSameSourcesMakeTheSamePackage()
    {
        using var host = new HeadlessHost();
        var folder = Directory.CreateTempSubdirectory().FullName;
        // Save has to clear this leftover away: ReadAll compares names as well as hashes, so one
        // extra file fails the test.
        File.WriteAllText(Path.Combine(folder, "stale.bundle"), "");

        ContentPackage.Build().Save(folder);

        // The build has written the other one, in a process of its own.
        Assert.Equal(ReadAll(PackageFolder.Path), ReadAll(folder));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void TheManifestListsEachFileAsItIs()
    {
        using var zip = File.OpenRead(Path.Combine(PackageFolder.Path, Manifest.kDefaultOutputFilename));
        var files = ManifestUtil.LoadFromZip(new DlcFrameworkConfig(), zip, validateHash: true).AllFiles().ToArray();

        Assert.Single(files, static f => f.IsProtoDB);
        Assert.Single(files, static f => f.IsLoc);
        Assert.All(files, static f =>
        {
            var content = File.ReadAllBytes(Path.Combine(PackageFolder.Path, f.HashedPath()));
            // The manifest's hash and size are compared with the bytes on disk, found by the
            // hashed path.
            Assert.Equal((f.Hash, f.Size), (HashUtil.ComputeSHA1HashString(content), content.Length));
        });
    }

    [Fact]
    public void TheProgramCanSpeakBeforeAnyContentIsThere()
    {
        using var host = new HeadlessHost();
        BuiltInAssets.Mount(Bundle.Open(Path.Combine(PackageFolder.Path, "program.bundle")));

        Assert.Equal(StringTables.WriteStartup("en_US"), BuiltInAssets.Load<TextAsset>("Localization/Startup/en_US.bytes")!.Bytes);
    }

    /// <summary>
    /// Paths are relative so that two folders can be compared, and sorted because GetFiles promises
    /// no order.
    /// </summary>
    private static IEnumerable<(string Name, string Hash)> ReadAll(string folder) =>
        Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Select(f => (Path.GetRelativePath(folder, f), HashUtil.ComputeSHA1HashString(File.ReadAllBytes(f))))
            .Order();
}
