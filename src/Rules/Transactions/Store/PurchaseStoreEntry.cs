using System.Globalization;
using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;
using CostCase = Spirefold.ProtoStoreEntry.CostOneofCase;

namespace TransactionSystem;

/// <summary>
/// Every purchase in the store, whatever it costs. One for real money is granted on the device at once; the game server asks
/// the payment service about the receipt.
/// </summary>
[ProtoContract]
public sealed partial class PurchaseStoreEntry : TimeBasedTransaction
{
    private const string SimulatedStore = "simulator";

    public PurchaseStoreEntry()
    {
    }

    public PurchaseStoreEntry(DateTimeOffset timestamp, string? storeEntryId, InAppPurchaseInfo? inAppPurchase)
        : base(timestamp) => (StoreEntryId, InAppPurchase) = (storeEntryId, inAppPurchase);

    [ProtoMember(3)] public string? StoreEntryId { get; set; }

    /// <summary>Only when the entry was paid for with real money.</summary>
    [ProtoMember(4)] public InAppPurchaseInfo? InAppPurchase { get; set; }

    private string HistoryLineStart => $"[{InAppPurchase!.PurchaseTransactionId} (";

    /// <summary>What an entry costs whose price is a share of the purse: the coins that it stands for, in cash.</summary>
    public static int DynamicCashCost(ProtoStoreEntry storeEntry, PlayerBlob blob)
    {
        var purse = blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetMaxAmount() ?? 0;
        var coins = (int)MathF.Ceiling(purse * storeEntry.CostDynamicCashPercentWallet);
        float coinsPerCash = blob.ProtoDB.GetSetting(Settings.ConversionRatioCoinsPerCash);
        return (int)MathF.Ceiling(coins / coinsPerCash);
    }

    /// <summary>App stores put three names before a product's code.</summary>
    public static string ProductIdToProductCode(string productId)
    {
        var parts = productId.Split('.', 4);
        return parts is [_, _, _, { Length: > 0 } code] ? code : productId;
    }

