using Spirefold.Engine;

namespace Spirefold;

public sealed partial class GameboardModel
{
    /// <summary>Puts the finished building in the place of its site.</summary>
    public Task PopConstruction(TileCoordinates coord) =>
        host.CommitAsync(new PopConstruction(CityId.Value, coord.index, Get(coord.index)?.Id, host.Time.UtcNow));

    /// <summary>What stands on a tile of the city; null where nothing does.</summary>
    public Func<TileCoordinates, BuildingViewModel?>? GetBuilding { get; set; }

    /// <summary>What stands on a tile without a building: the sign of a parcel.</summary>
    public Func<TileCoordinates, BuildingViewModel?>? GetEmptyBuilding { get; set; }

    public Action<int, MaterialMapper.MaterialMapType>? SwapMaterials { get; set; }

    /// <summary>Lets a text with an amount rise from something.</summary>
    public Func<SceneObject, string, int, FlyoffTextSimple?>? SpawnCityFlyoff { get; set; }

    /// <summary>Lets a player's name rise from something.</summary>
    public Action<SceneObject, string, long>? SpawnCityVisitorFlyoff { get; set; }

    /// <summary>Lets a bar rise: its caption, its value, the value when it is full, what is added now, the building's level and its icon.</summary>
    public Func<SceneObject, string, int, int, int, int, string, FlyOffProgressBar?>? SpawnCityProgressBarFlyoff { get; set; }
}
