using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatModifyTileData : Transaction
{
    public CheatModifyTileData()
    {
    }

    public CheatModifyTileData(string? cityId, int x, int z, string? buildingId, int population, string? paletteId)
    {
        CityId = Required(cityId, "City Id is invalid!");
        BuildingId = Required(buildingId, "Building Id is invalid!");
        (X, Z, Population, PaletteId) = (x, z, population, paletteId);
    }

    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public int X { get; set; }
    [ProtoMember(3)] public int Z { get; set; }
    [ProtoMember(4)] public string? BuildingId { get; set; }
    [ProtoMember(5)] public int Population { get; set; }
    [ProtoMember(6)] public string? PaletteId { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        if (!blob.Cities.TryGetValue(CityId ?? "", out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var index = TileCoordinates.Index(X, Z);
        if (city.TileDict.TryGetValue(index, out var tile))
        {
            var changed = tile.Clone();
            changed.Id = BuildingId;
            changed.Population = Math.Max(0, tile.Population + Population);
            changed.PaletteId = string.IsNullOrEmpty(PaletteId) ? tile.PaletteId : PaletteId;
            city.TileDict[index] = changed;
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this)
        .Append(CityId).Append(X).Append(Z).Append(BuildingId).Append(Population).Append(PaletteId).ToString();
}
