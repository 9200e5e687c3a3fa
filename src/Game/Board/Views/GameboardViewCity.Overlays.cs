using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// Looks that others lay over the city for a while. They outlive the object that stands on a tile.
public sealed partial class GameboardViewCity
{
    private static readonly int Fade = ShaderProperty.Id("_Fade");

    private readonly Dictionary<int, MaterialMapper.MaterialMapType> buildingMaterialTypes = [];
    private readonly Dictionary<int, SceneObject?> lots = [];
    private readonly Dictionary<int, MeshRenderer[]> shadeless = [];
    private readonly Dictionary<int, int> roadGlowLevels = [];

    /// <summary>The ground of a tile, below a building that can be seen through.</summary>
    [Authored] public SceneObject? LotPrefab { get; set; }

    /// <summary>Bare land in the place of a building.</summary>
    [Authored] public ColorProfile? GroundCheckerColorProfile { get; set; }

    // The end pieces of a glowing way, on a building and on roads: by the strength of the glow, from 1 on.

    [Authored] public Transform? GlowTerminatorAnchor { get; set; }
    [Authored] public SceneObject? GlowTerminatorBuilding { get; set; }
    [Authored] public SceneObject? GlowSourceBuilding { get; set; }
    [Authored] public SceneObject[] GlowTerminatorRoad { get; set; } = [];
    [Authored] public SceneObject[] GlowTerminatorRoadLX { get; set; } = [];
    [Authored] public SceneObject[] GlowTerminatorRoadLZ { get; set; } = [];

    public void SwapMaterials(int index, MaterialMapper.MaterialMapType type)
    {
        RestoreMaterials(index);
        if (GetGameObject(index) is { } go)
        {
            buildingMaterialTypes[index] = type;
            MaterialMapper.RemapMaterials(go, type);
        }
    }

    public void RestoreMaterials(int index)
    {
        if (buildingMaterialTypes.Remove(index, out var type))
        {
            MaterialMapper.RestoreMaterials(GetGameObject(index), type);
        }
    }

    public void RestoreAllMaterials()
    {
        foreach (var index in buildingMaterialTypes.Keys.ToArray())
        {
            RestoreMaterials(index);
        }
    }

    public void SeeThrough(int index, float amount)
    {
        if (amount > 0 && !lots.ContainsKey(index) && Board.Get(index) is { } tile)
        {
            SwapMaterials(index, MaterialMapper.MaterialMapType.FADE);
            var footprint = GameboardHelper.GetFootprint(tile);
            var lot = lots[index] = GameHelper.AddChild(SceneObject, LotPrefab);
            lot?.Transform.LocalPosition = GameboardHelper.GetCenter(new TileCoordinates(index), footprint);
            lot?.Transform.LocalScale = new Vector3(footprint.Width, 1, footprint.Depth);

            // What is seen through it lies in the sun.
            MeshRenderer[] casters = shadeless[index] = [.. (GetGameObject(index)?.GetAllBelow<MeshRenderer>(includeInactive: true)).EmptyIfNull().Where(static r => r.CastsShadow)];
            Array.ForEach(casters, static r => r.CastsShadow = false);
        }

        foreach (var renderer in (GetGameObject(index)?.GetAllBelow<MeshRenderer>(includeInactive: true)).EmptyIfNull())
        {
            renderer.Write(amount, static (block, fade) => block.SetFloat(Fade, fade));
        }

        if (amount == 0 && lots.Remove(index, out var closed))
        {
            closed?.Destroy();
            RestoreMaterials(index);
            if (shadeless.Remove(index, out var casters))
            {
                Array.ForEach(casters, static r => r.CastsShadow |= !r.IsDestroyed);
            }
        }
    }

    public void ForceSpawnEmpty(TileCoordinates coord)
    {
        if (!Tiles.TryGetValue(coord.index, out var entry) || entry.Tile is not { } tile || tile.ZoneType(Database) == ZoneType.EMPTY)
        {
            return;
        }

        Clear(coord);
        var random = Board.GetRNG(coord.index);
        var land = LandSubdivisionSystem.Instance.IsUnlocked(coord)
            ? GameboardHelper.SpawnLawn(Board, SceneObject, random, coord, GroundCheckerColorProfile, PrefabPool)
            : GameboardHelper.SpawnEmptyLocked(Board, this, random, coord, tile, PrefabPool);

        // Whatever comes next there is made anew.
        (entry.Go, entry.Tile) = (land, null);
        Dress(coord, land);
    }

