using Spirefold.Authoring.Models;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>Everything that the game loads at its start, as files with a manifest. Equal sources make equal bytes.</summary>
internal sealed class ContentPackage(IReadOnlyDictionary<string, PackageFile[]> groups, byte[] builtIn)
{
    /// <summary>Assets of the program itself, by path, which it needs before any content.</summary>
    private const string BuiltInName = "program.bundle";

    /// <summary>What is there before any content.</summary>
    public PackageFile BuiltIn { get; } = new(BuiltInName, builtIn);

    public IEnumerable<PackageFile> Files => groups.Values.SelectMany(static files => files);

    public static ContentPackage Build() => new(
        new Dictionary<string, PackageFile[]>
        {
            [GlobalDataDLCSystem.kBaselineAssetGroup] = [.. ModelBundles.All.Append(ScreenList.Bundle).Select(WriteBundle), .. StringTables.Locales.Keys.Select(WriteTexts)],
            [GlobalDataDLCSystem.kProtoDBAssetGroup] = [new("spirefold.protodb", GameData.Write())],
        },
        WriteBuiltIn());

    /// <summary>Leaves only this package in the folder. The manifest comes last: until then the old one is whole, or there is none.</summary>
    public void Save(string folder)
    {
        var wanted = Files.ToDictionary(file => Path.GetFullPath(file.HashedPath, folder));
        foreach (var (path, file) in wanted.Where(static f => !File.Exists(f.Key)))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            AtomicFile.Write(path, file.Content);
        }

        string[] fixedNames = [Path.GetFullPath(BuiltInName, folder), Path.GetFullPath(Manifest.kDefaultOutputFilename, folder)];
        AtomicFile.Write(fixedNames[0], BuiltIn.Content);
        AtomicFile.Write(fixedNames[1], WriteManifest());
        foreach (var stale in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Except(fixedNames).Where(f => !wanted.ContainsKey(f)))
        {
            File.Delete(stale);
        }
    }

    private static PackageFile WriteBundle(ModelBundle bundle)
    {
        var writer = new BundleWriter(bundle.Name);
        bundle.Fill(writer);
        return new($"{bundle.Name}.bundle", writer.ToBytes());
    }

    private static PackageFile WriteTexts(string localeCode) => new($"texts/{localeCode}.bytes", StringTables.Write(localeCode));

    private static byte[] WriteBuiltIn()
    {
        var writer = new BundleWriter(BuiltInName);
        foreach (var locale in StringTables.Locales.Keys)
        {
            writer.Add(new TextAsset($"Localization/Startup/{locale}", StringTables.WriteStartup(locale)));
        }

        foreach (EngineObject asset in (IEnumerable<EngineObject>)[.. Products.Catalogs, .. BootContent.All])
        {
            writer.Add(asset);
        }

        return writer.ToBytes();
    }

    private byte[] WriteManifest()
    {
        var version = typeof(Manifest).Assembly.GetName().Version!;
        var manifest = new Manifest
        {
            // A clock would make two packages of the same sources differ.
            BuildTime = (((version.Major * 1000) + version.Minor) * 1000) + version.Build,
            AppVersion = version.ToString(3),
            Groups = [.. groups.Select(static g => new ManifestGroup { Name = g.Key, Files = [.. g.Value.Select(static f => f.ToManifest())] })],
        };
        var zip = new MemoryStream();
        ManifestUtil.SaveToZip(manifest, zip);
        return zip.ToArray();
    }
}
