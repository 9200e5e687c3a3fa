namespace Spirefold;

/// <summary>
/// Where the building in the hand can merge. Targets side by side share one marker when there are enough of them, and coins, for a merge of five.
/// </summary>
internal sealed class MergeTargetPicks() : BuildingPickType<MergeTargetPickDataController>(Pin)
{
    private const int LeastForFive = 4;

    private static readonly RecordName<ProtoPrefab> Pin = new("MergeTargetGuitarPick");

    // In the order in which they were added.
    private readonly List<int> targets = [];
    private readonly Dictionary<int, int[]> buckets = [];
    private int limit;

    /// <summary>The player could now merge more of them, or fewer, than when the markers were set.</summary>
    public bool HasLimitChanged => targets.Count > 0 && Board.Get(targets[0])?.Id is { } buildingId && FindLimit(buildingId) != limit;

    public override bool CanSpawn => ToDoList.Controller is MergeController;

    public void AddTarget(int index)
    {
        if (!targets.Contains(index))
        {
            targets.Add(index);
        }
    }

    public void ClearTargets() => targets.Clear();

    /// <summary>One tile for each marker; what that stands for is in the buckets.</summary>
    public override IEnumerable<int> GetTileIndices()
    {
        buckets.Clear();
        if (targets.Count == 0 || Board.Get(targets[0])?.Id is not { } buildingId)
        {
            return [];
        }

        limit = FindLimit(buildingId);
        var left = new HashSet<int>(targets);
        foreach (var target in targets.Where(left.Contains))
        {
            var group = TakeGroup(target, left);
            if (group.Count >= LeastForFive && limit >= LeastForFive)
            {
                buckets[target] = [.. group];
            }
            else
            {
                group.ForEach(t => buckets[t] = [t]);
            }
        }

        return buckets.Keys;
    }

    protected override void Update(MergeTargetPickDataController data, int tileIndex)
    {
        data.SetData(buckets[tileIndex]);

        // A mark outlasts the hand that it was made for: the next copy of a pile may have come into it.
        foreach (var pick in GuitarPick.Find(data.SceneObject))
        {
            Bind(pick, data);
        }
    }

    protected override void Bind(GuitarPick pick, MergeTargetPickDataController data)
    {
        pick.SceneObject.Get<MergeTargetPickViewModel>()?.Initialize(data);
        pick.SetLayer(ToDoList.Controller);

        // Over a group only that counts.
        pick.isVisible = MergeHandleViewModel.activeHandle?.notIsHoveringAndCanMerge;
    }

    private static int FindLimit(string buildingId) =>
        MergeTiles.GetTargetLimit(ModelRoot.Instance.ProtoDB, ModelRoot.Instance.LocalPlayerInfo.Blob, buildingId, ignoreWallet: false, out _, out _, MergeHandleViewModel.activeHandle?.Lot);

    /// <summary>All of those that are left which are joined by their sides.</summary>
    internal static List<int> TakeGroup(int first, HashSet<int> left)
    {
        var group = new List<int> { first };
        left.Remove(first);
        for (var i = 0; i < group.Count; i++)
        {
            group.AddRange(TileCoordinates.CardinalNeighborIndices.Select(step => group[i] + step).Where(left.Remove).ToArray());
        }

        return group;
    }
}
