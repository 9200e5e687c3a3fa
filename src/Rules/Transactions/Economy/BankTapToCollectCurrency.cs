/*
 * Adds currency to banks kept per tile of a city. For each action, AddToBank merges the amounts
 * into the tile's bank, and KeepsBank then looks at what stands there. A building keeps its bank
 * for a later tap; on other ground PayOut moves the whole bank into the wallet and the bank is
 * removed. The city raises a modification for either outcome, and the banking time is stored once
 * at the end.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>Leaves earnings on buildings, where the player taps them. What falls on other ground is collected at once.</summary>
[ProtoContract]
public sealed partial class BankTapToCollectCurrency : TimeBasedTransaction, IClaimsAmounts
{
    public BankTapToCollectCurrency()
    {
    }

    public BankTapToCollectCurrency(
        string? cityId, CollectReason reason, IReadOnlyCollection<ModifyTapToCollectBankAction>? payloads, DateTimeOffset timestamp)
        : base(timestamp)
    {
        (CityId, Reason) = (Required(cityId, "City Id is invalid!"), reason);
        // The spread makes a new array, so later additions to the caller's collection do not reach
        // this transaction; the actions in it are shared.
        Payloads = payloads is { Count: > 0 } ? [.. payloads] : throw new ArgumentException("Payloads are invalid!");
    }

    public enum CollectReason
    {
        NORMAL = 0,
    }

    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(4)] public ModifyTapToCollectBankAction[]? Payloads { get; set; }
    [ProtoMember(5)] public CollectReason Reason { get; set; }

    /// <summary>
    /// Null at either level counts as empty, because the parameterless constructor and the setters
    /// bypass the check above.
    /// </summary>
    public IEnumerable<int> ClaimedAmounts => Payloads.EmptyIfNull().SelectMany(static p => p.Payload.EmptyIfNull()).Select(static p => p.Amount);

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major, Timestamp);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(Payloads).Append(Reason).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        foreach (var action in Payloads.EmptyIfNull())
        {
            var index = action.Coord.index;
            // Banks first in both cases, so that on ground that keeps no bank the payout covers
            // what already waited there as well as the new amounts.
            var bank = AddToBank(city, index, action.Payload.EmptyIfNull());
            if (KeepsBank(database, city, index))
            {
                foreach (var pair in action.Payload.EmptyIfNull())
                {
                    // Announces the new total, not the amount added: 30 banked plus 20 is sent as
                    // 50.
                    city.RaiseTapToCollectModified(CityData.TapToCollectModification.SET, index, pair.Id, bank.Payload[pair.Id!]);
                }
            }
            else
            {
                PayOut(context, database, blob, bank);
                city.TapToCollect.Remove(index);
                city.RaiseTapToCollectModified(CityData.TapToCollectModification.REMOVED, index);
            }
        }

        // Stored even when there were no actions to bank.
        city.LastBankTime.Value = Timestamp;
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    private static TapToCollectData AddToBank(CityData city, int index, CurrencyPair[] payload)
    {
        // A missing bank is put into the city before it is filled, so the city and the caller see
        // the same payload.
        if (!city.TapToCollect.TryGetValue(index, out var bank))
        {
            city.TapToCollect[index] = bank = new TapToCollectData();
        }

        foreach (var pair in payload)
        {
            // Amounts may be negative, but a total stops at zero: 30 and -50 leave 0. A currency
            // new to the bank starts from 0.
            bank.Payload[pair.Id!] = Math.Max(0, bank.Payload.GetValueOrDefault(pair.Id!) + pair.Amount);
        }

        return bank;
    }

    /// <summary>
    /// False for a tile missing from the map, an id without a building record, and empty, road or
    /// hole zones. A building without zone data keeps its bank, since null matches none of the
    /// three.
    /// </summary>
    private static bool KeepsBank(IProtoDatabase database, CityData city, int index) =>
        city.TileDict.TryGetValue(index, out var tile)
        && database.GetDataByTypeAndId<ProtoBuilding>(tile.Id ?? "") is { } building
        && building.ZoneData?.Type is not (ZoneType.EMPTY or ZoneType.ROAD or ZoneType.HOLE);

    private void PayOut(OperationContext context, IProtoDatabase database, PlayerBlob blob, TapToCollectData bank)
    {
        foreach (var (currencyId, amount) in bank.Payload)
        {
            // An unknown currency is logged and skipped, so that it does not stop the rest of the
            // bank from being paid.
            if (database.GetDataByTypeAndId<ProtoCurrency>(currencyId) is null)
            {
                context.OperationLog.AppendLineFormat(LogLevel.Error, "Cannot find currency for key {0}", currencyId);
                continue;
            }

            blob.Wallet.GetCurrency(currencyId).IncrementFreeAmount(
                amount, new CurrencyChangeFields { Action = CurrencyChangeFields.ActionGameGrant }, ignoreMax: false);
            BattlePassTaskHelper.CollectCurrency(database, blob, Timestamp, amount, currencyId);
        }
    }
}
