using Spirefold.Authoring.Play;
using Spirefold.Engine;

namespace Spirefold.Authoring.City;

/// <summary>A saved game whose streets live, with the game's own content and rules. Nobody sees it.</summary>
internal sealed class LivingCity : IDisposable
{
    private readonly HeadlessHost engine = new();
    private readonly Streets streets;

    public LivingCity(PlayerBlob blob)
    {
        // No time has passed for which it could be paid.
        var now = blob.Cities[Land.HomeCity].LastBankTime.Value;
        Device = new PracticeDevice(blob.ProtoDB, now, blob.SerializeAsLatestSupportedVersion());
        Systems = new CitySystems(Device.LocalBlob.ProtoDB, Device);
        Systems.GameboardModel.Start();
        Systems.CityEconomy.RecalculateIfNeeded();
        streets = new Streets(Device.LocalBlob.ProtoDB, Device, Systems);
    }

    public PracticeDevice Device { get; }

    public CitySystems Systems { get; }

    public CitySim Sim => streets.Sim;

    public RoutingSystem Roads => streets.Roads;

    /// <summary>Blocks of houses between streets, with everything that drives, and everything unlocked.</summary>
    /// <param name="side">Tiles.</param>
    public static LivingCity OfBlocks(int side)
    {
        var database = GameData.Read();
        var blob = new PlayerBlob(database, null);
        PlayedCity.LoadInto(blob, PlayedCity.Week4);
        blob.CompletedFTUEs.UnionWith(database.GetDataByType<ProtoFTUE>().Keys);
        var buildings = database.GetDataByType<ProtoBuilding>().Values
            .Where(static b => b.ConstructionData is { X: 1, Z: 1 } && b.ZoneData is { Type: not (ZoneType.EMPTY or ZoneType.HOLE or ZoneType.ROAD) })
            .ToArray();
        var tiles = blob.Cities[Land.HomeCity].TileDict;
        var random = new Random(7);
        foreach (var coord in tiles.Keys.Select(static i => new TileCoordinates(i)).ToArray())
        {
            var isInside = Math.Abs(coord.x) < side / 2 && Math.Abs(coord.y) < side / 2;
            var isRoad = coord.x % 5 == 0 || coord.y % 3 == 0;
            var id = !isInside ? Buildings.Empty : isRoad ? Buildings.Road : buildings[random.Next(buildings.Length)].id;
            tiles[coord.index] = new TileData(id, random.Next());
        }

        foreach (var id in Currencies.Points.Select(static p => p.Id).Append(Currencies.Coin))
        {
            blob.Wallet.GetCurrency(id).LoadData(0, 0, 20_000_000);
        }

        return new LivingCity(blob);
    }

    public void Run(float seconds)
    {
        Device.Now += TimeSpan.FromSeconds(seconds);
        streets.Live(TimeSpan.FromSeconds(seconds));
    }

    public void Dispose()
    {
        Systems.Dispose();
        engine.Dispose();
    }
}
