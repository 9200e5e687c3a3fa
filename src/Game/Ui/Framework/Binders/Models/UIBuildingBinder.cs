using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows a building of the game as a small model, by the id that the host yields.</summary>
public sealed class UIBuildingBinder : UIBinderBase
{
    private static readonly (int X, int Z, float Scale)[] UsualScales = [(1, 1, 100), (1, 2, 66), (2, 1, 66), (2, 2, 66), (3, 3, 66)];

    private string? buildingInstanceId;
    private SceneObject? buildingInstance;

    [Authored]
    [BindableProperty]
    public string BuildingIdProperty { get; set; } = "";

    /// <summary>A building that is always the same; then no member is asked.</summary>
    [Authored] public string BuildingId { get; set; } = "";

    /// <summary>The member that yields a palette's id. A change shows with the next building.</summary>
    [Authored]
    [BindableProperty]
    public string PaletteIdProperty { get; set; } = "";

    /// <summary>The member that yields a tile, or the index of one: the building then looks as it does there.</summary>
    [Authored]
    [BindableProperty]
    public string RngSeedProperty { get; set; } = "";

    [Authored] public RectBehaviorData RectBehavior { get; set; } = new(ScaleToRect: true, CenterOnRect: true);

    /// <summary>Where the model stands when it isn't brought to the middle.</summary>
    [Authored] public Vector3 LocalPosition { get; set; } = new(0, -30, -45);

    [Authored] public Vector3 LocalEulerAngles { get; set; } = new(345, 315, 15);

    /// <summary>By the measures of the building, the smallest first, when it isn't fitted to the rectangle.</summary>
    [Authored] public LocalScaleData[] LocalScales { get; set; } =
        [.. from ground in UsualScales from height in Enumerable.Range(1, 3) select new LocalScaleData(new Vector3(ground.X, height, ground.Z), ground.Scale)];

    /// <summary>By default the binder's own object.</summary>
    [Authored] public SceneObject? Parent { get; set; }

    /// <summary>Put below the building, as large as its ground.</summary>
    [Authored] public SceneObject? HolePlugPrefab { get; set; }

    protected override bool Reads(string member) => member == BuildingIdProperty;

    protected override void OnBind()
    {
        if ((BuildingId.Length > 0 ? BuildingId : Invoke(HostViewModel, BuildingIdProperty)) is not string { Length: > 0 } id || id == buildingInstanceId)
        {
            return;
        }

        buildingInstance?.Destroy();
        (buildingInstance, buildingInstanceId) = (null, null);
        var record = ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, id)!.ConstructionData;
        if (SpawnBuilding(id, record) is { } model)
        {
            (buildingInstance, buildingInstanceId) = (model, id);
            Place(model, record);
        }
    }

    /// <summary>The scale of the largest entry that isn't larger than the building.</summary>
    internal static float FindClosestMatchingLocalScale(Vector3 dimensions, LocalScaleData[] scales)
    {
        var volume = Volume(dimensions);
        return Array.Exists(scales, s => s.BuildingDimensions == dimensions)
            ? Array.Find(scales, s => s.BuildingDimensions == dimensions).LocalScale
            : scales.OrderBy(static s => Volume(s.BuildingDimensions)).Where(s => Volume(s.BuildingDimensions) <= volume).Select(static s => s.LocalScale).LastOrDefault(1);

        static float Volume(Vector3 size) => size.X * size.Y * size.Z;
    }

    private SceneObject? SpawnBuilding(string id, ProtoBuildingConstruction record)
    {
        var root = ModelRoot.Instance;
        var board = root.GameboardModel;
        var random = Invoke(HostViewModel, RngSeedProperty) switch
        {
            TileData tile => board.GetRNG(tile),
            int index and > 0 => board.GetRNG(index),
            _ => board.GetRNG(),
        };
        if (GameHelper.AddChild(Parent ?? SceneObject, BuildingAsset.GetBuildingAsset(record.BuildingAssetPath!).Find(random).Template) is not { } model)
        {
            Log<UIBuildingBinder>.Error("Unable to spawn {0} due to missing BuildingAsset prefab", id);
            return null;
        }

        GameHelper.SetLayer(model, SceneObject.Layer);
        model.Transform.LocalEulerAngles = LocalEulerAngles;
        MaterialMapper.RemapMaterials(model, MaterialMapper.MaterialMapType.UI);
        if (FindPalette(root.ColorPaletteManager, id) is { } colors)
        {
            model.Get<MeshPainter>()?.SetPalette(colors);
        }

        if (GameHelper.AddChild(model, HolePlugPrefab) is { } plug)
        {
            plug.Transform.LocalScale = new Vector3(record.X, 1, record.Z);
            GameHelper.SetLayer(plug, SceneObject.Layer);
        }

        BuildingRemovalTag.RemoveTaggedBuildingHierarchy(model, BuildingRemovalTag.Mode.UI);

        // A picture answers no click as a building of the city does.
        GameHelper.TakeNoTouch(model);
        return model;
    }

    /// <summary>The one that the host names, or the first of the building's kind: nothing in the city is unpainted.</summary>
    private BuildingColorPalette? FindPalette(ColorPaletteManager palettes, string id) => Invoke(HostViewModel, PaletteIdProperty) is string { Length: > 0 } palette
        ? palettes.GetPaletteByProtoId(palette)
        : ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, id)!.ZoneData is { } zone ? palettes.GetPalettesForBuilding(zone.Type)?.Find(p => p.SubType == zone.SubType).Palette : null;

    private void Place(SceneObject model, ProtoBuildingConstruction record)
    {
        var rect = (CanvasRect)Transform;
        if (!RectBehavior.ScaleToRect)
        {
            model.Transform.LocalScale = new Vector3(FindClosestMatchingLocalScale(new Vector3(record.X, record.Y, record.Z), LocalScales));
        }
        else if (!ModelFit.Scale(model, rect))
        {
            Log<UIBuildingBinder>.Error("{0} has no measures to fit into {1}.", model.Name, rect.Name);
        }

        if (RectBehavior.CenterOnRect)
        {
            ModelFit.Center(model, rect);
        }
        else
        {
            model.Transform.LocalPosition = LocalPosition;
        }

        if (RectBehavior.ResizeRect && ModelFit.Measure(model) is { } bounds)
        {
            var (low, high) = (rect.ToLocal(bounds.Min), rect.ToLocal(bounds.Max));
            rect.Size = 2 * new Vector2(Math.Max(Math.Abs(low.X), Math.Abs(high.X)), Math.Max(Math.Abs(low.Y), Math.Abs(high.Y)));
        }
    }

    /// <param name="ScaleToRect">As large as fits.</param>
    /// <param name="CenterOnRect">In the middle.</param>
    /// <param name="ResizeRect">Then the rectangle takes the model's size.</param>
    public readonly record struct RectBehaviorData(bool ScaleToRect, bool CenterOnRect, bool ResizeRect = false);

    public readonly record struct LocalScaleData(Vector3 BuildingDimensions, float LocalScale);
}
