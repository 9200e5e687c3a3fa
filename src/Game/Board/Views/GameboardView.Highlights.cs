namespace Spirefold;

// Which tiles a planning mode lights up: those that its tool can do something with.
public abstract partial class GameboardView
{
    protected int GetLayer(TileCoordinates coord, TileData tileData) => IsHighlighted(coord, tileData) ? HighlightLayer : 0;

    protected void RefreshLayers()
    {
        if (IgnoreRefreshLayers)
        {
            return;
        }

        foreach (var index in Tiles.Keys)
        {
            if (Plan.Get(index) is { } tileData)
            {
                RefreshLayer(new TileCoordinates(index), tileData);
            }
        }
    }

    protected void RefreshLayer(TileCoordinates coord, TileData tileData)
    {
        if (GetGameObject(coord.index) is { } go)
        {
            SetLayer(go, GetLayer(coord, tileData));
        }
    }

    private void HandleBuildModeChanged(object? sender, EventArgs? e) => RefreshLayers();

    private void HandleBuildZoneChanged(object? sender, EventArgs? e)
    {
        if (Plan.BuildMode.Value == BuildModeModel.BuildModeType.ZONE)
        {
            RefreshLayers();
        }
    }

    private bool IsHighlighted(TileCoordinates coord, TileData tileData)
    {
        var isChanged = Plan.AnyChanges(coord);
        var mode = Plan.BuildMode.Value;
        if (mode == BuildModeModel.BuildModeType.NONE)
        {
            return isChanged;
        }

        if (!LandSubdivisionSystem.Instance.IsUnlocked(coord))
        {
            return false;
        }

        var type = tileData.ZoneType(Database);
        var wasRoad = Board.Get(coord)?.ZoneType(Database) == ZoneType.ROAD;
        return mode switch
        {
            BuildModeModel.BuildModeType.STORAGE => type == ZoneType.FROSTING && isChanged,
            BuildModeModel.BuildModeType.ROAD => type == ZoneType.ROAD || (type == ZoneType.EMPTY && wasRoad),
            BuildModeModel.BuildModeType.ZONE when type == ZoneType.EMPTY => CanTakeZone(coord),
            BuildModeModel.BuildModeType.ZONE => type != ZoneType.ROAD && isChanged,
            BuildModeModel.BuildModeType.ERASE => type != ZoneType.EMPTY || (isChanged && !wasRoad),
            BuildModeModel.BuildModeType.MERGE => CanMergeWithHeld(tileData),
            _ => false,
        };
    }

    private bool CanTakeZone(TileCoordinates coord) =>
        ProtoBuilding.GetCake(Database, Plan.BuildZone.Value, 0)?.ZoneData?.Rule switch
        {
            AdjacencyRule.ANY => GameboardHelper.ExistsOther(Board, coord, 1, 1, ZoneType.EMPTY),
            AdjacencyRule.ROAD => GameboardHelper.Exists(Board, coord, 1, 1, ZoneType.ROAD),
            AdjacencyRule.FREE => true,
            _ => false,
        };

    private bool CanMergeWithHeld(TileData tileData) =>
        tileData.Id == Plan.LastTargetBuildingId
        && !tileData.IsUnderConstruction
        && !string.IsNullOrEmpty(ProtoBuilding.Find(Database, tileData.Id)?.ConstructionData.UpgradeTo);
}
