/*
 * Moves one building from a city's tile map into the player's building storage. The checks come
 * first: the city must exist, the building must be storable, and the tile at the index must be the
 * building's origin and carry the same id. Then the tiles of its footprint become empty ground,
 * and an entry with its id, population and experience goes into storage.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Takes a building off the board into the storage tray.</summary>
[ProtoContract]
public sealed partial class StoreBuilding : TimeBasedTransaction
{
    public StoreBuilding()
    {
    }

    public StoreBuilding(string? cityId, int tileIndex, string? buildingId, DateTimeOffset timestamp)
        : base(timestamp) => (CityId, TileIndex, BuildingId) = (Required(cityId, "City Id is invalid!"), tileIndex, buildingId);

    [ProtoMember(3)] public string? CityId { get; set; }

    /// <summary>Packed index of the building's origin.</summary>
    [ProtoMember(4)] public int TileIndex { get; set; }
    [ProtoMember(5)] public string? BuildingId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(TileIndex).Append(BuildingId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        // The footprint below is counted from this index, so naming another tile of a large
        // building must be refused: the wrong tiles would be cleared.
        if (database.GetDataByTypeAndId<ProtoBuilding>(BuildingId ?? "") is not { Storable: true } building
            || city.TileDict[TileIndex] is not { Offset: TileReference.O } tile
            || tile.Id != BuildingId)
        {
            return TaskifyResult(TransactionResultType.InvalidCityModification);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var empty = ProtoBuilding.GetCakeEmpty(database)!;
        // The loop replaces the origin too, but `tile` was read before it and still holds the
        // values that the storage entry needs.
        foreach (var (index, _) in Footprint.Of(building, tile.Rotation).TilesFrom(TileIndex))
        {
            city.TileDict[index] = new TileData(empty.id, index);
        }

        blob.BuildingStorage.AddEntry(new BuildingStorageEntry(tile.Id) { Population = tile.Population, Xp = tile.Xp });
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
