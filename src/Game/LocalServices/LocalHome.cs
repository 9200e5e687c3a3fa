using Spirefold.Engine;
using DeviceFileSystem = Quarn.Core.Util.FileSystem;

namespace Spirefold;

/// <summary>The running game's own services, as long as no others are configured. What they keep lies in the data folder.</summary>
public sealed class LocalHome
{
    private static readonly PerHost<LocalHome> Current = new(static () => new LocalHome());

    private LocalHome()
    {
        var gameData = new ProtoDatabase();
        var storage = new LocalStorage(new LocalStorageFiles(Folder, new DeviceFileSystem())) { Clock = static () => Clock.UtcNow };
        GameServer = new LocalGameServer(GameEnvironment.Current.BaseEndpointUrl, gameData, storage, EngineTimeContext.Instance) { Prepare = () => ReadGameData(gameData) };

        // A test's frames may pass much faster than a thread works.
        Services = new LocalServices(GameServer, storage, PurchaseSimulator.OpenShop()) { WorksInBackground = Host.Current is WindowHost };
    }

    public static LocalHome Instance => Current.Value;

    public static string Folder => Path.Combine(DataFolder.Path, "services");

    public LocalGameServer GameServer { get; }

    public LocalServices Services { get; }

    /// <summary>What the manifest names: an older version of the game may have left its data beside.</summary>
    public static void ReadGameData(ProtoDatabase gameData)
    {
        using var config = new DlcFrameworkConfig();
        var manifest = ManifestUtil.LoadFromDiskZipped(config, Path.Combine(PackageFolder.Path, Manifest.kDefaultOutputFilename), validateHash: true);
        if (!gameData.LoadFiles(manifest.AllFiles(static f => f.IsProtoDB).Select(static f => Path.Combine(PackageFolder.Path, f.MakeHashedPath(f.Hash)))))
        {
            throw new IOException("The game server has no game data.");
        }
    }
}
