using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The city while roads and zones are planned: buildings are ghosts in the colour of their zone, so that the ground shows between them;
/// planned roads shine, and what is moved leaves a hole.
/// </summary>
public sealed class GameboardViewBuild : GameboardViewPlanned
{
    private static readonly RecordName<ProtoCurrency> Coin = new("Coin");

    private const int DemolishCoins = 10;
    private const float AtOnce = 0.01f;

    private static readonly int Tiling = ShaderProperty.Id("_Tiling");

    [Authored] public MaterialSet Materials { get; set; } = new(null, null, null, null);

    /// <summary>What planned roads are made of.</summary>
    [Authored] public MaterialSwapPair[] RoadSwaps { get; set; } = [];

    /// <summary>Above all ghosts.</summary>
    [Authored] public SceneObject? ZoneAnchor { get; set; }

    [Authored] public SceneObject? DemolishVFX { get; set; }
    [Authored] public SceneObject? DemolishVFXRoad { get; set; }

    private static bool ShowsGhosts => Plan.BuildMode.Value is BuildModeModel.BuildModeType.ROAD or BuildModeModel.BuildModeType.ZONE or BuildModeModel.BuildModeType.ERASE;

    public void SwapMaterials(int index, MaterialMapper.MaterialMapType type)
    {
        RestoreMaterials(index);
        MaterialTypes[index] = type;
        Reconsider(index);
        if (GetGameObject(index) is not { } go)
        {
            MaterialTypes.Remove(index);
            return;
        }

        MaterialMapper.RemapMaterials(go, type);
        var place = go.Transform.LocalPosition;
        var height = go.Get<BuildingViewModel>()?.CoinAnchor?.LocalPosition.Y ?? 0;
        foreach (var renderer in go.GetAllBelow<MeshRenderer>(includeInactive: true))
        {
            renderer.Write(new Vector4(place.X, place.Z, height, 0), static (block, tiling) => block.SetVector(Tiling, tiling), onlyInstanced: false);
        }
    }

    protected override void OnViewAwake()
    {
        // Ghosts have lost parts of the building that they were.
        PrefabPool = new MultiPoolPrefab(new SceneObject("BuildingPool", SceneObject));
        Plan.BuildMode.Changed += HandleGhostsChanged;
    }

    protected override void OnEnable()
    {
        Plan.Demolish += HandleDemolish;
        Plan.SwapPlanningRoadMaterials = SwapMaterials;
        Plan.RestorePlanningRoadAllMaterials = RestoreAllMaterials;
    }

    protected override void OnDisable()
    {
        Plan.Demolish -= HandleDemolish;
        Plan.SwapPlanningRoadMaterials = null;
        Plan.RestorePlanningRoadAllMaterials = null;
    }

    protected override void OnDestroy()
    {
        Plan.BuildMode.Changed -= HandleGhostsChanged;
        base.OnDestroy();
    }

    protected override bool IsNeeded(TileCoordinates coord, TileData cellData)
    {
        var isPlanned = Plan.AnyChanges(coord);
        return cellData.ZoneType(Database) switch
        {
            ZoneType.EMPTY => false,
            ZoneType.ROAD => isPlanned || MaterialTypes.ContainsKey(coord.index) || RoadPiece.At(Plan, coord) != RoadPiece.At(Board, coord),
            ZoneType.FROSTING or ZoneType.HOLE => isPlanned,
            _ => ShowsGhosts && !isPlanned,
        };
    }

    protected override SceneObject? Spawn(TileCoordinates coord, TileData cellData, bool isPlanned)
    {
        var random = Board.GetRNG(cellData);
        var go = cellData.ZoneType(Database) switch
        {
            ZoneType.ROAD => SpawnRoad(coord, isPlanned),
            ZoneType.HOLE => SpawnHole(random, coord),
            ZoneType.FROSTING => SpawnSite(random, coord, cellData) ?? GameboardHelper.SpawnBuilding(Plan, this, random, coord, cellData, PrefabPool),
            _ => SpawnGhost(random, coord, cellData),
        };
        if (go is not null)
        {
            SetLayer(go, GetLayer(coord, cellData));
        }

        return go;
    }

    private static void RemoveParticles(SceneObject go) =>
        go.GetAllBelow<ParticleSystem>(includeInactive: true).ForEach(static p => p.Destroy());

    private void HandleGhostsChanged(object? sender, EventArgs? e) => Refresh(Tiles.Keys.Select(static i => new TileCoordinates(i)));

