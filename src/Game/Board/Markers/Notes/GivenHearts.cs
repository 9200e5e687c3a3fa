using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where a guest's own hearts lie since earlier visits.</summary>
internal sealed class GivenHearts() : BuildingPickType<GivenHeart>(Pin)
{
    private static readonly RecordName<ProtoPrefab> Pin = new("VisitGuitarPick");

    public override bool CanSpawn => Board.Visiting;

    /// <summary>What counts as locked is the player's own land, which says nothing of a host's.</summary>
    public override bool MarksLockedLand => true;

    public override IEnumerable<int> GetTileIndices() =>
        Board.VisitData.Where(static tile => tile.Value.Exists(static like => like.Visitor == LocalPlayerInfo.Instance.Pid.Value.Value)).Select(static tile => tile.Key);

    protected override void Update(GivenHeart data, int tileIndex)
    {
    }
}

/// <summary>It says nothing more, and only the host takes it away.</summary>
internal sealed class GivenHeart : Component;
