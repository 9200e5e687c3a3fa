using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Finishes a building whose construction time has run out.</summary>
[ProtoContract]
public sealed partial class PopConstruction : TimeBasedTransaction
{
    public PopConstruction()
    {
    }

    public PopConstruction(string? cityId, int tileIndex, string? buildingId, DateTimeOffset timestamp)
        : base(timestamp) => (CityId, TileIndex, BuildingId) = (Required(cityId, "City Id is invalid!"), tileIndex, buildingId);

    [ProtoMember(3)] public string? CityId { get; set; }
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

        if (!city.TileDict.TryGetValue(TileIndex, out var site) || site.Id is not { } id || id != BuildingId || !site.IsUnderConstruction)
        {
            return TaskifyResult(TransactionResultType.InvalidCityModification);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var tile = site.Clone();
        tile.ConstructionTime = default;
        NewBuilding.MoveIn(database, tile);
        tile.Discovered = blob.AddDiscoveredId(database, id, "pop_construction");
        city.TileDict[TileIndex] = tile;
        CityScoreProgress.Report(database, blob, Timestamp);
        BattlePassTaskHelper.GainPopulation(database, blob, Timestamp);
        BattlePassTaskHelper.UpgradeBuilding(database, blob, Timestamp, 1, id);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