    /// <summary>Whether its goods were granted before. An id that only begins like another one is another purchase.</summary>
    public bool IsIn(IEnumerable<string> purchaseHistory) =>
        purchaseHistory.Any(line => line.StartsWith(HistoryLineStart, StringComparison.Ordinal));

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) =>
        result.ResultType is TransactionResultType.GoodsAlreadyGranted or TransactionResultType.StarterPackAlreadyPurchased
            ? ProgressLossInfo.None
            : new(ProgressLossSeverity.Major, Timestamp);

    public override string ToString() => new TransactionStringBuilder(this).Append(StoreEntryId).Append(InAppPurchase).Append(Timestamp).ToString();

    protected override async Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var log = context.OperationLog;
        log.AppendLine(LogLevel.Trace, $"ProcessWithTimestampAsync Purchase {StoreEntryId} starting");
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        if (context.TransactionContext.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>(StoreEntryId ?? "") is not { } entry)
        {
            return Refuse(log, "is invalid. Unable to find ProtoStoreEntry.");
        }

        var refusal = CheckOpen(entry, log) ?? await CheckCost(entry, blob, context) ?? CheckCooldown(entry, blob, log);
        if (refusal is not null)
        {
            return refusal;
        }

        VerifyAboveModifyBelowCheckpoint(context);
        log.AppendLine(LogLevel.Trace, $"ProcessWithTimestampAsync Purchase {StoreEntryId} valid, applying to blob");
        Charge(entry, blob);
        var granted = Grant(entry, blob);
        if (entry.CostCase == CostCase.InAppPurchase)
        {
            UpdatePurchaseHistory(blob);
            blob.PurchaseIntents.RemoveAll(i => i.RequestId.Value == InAppPurchase!.RequestId);
        }

        if (entry.Cooldown > TimeSpan.Zero)
        {
            blob.StoreEntryCooldowns[entry.id] = Timestamp;
        }

        blob.IsDirty = true;
        log.AppendLine(LogLevel.Trace, $"ProcessWithTimestampAsync Purchase {StoreEntryId} applied");
        return new PurchaseStoreEntryResult { GrantResults = [.. granted] };
    }

    private static PurchaseStoreEntryResult Refuse(TransactionResultType type) => new() { ResultType = type, GrantResults = [] };

    private PurchaseStoreEntryResult Refuse(OperationLog log, string reason)
    {
        log.AppendLine(LogLevel.Error, $"Purchase {StoreEntryId} {reason}");
        return Refuse(TransactionResultType.InvalidPurchase);
    }

    private PurchaseStoreEntryResult? CheckOpen(ProtoStoreEntry entry, OperationLog log)
    {
        if (Timestamp < entry.TimeStart)
        {
            return Refuse(log, $"is invalid. TimeStart {entry.TimeStart} is after now {Timestamp}.");
        }

        return entry.TimeEnd != DateTimeOffset.MinValue && Timestamp > entry.TimeEnd
            ? Refuse(log, $"is invalid. TimeEnd {entry.TimeEnd} is before now {Timestamp}.")
            : null;
    }

    private async Task<PurchaseStoreEntryResult?> CheckCost(ProtoStoreEntry entry, PlayerBlob blob, OperationContext context)
    {
        var log = context.OperationLog;
        switch (entry.CostCase)
        {
            case CostCase.Free:
                return null;
            case CostCase.Currency when entry.id == ProtoStoreEntry.BattlePassForGems && BattlePassSeasonHelper.IsPremiumPurchased(blob):
                return Refuse(TransactionResultType.GoodsAlreadyGranted);
            case CostCase.Currency:
                return CheckFunds(entry, blob, entry.CostCurrencyId!, entry.CostCurrencyAmount, log);
            case CostCase.DynamicCash when DynamicCashCost(entry, blob) is var cost and < 1:
                log.AppendLine(LogLevel.Error, $"Bad dynamicCashCost of {cost}");
                return Refuse(TransactionResultType.InvalidPurchase);
            case CostCase.DynamicCash:
                return CheckFunds(entry, blob, PlayerBlob.CurrencyCashId, DynamicCashCost(entry, blob), log);
            case CostCase.InAppPurchase when InAppPurchase is null:
                return Refuse(log, "is invalid. Missing IAP information.");
            case CostCase.InAppPurchase:
                return IsIn(blob.PurchaseHistory)
                    ? Refuse(TransactionResultType.GoodsAlreadyGranted)
                    : await CheckReceipt(entry, InAppPurchase, context);
            default:
                return Refuse(log, $"is invalid. Unexpected cost type of {entry.CostCase}.");
        }
    }

    private PurchaseStoreEntryResult? CheckFunds(ProtoStoreEntry entry, PlayerBlob blob, string currencyId, long price, OperationLog log)
    {
        var currency = blob.Wallet.GetCurrency(currencyId);
        return currency.CanDeduct(price) ? null : Refuse(log, $"failed {entry.CostCase} due to {currency.GetAmount()} < {price}");
    }

    private async Task<PurchaseStoreEntryResult?> CheckReceipt(ProtoStoreEntry entry, InAppPurchaseInfo purchase, OperationContext context)
    {
        var (transactionContext, log) = (context.TransactionContext, context.OperationLog);
        if (transactionContext.ClientServer != ClientServerType.Server
            || transactionContext.ServiceLocator.PaymentsValidation?.Service is not { } payments)
        {
            return null;
        }

        var player = transactionContext.PrimaryPid.Value;
        var receipt = await payments.ValidateReceipt(player, purchase.PurchaseTransactionId);
        if (!receipt.IsSuccessful || string.IsNullOrEmpty(receipt.productID) || receipt.productID != purchase.ProductCode)
        {
            if (purchase.Store == SimulatedStore && transactionContext.AllowCheats)
            {
                log.AppendLine(
                    LogLevel.Info, $"Purchase {StoreEntryId} cannot be validated through the SimulationStore. Continuing grant.");
                return null;
            }

            return Refuse(
                log,
                $"is invalid. One or more fields failed to validate. success = {receipt.IsSuccessful} productID = {receipt.productID}");
        }

        // Otherwise the receipt for the cheapest product would buy the dearest entry.
        if (!$".{receipt.productID}".EndsWith($".{entry.CostIapProductCode}", StringComparison.Ordinal))
        {
            return Refuse(log, $"is invalid. The receipt is for productID = {receipt.productID}");
        }

        return Fits(receipt.playerID, player.ToString()) && Fits(receipt.gameID, transactionContext.QuarnAppId)
            ? null
            : Refuse(
                log,
                "was successful but failed validation of one or more of these fields " +
                $"playerID = {receipt.playerID}  gameID = {receipt.gameID}");

        static bool Fits(string? told, string expected) => string.IsNullOrEmpty(told) || told == expected;
    }

    private PurchaseStoreEntryResult? CheckCooldown(ProtoStoreEntry entry, PlayerBlob blob, OperationLog log) =>
        entry.Cooldown > TimeSpan.Zero
        && blob.StoreEntryCooldowns.TryGetValue(entry.id, out var last)
        && Timestamp < last + entry.Cooldown
            ? Refuse(log, $"is cooling down. Last purchase {last}, cooldown {entry.Cooldown}, now {Timestamp}.")
            : null;

    private void Charge(ProtoStoreEntry entry, PlayerBlob blob)
    {
        var fields = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionStorePurchase, SourceType = StoreEntryId };
        if (entry.CostCase == CostCase.Currency)
        {
            blob.Wallet.GetCurrency(entry.CostCurrencyId!).DecrementAmount((int)entry.CostCurrencyAmount, fields);
        }
        else if (entry.CostCase == CostCase.DynamicCash)
        {
            blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).DecrementAmount(DynamicCashCost(entry, blob), fields);
        }
    }

    private List<ProtoGrantResult> Grant(ProtoStoreEntry entry, PlayerBlob blob)
    {
        var paid = entry.CostCase == CostCase.InAppPurchase;
        var fields = paid
            ? new CurrencyChangeFields
            {
                Action = CurrencyChangeFields.ActionInAppPurchase, SourceType = StoreEntryId, SourceId = entry.CostIapProductCode,
            }
            : entry.Section == ProtoStoreEntry.SectionType.Coins
                ? new() { Action = CurrencyChangeFields.ActionGameGrant, SourceType = "store_purchase", SourceId = StoreEntryId }
                : new() { Action = CurrencyChangeFields.ActionStorePurchase, SourceType = StoreEntryId };
        var granted = GrantHelper.ApplyToPlayer(
            new GrantContext(blob, new() { Currency = fields }, Timestamp, PaidCurrency: paid, IgnoreCurrencyCap: true), entry.Grants);
        BattlePassTaskHelper.CollectGranted(blob.ProtoDB, blob, Timestamp, granted);
        return granted;
    }

    private void UpdatePurchaseHistory(PlayerBlob blob)
    {
        var date = Timestamp.ToString(CultureInfo.InvariantCulture);
        blob.PurchaseHistory.Add($"{HistoryLineStart}{date})]");
        blob.LastPurchaseDate.Value = Timestamp;
        if (InAppPurchase!.PriceAmount > 0)
        {
            blob.TotalPurchasesAmount.Value += InAppPurchase.PriceAmount;
        }

        int maxLines = blob.ProtoDB.GetSetting(Settings.MaxPurchaseHistoryLogs);
        while (blob.PurchaseHistory.Count > Math.Max(0, maxLines))
        {
            blob.PurchaseHistory.RemoveAt(0);
        }
    }

    /// <summary>What the app store said about a purchase for real money.</summary>
    [ProtoContract]
    public sealed partial class InAppPurchaseInfo
    {
        [ProtoMember(1)] public string? PurchaseTransactionId { get; set; }
        [ProtoMember(2)] public string? ProductCode { get; set; }
        [ProtoMember(3)] public string? Store { get; set; }

        /// <summary>In hundredths of the currency.</summary>
        [ProtoMember(4)] public int PriceAmount { get; set; }

        [ProtoMember(5)] public string? RequestId { get; set; }

        public override string ToString() => new TransactionStringBuilder(this)
            .Append(RequestId).Append(PurchaseTransactionId).Append(ProductCode).Append(Store).Append(PriceAmount).ToString();
    }
}
