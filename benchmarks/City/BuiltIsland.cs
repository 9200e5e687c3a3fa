using Spirefold.Engine;

namespace Spirefold.Benchmarks.City;

/// <summary>The content's own island with all land open, and a road or a building on each tile.</summary>
internal static class BuiltIsland
{
    private const string Road = "BuildingRoads";
    private const string City = GameboardModel.HomeCityId;

    /// <summary>Makes a data folder with which the game starts there.</summary>
    public static void PutInto(string dataFolder)
    {
        PlayedCity.PutInto(dataFolder, PlayedCity.Week4);
        var database = new ProtoDatabase();
        using (var data = File.OpenRead(Directory.GetFiles(PackageFolder.Path, "*.protodb").Single()))
        {
            database.LoadStream(data);
        }

        var blob = new PlayerBlob(database, null);
        PlayedCity.LoadInto(blob, PlayedCity.Week4);
        Fill(blob.Cities[City], database);
        var save = Directory.GetFiles(dataFolder, "PlayerBlob.json", SearchOption.AllDirectories).Single();
        File.WriteAllText(save, blob.SerializeAsLatestSupportedVersion());
    }

    private static void Fill(CityData city, ProtoDatabase database)
    {
        // Of what the simulated player has, as often.
        var buildings = city.TileDict.Values.Select(tile => database.GetDataByTypeAndId<ProtoBuilding>(tile.Id ?? ""))
            .Where(static b => b is { ZoneData.Type: ZoneType.HOME or ZoneType.SHOP or ZoneType.OFFICE or ZoneType.FACTORY, ConstructionData: { X: 1, Z: 1 } })
            .Select(static b => b!.id).ToArray();
        var chance = new Random(4);
        foreach (var parcel in database.GetDataByType<ProtoSubdivision>().Values.Where(static p => p.BuildingAssetPath != "Water"))
        {
            city.UnlockedSubdivisions.Add(parcel.id);
            foreach (var tile in parcel.Tiles!)
            {
                // Buildings stand in pairs of rows, each with its front to a road.
                var index = tile.GetIndex();
                var row = ((tile.Z % 3) + 3) % 3;
                var id = row == 0 || tile.X % 7 == 0 ? Road : buildings[chance.Next(buildings.Length)];
                city.TileDict[index] = new TileData(id, index) { Rotation = row == 1 ? 2 : 0 };
            }
        }
    }
}
