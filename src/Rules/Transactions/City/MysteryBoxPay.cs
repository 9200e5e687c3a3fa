using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Pays for the rest of a mystery box's timer.</summary>
[ProtoContract]
public sealed partial class MysteryBoxPay : TimeBasedTransaction
{
    public MysteryBoxPay()
    {
    }

    public MysteryBoxPay(DateTimeOffset time, string? cityId, int tileIndex, string? buildingId)
        : base(time) => (CityId, TileIndex, BuildingId) = (cityId, tileIndex, buildingId);

    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int TileIndex { get; set; }
    [ProtoMember(5)] public string? BuildingId { get; set; }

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
        var cash = box.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId);
        var price = remaining > TimeSpan.Zero ? cash.Currency.QuantityForTime(remaining) : 0;
        if (!cash.CanDeduct(price))
        {
            return TaskifyResult(MysteryBoxSite.Refuse(context, "Paid flow missing quantity"));
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var paid = box.Tile.Clone();
        paid.PaidThrough = true;
        box.City.TileDict[TileIndex] = paid;
        cash.DecrementAmount(
            price, new CurrencyChangeFields { Action = CurrencyChangeFields.ActionRush, SourceType = "mystery_box", SourceId = BuildingId });
        box.Blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
