using Spirefold.Engine;

namespace Spirefold;

/// <summary>The land without buildings: lawns inside the city, wilderness and signs around it. New land is turned over, tile by tile.</summary>
public sealed partial class GameboardViewEmpty : GameboardView
{
    private BuildModeModel.BuildModeType currentMode;

    [Authored] public ColorProfile? GroundCheckerColorProfile { get; set; }

    /// <summary>The parcel that is being turned over.</summary>
    public string? InProgressSubdivisionUnlock { get; private set; }

    protected override bool IgnoreRefreshLayers => false;

    private static LandSubdivisionSystem Land => LandSubdivisionSystem.Instance;

    protected override void OnViewAwake()
    {
        Board.OnSubdivisionUnlocked += OnSubdivisionUnlocked;
        Land.SubdivisionVisualChange += OnSubdivisionVisualChanged;
        Land.SubdivisionVisualRefresh += OnSubdivisionVisualRefresh;
        Board.OnSubdivisionInspect += OnSubdivisionInspect;
        Board.GetEmptyBuilding = coord => GetBuilding(coord.index);
        Plan.BuildMode.Changed += OnBuildModeChanged;
        Plan.IsBuildPanel.Changed += OnBuildPanelChanged;
    }

    protected override void OnDestroy()
    {
        Board.OnSubdivisionUnlocked -= OnSubdivisionUnlocked;
        Land.SubdivisionVisualChange -= OnSubdivisionVisualChanged;
        Land.SubdivisionVisualRefresh -= OnSubdivisionVisualRefresh;
        Board.OnSubdivisionInspect -= OnSubdivisionInspect;
        Board.GetEmptyBuilding = null;
        Plan.BuildMode.Changed -= OnBuildModeChanged;
        Plan.IsBuildPanel.Changed -= OnBuildPanelChanged;
        base.OnDestroy();
    }

    protected override void Set(TileCoordinates coord, TileData cellData, bool initialChange)
    {
        var entry = Tiles[coord.index];
        var isEmpty = cellData.ZoneType(Database) == ZoneType.EMPTY;
        if (!initialChange && isEmpty && ReferenceEquals(entry.Tile, cellData) && GetGameObject(coord.index) is not null)
        {
            // Only something around it has changed.
            UpdateWilderness(coord);
            return;
        }

        Clear(coord);
        entry.Go = isEmpty ? Spawn(coord, cellData) : null;
        (entry.Tile, entry.IsPlanned) = (cellData, Plan.AnyChanges(coord));
    }

    protected override void OnBuildModelChanged(TileCoordinates coord, int neighborhood)
    {
        if (neighborhood != 0)
        {
            UpdateWilderness(coord);
            return;
        }

        if (!Tiles.TryGetValue(coord.index, out var entry))
        {
            return;
        }

        var planned = Plan.Get(coord);
        var isEmpty = planned?.ZoneType(Database) == ZoneType.EMPTY;
        if (GetGameObject(coord.index) is { } go)
        {
            // What is only planned hides the land, and gives it back.
            go.Active = isEmpty;
        }
        else if (isEmpty && Board.Get(coord) is { } tile)
        {
            Clear(coord);
            entry.Go = Spawn(coord, tile);
            (entry.Tile, entry.IsPlanned) = (tile, true);
        }

        // Where a road is to be taken up, the ground lights up.
        if (isEmpty)
        {
            RefreshLayer(coord, planned!);
        }
    }

    protected override void SetLayer(SceneObject go, int layer)
    {
        if (go.Layer != layer)
        {
            base.SetLayer(go, layer);
            GroundLooks.Remap(GroundLooks.GroundOf(go), MaterialMapper.MaterialMapType.GROUND_SPOT, layer == HighlightLayer);
        }
    }

    protected override void Clear(TileCoordinates coord)
    {
        if (GetGameObject(coord.index) is { } go)
        {
            SetLayer(go, SceneObject.Layer);
            GroundLooks.Reset(go);
        }

        base.Clear(coord);
    }

