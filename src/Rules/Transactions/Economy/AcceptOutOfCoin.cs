/*
 * Sells coins for cash at the rate set in the game data. TryGetCoins settles how many coins are
 * wanted: the amount stated in the transaction, or what the wallet lacks to its maximum. The cash
 * price follows from that number. If the player can pay, cash is deducted, the coins are granted
 * as free currency and the battle pass is told; otherwise the reason is logged and InvalidPurchase
 * returned before either balance changes.
 */
using System.Globalization;
using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>Turns cash into the coins that the player is short of.</summary>
[ProtoContract]
public sealed partial class AcceptOutOfCoin : TimeBasedTransaction, IClaimsAmounts
{
    public AcceptOutOfCoin()
    {
    }

    public AcceptOutOfCoin(AcceptOutOfCoinType acceptType, int missingCoinAmount, DateTimeOffset timestamp)
        : base(timestamp) => (AcceptType, MissingCoinAmount) = (acceptType, missingCoinAmount);

    [ProtoMember(1)] public AcceptOutOfCoinType AcceptType { get; set; }
    /// <summary>
    /// Decides the purchase for ConvertExactAmount only; FillWallet works out its own number from
    /// the wallet.
    /// </summary>
    [ProtoMember(2)] public int MissingCoinAmount { get; set; }

    public IEnumerable<int> ClaimedAmounts => [MissingCoinAmount];

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major, Timestamp);

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"AcceptOutOfCoin({AcceptType}, {MissingCoinAmount}, {Timestamp:o})");

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        var log = context.OperationLog;
        log.AppendLineFormat(LogLevel.Trace, "ProcessWithTimestampAsync AcceptOutOfCoin {0} starting", AcceptType);
        var coinCurrency = blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        if (!TryGetCoins(coinCurrency, log, out var coins))
        {
            return TaskifyResult(TransactionResultType.InvalidPurchase);
        }

        // The cast to float keeps the fraction, and rounding up charges each started unit in full:
        // at 100 coins per cash, 250 coins give 2.5 and cost 3. Integer division would give 2.
        var cash = (int)MathF.Ceiling(coins / (float)database.GetSetting(Settings.ConversionRatioCoinsPerCash));
        log.AppendLineFormat(LogLevel.Trace, "Will convert {0} cash into {1} coin", cash, coins);
        var cashCurrency = blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId);
        if (!cashCurrency.CanDeduct(cash))
        {
            log.AppendLineFormat(
                LogLevel.Error, "Player does not have enough cash. Current Amount = {0}, Required = {1}", cashCurrency.GetAmount(), cash);
            return TaskifyResult(TransactionResultType.InvalidPurchase);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        log.AppendLineFormat(LogLevel.Trace, "ProcessWithTimestampAsync AcceptOutOfCoin {0} valid, applying to blob", AcceptType);
        // TryGetCoins lets two types through, so what is not FillWallet is ConvertExactAmount
        // here. The name labels both halves of the exchange: source type of the deduction, source
        // id of the grant.
        var name = AcceptType == AcceptOutOfCoinType.FillWallet ? "fill" : "exact";
        cashCurrency.DecrementAmount(cash, new CurrencyChangeFields { Action = CurrencyChangeFields.ActionStorePurchase, SourceType = name });
        var source = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionGameGrant, SourceType = "oor_purchase", SourceId = name };
        coinCurrency.IncrementFreeAmount(coins, source, ignoreMax: false);
        BattlePassTaskHelper.CollectCurrency(database, blob, Timestamp, coins, PlayerBlob.CurrencyCoinId);
        blob.IsDirty = true;
        log.AppendLineFormat(LogLevel.Trace, "ProcessWithTimestampAsync AcceptOutOfCoin {0} applied", AcceptType);
        return TaskifyResult(TransactionResultType.Success);
    }

    /// <summary>
    /// False, with the reason logged, when the type or the wallet gives no amount. `coins` then
    /// still holds the stated amount, which the caller must not use.
    /// </summary>
    private bool TryGetCoins(CurrencyData coinCurrency, OperationLog log, out int coins)
    {
        coins = MissingCoinAmount;
        switch (AcceptType)
        {
            case AcceptOutOfCoinType.ConvertExactAmount:
                return true;
            // The guard takes only a currency that has a maximum; one without goes on to the next
            // case, which refuses. With a maximum of 1000 and 400 held, 600 coins are bought; at
            // exactly 1000 it is 0 coins for 0 cash.
            case AcceptOutOfCoinType.FillWallet when coinCurrency.GetMaxAmount() is { } maximum:
                coins = maximum - coinCurrency.GetAmount();
                return true;
            case AcceptOutOfCoinType.FillWallet:
                log.AppendLine(LogLevel.Error, "FillWallet requires a currency with a max amount");
                return false;
            default:
                log.AppendLineFormat(LogLevel.Error, "AcceptType {0} is not implemented", AcceptType);
                return false;
        }
    }
}
