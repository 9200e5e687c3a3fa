using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Puts things on tiles: every view of the board makes its objects here.</summary>
public static class GameboardHelper
{
    private static readonly int DesignerTilingData = ShaderProperty.Id("_DesignerTilingData");
    private static readonly int Tiling = ShaderProperty.Id("_Tiling");
    private static readonly TextName Site = new("Dialogs", "SiteFlyoff");

    /// <summary>The player may not know where a site comes from.</summary>
    internal static TextName SiteOfMerge { get; } = new("Dialogs", "MergeSiteFlyoff");

    /// <summary>Degrees, by a building's rotation.</summary>
    public static IReadOnlyList<float> Orientations { get; } = [-90, 0, 90, 180];

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB!;

    /// <summary>Whether a tile of that kind lies in the rectangle around the place, or on it.</summary>
    public static bool Exists(ITileGetter tileGetter, TileCoordinates coord, int xRange, int zRange, ZoneType zoneType)
    {
        for (var x = -xRange; x <= xRange; x++)
        {
            for (var z = -zRange; z <= zRange; z++)
            {
                if (TypeAt(tileGetter, coord.index + TileCoordinates.Delta(x, z)) == zoneType)
                {
                    return true;
                }
            }
        }

        return false;
    }

    /// <summary>Whether a tile of another kind lies in the rectangle around the place.</summary>
    public static bool ExistsOther(ITileGetter tileGetter, TileCoordinates coord, int xRange, int zRange, ZoneType zoneType)
    {
        for (var x = -xRange; x <= xRange; x++)
        {
            for (var z = -zRange; z <= zRange; z++)
            {
                if ((x != 0 || z != 0) && TypeAt(tileGetter, coord.index + TileCoordinates.Delta(x, z)) is { } type && type != zoneType)
                {
                    return true;
                }
            }
        }

        return false;
    }

    /// <summary>How near the city is: 1 beside it, 2 one tile farther, 3 beyond.</summary>
    public static int GetCityProximity(ITileGetter tileGetter, TileCoordinates coord) =>
        !ExistsOther(tileGetter, coord, 2, 2, ZoneType.EMPTY) ? 3 : ExistsOther(tileGetter, coord, 1, 1, ZoneType.EMPTY) ? 1 : 2;

    /// <summary>The middle of what a building covers whose origin lies there.</summary>
    public static Vector3 GetCenter(TileCoordinates origin, Footprint footprint) =>
        new(origin.x + (footprint.Width / 2f), 0, origin.y + (footprint.Depth / 2f));

    public static Footprint GetFootprint(TileData tile) => Footprint.Of(ProtoBuilding.Find(Database, tile.Id)!, tile.Rotation);

    /// <summary>Until the building of a site is ready; never 0.</summary>
    public static int GetMinutesLeft(TileData site) => Math.Max(1, (int)Math.Ceiling((site.ConstructionTime - ModelRoot.Instance.TimeContext.UtcNow).TotalMinutes));

    /// <summary>Says what a site becomes, and when.</summary>
    public static void NameSite(FlyoffTextLocToken words, TileData site, TextName? said = null) =>
        words.Initialize((said ?? Site).Key, GameHelper.TK("Building", site.Id + "_name", 1), GetMinutesLeft(site));

    /// <summary>Open land of the city.</summary>
    public static SceneObject? SpawnEmpty(
        ITileGetter tileGetter, SceneObject parent, GameboardRandom random, TileCoordinates coord, MultiPoolPrefab? pool = null)
    {
        var template = GetScatter() is { } scatter
            ? scatter.FlattenedTrees is [[var first, ..], ..] ? first.Prefab : null
            : Find(ProtoBuilding.GetCakeEmpty(Database), random);
        return SpawnLand(tileGetter, template, parent, coord, pool);
    }

    /// <summary>The same in the colour of its tile.</summary>
    public static SceneObject? SpawnLawn(
        ITileGetter tileGetter, SceneObject parent, GameboardRandom random, TileCoordinates coord, ColorProfile? colors, MultiPoolPrefab? pool = null)
    {
        var lawn = SpawnEmpty(tileGetter, parent, random, coord, pool);
        lawn?.Get<Ground>()?.ApplyGroundColor(colors, coord);
        return lawn;
    }

