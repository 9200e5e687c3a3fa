using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The land without buildings: lawns inside the city, wilderness and signs around it. New land is turned over, tile by tile.</summary>
public sealed class GameboardViewEmpty : GameboardView
{
    private static readonly RecordName<ProtoSound> TileFlipSound = new("TileFlip");

    // Of new land, until all of it has been turned over, and then while it fades.
    private const float NewLandLight = 0.35f;
    private const float NewLandSeconds = 1.5f;

    private BuildModeModel.BuildModeType currentMode;

    [Authored] public ColorProfile? GroundCheckerColorProfile { get; set; }

    /// <summary>The earth below a tile that is being turned over.</summary>
    [Authored] public SceneObject? HolePlugPrefab { get; set; }

    // Of a tile that is turned over, over 0..1 of the time that it takes: how high it rises, and how far it is turned, in degrees.

    [Authored] public Curve TileUnlockYOffsetCurve { get; set; } = Curve.Constant(0);
    [Authored] public Curve TileUnlockXRotationCurve { get; set; } = Curve.Constant(0);

    /// <summary>Seconds before the first tile.</summary>
    [Authored] public float TileUnlockTileFlipInitialDelay { get; set; } = 1;

    [Authored] public float TileUnlockTileFlipDuration { get; set; } = 1;

    /// <summary>Into the turn, when the wilderness gives way to a lawn.</summary>
    [Authored] public float TileUnlockTileSwapDelay { get; set; } = 0.5f;

    [Authored] public float TileUnlockDelayBetweenTiles { get; set; } = 0.3f;

    /// <summary>Where a tile has come down again.</summary>
    [Authored] public SceneObject? TileUnlockLandVfx { get; set; }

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

    private IEnumerator UnlockSubdivisionAnimation(string subdivisionId)
    {
        if (Land.GetSubdivision(subdivisionId) is not { Tiles: { } parcel, SignCoordinate: var sign })
        {
            yield break;
        }

        // In a wave that begins at the sign.
        var tiles = parcel.OrderBy(t => sign is null ? 0 : Math.Pow(t.X - sign.X, 2) + Math.Pow(t.Z - sign.Z, 2)).ToArray();
        InProgressSubdivisionUnlock = subdivisionId;
        yield return Wait.Seconds(TileUnlockTileFlipInitialDelay);
        foreach (var (i, tile) in tiles.Index())
        {
            var flip = GameComponent.Instance.StartRoutine(FlipTile(ToCoord(tile)));
            yield return i < tiles.Length - 1 ? Wait.Seconds(TileUnlockDelayBetweenTiles) : flip;
        }

        yield return null;
        if (InProgressSubdivisionUnlock != subdivisionId)
        {
            yield break;
        }

        InProgressSubdivisionUnlock = null;
        for (var light = NewLandLight; light > 0; light -= NewLandLight * Clock.Delta / NewLandSeconds)
        {
            LightAll(light);
            yield return null;
        }

        foreach (var tile in tiles)
        {
            var lawn = GetGameObject(tile.GetIndex());
            GroundLooks.Reset(lawn);
            lawn?.Get<Ground>()?.ApplyGroundColor(GroundCheckerColorProfile, ToCoord(tile));
        }

        void LightAll(float strength) => Array.ForEach(tiles, t => Light(t.GetIndex(), strength));
    }

    private void Light(int index, float strength)
    {
        if (GroundLooks.GroundOf(GetGameObject(index)) is { } ground)
        {
            Animations.Flash([ground], strength);
        }
    }

    private IEnumerator FlipTile(TileCoordinates coord)
    {
        if (Board.Get(coord) is not { } tile || tile.ZoneType(Database) != ZoneType.EMPTY || GetGameObject(coord.index) is not { } flipping)
        {
            yield break;
        }

        SoundSystem.RaiseAudio(TileFlipSound);
        var rest = LocalPose.Of(flipping.Transform);
        var hole = GameboardHelper.SpawnHole(this, Board.GetRNG(), coord);
        var plug = GameHelper.AddChild(flipping, HolePlugPrefab);
        var isSwapped = false;
        for (var elapsed = 0f; elapsed < TileUnlockTileFlipDuration;)
        {
            elapsed += Clock.Delta;
            if (!isSwapped && elapsed >= TileUnlockTileSwapDelay)
            {
                isSwapped = true;
                flipping = SwapForLawn(coord, tile, plug) ?? flipping;
            }

            Pose(flipping.Transform, rest, elapsed / TileUnlockTileFlipDuration);
            yield return null;
            if (flipping == null || !ReferenceEquals(GetGameObject(coord.index), flipping))
            {
                Remove(hole, plug);
                yield break;
            }
        }

        rest.ApplyTo(flipping.Transform);
        Remove(hole, plug);
        if (InProgressSubdivisionUnlock is not null)
        {
            GroundLooks.MarkNew(flipping, GameboardHelper.GetBorders(coord, Land.GetSubdivisionId(coord)));
            Light(coord.index, NewLandLight);
        }

        if (TileUnlockLandVfx is not null)
        {
            BoardEffects.Show(TileUnlockLandVfx, flipping.Transform.Position);
        }
    }

    private SceneObject? SwapForLawn(TileCoordinates coord, TileData tile, SceneObject? plug)
    {
        var lawn = SpawnLawn(coord, Board.GetRNG(tile.Seed));
        if (lawn is null)
        {
            return null;
        }

        plug?.Transform.SetParent(lawn.Transform, keepWorldPose: false);
        Clear(coord);
        SetLayer(lawn, SceneObject.Layer);
        var entry = Tiles[coord.index];
        (entry.Go, entry.Tile) = (lawn, tile);
        return lawn;
    }

    private void Pose(Transform tile, in LocalPose rest, float time)
    {
        rest.ApplyTo(tile);
        tile.LocalPosition += new Vector3(0, TileUnlockYOffsetCurve.Evaluate(time), 0);
        tile.LocalRotation = Angles.FromEuler(TileUnlockXRotationCurve.Evaluate(time), 0, 0) * rest.Rotation;
    }

    private static void Remove(SceneObject? hole, SceneObject? plug)
    {
        hole?.Destroy();
        plug?.Destroy();
    }
}
