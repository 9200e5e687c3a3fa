namespace Spirefold;

/// <summary>One building that a task of the day asks to merge.</summary>
internal sealed class BattlePassPicks() : BuildingPickType<BattlePassBuildingPickDataController>(Pin)
{
    private static readonly RecordName<ProtoPrefab> Pin = new("BattlePassBuildingPick");

    public override IEnumerable<int> GetTileIndices() => Board.BattlePassBuildings.Order().Take(1);

    protected override void Update(BattlePassBuildingPickDataController data, int tileIndex) => data.SetData(tileIndex, Board.Get(tileIndex));
}
