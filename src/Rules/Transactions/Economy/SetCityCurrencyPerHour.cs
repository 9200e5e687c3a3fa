/*
 * Writes the hourly rates that a message carries into city.AverageCurrencyPerHour, from which
 * CollectBank later works out offline income. No money moves here: the wallet and LastBankTime
 * stay as they are. A rate for coins is also reported to the quests. HookedRun checks the rates
 * through ClaimedAmounts before the rule runs.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Stores a city's hourly income, by which closed hours are paid.</summary>
[ProtoContract]
public sealed partial class SetCityCurrencyPerHour : TimeBasedTransaction, IClaimsAmounts
{
    public SetCityCurrencyPerHour()
    {
    }

    public SetCityCurrencyPerHour(string? cityId, IEnumerable<CurrencyPair>? payload, DateTimeOffset timestamp)
        : base(timestamp) => (CityId, Payload) = (Required(cityId, "City Id is invalid!"), payload?.ToArray());

    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public CurrencyPair[]? Payload { get; set; }

    public IEnumerable<int> ClaimedAmounts => Payload.EmptyIfNull().Select(static p => p.Amount);

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major, Timestamp);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(Payload).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        foreach (var pair in Payload.EmptyIfNull().Where(static p => !string.IsNullOrEmpty(p.Id)))
        {
            // The last pair wins when an id comes twice, and a currency that the payload leaves
            // out keeps its old rate. CollectBank applies the rate it finds to the whole time
            // since LastBankTime, also to hours before this change.
            city.AverageCurrencyPerHour[pair.Id!] = pair.Amount;
            // Quests follow the hourly income in coins only, so other currencies are just stored.
            if (pair.Id == PlayerBlob.CurrencyCoinId)
            {
                ProtoQuest? quest = null;
                QuestHelper.CoinsPerHour(blob, database, pair.Amount, ref quest, Timestamp);
            }
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
