namespace Game.Tests.Content;

public sealed class ManifestTests
{
    [Fact]
    public void ReadsBackWhatItWroteAndNoticesDamage()
    {
        var texts = new ManifestGroup { Name = "Texts", Files = [new() { Path = "texts/en_US.bytes", Hash = "AB", Size = 7 }], Meta = new Dictionary<string, object?> { ["debugOnly"] = " True " } };
        var all = new ManifestGroup { Name = "Baseline", Files = [new() { Path = "a.bundle", PublishLocation = PublishLocation.Download, Compress = true, CompressedHash = "CD" }], Groups = [texts] };
        var json = ManifestSerializer.Serialize(new Manifest { BuildTime = 5, AppVersion = "1", Groups = [all, texts] }, false, true, out var hash);

        var read = ManifestDeserializer.Deserialize(json, validateHash: true);

        Assert.Equal((5, "1", hash), (read.BuildTime, read.AppVersion, read.Hash));
        Assert.Equal("""{"path":"texts/en_US.bytes","publishLocation":"client","hash":"AB","size":7}""", Quarn.Core.JsonUtil.Json.Serialize(ManifestSerializer.SerializeFile(read.Groups![1].Files![0])));
        // A group that is named before it is defined is the defined one.
        Assert.Same(read.Groups[1], read.GetGroupByName("baseline")!.Groups![0]);
        Assert.True(read.Groups[1].IsDebugOnly());
        Assert.Equal("a_CD.bundle", read.AllFiles(Manifest.FileFilters.DownloadableOnly).Single().HashedPath());
        Fails("Manifest hash does not match its contents.", json.Replace("a.bundle", "b.bundle", StringComparison.Ordinal));
        Fails("Manifest hash is missing or null.", "{}");
        Fails("Manifest hash is a Int64 but it needs to be a string.", """{"hash":5}""");
        Fails("Failed to deserialize manifest from JSON.", "[]");

        static void Fails(string message, string text) =>
            Assert.Equal(message, Assert.Throws<InvalidDataException>(() => ManifestDeserializer.Deserialize(text, validateHash: true)).Message);
    }

    [Theory]
    [InlineData("a/b/name.ext", "a/b/name_H.ext")]
    [InlineData("dir.d/file", "dir.d/file_H")]
    [InlineData("x.tar.gz", "x.tar_H.gz")]
    [InlineData("", "_H")]
    public void PublishesFilesUnderTheirHash(string path, string published) => Assert.Equal(published, ManifestFile.MakeHashedPath(path, "H"));

    [Theory]
    [InlineData(null, "a1", "a")]
    [InlineData("a1", "a2", "a")]
    [InlineData("a2", "c1", "c")]
    [InlineData("c1", "c1", "c")]
    [InlineData("unknown", null, null)]
    public void TheNextLevelMayLieInAnotherRegion(string? done, string? level, string? region)
    {
        var manifest = ManifestDeserializer.Deserialize(
            """
            {"groups":[{"name":"ProtoDB","meta":{"progressionPaths":{"main":[
            {"id":"a","levels":["a1","a2"]},{"id":"b","levels":[]},{"id":"c","levels":["c1"]}]}}}]}
            """,
            validateHash: false);

        Assert.Equal((level, region), (
            DLCLevelHelper.GetCurrentLevelFromManifest(manifest, "main", done, null),
            DLCLevelHelper.GetCurrentLevelRegionFromManifest(manifest, "main", done, null)));
    }

    [Fact]
    public void RefusesTwoGroupsOfOneName()
    {
        var manifest = new Manifest { Groups = [new() { Name = "A" }, new() { Name = "B" }, new() { Name = "A" }] };

        var error = Assert.Throws<InvalidDataException>(() => ManifestSerializer.Serialize(manifest, false, true, out _));

        Assert.Equal("Manifest contains groups with the same name: \"A\"", error.Message);
    }
}