    /// <summary>Land that is not the city's yet: what grows there, or the sign that sells it.</summary>
    public static SceneObject? SpawnEmptyLocked(
        ITileGetter tileGetter, GameboardView view, GameboardRandom random, TileCoordinates coord, TileData cellData, MultiPoolPrefab? pool = null)
    {
        var land = LandSubdivisionSystem.Instance;
        var isSign = land.IsActiveSign(coord);
        var template = isSign
            ? land.GetSubdivision(coord)?.LandType == SubdivisionType.Premium ? view.EmptyLockedPremiumSign : view.EmptyLockedSign
            : FindLocked(view, random, coord, cellData);
        if (SpawnLand(tileGetter, template, view.SceneObject, coord, pool) is not { } go)
        {
            return null;
        }

        if (go.Get<SubdivisionSign>() is { SignGO: { } sign } && sign != null)
        {
            sign.Transform.LocalEulerAngles = new Vector3(0, 90, 0);
            go.Get<SubdivisionSign>()!.ShowOrder();
        }
        else if (isSign)
        {
            go.Transform.LocalEulerAngles = new Vector3(0, 90, 0);
        }

        var parcel = isSign ? null : land.GetSubdivisionId(coord);
        go.Get<Ground>()?.VaryPlants(random);
        GroundLooks.Setup(go, isSign ? default : GetBorders(coord, parcel), view.SubdivisionColor?.GetFirstColor() ?? Color.White, view is GameboardViewBuild, parcel);
        go.Get<BuildingViewModel>()?.SetId(TileData.EmptyId, cellData);
        return go;
    }

    public static SceneObject? SpawnHole(GameboardView view, GameboardRandom random, TileCoordinates coord, MultiPoolPrefab? pool = null) =>
        Spawn(Find(ProtoBuilding.GetCakeHole(Database), random), view.SceneObject, new Vector3(coord.x + 0.5f, 0, coord.y + 0.5f), 0, pool);

    public static SceneObject? SpawnConstruction(
        GameboardView view, GameboardRandom random, TileCoordinates coord, TileData cellData, MultiPoolPrefab? pool = null)
    {
        var variation = BuildingAsset.GetBuildingAsset(ProtoBuilding.Find(Database, cellData.Id)?.ConstructionData.BuildingAssetPath).Find(random);
        var template = ConstructionAsset.GetConstructionAsset(variation.ConstructionAssetPath).Find(random);
        var site = SpawnOnFootprint(template, view.SceneObject, coord, cellData, pool);
        site?.Get<ConstructionState>()?.Empty();
        return site;
    }

    /// <summary>A building that has no template leaves its tile to the wilderness.</summary>
    public static SceneObject? SpawnBuilding(
        ITileGetter tileGetter, GameboardView view, GameboardRandom random, TileCoordinates coord, TileData cellData, MultiPoolPrefab? pool = null)
    {
        var record = ProtoBuilding.Find(Database, cellData.Id)!;
        var template = BuildingAsset.GetBuildingAsset(record.ConstructionData.BuildingAssetPath).Find(random, coord).Template;
        if (SpawnOnFootprint(template, view.SceneObject, coord, cellData, pool) is not { } go)
        {
            return SpawnEmpty(tileGetter, view.SceneObject, random, coord, pool);
        }

        if (view.TilingMaterial is not null)
        {
            foreach (var renderer in go.GetAllBelow<MeshRenderer>(includeInactive: true))
            {
                using var slots = new SharedMaterialGetterSetter(renderer);
                for (var i = 0; i < slots.SharedMaterials.Length; i++)
                {
                    slots.SharedMaterials[i] = RemapMaterial(view, renderer, slots.SharedMaterials[i], i);
                }
            }
        }

        go.Get<BuildingViewModel>()?.SetId(record.id, cellData);
        return go;
    }

    /// <summary>The shared material that stands in for a building's own; what differs moves to the renderer.</summary>
    public static Material? RemapMaterial(GameboardView view, Renderer renderer, Material? material, int index)
    {
        if (material?.Shader is null || view.TilingMaterial is not { } shared || material == shared || material.Shader != shared.Shader)
        {
            return material;
        }

        var block = ModelRoot.Instance.PropertyBlock;
        renderer.GetBlock(block, index);
        block.SetVector(Tiling, material.Values.GetVector(DesignerTilingData));
        renderer.SetBlock(block, index);
        return shared;
    }

    public static SceneObject? SpawnRoad(ITileGetter tileGetter, GameboardView view, TileCoordinates coord, MultiPoolPrefab? pool = null)
    {
        var road = RoadPiece.At(tileGetter, coord);
        var go = Spawn(view.GetRoadTemplate(road.Index, coord), view.SceneObject, road.Position, road.Yaw, pool);
        if (go?.Get<RoadViewModel>() is { } vm)
        {
            vm.RoadPoolIndex = road.Index;
        }

        return go;
    }

    /// <summary>Whether a road that stands there still fits, after it was turned to its place.</summary>
    public static bool ReuseRoad(ITileGetter tileGetter, TileCoordinates coord, SceneObject go)
    {
        var road = RoadPiece.At(tileGetter, coord);
        if (go.Get<RoadViewModel>() is not { } vm || vm.RoadPoolIndex != road.Index)
        {
            return false;
        }

        go.Transform.LocalPosition = road.Position;
        go.Transform.LocalEulerAngles = new Vector3(0, road.Yaw, 0);
        return true;
    }

