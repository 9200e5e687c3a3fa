using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Takes an expired or paid mystery box off the board and hands out what it holds.</summary>
[ProtoContract]
public sealed partial class MysteryBoxOpen : TimeBasedTransaction
{
    public MysteryBoxOpen()
    {
    }

    public MysteryBoxOpen(DateTimeOffset time, string? cityId, int tileIndex, string? buildingId)
        : base(time) => (CityId, TileIndex, BuildingId) = (cityId, tileIndex, buildingId);

    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int TileIndex { get; set; }
    [ProtoMember(5)] public string? BuildingId { get; set; }

    /// <summary>What was in it, on the side that has run this.</summary>
    public IReadOnlyList<ProtoGrantResult> Granted { get; private set; } = [];

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major, Timestamp);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).Append(CityId).Append(TileIndex).Append(BuildingId).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var refusal = MysteryBoxSite.Find(context, CityId, TileIndex, BuildingId, out var box);
        if (box is null)
        {
            return TaskifyResult(refusal);
        }

        var remaining = box.GetTimeRemaining(Timestamp);
        if (remaining > TimeSpan.Zero && !box.Tile.PaidThrough)
        {
            return TaskifyResult(MysteryBoxSite.Refuse(context, "TimeRemaining {0} is not zero and never paid through.", remaining));
        }

        VerifyAboveModifyBelowCheckpoint(context);
        box.City.TileDict[TileIndex] = new TileData(ProtoBuilding.GetCakeEmpty(box.Database)!.id, TileIndex);
        var source = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionRush, SourceType = "mystery_box", SourceId = BuildingId };
        var place = (CityId!, new TileCoordinates(TileIndex));

        // The box is gone then: a full purse must not cost what was in it.
        Granted = GrantHelper.ApplyToPlayer(
            new GrantContext(box.Blob, new() { Currency = source }, Timestamp, place, IgnoreCurrencyCap: true), box.Building.ConstructionData.UpgradeGrants);
        box.Blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
