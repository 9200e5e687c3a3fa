using Spirefold.Engine;
using static Spirefold.MaterialMapper;

namespace Spirefold;

/// <summary>Lets the buildings of a group lean towards the one in the hand. Those that leave the group stand up again.</summary>
internal sealed class LeaningBuildings(MergeGroup group)
{
    // In shares of the full lean, a second.
    private const float Haste = 2;
    private const float HasteBack = 4;

    private readonly Dictionary<int, float> bends = [];
    private readonly List<int> gone = [];

    // The group as it was shown last.
    private int[] targets = [];
    private int[] poor = [];

    private static BuildModeModel Plan => BuildModeModel.Instance;

    /// <summary>The group has changed.</summary>
    /// <param name="isPartner">One like the held building, and not that itself.</param>
    public void Change(Func<int, bool> isPartner)
    {
        foreach (var index in targets.Except(group.Targets))
        {
            Plan.ClearMergeHighlight?.Invoke(new TileCoordinates(index));
        }

        foreach (var index in group.Targets.Except(targets).Where(isPartner))
        {
            Plan.SwapPlanningMaterials?.Invoke(index, MaterialMapType.BEND);
            Plan.SpawnMergeHighlight?.Invoke(new TileCoordinates(index));
            bends.TryAdd(index, 0);
        }

        foreach (var index in poor.Except(group.CannotAfford).Concat(group.CannotAfford.Except(poor)).Except(group.Targets).Where(isPartner))
        {
            ShowAsPartner(index);
        }

        (targets, poor) = ([.. group.Targets], [.. group.CannotAfford]);
    }

    /// <param name="hovered">The one below the hand has nowhere to lean to.</param>
    public void Update(int hovered)
    {
        foreach (var (index, bend) in bends)
        {
            var leans = index != hovered && group.Targets.Contains(index);
            var next = leans ? MathF.Min(1, bend + (Haste * Clock.Delta)) : MathF.Max(0, bend - (HasteBack * Clock.Delta));
            if (next != bend)
            {
                bends[index] = next;
                Plan.SetBend?.Invoke(index, next);
            }

            if (next == 0 && !group.Targets.Contains(index))
            {
                gone.Add(index);
            }
        }

        foreach (var index in gone)
        {
            bends.Remove(index);
            ShowAsPartner(index);
        }

        gone.Clear();
    }

    /// <summary>How a building looks that could merge, but is out of reach.</summary>
    private void ShowAsPartner(int index) =>
        Plan.SwapPlanningMaterials?.Invoke(index, group.CannotAfford.Contains(index) ? MaterialMapType.TINTED : MaterialMapType.MERGE_TARGET);

    public void Stop()
    {
        foreach (var index in bends.Keys)
        {
            Plan.SetBend?.Invoke(index, 0);
            Plan.RestorePlanningMaterials?.Invoke(index);
        }

        bends.Clear();
        Plan.ClearMergeHighlights?.Invoke();
    }
}
