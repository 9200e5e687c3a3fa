using System.Numerics;
using Spirefold.Engine;
using static Spirefold.MaterialMapper;

namespace Spirefold;

// What a drop at this place would do: squares on the ground, the group that would merge, the neighbour that would change places.
public sealed partial class MergeHandleViewModel
{
    private const float HalfFaded = 0.35f;

    // A shade of red, and how much of it.
    private static readonly Vector4 Refusal = new(1, 0.25f, 0.15f, 0.45f);
    private static readonly int FadeId = ShaderProperty.Id("_Fade");

    // One for each tile of the footprint, in its order.
    private readonly List<StorageFootprintViewModel> squares = [];
    private readonly LeaningBuildings leaning;

    // Origins of what makes way for the building, if it comes down here.
    private readonly HashSet<int> cleared = [];
    private StorageFootprintViewModel? reach;
    private TileCoordinates? swapPreview;
    private bool snaps;
    private bool fades;
    private bool isFaded;

    public MergeHandleViewModel() => leaning = new LeaningBuildings(group);

    /// <summary>Template of a square on the ground.</summary>
    [Authored] public SceneObject? footprintPrefab;

    /// <summary>The squares lie below it. It keeps to the tiles while the building follows the finger.</summary>
    [Authored] public Transform? footprintAnchor;

    /// <summary>The building as it stands in the way of nothing, and of no lesson.</summary>
    public bool CheckFootprints(bool checkForSwap, bool checkForMerge)
    {
        var allowed = QuestHints.EnabledTiles ?? QuestHints.MergeTargets;
        return squares.TrueForAll(static s => s.GetState == StorageFootprintViewModel.State.GOOD)
            && (allowed is null || Footprint.TilesFrom(TargetCoord.index).All(t => allowed.Contains(t.Index)))
            && (!checkForSwap || CanSwap())
            && (!checkForMerge || CanMerge());
    }

    /// <summary>The held building is over a group of its kind that the player can pay for.</summary>
    public bool CanMerge() => group.Exists;

    /// <summary>It would change places with a building of the same measures.</summary>
    public bool CanSwap() =>
        autoApply
        && QuestHints.MergeTargets is null
        && TargetCoord.index != Origin
        && QuestHints.Allows(TargetCoord)
        && QuestHints.Allows(new TileCoordinates(Origin))
        && Board.Get(TargetCoord) is { Offset: TileReference.O } other
        && other.ZoneType(Database) is not (ZoneType.EMPTY or ZoneType.HOLE or ZoneType.ROAD)
        && (other.Id != building.id || string.IsNullOrEmpty(building.ConstructionData.UpgradeTo))
        && GameboardHelper.GetFootprint(other) == Footprint;

    private void SpawnFootprint()
    {
        squares.Clear();
        reach = null;
        if (footprintAnchor is not { } anchor || footprintPrefab is null)
        {
            return;
        }

        GameHelper.RemoveAllChildren(anchor.SceneObject);
        var footprint = Footprint;
        for (var z = 0; z < footprint.Depth; z++)
        {
            for (var x = 0; x < footprint.Width; x++)
            {
                squares.Add(AddSquare(new Vector3(x + 0.5f, 0, z + 0.5f), Vector3.One));
            }
        }

        if (building.AreaOfEffect is { Range: > 0 } effect && ShowsPerimeter(effect))
        {
            var helps = effect.Modifier != ProtoEconomyModifierType.ZERO && effect.Amount > 0;
            reach = AddSquare(default, Vector3.One);
            reach.SetState(helps ? StorageFootprintViewModel.State.AOE : StorageFootprintViewModel.State.BAD);
        }

        UpdateFootprints(targetChanged: true);
    }

    private StorageFootprintViewModel AddSquare(Vector3 place, Vector3 size)
    {
        var square = GameHelper.AddChild<StorageFootprintViewModel>(footprintAnchor!.SceneObject, footprintPrefab)!;
        GameHelper.SetLayer(square.SceneObject, SceneObject.Layer);
        (square.Transform.LocalPosition, square.Transform.LocalScale) = (place, size);
        return square;
    }

    private void RemoveFootprint()
    {
        squares.Clear();
        if (footprintAnchor is { } anchor)
        {
            GameHelper.RemoveAllChildren(anchor.SceneObject);
        }
    }