    private static bool ShowsBorders(BuildModeModel.BuildModeType mode) =>
        mode is BuildModeModel.BuildModeType.ROAD or BuildModeModel.BuildModeType.ZONE or BuildModeModel.BuildModeType.ERASE;

    private static TileCoordinates ToCoord(ProtoTileCoordinate tile) => new(tile.GetIndex());

    private SceneObject? Spawn(TileCoordinates coord, TileData tile)
    {
        var random = Board.GetRNG(tile.Seed);
        if (Land.IsUnlocked(coord))
        {
            return SpawnLawn(coord, random);
        }

        var go = GameboardHelper.SpawnEmptyLocked(Plan, this, random, coord, tile, PrefabPool);
        go?.Get<BuildingViewModel>()?.StartForGameboard();
        return go;
    }

    private SceneObject? SpawnLawn(TileCoordinates coord, GameboardRandom random) =>
        GameboardHelper.SpawnLawn(Plan, SceneObject, random, coord, GroundCheckerColorProfile, PrefabPool);

    private void UpdateWilderness(TileCoordinates coord)
    {
        if (GetGameObject(coord.index) is { Active: true } go && go.Get<WildernessViewModel>() is { } wilderness)
        {
            wilderness.CityProximityNumber = GameboardHelper.GetCityProximity(Plan, coord);
        }
    }

    private void Redraw(TileCoordinates coord)
    {
        if (Tiles.TryGetValue(coord.index, out var entry) && Board.Get(coord) is { } tile)
        {
            entry.Tile = null;
            Set(coord, tile, initialChange: false);
        }
    }

    private void OnSubdivisionVisualRefresh(ProtoTileCoordinate tile) => Redraw(ToCoord(tile));

    private void OnSubdivisionVisualChanged(ProtoTileCoordinate[] tiles, LandSubdivisionSystem.SubdivisionVisualUpdate kind)
    {
        foreach (var tile in kind == LandSubdivisionSystem.SubdivisionVisualUpdate.EnlargeScale ? tiles : [])
        {
            GetGameObject(tile.GetIndex())?.GetBelow<SubdivisionSign>()?.ShowOrder();
        }
    }

    private void OnSubdivisionInspect(ProtoTileCoordinate[] tiles, bool entered)
    {
        foreach (var tile in tiles)
        {
            if (Board.Get(ToCoord(tile))?.ZoneType(Database) == ZoneType.EMPTY)
            {
                GroundLooks.ToggleInspect(GetGameObject(tile.GetIndex()), entered);
            }
        }
    }

    /// <summary>Tools that build show where the parcels for sale lie.</summary>
    private void OnBuildModeChanged(object? sender, EventArgs? e)
    {
        var previous = currentMode;
        currentMode = Plan.BuildMode.Value;
        if (ShowsBorders(previous) == ShowsBorders(currentMode))
        {
            return;
        }

        foreach (var tile in Land.GetActiveSignSubdivisions().SelectMany(static p => p.Tiles ?? []))
        {
            GroundLooks.Remap(
                GroundLooks.GroundOf(GetGameObject(tile.GetIndex())), MaterialMapper.MaterialMapType.SUBDIVISION_BORDER, ShowsBorders(currentMode));
        }
    }

    private void OnSubdivisionUnlocked(string subdivisionId) =>
        GameComponent.Instance.StartRoutine(UnlockSubdivisionAnimation(subdivisionId));

    // Who begins to build doesn't wait for the land.
    private void OnBuildPanelChanged(object? sender, EventArgs? e)
    {
        if (InProgressSubdivisionUnlock is { } id && Plan.IsBuildPanel.Value)
        {
            InProgressSubdivisionUnlock = null;
            foreach (var tile in Land.GetSubdivision(id!)?.Tiles ?? [])
            {
                Redraw(ToCoord(tile));
            }
        }
    }
}
