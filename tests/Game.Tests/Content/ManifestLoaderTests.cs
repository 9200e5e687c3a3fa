namespace Game.Tests.Content;

public sealed class ManifestLoaderTests : IDisposable
{
    private readonly DlcFrameworkConfig config = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly ManifestLoader_Zip loader;

    public ManifestLoaderTests()
    {
        config.PersistentDataFileSystem = new StandardFileSystem(config, Path.Combine(folder, "local"), allowCreatingFolders: true);
        config.CdnFileSystem = new StandardFileSystem(config, Path.Combine(folder, "host"), allowCreatingFolders: true);
        loader = new ManifestLoader_Zip(config, new FileRef(config.PersistentDataFileSystem, "manifest.zip"), new FileRef(config.PersistentDataFileSystem, "temp.zip"))
        {
            RequireManifestAppVersion = "2",
        };
    }

    public void Dispose()
    {
        config.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void TheNewestUsableManifestIsChosenAndKept()
    {
        // What comes from the host is read from a copy; the last one there is not the one that is chosen.
        AddPrimary("newest.zip", 9, "2");
        AddPrimary("of another version.zip", 99, "1");
        AddPrimary("older.zip", 5, "2");
        var damaged = AddPrimary("damaged.zip", 50, "2");
        using (var stream = damaged.Open(FileMode.Create, FileAccess.Write, FileShare.None))
        {
            stream.Write("no archive"u8);
        }

        var manifest = loader.Load(copyToPersistentDataPath: true, out var source, default);

        Assert.Equal((9, "newest.zip"), (manifest?.BuildTime, source?.Path));
        Assert.StartsWith("Failed to load manifest: ", Assert.Single(loader.Exceptions).Message);
        Assert.Equal(9, ManifestUtil.LoadFromDiskZipped(config, loader.PersistentFileRef.FullPath, validateHash: true).BuildTime);
        Assert.False(loader.TempFileRef.Exists);
    }

    [Fact]
    public void WithoutAPrimaryOneAFallbackServes()
    {
        Assert.Null(loader.Load(false, out _, default));

        loader.FallbackFileRefs.Add(AddPrimary("fallback.zip", 1, "2"));
        loader.PrimaryFileRefs.Clear();

        Assert.Equal(1, loader.Load(false, out var source, default)?.BuildTime);
        Assert.Equal("fallback.zip", source?.Path);
    }

    [Fact]
    public void PlainManifestsAreForTools()
    {
        var path = Path.Combine(folder, "manifest.json");
        ManifestUtil.SaveToDiskRaw(new Manifest { BuildTime = 3 }, path, humanReadable: true, computeAndEmbedHash: true);

        Assert.Equal(3, ManifestUtil.LoadFromDiskRaw(path, validateHash: true).BuildTime);
        Assert.Throws<IOException>(() => ManifestUtil.SaveToDiskRaw(new Manifest(), path, true, true));
    }

    private FileRef AddPrimary(string name, long buildTime, string version)
    {
        var file = new FileRef(config.CdnFileSystem!, name);
        using (var stream = file.Open(FileMode.Create, FileAccess.Write, FileShare.None))
        {
            ManifestUtil.SaveToZip(new Manifest { BuildTime = buildTime, AppVersion = version, Groups = [] }, stream);
        }

        loader.PrimaryFileRefs.Add(file);
        return file;
    }
}