    private void UpdateFootprints(bool targetChanged)
    {
        // What the player is asked about is what will merge, though coins come in meanwhile.
        if (phase == Phase.Asking || IsCommitting)
        {
            return;
        }

        if ((autoApply || isFromStorage) && targetChanged)
        {
            UpdateGroup();
        }

        var (merges, swaps) = (CanMerge(), CanSwap());

        // A merge shows with whom, and nothing else.
        reach?.SceneObject.Active = !merges;
        if (reach is not null && targetChanged)
        {
            (reach.Transform.LocalPosition, reach.Transform.LocalScale) = AreaOfEffectHelper.FindReach(TargetCoord, Footprint, building.AreaOfEffect!.Range);
        }

        foreach (var (i, tile) in Footprint.TilesFrom(TargetCoord.index).Index())
        {
            if (i < squares.Count)
            {
                squares[i].SetState(IsBlocked(tile.Index, merges || swaps) ? StorageFootprintViewModel.State.BAD : StorageFootprintViewModel.State.GOOD);
            }
        }

        ShowFaded(!squares.TrueForAll(static s => s.GetState == StorageFootprintViewModel.State.GOOD));
        PreviewSwap(swaps ? TargetCoord : null);
        canAfford.Value = group.Targets.Count > 0;
        snaps = canAfford.Value ? Plan.SnapMatchingBuildingCanAfford
            : group.CannotAfford.Count > 0 ? Plan.SnapMatchingBuildingCannotAfford
            : swaps ? Plan.SnapNonMatchingBuilding
            : Plan.SnapEmptyPlot;
        moves = true;
    }

    private bool IsBlocked(int index, bool isWelcome)
    {
        if (Board.Get(index) is not { } tile || !LandSubdivisionSystem.Instance.IsUnlocked(index))
        {
            return true;
        }

        var isFree = tile.ZoneType(Database) is ZoneType.EMPTY or ZoneType.HOLE;
        return !isFree && !isWelcome && !cleared.Contains(Board.GetOriginIndex(index)) && !(autoApply && Board.GetOriginIndex(index) == Origin);
    }

    private void UpdateGroup()
    {
        var (before, poorBefore) = (group.Targets.ToArray(), group.CannotAfford.ToArray());
        if (isFromStorage)
        {
            // Where the game has offered it, the player hasn't chosen anything yet.
            var isOnLike = targetCoord is { } place && Board.Get(place)?.Id == building.id;
            var lot = CanMergeFromStorage && isOnLike ? Plan.FindLotToMerge(building, TargetCoord) : null;
            Origin = (lot ?? TargetCoord).index;
        }

        group.Find(Origin, TargetCoord, Comer);
        foreach (var index in before.Where(i => !group.Targets.Contains(i)))
        {
            Plan.ClearMergeHighlight?.Invoke(new TileCoordinates(index));
        }

        foreach (var index in group.Targets.Where(i => IsPartner(i) && !before.Contains(i)))
        {
            leaning.Add(index);
        }

        foreach (var index in poorBefore.Except(group.CannotAfford).Concat(group.CannotAfford.Except(poorBefore)).Where(i => IsPartner(i) && !group.Targets.Contains(i)))
        {
            leaning.ShowAsPartner(index);
        }

        numMergeTargets.Value = group.Targets.Count;

        // What the streets have just brought is shown before it can be spent.
        missingCoins.Value = CanMerge() || group.CannotAfford.Count == 0 ? 0 : Math.Max(1, GetMergeCost() - Coins.GetAmount());

        bool IsPartner(int index) => index != Origin && Board.Get(index)?.Id == building.id;

        int GetMergeCost() => MergeTiles.GetMergeCost(Database, ModelRoot.Instance.LocalPlayerInfo.Blob, building.id, SmallestGroup);
    }

    /// <summary>As long as the held building is over its neighbour, that one stands where it came from.</summary>
    private void PreviewSwap(TileCoordinates? other)
    {
        if (other == swapPreview)
        {
            return;
        }

        var home = new TileCoordinates(Origin);
        if (swapPreview is { } before)
        {
            Plan.RestorePlanningMaterials?.Invoke(Origin);
            Plan.Revert(before, doVfx: false);
            Plan.Revert(home, doVfx: false);
            Plan.Erase(home, doVfx: false);
        }

        if (other is { } now)
        {
            Plan.Erase(now, doVfx: false);
            Plan.Set(home, Exchange(now).Other, doVfx: false);
            Plan.SwapPlanningMaterials?.Invoke(Origin, MaterialMapType.BRIGHT);
        }

        swapPreview = other;
    }

    /// <summary>A building that can't be dropped here can be seen through, and reddens.</summary>
    private void ShowFaded(bool faded)
    {
        if (!fades || isFaded == faded || model is null)
        {
            return;
        }

        isFaded = faded;
        RestoreMaterials(model, faded ? MaterialMapType.MERGE_SELECTED : MaterialMapType.FADE);
        RemapMaterials(model, faded ? MaterialMapType.FADE : MaterialMapType.MERGE_SELECTED);
        foreach (var renderer in model.GetAllBelow<MeshRenderer>(includeInactive: true))
        {
            renderer.Write(faded ? HalfFaded : 0, static (block, fade) => block.SetFloat(FadeId, fade));
            renderer.Write(faded ? Refusal : Vector4.Zero, static (block, flash) => block.SetVector(GlobalShaderManager.ID_FLASHCOLOR, flash));
        }
    }
}
