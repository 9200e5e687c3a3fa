using Spirefold.Engine;

namespace Spirefold.Authoring;

public sealed class ContentPackageTests
{
    [Fact]
    public void HoldsWhatTheGameLoadsAndIsTheSameEachTime()
    {
        using var host = new HeadlessHost();
        var folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(folder, "stale.bundle"), "");

        var package = ContentPackage.Build();
        package.Save(folder);

        using var zip = File.OpenRead(Path.Combine(folder, "manifest.zip"));
        var files = ManifestUtil.LoadFromZip(zip, validateHash: true).AllFiles().ToArray();
        Assert.All(files, f => Assert.Equal(f.Hash, HashUtil.ComputeSHA1HashString(File.ReadAllBytes(Path.Combine(folder, f.HashedPath())))));
        Assert.Equal(files.Length + 1, Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Length);
        Assert.True(new ProtoDatabase().LoadFile(Path.Combine(folder, files.Single(static f => f.IsProtoDB).HashedPath())));
        Assert.Equal(package.WriteManifest(), ContentPackage.Build().WriteManifest());
        Directory.Delete(folder, recursive: true);
    }
}