    private SceneObject? SpawnRoad(TileCoordinates coord, bool isPlanned)
    {
        var road = GameboardHelper.SpawnRoad(Plan, this, coord, PrefabPool);
        foreach (var renderer in road?.GetAllBelow<MeshRenderer>(includeInactive: true) ?? [])
        {
            GameboardHelper.DisableColors(renderer.SceneObject);
            using var slots = new SharedMaterialGetterSetter(renderer);
            foreach (ref var material in slots.SharedMaterials.AsSpan())
            {
                // One from the pool may have been planned before.
                var present = material;
                var swap = Array.Find(RoadSwaps, s => s.Original == present || s.Mapped == present);
                material = swap is null ? present : isPlanned ? swap.Mapped : swap.Original;
            }
        }

        return road;
    }

    /// <summary>Stretched over all that the building covered.</summary>
    private SceneObject? SpawnHole(GameboardRandom random, TileCoordinates coord)
    {
        var hole = GameboardHelper.SpawnHole(this, random, coord, PrefabPool);
        if (hole is not null)
        {
            var (width, depth) = (Count(1, 0, TileReference.X), Count(0, 1, TileReference.Z));
            hole.Transform.LocalScale = new Vector3(width, 1, depth);
            hole.Transform.LocalPosition += new Vector3((width - 1) / 2f, 0, (depth - 1) / 2f);
        }

        return hole;

        int Count(int dx, int dy, TileReference reference)
        {
            var length = 1;
            while (Plan.Get(coord.index + TileCoordinates.Delta(dx * length, dy * length))?.Offset == reference)
            {
                length++;
            }

            return length;
        }
    }

    /// <summary>A building site as it will look at the end; null for a finished building.</summary>
    private SceneObject? SpawnSite(GameboardRandom random, TileCoordinates coord, TileData cellData)
    {
        var site = cellData.IsUnderConstruction ? GameboardHelper.SpawnConstruction(this, random, coord, cellData, PrefabPool) : null;
        if (site?.Get<ConstructionState>() is { } state)
        {
            state.ConstructionTime = AtOnce;
            state.Construct();
        }

        return site;
    }

    private SceneObject? SpawnGhost(GameboardRandom random, TileCoordinates coord, TileData cellData)
    {
        var zone = ProtoBuilding.Find(Database, cellData.Id)?.ZoneData;
        var site = zone is { RequiresTap: true } ? SpawnSite(random, coord, cellData) : null;
        var ghost = site ?? GameboardHelper.SpawnBuilding(Plan, this, random, coord, cellData, PrefabPool);
        if (ghost is not null)
        {
            ghost.Transform.SetParent(ZoneAnchor?.Transform ?? Transform);
            RemoveParticles(ghost);
            GameboardHelper.SwapGhostHouseMaterial(ghost, Materials.For(zone?.Type), removeNonGhostMeshes: site is null);
            BuildingPaint.Apply(ghost, coord, cellData);
        }

        return ghost;
    }

    private void HandleDemolish(TileCoordinates coord, bool free)
    {
        var place = new Vector3(coord.x + 0.5f, 0, coord.y + 0.5f);
        if ((Board.Get(coord)?.ZoneType(Database) == ZoneType.ROAD ? DemolishVFXRoad : DemolishVFX) is { } template)
        {
            GameHelper.SetLayer(BoardEffects.Show(template, place), HighlightLayer);
        }

        if (!free && KvAssetManager.Load<SceneObject>(Coin.In(Database)?.BlipPrefab ?? "") is { } coin)
        {
            FanOutCoins(coin, place);
        }
    }

    private static void FanOutCoins(SceneObject coin, Vector3 place)
    {
        var delays = Enumerable.Range(0, DemolishCoins).OrderBy(static _ => SharedRandom.Float()).ToArray();
        for (var i = 0; i < DemolishCoins; i++)
        {
            var blip = coin.Instantiate();
            blip.Name = coin.Name;
            blip.Transform.Position = place;
            GameHelper.SetLayer(blip, HighlightLayer);
            if (i > 0)
            {
                var bend = blip.Add<BlipBend>();
                bend.SetBend(i, delays[i], DemolishCoins, 0.75f, 2, null);
                bend.SetExtraHeight(1.25f);
            }
        }
    }

    /// <summary>What ghosts are made of, by zone.</summary>
    public sealed record MaterialSet(Material? Residential, Material? Commercial, Material? Office, Material? Factory)
    {
        public Material? For(ZoneType? zone) => zone switch
        {
            ZoneType.HOME => Residential,
            ZoneType.SHOP => Commercial,
            ZoneType.OFFICE => Office,
            ZoneType.FACTORY => Factory,
            _ => null,
        };
    }

    public sealed record MaterialSwapPair(Material? Original, Material? Mapped);
}
