namespace Game.Tests.Device;

public sealed class AssetManifestTests
{
    private const string OldHash = "0123456789ABCDEF0123456789abcdef";
    private const string NewHash = "FEDCBA9876543210FEDCBA9876543210";

    [Fact]
    public void AManifestReadsWhatItWroteAndForgivesTheRest()
    {
        var text = $"""
            BuildTime:5
            ProtoDB:  data_{OldHash}.protodb
            ProtoDB :ignored
            Locale:en_US.bytes
            Bundle:gone_{KvAssetManifest.kObsoleteHash}.bundle
            Bundle:long_{OldHash}AB.bundle
            AppVersionRequredByDLC:7
            MustDownloadImmediately: TRUE
            nonsense
            """;
        Assert.Null(KvAssetManifest.ParseOrNull(text));

        var manifest = KvAssetManifest.ParseOrNull(text + "\r\nEndOfFile")!;
        var again = KvAssetManifest.ParseOrNull(manifest.ToString())!;

        Assert.Equal((5, 7, true), (again.BuildTime, again.AppVersionRequiredByDLC, again.MustDownloadImmediately));
        Assert.Equal(["data_.protodb", "en_US.bytes", "gone_.bundle", "long_AB.bundle"], again.AllFilesWithoutHashes);
        Assert.Equal(["data_.protodb", "long_AB.bundle"], again.AllBlobDependentFiles);
        Assert.Equal(3, again.AllLoadableFiles.Count());
    }

    [Fact]
    public void TheNewerVersionsWinAndOldFilesStay()
    {
        var older = new KvAssetManifest { BuildTime = 5, AllAssetBundles = { $"a_{OldHash}", $"b_{OldHash}" } };
        var newer = new KvAssetManifest { BuildTime = 9, AllAssetBundles = { $"a_{NewHash}" } };
        var foreign = new KvAssetManifest { BuildTime = 99, AppVersionRequiredByDLC = 3 };

        var merged = KvAssetManifest.Merge(older, foreign, newer, null)!;

        Assert.Equal(9, merged.BuildTime);
        Assert.Equal([$"a_{NewHash}", $"b_{OldHash}"], merged.AllAssetBundles);
        Assert.Null(KvAssetManifest.Merge(foreign));
    }
}
