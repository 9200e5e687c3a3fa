using System.Globalization;
using System.Reflection;
using Spirefold.Authoring.Models;

namespace Spirefold.Authoring;

/// <summary>
/// A town of the simulated player that a player can't take for his own, though all begin with the same village on the same island: west is east,
/// and people live in other houses.
/// </summary>
/// <param name="Played">The saved city.</param>
/// <param name="Homes">What they like to live in.</param>
/// <param name="Axis">The sum of a column and of the one that it changes places with.</param>
internal sealed record MirroredTown(string Played, BuildingFamily Homes, int Axis)
{
    /// <summary>The middle of the village that it was.</summary>
    public ProtoTileCoordinate Heart
    {
        get
        {
            var heart = Land.TileOf("VisitStartingCameraFocus");
            return new() { X = Axis - heart.x, Z = heart.y };
        }
    }

    public CityData Build(IProtoDatabase database)
    {
        var town = new CityData();
        foreach (var (index, tile) in Read(database).TileDict.Where(static t => t.Value is { Offset: TileReference.O, IsEmpty: false, Id: not Buildings.MysteryBox }))
        {
            Put(database, town, new TileCoordinates(index), tile);
        }

        return town;
    }

    /// <summary>What would stand in the sea isn't there.</summary>
    private void Put(IProtoDatabase database, CityData town, TileCoordinates place, TileData tile)
    {
        var building = ProtoBuilding.Find(database, Choose(tile.Id!))!;
        var footprint = Footprint.Of(building, tile.Rotation);
        var tiles = footprint.TilesFrom(TileCoordinates.Index(Axis - place.x - footprint.Width + 1, place.y)).ToArray();
        if (tiles.Select(static t => new TileCoordinates(t.Index)).All(static t => Land.IsLand(t.x, t.y)))
        {
            // Fronts to the west and to the east change places too.
            var rotation = tile.Rotation % 2 == 0 ? 2 - tile.Rotation : tile.Rotation;
            foreach (var (index, reference) in tiles)
            {
                town.TileDict[index] = new TileData(building.id, reference, tile.Seed) { Rotation = rotation, Population = tile.Population };
            }
        }
    }

    private string Choose(string building) => building.Split('_') is [var family, var level] && family == $"Building{BasicHomes.Family.Name}"
        ? Homes.IdOf(Math.Min(int.Parse(level, CultureInfo.InvariantCulture), Homes.Levels.Length))
        : building;

    private CityData Read(IProtoDatabase database)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Towns/{Played}")!;
        var blob = new PlayerBlob(database, null);
        blob.Deserialize(new StreamReader(stream).ReadToEnd(), throwIfBadJson: true);
        return blob.Cities[Land.HomeCity];
    }
}
