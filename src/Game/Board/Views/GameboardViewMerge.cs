using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the player moves and merges: buildings that light up, dim or lean towards the one that is held, and marks on the ground.</summary>
public sealed class GameboardViewMerge : GameboardViewPlanned
{
    private const float FootprintGap = 0.1f;

    private static readonly int BendId = ShaderProperty.Id("_Bend");

    private readonly Dictionary<int, SceneObject> mergeHighlights = [];
    private readonly Dictionary<int, SceneObject> footprints = [];

    // Buildings that someone asked for.
    private readonly HashSet<int> asked = [];
    private bool anyBuildingSpawned;

    [Authored] public SceneObject? MergeHighlightPrefab { get; set; }

    /// <summary>Below what a held building would change.</summary>
    [Authored] public SceneObject? FootprintPrefab { get; set; }

    private static bool IsMerging => Plan.BuildMode.Value is BuildModeModel.BuildModeType.MERGE or BuildModeModel.BuildModeType.STORAGE;

    public void SwapMaterials(int index, MaterialMapper.MaterialMapType type)
    {
        if (MaterialTypes.TryGetValue(index, out var present) && present == type)
        {
            return;
        }

        if (MaterialTypes.Remove(index, out present))
        {
            MaterialMapper.RestoreMaterials(GetGameObject(index), present);
        }

        MaterialTypes[index] = type;
        if (GetGameObject(index) is { } go)
        {
            MaterialMapper.RemapMaterials(go, type);
        }
        else
        {
            // Half the city may light up at once.
            RefreshInTurn(index);
        }
    }

    public override void RestoreMaterials(int index)
    {
        base.RestoreMaterials(index);
        Refresh(index);
    }

    /// <summary>Leans a building towards what is held; 0 puts it straight.</summary>
    public void SetBend(int index, float bend)
    {
        if (GetGameObject(index) is not { } go)
        {
            return;
        }

        var place = go.Transform.LocalPosition;
        var height = go.Get<BuildingViewModel>()?.CoinAnchor?.LocalPosition.Y ?? 0;
        foreach (var renderer in go.GetAllBelow<MeshRenderer>(includeInactive: true))
        {
            renderer.Write(new Vector4(place.X, place.Z, height, bend), static (block, value) => block.SetVector(BendId, value), onlyInstanced: false);
        }
    }

    public void SpawnMergeHighlight(TileCoordinates coord)
    {
        ClearMergeHighlight(coord);
        if (GameHelper.AddChild(SceneObject, MergeHighlightPrefab) is not { } highlight)
        {
            return;
        }

        highlight.Name = "MergeHighlight";
        highlight.Transform.LocalPosition = new Vector3(coord.x + 0.5f, 0, coord.y + 0.5f);
        mergeHighlights[coord.index] = highlight;
        highlight.Get<StorageFootprintViewModel>()?.Refresh();
    }

    public void ClearMergeHighlight(TileCoordinates coord) => Remove(mergeHighlights, coord.index);

    public void ClearMergeHighlights() => RemoveAll(mergeHighlights);

    /// <summary>Marks a building that the held one would help or harm.</summary>
    public void SpawnAreaOfEffectFootprint(int tileIndex, bool goodEffect)
    {
        Remove(footprints, tileIndex);
        if (Plan.Get(tileIndex) is not { Offset: TileReference.O } tile || GameHelper.AddChild(SceneObject, FootprintPrefab) is not { } mark)
        {
            return;
        }

        var footprint = GameboardHelper.GetFootprint(tile);
        mark.Transform.LocalScale = new Vector3(footprint.Width - FootprintGap, 1, footprint.Depth - FootprintGap);
        mark.Transform.LocalPosition = GameboardHelper.GetCenter(new TileCoordinates(tileIndex), footprint);
        mark.Get<StorageFootprintViewModel>()?.SetState(goodEffect ? StorageFootprintViewModel.State.GOOD : StorageFootprintViewModel.State.BAD);
        footprints[tileIndex] = mark;
    }

    public void RemoveAllAreaOfEffectFootprints() => RemoveAll(footprints);

