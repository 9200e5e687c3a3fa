using Spirefold.Engine;

namespace Spirefold;

/// <summary>The city as it is saved: one object for each road, building and building site. Players tap, hold and inspect it here.</summary>
public sealed partial class GameboardViewCity : GameboardView
{
    private static readonly RecordName<ProtoSound> ConstructionSound = new("ConstructionBuild");
    private const float SheenSeconds = 4;

    // Who shows a tile in place of this view.
    private readonly Dictionary<int, GameboardViewPlanned> standIns = [];

    private bool startedConstruction;
    private bool startedMerge;

    /// <summary>A planning view shows a tile itself, or no longer does: a building never stands there twice.</summary>
    internal void SetStandIn(int index, GameboardViewPlanned view, bool isShown)
    {
        if (isShown)
        {
            standIns[index] = view;
        }
        else if (standIns.GetValueOrDefault(index) == view)
        {
            standIns.Remove(index);
        }

        RefreshShown(new TileCoordinates(index));
    }

    protected override void OnViewAwake()
    {
        Board.GetBuilding = coord => GetBuilding(coord.index);
        Board.SwapMaterials = SwapMaterials;
        Board.SeeThrough = SeeThrough;
        Board.RestoreAllMaterials = RestoreAllMaterials;
        Board.SetRoadGlow = SetRoadGlow;
        Board.RestoreAllRoads = RestoreAllRoads;
        Board.SpawnRoadGlowTerminator = SpawnRoadGlowTerminator;
        Board.ForceSpawnEmpty = ForceSpawnEmpty;
        Board.Sparkle = ShowSparkle;
        Board.HeartBlipPlus = coord => HeartBlip(coord, HeartBlipPrefabPlus);
        Board.HeartBlipMinus = coord => HeartBlip(coord, HeartBlipPrefabMinus);
        Board.SpawnCityDiscoveryFlyoff = SpawnCityDiscoveryFlyOff;
        Board.SpawnCityRelocateFlyoff = SpawnCityRelocateFlyOff;
        Board.SpawnMovingTruckBurstVFX = SpawnMovingTruckBurstVFX;
    }

    protected override void OnEnable()
    {
        Board.SpawnCityFlyoff = SpawnCityFlyOff;
        Board.SpawnCityVisitorFlyoff = SpawnCityVisitorFlyOff;
        Board.SpawnCityProgressBarFlyoff = SpawnCityProgressBarFlyOff;
        GameboardCameraController.OnTileAntiClickCity = OnAntiTap;
        var input = GameboardInputSystem.Instance;
        input.OnHold += HandleHoldPercentChanged;
        input.OnPickedUp += HandlePickedUp;
        input.OnSetDown += HandleSetDown;
        input.OnClick += HandleClick;
    }

    protected override void OnDisable()
    {
        Board.SpawnCityFlyoff = null;
        Board.SpawnCityVisitorFlyoff = null;
        Board.SpawnCityProgressBarFlyoff = null;
        GameboardCameraController.OnTileAntiClickCity = null;
        var input = GameboardInputSystem.Instance;
        input.OnHold -= HandleHoldPercentChanged;
        input.OnPickedUp -= HandlePickedUp;
        input.OnSetDown -= HandleSetDown;
        input.OnClick -= HandleClick;
    }

    protected override void OnDestroy()
    {
        Board.GetBuilding = null;
        Board.SwapMaterials = null;
        Board.SeeThrough = null;
        Board.RestoreAllMaterials = null;
        Board.SetRoadGlow = null;
        Board.RestoreAllRoads = null;
        Board.SpawnRoadGlowTerminator = null;
        Board.ForceSpawnEmpty = null;
        Board.Sparkle = null;
        Board.HeartBlipPlus = null;
        Board.HeartBlipMinus = null;
        Board.SpawnCityDiscoveryFlyoff = null;
        Board.SpawnCityRelocateFlyoff = null;
        Board.SpawnMovingTruckBurstVFX = null;
        base.OnDestroy();
    }

    protected override void OnBuildModelChanged(TileCoordinates coord, int neighborhood)
    {
        base.OnBuildModelChanged(coord, neighborhood);
        if (neighborhood == 0)
        {
            RefreshShown(coord);
        }
    }

