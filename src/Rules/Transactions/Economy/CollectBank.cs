/*
 * Works out and credits what a city earned since its last payment. GetEarnings multiplies the
 * elapsed hours by the stored hourly rates; GetBank and AnythingToCollect use it as a preview, and
 * ProcessWithTimestampAsync pays the same figures into the wallet. The payment then moves
 * city.LastBankTime forward, so the same hours are not paid twice. SetCityCurrencyPerHour stores
 * the rates, and CollectCityCurrency moves the same clock.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Pays the income of the time that the game was closed.</summary>
[ProtoContract]
public sealed partial class CollectBank : TimeBasedTransaction
{
    public CollectBank()
    {
    }

    public CollectBank(string? cityId, DateTimeOffset timestamp)
        : base(timestamp) => CityId = Required(cityId, "City Id is invalid!");

    [ProtoMember(1)] public string? CityId { get; set; }

    /// <summary>What waits by currency; only what is worth showing.</summary>
    public static Dictionary<string, int> GetBank(CityData city, DateTimeOffset now) =>
        GetEarnings(city, now).Where(static e => e.Amount > 0).ToDictionary(static e => e.CurrencyId, static e => e.Amount);

    public static bool AnythingToCollect(CityData city, DateTimeOffset now) => GetEarnings(city, now).Any(static e => e.Amount > 0);

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var source = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionGameGrant, SourceType = "collect_offline" };
        foreach (var (currencyId, amount) in GetEarnings(city, Timestamp))
        {
            blob.Wallet.GetCurrency(currencyId).IncrementFreeAmount(amount, source, ignoreMax: false);
            BattlePassTaskHelper.CollectCurrency(database, blob, Timestamp, amount, currencyId);
        }

        // Must stay below the loop: GetEarnings is lazy and reads LastBankTime when the loop
        // starts, so an earlier write would make the elapsed time zero.
        city.LastBankTime.Value = Timestamp;
        blob.IsDirty = true;
        return TaskifyResult(new CollectBankResult());
    }

    private static IEnumerable<(string CurrencyId, int Amount)> GetEarnings(CityData city, DateTimeOffset now)
    {
        // Without a start time there is no span to pay for, so a city's first run credits nothing
        // and just starts the clock.
        if (city.LastBankTime.Value == default)
        {
            yield break;
        }

        var hours = (now - city.LastBankTime.Value).TotalHours;
        foreach (var (currencyId, perHour) in city.AverageCurrencyPerHour)
        {
            // The cast drops the fraction: 2.5 hours at 30 per hour give 75, and half an hour at 5
            // gives 2.
            yield return (currencyId, (int)(hours * perHour));
        }
    }
}