    public void SetRoadGlow(int index, int level)
    {
        RestoreRoadState(index);
        if (GetGameObject(index)?.Get<RoadViewModel>() is { } road)
        {
            roadGlowLevels[index] = level;
            road.SetGlowLevel(level);
        }
    }

    public void RestoreRoadState(int index)
    {
        if (roadGlowLevels.Remove(index))
        {
            GetGameObject(index)?.Get<RoadViewModel>()?.SetGlowLevel(0);
        }
    }

    public void RestoreAllRoads()
    {
        if (GlowTerminatorAnchor is { } ends)
        {
            UIHelper.DestroyAllChildrenOf(ends);
        }

        foreach (var index in roadGlowLevels.Keys.ToArray())
        {
            RestoreRoadState(index);
        }
    }

    /// <summary>Ends a glowing way on a tile, towards the next one.</summary>
    /// <param name="source">The way begins there.</param>
    public void SpawnRoadGlowTerminator(int roadIndex, TileCoordinates otherCoord, bool source, int glowLevel)
    {
        if (GetGameObject(roadIndex) is not { } go || Board.Get(otherCoord) is not { } other)
        {
            return;
        }

        var isRoad = other.ZoneType(Database) == ZoneType.ROAD;
        var turn = isRoad ? FindTurn(new TileCoordinates(roadIndex), otherCoord) : 0;
        var template = isRoad
            ? ByLevel(turn > 0 ? GlowTerminatorRoadLX : turn < 0 ? GlowTerminatorRoadLZ : GlowTerminatorRoad, glowLevel)
            : source && go.Get<BuildingViewModel>() is null ? GlowSourceBuilding : GlowTerminatorBuilding;
        if (GameHelper.AddChild(GlowTerminatorAnchor?.SceneObject, template) is { } piece)
        {
            piece.Transform.Position = PlaceForGlow(go, roadIndex, isTurn: turn != 0);
            piece.Transform.LookAt(new Vector3(otherCoord.x + 0.5f, 0, otherCoord.y + 0.5f));
            piece.Transform.EulerAngles = new Vector3(0, piece.Transform.EulerAngles.Y + 90, 0);
            piece.Name = $"{otherCoord}_{piece.Name}";
        }
    }

    private static SceneObject? ByLevel(SceneObject[] pieces, int level) => pieces.Length == 0 ? null : pieces[Math.Clamp(level, 1, pieces.Length) - 1];

    // To which side the only other road at a tile leaves it; 0 for straight on, and where there is none or more than one.
    private static int FindTurn(TileCoordinates road, TileCoordinates other)
    {
        var others = TileCoordinates.CardinalNeighbors.Select(n => road + n)
            .Where(n => n != other && Board.Get(n)?.ZoneType(Database) == ZoneType.ROAD)
            .ToArray();
        if (others is not [var next])
        {
            return 0;
        }

        var (way, on) = (other - road, next - other);
        return Math.Sign((way.x * on.y) - (way.y * on.x));
    }

    private static Vector3 PlaceForGlow(SceneObject go, int index, bool isTurn)
    {
        if (go.Get<RoadViewModel>() is { } road)
        {
            return go.Transform.ToWorld(isTurn || road.GlowTerminatorAnchor is not { } anchor ? new Vector3(0.5f, 0, 0.5f) : anchor.LocalPosition);
        }

        return Board.Get(index) is { } tile ? GameboardHelper.GetCenter(new TileCoordinates(index), GameboardHelper.GetFootprint(tile)) : go.Transform.Position;
    }

    private void ReswapMaterials(int index)
    {
        if (buildingMaterialTypes.TryGetValue(index, out var type))
        {
            MaterialMapper.RemapMaterials(GetGameObject(index), type);
        }
    }

    private void ReSetRoadState(int index)
    {
        if (roadGlowLevels.TryGetValue(index, out var level))
        {
            GetGameObject(index)?.Get<RoadViewModel>()?.SetGlowLevel(level);
        }
    }
}