    /// <summary>Whether the player has come to know a currency or an item of the city.</summary>
    public static bool CheckCurrencyUnlocked(string? currencyId)
    {
        if (string.IsNullOrEmpty(currencyId))
        {
            return false;
        }

        return Database.GetDataByTypeAndId<ProtoCurrency>(currencyId) is { } currency
            ? ModelRoot.Instance.FeatureMonitoringSystem.IsFeatureUnlocked(currency.UnlockFeature)
            : Database.GetDataByTypeAndId<ProtoCityItem>(currencyId) is not null;
    }

    /// <summary>Shows a building in one material alone, as a ghost of itself.</summary>
    public static void SwapGhostHouseMaterial(SceneObject? go, Material? material, bool removeNonGhostMeshes)
    {
        if (go == null)
        {
            return;
        }

        foreach (var mesh in go.GetAllBelow<MeshFilter>(includeInactive: true))
        {
            var (part, ghost) = (mesh.SceneObject, mesh.SceneObject.Get<GhostedHouse>());
            if ((removeNonGhostMeshes && ghost is null) || part.Get<MeshRenderer>() is not { } renderer)
            {
                part.Destroy();
            }
            else if (ghost is not { PreserveMaterial: true })
            {
                DisableColors(part);
                using var slots = new SharedMaterialGetterSetter(renderer);
                Array.Fill(slots.SharedMaterials, material);
            }
        }
    }

    internal static void DisableColors(SceneObject part)
    {
        if (part.Get<MeshColorProfile>() is { } colors)
        {
            colors.Enabled = false;
        }
    }

    private static ZoneType? TypeAt(ITileGetter tiles, int index) => tiles.Get(index)?.ZoneType(Database);

    private static TreeDistSystem.TreeDistData? GetScatter()
    {
        var board = GameboardModel.Instance;
        return TreeDistSystem.Instance?.Generate(board.City.Value?.Salt ?? 0, board.CityProtoDataId ?? "");
    }

    // A parcel that has a look of its own keeps it: the sea grows no trees.
    private static SceneObject? FindLocked(GameboardView view, GameboardRandom random, TileCoordinates coord, TileData cellData)
    {
        var parcel = LandSubdivisionSystem.Instance.GetSubdivision(coord);
        if (!string.IsNullOrEmpty(parcel?.BuildingAssetPath) && BuildingAsset.GetBuildingAsset(parcel.BuildingAssetPath).Find(random).Template is { } own)
        {
            return own;
        }

        return TreeDistSystem.Instance is not null
            ? TreeDistSystem.GetRandomEmpty(coord.x, coord.y, cellData.Seed, GetScatter())
            : view.EmptyLocked?.Find(random).Template;
    }

    private static SceneObject? Find(ProtoBuilding? building, GameboardRandom random) =>
        BuildingAsset.GetBuildingAsset(building?.ConstructionData.BuildingAssetPath).Find(random).Template;

    private static SceneObject? SpawnLand(ITileGetter tileGetter, SceneObject? template, SceneObject parent, TileCoordinates coord, MultiPoolPrefab? pool)
    {
        var go = Spawn(template, parent, new Vector3(coord.x + 0.5f, 0, coord.y + 0.5f), 0, pool);
        if (go?.Get<WildernessViewModel>() is { } wilderness)
        {
            wilderness.CityProximityNumber = GetCityProximity(tileGetter, coord);
        }

        return go;
    }

    private static SceneObject? SpawnOnFootprint(SceneObject? template, SceneObject parent, TileCoordinates coord, TileData tile, MultiPoolPrefab? pool) =>
        template is null ? null : Spawn(template, parent, GetCenter(coord, GetFootprint(tile)), Orientations[tile.Rotation & 3], pool);

    private static SceneObject? Spawn(SceneObject? template, SceneObject parent, Vector3 position, float yaw, MultiPoolPrefab? pool)
    {
        if (template == null)
        {
            return null;
        }

        SceneObject go;
        if (pool is null)
        {
            go = GameHelper.AddChild(parent, template);
        }
        else
        {
            go = pool.Get(template)!;
            GameHelper.SetParentAndReset(go, parent);
        }

        go.Transform.LocalPosition = position;
        go.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
        return go;
    }

    // Rows: the far side first, the near side last. Columns: the right side first, the left side last. 1 where another parcel begins.
    internal static Matrix4x4 GetBorders(TileCoordinates coord, string? parcel)
    {
        var borders = default(Matrix4x4);
        for (var row = 0; row < 4; row++)
        {
            for (var column = 0; column < 4; column++)
            {
                var (dx, dy) = (column == 0 ? 1 : column == 3 ? -1 : 0, row == 0 ? 1 : row == 3 ? -1 : 0);
                borders[row, column] = IsOutside(dx, 0) || IsOutside(0, dy) || IsOutside(dx, dy) ? 1 : 0;
            }
        }

        return borders;

        bool IsOutside(int dx, int dy) =>
            (dx != 0 || dy != 0) && !LandSubdivisionSystem.Instance.IsCoordInSubdivision(coord.index + TileCoordinates.Delta(dx, dy), parcel);
    }
}
