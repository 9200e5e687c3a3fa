using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// What is seen of the held building: its model, and the bubbles that float over it.
public sealed partial class MergeHandleViewModel
{
    private const float LeastHeight = 0.5f;

    // In tiles, and radians a second.
    private const float HoverHeight = 0.22f;
    private const float HoverSwing = 0.06f;
    private const float HoverHaste = 4;

    private static readonly RecordName<ProtoPrefab> ToolBar = new("FrostingGuitarPick");
    private static readonly RecordName<ProtoPrefab> MergeBubble = new("MergingGuitarPick");
    private static readonly RecordName<ProtoPrefab> MergeAdvice = new("FTUEMergingDescription");
    private static readonly RecordName<ProtoPrefab> EffectBubble = new("AoEGuitarPick");

    private readonly ClearView clearView = new();
    private SceneObject? model;
    private SceneObject? vfxPrefab;
    private SceneObject? toolTarget;
    private GuitarPick? tools;
    private PinSeat? formerTools;
    private SceneObject? roofTarget;
    private EffectPreview? effects;

    /// <summary>Coins an hour, by the merge that would be made here.</summary>
    private readonly Observable<int> incomeGain = new();

    /// <summary>Closes the ground below the lifted building.</summary>
    [Authored] public SceneObject? HolePlugPrefab { get; set; }

    /// <summary>Where the buildings of a merge meet.</summary>
    [Authored] public SceneObject? MergeEffectPrefab { get; set; }

    /// <summary>Where a building is set down.</summary>
    [Authored] public SceneObject? LandingEffectPrefab { get; set; }

    /// <summary>Of the bare ground that they leave for a moment.</summary>
    [Authored] public ColorProfile? GroundCheckerColorProfile { get; set; }

    /// <summary>How far a building is on its way into the merge, by seconds; then how high, what it is tossed up, and its scale.</summary>
    [Authored] public Curve xzCurve = Curve.Line(0, 0, 0.4f, 1);

    [Authored] public Curve yCurve = Curve.Line(0, 0, 0.4f, 1);

    [Authored] public Curve tossCurve = Curve.Constant(0);

    [Authored] public Curve scaleCurve = Curve.Line(0, 1, 0.4f, 0);

    /// <summary>The same for what comes out of it.</summary>
    [Authored] public Curve xzCurveResult = Curve.Line(0, 0, 0.4f, 1);

    [Authored] public Curve scaleCurveResult = Curve.Line(0, 0, 0.4f, 1);

    internal SceneObject? Model => model;

    /// <summary>Shown together with the building.</summary>
    public void SetVfxPrefab(SceneObject vfx) => vfxPrefab = vfx;

    /// <summary>Who has just used the tools of another building finds these in the same place.</summary>
    public void TakeOverTools(PinSeat? former) => formerTools = former;

    /// <summary>As the building will look on a tile.</summary>
    private SceneObject? FindLook(TileCoordinates place)
    {
        if (isFromStorage)
        {
            // So do the rules seed what is placed.
            Data!.Seed = place.index;
        }

        return BuildingAsset.GetBuildingAsset(building.ConstructionData.BuildingAssetPath).Find(Board.GetRNG(Data!), place).Template;
    }

    private void DressForPlace()
    {
        if (FindLook(TargetCoord) is { } look && look.Name != model!.Name)
        {
            model.Destroy();
            SpawnModel(TargetCoord);
        }
        else
        {
            BuildingPaint.Apply(model!, TargetCoord, Data!);
        }
    }

    private bool SpawnModel(TileCoordinates place)
    {
        var template = FindLook(place);
        if (template is null)
        {
            Log<MergeHandleViewModel>.Error("{0} has no model, and can't be held.", building.id);
            return false;
        }

        model = GameHelper.AddChild(SceneObject, template);
        model.Name = template.Name;
        BuildingRemovalTag.RemoveTaggedBuildingHierarchy(model, BuildingRemovalTag.Mode.Merge);
        BuildingPaint.Apply(model, place, Data!);
        AddBelow(HolePlugPrefab);
        AddBelow(vfxPrefab);
        GameHelper.SetLayer(SceneObject, SceneObject.Layer);
        if (fades)
        {
            MaterialMapper.RemapMaterials(model, MaterialMapper.MaterialMapType.MERGE_SELECTED);
        }

        // The handle takes the touches.
        GameHelper.TakeNoTouch(model);
        PlaceModel();
        return true;

        void AddBelow(SceneObject? part)
        {
            if (GameHelper.AddChild(model, part) is { } added)
            {
                added.Transform.LocalScale = new Vector3(building.ConstructionData.X, 1, building.ConstructionData.Z);
            }
        }
    }