    protected override void Set(TileCoordinates coord, TileData cellData, bool initialChange)
    {
        // The view shows what is saved, whatever is planned.
        cellData = Board.Get(coord) ?? cellData;
        Board.TryCloseComplaint?.Invoke(coord.index);
        var entry = Tiles[coord.index];
        if (initialChange || !TryKeep(coord, entry, cellData))
        {
            Replace(coord, entry, cellData, initialChange);
        }
    }

    protected override void RealizeChanges(bool anyChangesLeft)
    {
        if (anyChangesLeft)
        {
            return;
        }

        // A merge has a sound of its own.
        if (startedConstruction && !startedMerge)
        {
            SoundSystem.RaiseAudio(ConstructionSound);
        }

        startedConstruction = false;
        startedMerge = false;
    }

    protected override void Clear(TileCoordinates coord)
    {
        RestoreMaterials(coord.index);
        if (GetGameObject(coord.index) is { } go)
        {
            MaterialMapper.RestoreMaterials(go, MaterialMapper.MaterialMapType.SHEEN);
            if (roadGlowLevels.ContainsKey(coord.index))
            {
                go.Get<RoadViewModel>()?.SetGlowLevel(0);
            }
        }

        base.Clear(coord);
        ModelRoot.Instance.CitySim?.Clear(coord);
    }

    private static bool HasCritters(TileData tile) =>
        ProtoBuilding.Find(Database, tile.Id)?.ConstructionData.UpgradeXpProgression == BuildingXPProgression.CRITTER;

    private static void UpdateCritter(TileCoordinates coord, string? critterId)
    {
        if (string.IsNullOrEmpty(critterId))
        {
            Board.CritterSystem.CheckForHabitatLoss(coord);
        }
        else
        {
            Board.CritterSystem.SpawnParkCritter(critterId, coord);
        }
    }

    private void RefreshShown(TileCoordinates coord)
    {
        var origin = Board.GetOriginIndex(coord.index);
        if (GetGameObject(origin) is { } go && Board.Get(origin) is { } tile)
        {
            go.Active = !GameboardHelper.GetFootprint(tile).TilesFrom(origin).Any(t => Plan.AnyChanges(new TileCoordinates(t.Index)))
                && !standIns.ContainsKey(origin);
        }
    }

    /// <summary>Most changes leave an object standing: they only turn it, paint it or tell it news.</summary>
    private bool TryKeep(TileCoordinates coord, Data entry, TileData cellData)
    {
        if (entry.Tile is not { } old || GetGameObject(coord.index) is not { } go
            || old.Id != cellData.Id || old.Seed != cellData.Seed || old.ConstructionTime != cellData.ConstructionTime || old.Offset != cellData.Offset)
        {
            return false;
        }

        var type = cellData.ZoneType(Database);
        if (type == ZoneType.EMPTY || (type == ZoneType.ROAD && !GameboardHelper.ReuseRoad(Board, coord, go)))
        {
            return false;
        }

        if (type != ZoneType.ROAD)
        {
            Update(coord, go, old, cellData);
        }

        entry.Tile = cellData;
        return true;
    }

    private void Update(TileCoordinates coord, SceneObject go, TileData old, TileData cellData)
    {
        if (old.Rotation != cellData.Rotation)
        {
            go.Transform.LocalPosition = GameboardHelper.GetCenter(coord, GameboardHelper.GetFootprint(cellData));
            go.Transform.LocalEulerAngles = new(0, GameboardHelper.Orientations[cellData.Rotation & 3], 0);
        }

        if (old.PaletteId != cellData.PaletteId)
        {
            BuildingPaint.Apply(go, coord, cellData);
        }

        if (old.Xp != cellData.Xp)
        {
            go.Get<TapUpgradeXp>()?.ForceCheckState();
        }

        go.Get<BuildingViewModel>()?.SetId(cellData.Id, cellData);
        if (old.CritterId != cellData.CritterId && HasCritters(cellData))
        {
            UpdateCritter(coord, cellData.CritterId);
        }
    }

