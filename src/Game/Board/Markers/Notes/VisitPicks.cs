namespace Spirefold;

/// <summary>A visitor liked a building.</summary>
internal sealed class VisitPicks() : BuildingPickType<VisitDataController>(Pin)
{
    private static readonly RecordName<ProtoPrefab> Pin = new("VisitGuitarPick");

    public override IEnumerable<int> GetTileIndices() => Board.VisitData.Where(static v => v.Value.Count > 0).Select(static v => v.Key);

    protected override void Update(VisitDataController data, int tileIndex) => data.SetData(tileIndex, Board.VisitData[tileIndex][0].Visitor);

    protected override bool HandleClick(VisitDataController data)
    {
        data.Acknowledge();
        return false;
    }

    protected override void Dismiss(VisitDataController data) => data.Acknowledge();
}
