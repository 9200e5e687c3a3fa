using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What floats over a building in the hand: its tools, what a merge would bring, and what the building changes around it.</summary>
internal sealed class HeldPins
{
    private static readonly RecordName<ProtoPrefab> ToolBar = new("FrostingGuitarPick");
    private static readonly RecordName<ProtoPrefab> MergeBubble = new("MergingGuitarPick");
    private static readonly RecordName<ProtoPrefab> MergeAdvice = new("FTUEMergingDescription");
    private static readonly RecordName<ProtoPrefab> EffectBubble = new("AoEGuitarPick");

    private readonly MergeHandleViewModel hand;
    private readonly SceneObject toolTarget;
    private readonly SceneObject roofTarget;
    private readonly GuitarPick? tools;
    private readonly EffectPreview? effects;

    /// <summary>Coins an hour, by the merge that would be made here.</summary>
    private readonly Observable<int> incomeGain = new();
    private readonly Observable<int> missingCoins = new();
    private readonly Observable<string> words = new("");

    /// <param name="hand">What holds the building.</param>
    /// <param name="building">What it is.</param>
    /// <param name="merges">It can merge where it is dropped.</param>
    /// <param name="former">Who has just used the tools of another building finds these in the same place.</param>
    public HeldPins(MergeHandleViewModel hand, ProtoBuilding building, bool merges, PinSeat? former)
    {
        this.hand = hand;
        (toolTarget, roofTarget) = (new SceneObject("FrostingTarget", hand.SceneObject), new SceneObject("MergeTarget", hand.SceneObject));
        tools = Spawn(ToolBar, toolTarget, hand.isResting);
        if (tools is not null)
        {
            if (former is { } seat)
            {
                tools.Keep(seat);
            }

            ModelOf<FrostingToolViewModel>(tools)?.Initialize(hand, hand.canConfirm, hand.canSwap, hand.canRotate, hand.canAfford, hand.canStore, hand.canCancel);
        }

        if (merges)
        {
            ModelOf<MergingToolViewModel>(Spawn(MergeBubble, roofTarget, hand.isHoveringAndCanMerge))?.Initialize(building, hand.numMergeTargets, incomeGain, missingCoins, words);
            if (MergeHandleViewModel.ShowHints)
            {
                Spawn(MergeAdvice, roofTarget, hand.notIsHoveringAndCanMerge);
            }
        }

        if (building.AreaOfEffect is not null)
        {
            effects = new EffectPreview(building, roofTarget.Add<BuildingEffectDataController>(), hand.hasAoeBonus);
            ModelOf<EconomyDeltaViewModel>(Spawn(EffectBubble, roofTarget, hand.hasAoeBonus))?.Initialize(effects.Bubble);
        }
    }

    /// <summary>Where the tools are.</summary>
    public PinSeat? Seat => tools?.Seat;

    public void Anchor(Footprint footprint, float roofHeight)
    {
        var middle = new Vector3((footprint.Width - 1) / 2f, 0, (footprint.Depth - 1) / 2f);
        toolTarget.Transform.LocalPosition = middle;
        roofTarget.Transform.LocalPosition = middle with { Y = roofHeight };
    }

    public void ShowMissingCoins(int coins) => missingCoins.Value = coins;

    /// <summary>What would change for the city.</summary>
    public void ShowOutlook(HeldBuilding held, MergeGroup group)
    {
        effects?.Show(held.Footprint, held.Home ?? held.Place.index, held.Place, merges: group.Exists || group.MissingCoins > 0, swaps: hand.CanSwap());
        words.Value = group.Exists && hand.IsCarried ? hand.Words : "";
        incomeGain.Value = group.Exists ? MergeOutlook.FindGain(group.Ordered) : 0;
    }

    private static T? ModelOf<T>(GuitarPick? bubble)
        where T : Component => bubble?.SceneObject.GetBelow<T>(includeInactive: true);

    private GuitarPick? Spawn(RecordName<ProtoPrefab> id, SceneObject target, Observable<bool> isVisible)
    {
        if (KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(id)?.prefabPath ?? "") is not { } template)
        {
            return null;
        }

        var bubble = GuitarPick.Spawn(template);
        (bubble.Owner, bubble.Follow, bubble.isVisible) = (hand.SceneObject, target, isVisible);
        bubble.SetLayer(ToDoList.Controller);
        return bubble;
    }
}
