using Spirefold.Engine;
using DeviceFileSystem = Quarn.Core.Util.FileSystem;

namespace Spirefold;

/// <summary>The running game's own services, as long as no others are configured. What they keep lies in the data folder.</summary>
public sealed class LocalHome
{
    private static readonly PerHost<LocalHome> Current = new(static () => new LocalHome());

    private LocalHome()
    {
        var gameData = new LocalGameData();
        var storage = new LocalStorage(new LocalStorageFiles(Folder, new DeviceFileSystem()))
        {
            Clock = static () => Clock.UtcNow,
            Residents = new LocalResidents(gameData.Read, EngineTimeContext.Instance),
        };
        GameServer = new LocalGameServer(GameEnvironment.Current.BaseEndpointUrl, gameData.Database, storage, EngineTimeContext.Instance) { Prepare = () => gameData.Read() };

        // A test's frames may pass much faster than a thread works.
        Services = new LocalServices(GameServer, storage, PurchaseSimulator.OpenShop()) { HasOnePlayer = true, WorksInBackground = Host.Current is WindowHost };
    }

    public static LocalHome Instance => Current.Value;

    public static string Folder => Path.Combine(DataFolder.Path, "services");

    public LocalGameServer GameServer { get; }

    public LocalServices Services { get; }
}
