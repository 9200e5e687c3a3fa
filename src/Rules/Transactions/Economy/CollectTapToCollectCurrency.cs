/*
 * Pays the currencies stored for one tile into the wallet and then clears that tile's entry. The
 * amounts come from city.TapToCollect, not from the message, which only names the city and the
 * tile. For each currency the wallet, the discovered ids and the battle pass are updated together.
 * The hourly clock LastBankTime is not touched, so this income is separate from what CollectBank
 * pays.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Pays out the earnings that wait on one tile.</summary>
[ProtoContract]
public sealed partial class CollectTapToCollectCurrency : TimeBasedTransaction
{
    public CollectTapToCollectCurrency()
    {
    }

    /// <summary>
    /// The second tile coordinate is called y in TileCoordinates but Z in the message.
    /// </summary>
    public CollectTapToCollectCurrency(string? cityId, TileCoordinates coord, DateTimeOffset timestamp)
        : base(timestamp) => (CityId, X, Z) = (Required(cityId, "City Id is invalid!"), coord.x, coord.y);

    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public int X { get; set; }
    [ProtoMember(3)] public int Z { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major, Timestamp);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(X).Append(Z).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        // One index is the key to both the building in TileDict and the earnings in TapToCollect.
        var index = TileCoordinates.Index(X, Z);
        var tileId = city.TileDict.GetValueOrDefault(index)?.Id;
        var source = new CurrencyChangeFields
        {
            Action = CurrencyChangeFields.ActionGameGrant,
            SourceType = $"{ProtoBuilding.Find(database, tileId)!.GetZoneTrackingName()}:{tileId}",
            SourceId = "tap",
        };
        // A tile with no entry, or an entry without a payload, gives an empty loop.
        foreach (var (currencyId, amount) in city.TapToCollect.GetValueOrDefault(index)?.Payload ?? [])
        {
            if (currencyId.Length > 0)
            {
                blob.Wallet.GetCurrency(currencyId).IncrementFreeAmount(amount, source, ignoreMax: false);
                blob.AddDiscoveredId(database, currencyId, "collect_tap_collect_currency");
                BattlePassTaskHelper.CollectCurrency(database, blob, Timestamp, amount, currencyId);
            }
        }

        // Removing the entry is what keeps a second tap from being paid again. It has to follow
        // the loop, which reads the payload, and precede the event, so that listeners find the
        // entry gone.
        city.TapToCollect.Remove(index);
        city.RaiseTapToCollectModified(CityData.TapToCollectModification.REMOVED, index);
        blob.IsDirty = true;
        return TaskifyResult(new CollectTapToCollectCurrencyResult());
    }
}
