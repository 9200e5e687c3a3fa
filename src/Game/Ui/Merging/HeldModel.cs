using System.Numerics;
using Spirefold.Engine;
using static Spirefold.MaterialMapper;

namespace Spirefold;

/// <summary>How a building in the hand looks: as it will where it is dropped, lifted, and red where it can't be.</summary>
/// <param name="hand">What holds it, and takes the touches.</param>
/// <param name="building">What it is.</param>
/// <param name="data">Of that building.</param>
/// <param name="fades">Where it can't stand.</param>
internal sealed class HeldModel(MergeHandleViewModel hand, ProtoBuilding building, TileData data, bool fades)
{
    private const float LeastHeight = 0.5f;
    private const float HalfFaded = 0.35f;

    // In tiles, and radians a second.
    private const float HoverHeight = 0.22f;
    private const float HoverSwing = 0.06f;
    private const float HoverHaste = 4;

    // A shade of red, and how much of it.
    private static readonly Vector4 Refusal = new(1, 0.25f, 0.15f, 0.45f);
    private static readonly int FadeId = ShaderProperty.Id("_Fade");

    private readonly ClearView clearView = new();
    private bool isFaded;

    public SceneObject? Shown { get; private set; }

    public float RoofHeight => Shown?.Get<BuildingViewModel>()?.CoinAnchor?.LocalPosition.Y ?? LeastHeight;

    private static GameboardModel Board => GameboardModel.Instance;

    /// <summary>Shows it as it would look on a tile.</summary>
    /// <returns>False when it has no model.</returns>
    public bool DressFor(TileCoordinates place, int rotation)
    {
        if (FindLook(place) is not { } template)
        {
            return false;
        }

        if (Shown?.Name == template.Name)
        {
            BuildingPaint.Apply(Shown, place, data);
            return true;
        }

        Shown?.Destroy();
        Shown = GameHelper.AddChild(hand.SceneObject, template);
        Shown.Name = template.Name;
        BuildingRemovalTag.RemoveTaggedBuildingHierarchy(Shown, BuildingRemovalTag.Mode.Merge);
        BuildingPaint.Apply(Shown, place, data);
        AddBelow(hand.HolePlugPrefab);
        AddBelow(hand.VfxPrefab);
        GameHelper.SetLayer(hand.SceneObject, hand.SceneObject.Layer);
        if (fades)
        {
            RemapMaterials(Shown, MaterialMapType.MERGE_SELECTED);
        }

        // The handle takes the touches.
        GameHelper.TakeNoTouch(Shown);
        Turn(rotation);
        var wasFaded = isFaded;
        isFaded = false;
        ShowFaded(wasFaded);
        return true;
    }

    public void Turn(int rotation)
    {
        var (width, depth) = Footprint.Of(building, rotation);
        Shown!.Transform.LocalPosition = new Vector3((width / 2f) - 0.5f, 0, (depth / 2f) - 0.5f);
        Shown.Transform.LocalEulerAngles = new Vector3(0, GameboardHelper.Orientations[rotation & 3], 0);
        if (hand.SceneObject.Get<BoxCollider>() is { } touched)
        {
            var height = MathF.Max(LeastHeight, RoofHeight);
            (touched.Center, touched.Size) = (new Vector3((width - 1) / 2f, height / 2, (depth - 1) / 2f), new Vector3(width, height, depth));
        }
    }

    /// <summary>A building that can't be dropped here can be seen through, and reddens.</summary>
    public void ShowFaded(bool faded)
    {
        if (!fades || isFaded == faded || Shown is null)
        {
            return;
        }

        isFaded = faded;
        RestoreMaterials(Shown, faded ? MaterialMapType.MERGE_SELECTED : MaterialMapType.FADE);
        RemapMaterials(Shown, faded ? MaterialMapType.FADE : MaterialMapType.MERGE_SELECTED);
        foreach (var renderer in Shown.GetAllBelow<MeshRenderer>(includeInactive: true))
        {
            renderer.Write(faded ? HalfFaded : 0, static (block, fade) => block.SetFloat(FadeId, fade));
            renderer.Write(faded ? Refusal : Vector4.Zero, static (block, flash) => block.SetVector(GlobalShaderManager.ID_FLASHCOLOR, flash));
        }
    }

    /// <summary>What the city doesn't have yet hangs over its place, and nothing hides it there.</summary>
    public void Hover(TileCoordinates place)
    {
        if (hand.Home is null)
        {
            Shown!.Transform.LocalPosition = Shown.Transform.LocalPosition with { Y = HoverHeight + (HoverSwing * MathF.Sin(Clock.Time * HoverHaste)) };
        }

        var body = Shown!.Transform.Position with { Y = RoofHeight / 2 };
        clearView.Look([body, body with { Y = RoofHeight }], -(UIContext.Instance.CityCamera?.Transform.Forward ?? -Vector3.UnitY), Board.GetOriginIndex(place.index));
        clearView.Show(1);
    }

    /// <summary>What stood before it is whole again.</summary>
    public void StopHovering() => clearView.Show(0);

    private SceneObject? FindLook(TileCoordinates place)
    {
        if (hand.Comer is not null)
        {
            // So do the rules seed what is placed.
            data.Seed = place.index;
        }

        return BuildingAsset.GetBuildingAsset(building.ConstructionData.BuildingAssetPath).Find(Board.GetRNG(data), place).Template;
    }

    private void AddBelow(SceneObject? part)
    {
        if (GameHelper.AddChild(Shown, part) is { } added)
        {
            added.Transform.LocalScale = new Vector3(building.ConstructionData.X, 1, building.ConstructionData.Z);
        }
    }
}
