namespace Spirefold;

/// <summary>No road leads to a building that needs one, and one could. Where a merge leaves a house in a closed yard, only the house's card says so.</summary>
internal sealed class ComplaintPicksIsolated() : BuildingPickType<ComplaintDataController>(Pin)
{
    private const string Phylum = "isolated";

    private static readonly RecordName<ProtoPrefab> Pin = new("ComplaintGuitarPickRoads");

    public override IEnumerable<int> GetTileIndices() => ModelRoot.Instance.CityEconomy.IsolatedBuildings
        .Where(static i => ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, Board.Get(i)?.Id) is not { } building || CityEconomy.NeedsRoad(building))
        .Where(static i => Board.Get(i) is not { } tile || GameboardHelper.GetFootprint(tile).TilesFrom(i).Any(static t => HasRoomForRoad(new TileCoordinates(t.Index))));

    protected override void Update(ComplaintDataController data, int tileIndex) => data.SetData(tileIndex, Phylum);

    protected override void Bind(GuitarPick pick, ComplaintDataController data) =>
        pick.SceneObject.Get<ComplaintViewModel>()?.Initialize(data, pick, Board.TryCloseComplaint);

    private static bool HasRoomForRoad(TileCoordinates tile) =>
        TileCoordinates.AllNeighbors.Any(step => Board.Empty.Contains(tile + step) && Board.Land.IsUnlocked(tile + step));
}
