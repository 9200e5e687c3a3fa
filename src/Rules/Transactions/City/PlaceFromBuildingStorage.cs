using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Puts the building stored last, of those with this id, back on the board.</summary>
[ProtoContract]
public sealed partial class PlaceFromBuildingStorage : TimeBasedTransaction
{
    public PlaceFromBuildingStorage()
    {
    }

    public PlaceFromBuildingStorage(string? cityId, int tileIndex, string? buildingId, int buildingRotation, DateTimeOffset timestamp)
        : base(timestamp)
    {
        (CityId, TileIndex) = (Required(cityId, "City Id is invalid!"), tileIndex);
        (BuildingId, BuildingRotation) = (buildingId, buildingRotation);
    }

    [ProtoMember(3)] public string? CityId { get; set; }

    /// <summary>Packed index of the building's origin.</summary>
    [ProtoMember(4)] public int TileIndex { get; set; }
    [ProtoMember(5)] public string? BuildingId { get; set; }
    [ProtoMember(6)] public int BuildingRotation { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this)
        .Append(CityId).Append(TileIndex).Append(BuildingId).Append(BuildingRotation).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        if (database.GetDataByTypeAndId<ProtoBuilding>(BuildingId ?? "") is not { } building
            || blob.BuildingStorage.GetNextEntryByBuildingId(building.id) is not { } entry
            || !city.TileDict.ContainsKey(TileIndex))
        {
            return TaskifyResult(TransactionResultType.InvalidCityModification);
        }

        var footprint = Footprint.Of(building, BuildingRotation);
        if (footprint.TilesFrom(TileIndex).Any(t => city.TileDict[t.Index].ZoneType(database) is not (ZoneType.EMPTY or ZoneType.ROAD or ZoneType.HOLE)))
        {
            return TaskifyResult(TransactionResultType.InvalidCityModification);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.BuildingStorage.RemoveEntry(entry);
        var tile = entry.GenerateTileData(TileIndex);
        tile.Rotation = BuildingRotation;
        tile.Spawned = true;
        NewBuilding.Prepare(database, blob, TileIndex, tile);
        tile.Discovered = blob.AddDiscoveredId(database, building.id, "place_building");
        NewBuilding.Place(city, TileIndex, tile, footprint, tile.Seed);
        NewBuilding.Report(database, blob, Timestamp, [tile]);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