    private void PlaceModel()
    {
        var (width, depth) = Footprint;
        model!.Transform.LocalPosition = new Vector3((width / 2f) - 0.5f, 0, (depth / 2f) - 0.5f);
        model.Transform.LocalEulerAngles = new Vector3(0, GameboardHelper.Orientations[rotation & 3], 0);
        if (SceneObject.Get<BoxCollider>() is { } touched)
        {
            var height = MathF.Max(LeastHeight, RoofHeight);
            (touched.Center, touched.Size) = (new Vector3((width - 1) / 2f, height / 2, (depth - 1) / 2f), new Vector3(width, height, depth));
        }
    }

    /// <summary>What the city doesn't have yet hangs over its place, and nothing hides it there.</summary>
    private void Hover()
    {
        if (model is null || phase is not (Phase.Free or Phase.Called))
        {
            clearView.Show(0);
            return;
        }

        if (!autoApply)
        {
            model.Transform.LocalPosition = model.Transform.LocalPosition with { Y = HoverHeight + (HoverSwing * MathF.Sin(Clock.Time * HoverHaste)) };
        }

        var body = model.Transform.Position with { Y = RoofHeight / 2 };
        clearView.Look([body, body with { Y = RoofHeight }], -(UIContext.Instance.CityCamera?.Transform.Forward ?? -Vector3.UnitY), Board.GetOriginIndex(TargetCoord.index));
        clearView.Show(1);
    }

    private float RoofHeight => model?.Get<BuildingViewModel>()?.CoinAnchor?.LocalPosition.Y ?? LeastHeight;

    private void SpawnMarkers()
    {
        (toolTarget, roofTarget) = (new SceneObject("FrostingTarget", SceneObject), new SceneObject("MergeTarget", SceneObject));
        AnchorMarkers();
        tools = SpawnBubble(ToolBar, toolTarget, isResting);
        if (tools is not null)
        {
            if (formerTools is { } seat)
            {
                tools.Keep(seat);
            }

            tools.SceneObject.GetBelow<FrostingToolViewModel>(includeInactive: true)?
                .Initialize(this, canConfirm, canSwap, canRotate, canAfford, canStore, canCancel);
        }

        UIRootViewModel.Instance?.ShowHUDPanel("Nothing");
        if (autoApply || isFromStorage)
        {
            SpawnBubble(MergeBubble, roofTarget, isHoveringAndCanMerge)?.SceneObject.GetBelow<MergingToolViewModel>(includeInactive: true)?
                .Initialize(building, numMergeTargets, incomeGain, missingCoins);
            if (ShowHints)
            {
                SpawnBubble(MergeAdvice, roofTarget, notIsHoveringAndCanMerge);
            }
        }

        if (building.AreaOfEffect is not null)
        {
            effects = new EffectPreview(building, roofTarget.Add<BuildingEffectDataController>(), hasAoeBonus);
            SpawnBubble(EffectBubble, roofTarget, hasAoeBonus)?.SceneObject.GetBelow<EconomyDeltaViewModel>(includeInactive: true)?.Initialize(effects.Bubble);
        }
    }

    private void AnchorMarkers()
    {
        if (toolTarget is null || roofTarget is null)
        {
            // A drag can begin before it has them.
            return;
        }

        var (width, depth) = Footprint;
        var middle = new Vector3((width - 1) / 2f, 0, (depth - 1) / 2f);
        toolTarget.Transform.LocalPosition = middle;
        roofTarget.Transform.LocalPosition = middle with { Y = RoofHeight };
    }

    private GuitarPick? SpawnBubble(RecordName<ProtoPrefab> id, SceneObject target, Observable<bool> isVisible)
    {
        if (KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(id)?.prefabPath ?? "") is not { } template)
        {
            return null;
        }

        var bubble = GuitarPick.Spawn(template);
        (bubble.Owner, bubble.Follow, bubble.isVisible) = (SceneObject, target, isVisible);
        bubble.SetLayer(ToDoList.Controller);
        return bubble;
    }

    private void UpdateEconomy()
    {
        effects?.Show(Footprint, Origin, TargetCoord, merges: CanMerge(), swaps: CanSwap());
        incomeGain.Value = CanMerge() && group.Exists ? MergeOutlook.FindGain(group.Ordered) : 0;
    }
}
