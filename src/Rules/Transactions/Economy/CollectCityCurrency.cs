/*
 * Credits currency amounts that the transaction itself carries, instead of working them out from
 * the saved city. ProcessWithTimestampAsync opens the city, hands the pairs one by one to Credit,
 * and then reports a tapped balloon or car to the battle pass, depending on Reason. HookedRun
 * checks ClaimedAmounts before any of this starts. At the end LastBankTime moves to the timestamp,
 * so CollectBank counts its hours from there.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Credits what the simulation collected.</summary>
[ProtoContract]
public sealed partial class CollectCityCurrency : TimeBasedTransaction, IClaimsAmounts
{
    public CollectCityCurrency()
    {
    }

    public CollectCityCurrency(string? cityId, CollectReason reason, IEnumerable<CurrencyPair>? payload, DateTimeOffset timestamp)
        : base(timestamp) => (CityId, Reason, Payload) = (Required(cityId, "City Id is invalid!"), reason, payload?.ToArray());

    /// <summary>
    /// A serialized message holds these numbers, so changing one would alter the meaning of
    /// messages already written.
    /// </summary>
    public enum CollectReason
    {
        NORMAL = 0,
        CAR_TAP = 1,
        BALLOON_TAP = 2,
    }

    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public CurrencyPair[]? Payload { get; set; }
    [ProtoMember(3)] public CollectReason Reason { get; set; }

    /// <summary>
    /// Covers the pairs without an id too, which the crediting loop skips; a missing payload claims
    /// nothing.
    /// </summary>
    public IEnumerable<int> ClaimedAmounts => Payload.EmptyIfNull().Select(static p => p.Amount);

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major, Timestamp);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(Payload).Append(Reason).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        // A pair without an id names no currency and is passed over. A currency listed twice is
        // credited twice.
        foreach (var pair in Payload.EmptyIfNull().Where(static p => !string.IsNullOrEmpty(p.Id)))
        {
            Credit(database, blob, pair);
        }

        if (Reason == CollectReason.BALLOON_TAP)
        {
            BattlePassTaskHelper.CollectFromBallons(database, blob, Timestamp, Payload);
            blob.SetFlag("has_tapped_balloon", 1);
        }
        else if (Reason == CollectReason.CAR_TAP)
        {
            BattlePassTaskHelper.CollectFromCars(database, blob, Timestamp, Payload);
        }

        // Income up to this moment counts as collected; without this, CollectBank would pay for
        // the same hours again.
        city.LastBankTime.Value = Timestamp;
        blob.IsDirty = true;
        return TaskifyResult(new CollectCityCurrencyResult());
    }

    private void Credit(IProtoDatabase database, PlayerBlob blob, CurrencyPair pair)
    {
        // Tells later readers of the wallet change where the money came from. Any value but the
        // two taps, NORMAL included, is booked as a building's autocollect.
        var (sourceType, sourceId) = Reason switch
        {
            CollectReason.CAR_TAP => ("car", "tap"),
            CollectReason.BALLOON_TAP => ("balloon", "tap"),
            _ => ("building", "autocollect"),
        };
        var source = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionGameGrant, SourceType = sourceType, SourceId = sourceId };
        blob.Wallet.GetCurrency(pair.Id!).IncrementFreeAmount(pair.Amount, source, ignoreMax: false);
        BattlePassTaskHelper.CollectCurrency(database, blob, Timestamp, pair.Amount, pair.Id);
    }
}
