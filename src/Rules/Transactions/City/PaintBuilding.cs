using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Gives a building another palette.</summary>
[ProtoContract]
public sealed partial class PaintBuilding : TimeBasedTransaction
{
    public PaintBuilding()
    {
    }

    public PaintBuilding(string? cityId, int x, int z, string? paletteId, DateTimeOffset timestamp)
        : base(timestamp) => (CityId, X, Z, PaletteId) = (Required(cityId, "City Id is invalid!"), x, z, paletteId);

    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int X { get; set; }
    [ProtoMember(5)] public int Z { get; set; }
    [ProtoMember(6)] public string? PaletteId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(X).Append(Z).Append(PaletteId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var index = TileCoordinates.Index(X, Z);
        if (city.TileDict.TryGetValue(index, out var building))
        {
            var tile = building.Clone();
            tile.PaletteId = PaletteId;
            city.TileDict[index] = tile;
        }

        BattlePassTaskHelper.Paint(database, blob, Timestamp, 1);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