    protected override void OnViewAwake()
    {
        Plan.SwapPlanningMaterials = SwapMaterials;
        Plan.RestorePlanningMaterials = RestoreMaterials;
        Plan.RestorePlanningAllMaterials = RestoreAllMaterials;
        Plan.SpawnMergeHighlight = SpawnMergeHighlight;
        Plan.ClearMergeHighlight = ClearMergeHighlight;
        Plan.ClearMergeHighlights = ClearMergeHighlights;
        Plan.SetBend = SetBend;
        Plan.GetMergeBuilding = AskForBuilding;
        Plan.SpawnAreaOfEffectFootprint = SpawnAreaOfEffectFootprint;
        Plan.RemoveAllAreaOfEffectFootprints = RemoveAllAreaOfEffectFootprints;
        Plan.BuildMode.Changed += HandleModeChanged;
    }

    protected override void OnDestroy()
    {
        Plan.SwapPlanningMaterials = null;
        Plan.RestorePlanningMaterials = null;
        Plan.RestorePlanningAllMaterials = null;
        Plan.SpawnMergeHighlight = null;
        Plan.ClearMergeHighlight = null;
        Plan.ClearMergeHighlights = null;
        Plan.SetBend = null;
        Plan.GetMergeBuilding = null;
        Plan.SpawnAreaOfEffectFootprint = null;
        Plan.RemoveAllAreaOfEffectFootprints = null;
        Plan.BuildMode.Changed -= HandleModeChanged;
        base.OnDestroy();
    }

    protected override bool IsNeeded(TileCoordinates coord, TileData cellData) =>
        cellData.ZoneType(Database) is ZoneType.HOME or ZoneType.SHOP or ZoneType.OFFICE or ZoneType.FACTORY
        && (Plan.AnyChanges(coord) || (IsMerging && (MaterialTypes.ContainsKey(coord.index) || asked.Contains(coord.index))));

    protected override SceneObject? Spawn(TileCoordinates coord, TileData cellData, bool isPlanned)
    {
        var random = Board.GetRNG(cellData);
        if (cellData.IsUnderConstruction && GameboardHelper.SpawnConstruction(this, random, coord, cellData, PrefabPool) is { } site)
        {
            ScheduleGrowth(Tiles[coord.index]);
            return site;
        }

        var go = GameboardHelper.SpawnBuilding(Plan, this, random, coord, cellData, PrefabPool);
        if (go is not null)
        {
            anyBuildingSpawned = true;
            BuildingPaint.Apply(go, coord, cellData);
        }

        return go;
    }

    protected override void OnSpawned(int index, SceneObject go)
    {
        base.OnSpawned(index, go);
        if (!MaterialTypes.ContainsKey(index))
        {
            Plan.TrySwapMaterials?.Invoke(index);
        }
    }

    protected override void RealizeChanges(bool anyChangesLeft)
    {
        if (anyBuildingSpawned)
        {
            anyBuildingSpawned = false;
            Plan.OnMergedBuildingSpawned?.Invoke();
        }
    }

    // What is lit up here is told by materials.
    protected override void SetLayer(SceneObject go, int layer)
    {
    }

    protected override void Clear(TileCoordinates coord)
    {
        ClearMergeHighlight(coord);
        base.Clear(coord);
    }

    private static void Remove(Dictionary<int, SceneObject> shown, int index)
    {
        if (shown.Remove(index, out var go) && go != null)
        {
            go.Destroy();
        }
    }

    private static void RemoveAll(Dictionary<int, SceneObject> shown)
    {
        foreach (var index in shown.Keys.ToArray())
        {
            Remove(shown, index);
        }
    }

    private BuildingViewModel? AskForBuilding(int index)
    {
        if (IsMerging && asked.Add(index) && GetBuilding(index) is null)
        {
            Reconsider(index);
        }

        return GetBuilding(index);
    }

    private void HandleModeChanged(object? sender, EventArgs? e)
    {
        if (!IsMerging)
        {
            asked.Clear();
            Refresh(Tiles.Where(static t => t.Value.Go is not null).Select(static t => new TileCoordinates(t.Key)));
        }
    }
}
