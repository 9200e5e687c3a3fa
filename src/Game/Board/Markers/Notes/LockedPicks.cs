namespace Spirefold;

/// <summary>A building on land that the player has yet to unlock.</summary>
internal sealed class LockedPicks() : BuildingPickType<LockedBuildingDataController>(Pin)
{
    private const float LowRoof = 0.75f;

    private static readonly RecordName<ProtoPrefab> Pin = new("LockGuitarPick");

    public override bool MarksLockedLand => true;

    public override IEnumerable<int> GetTileIndices() => Board.LockedBuildings;

    public override float GetPickHeight(BuildingViewModel building) => building.CoinAnchor?.Position.Y ?? LowRoof;

    protected override void Update(LockedBuildingDataController data, int tileIndex) => data.Index = tileIndex;

    protected override bool HandleClick(LockedBuildingDataController data)
    {
        LockedBuildingDialogController.Show(new TileCoordinates(data.Index));
        return true;
    }
}