    private void Replace(TileCoordinates coord, Data entry, TileData cellData, bool initialChange)
    {
        var markers = ModelRoot.Instance.BuildingGuitarPicks;
        markers.HandleDismissPick(coord);
        Clear(coord);
        entry.Go = cellData.Offset == TileReference.O ? Spawn(coord, entry, cellData, initialChange) : null;
        entry.Tile = cellData;
        Dress(coord, entry.Go);
        markers.CityViewUpdated();
    }

    /// <summary>A new object takes over how the one before it was shown.</summary>
    private void Dress(TileCoordinates coord, SceneObject? go)
    {
        if (go is not null)
        {
            SetLayer(go, SceneObject.Layer);
            RefreshShown(coord);
        }

        ReswapMaterials(coord.index);
        ReSetRoadState(coord.index);
    }

    private SceneObject? Spawn(TileCoordinates coord, Data entry, TileData cellData, bool initialChange)
    {
        var random = Board.GetRNG(cellData);
        switch (cellData.ZoneType(Database))
        {
            case ZoneType.EMPTY:
                return null;
            case ZoneType.ROAD:
                return GameboardHelper.SpawnRoad(Board, this, coord, PrefabPool);
            case not ZoneType.EMPTY when cellData.IsUnderConstruction:
                startedConstruction = true;
                var site = GameboardHelper.SpawnConstruction(this, random, coord, cellData, PrefabPool);
                if (site is not null)
                {
                    ScheduleConstruction(coord, entry, cellData);
                }

                return site;
            default:
                var isOpened = !initialChange && entry.Tile is { IsUnderConstruction: true } old && old.Id == cellData.Id;
                return SpawnBuilding(random, coord, cellData, isNew: !initialChange, isOpened);
        }
    }

    /// <param name="isOpened">It comes out of its building site.</param>
    private SceneObject? SpawnBuilding(GameboardRandom random, TileCoordinates coord, TileData cellData, bool isNew, bool isOpened)
    {
        startedMerge |= cellData.Merged;
        ModelRoot.Instance.CitySim?.Start(coord, isNew && !cellData.Merged);
        if (GameboardHelper.SpawnBuilding(Board, this, random, coord, cellData, PrefabPool) is not { } go)
        {
            return null;
        }

        var record = ProtoBuilding.Find(Database, cellData.Id)!;
        if ((cellData.Spawned || isOpened) && record.ConstructionData.ConstructionSeconds > 0)
        {
            go.Get<AccentSpawner>()?.SpawnAccents(record.ConstructionData.ConstructionSeconds, keepActive: false);
        }

        var vm = go.Get<BuildingViewModel>();
        if (vm is not null)
        {
            vm.OnTileAntiClickCity = OnAntiTap;
            vm.StartForGameboard();
        }

        if (cellData.Bonus || cellData.Merged || cellData.Spawned || cellData.Discovered)
        {
            GameComponent.Instance.StartRoutine(DoPopFlyoffs(coord, cellData, record, go, vm));
        }

        BuildingPaint.Apply(go, coord, cellData);
        if (HasCritters(cellData))
        {
            UpdateCritter(coord, cellData.CritterId);
            if (cellData.Xp >= record.ConstructionData.UpgradeXp && !string.IsNullOrEmpty(record.ConstructionData.UpgradeTo))
            {
                MaterialMapper.RemapMaterials(go, MaterialMapper.MaterialMapType.SHEEN);
            }
        }

        if (cellData.Bonus)
        {
            MaterialMapper.RemapMaterials(go, MaterialMapper.MaterialMapType.SHEEN);
            Timeline.BogInstance.Insert(SheenSeconds, new StopSheen(go, coord.index));
        }

        return go;
    }

    /// <summary>Ends the shine of a merge's extra result, if the building still stands.</summary>
    private sealed class StopSheen(SceneObject go, int index) : ITimelineAction
    {
        public void TimelineAction()
        {
            if (go != null && ReferenceEquals(Board.GetBuilding?.Invoke(new TileCoordinates(index))?.SceneObject, go))
            {
                MaterialMapper.RestoreMaterials(go, MaterialMapper.MaterialMapType.SHEEN);
            }
        }

        public string DebugString() => $"StopSheen {new TileCoordinates(index)}";
    }
}
