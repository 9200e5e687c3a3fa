namespace Spirefold;

/// <summary>No road leads to a building that needs one.</summary>
internal sealed class ComplaintPicksIsolated() : BuildingPickType<ComplaintDataController>(Pin)
{
    private const string Phylum = "isolated";

    private static readonly RecordName<ProtoPrefab> Pin = new("ComplaintGuitarPickRoads");

    public override IEnumerable<int> GetTileIndices() => ModelRoot.Instance.CityEconomy.IsolatedBuildings
        .Where(static i => ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, Board.Get(i)?.Id) is not { } building || CityEconomy.NeedsRoad(building));

    protected override void Update(ComplaintDataController data, int tileIndex) => data.SetData(tileIndex, Phylum);

    protected override void Bind(GuitarPick pick, ComplaintDataController data) =>
        pick.SceneObject.Get<ComplaintViewModel>()?.Initialize(data, pick, Board.TryCloseComplaint);
}
