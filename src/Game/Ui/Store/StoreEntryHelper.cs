using Spirefold.Engine;
using static Spirefold.ProtoStoreEntry;
using ResultType = Spirefold.StoreEntryPurchaseResult.ResultType;

namespace Spirefold;

/// <summary>Buys an entry of the store, whatever it costs, and shows what it brought.</summary>
public static class StoreEntryHelper
{
    /// <summary>What is being bought, so that quick taps pay once.</summary>
    private static readonly PerHost<HashSet<string>> Claimed = new(static () => []);

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    public static void Purchase(ProtoStoreEntry? storeEntry) => Purchase(storeEntry, null);

    public static void Purchase(ProtoStoreEntry? storeEntry, Action<bool>? processingStatusChanged) =>
        PurchaseAsync(storeEntry, processingStatusChanged).LogExceptions();

    public static Task<StoreEntryPurchaseResult> PurchaseAsync(ProtoStoreEntry? storeEntry) => PurchaseAsync(storeEntry, null);

    /// <summary>Who can't pay hears how to get what is missing.</summary>
    /// <param name="processingStatusChanged">Told true while the player pays real money, and false when all is over.</param>
    /// <param name="showPayment">Plays between the payment and what it has bought.</param>
    public static async Task<StoreEntryPurchaseResult> PurchaseAsync(ProtoStoreEntry? storeEntry, Action<bool>? processingStatusChanged, Func<Task>? showPayment = null)
    {
        if (storeEntry is null || !CanPay(storeEntry) || !Claim(storeEntry))
        {
            return new(ResultType.Failed);
        }

        try
        {
            return new(await (storeEntry.CostCase == CostOneofCase.InAppPurchase ? PayMoney(storeEntry, processingStatusChanged) : Take(storeEntry, showPayment)));
        }
        finally
        {
            Claimed.Value.Remove(storeEntry.id);
            processingStatusChanged?.Invoke(false);
        }
    }

    /// <summary>Opens what helps a player who lacks gems or coins.</summary>
    /// <returns>False for anything else.</returns>
    internal static bool OfferMissing(string currencyId, long amount)
    {
        var missing = (int)Math.Min(int.MaxValue, amount);
        switch (currencyId)
        {
            case PlayerBlob.CurrencyCashId:
                OutOfCashDialogController.Show(missing, null);
                return true;
            case PlayerBlob.CurrencyCoinId:
                OutOfCoinDialogController.Show(missing, null);
                return true;
            default:
                return false;
        }
    }

    // What the city has just earned counts too. The counter may stand still, so the purse itself is asked.
    private static bool CanPay(ProtoStoreEntry entry)
    {
        ModelRoot.Instance.CitySim.CollectAccumulatedGold();
        var (currency, price) = entry.CostCase switch
        {
            CostOneofCase.Currency => (entry.CostCurrencyId!, entry.CostCurrencyAmount),
            CostOneofCase.DynamicCash => (PlayerBlob.CurrencyCashId, PurchaseStoreEntry.DynamicCashCost(entry, Blob)),
            _ => ("", 0),
        };
        var missing = currency.Length == 0 ? 0 : price - Blob.Wallet.GetCurrency(currency).GetAmount();
        return missing <= 0 || !OfferMissing(currency, missing);
    }

    /// <summary>False when the entry rests, or is being bought. A store for real money asks the player itself, and may never answer.</summary>
    private static bool Claim(ProtoStoreEntry entry) =>
        StoreOffers.GetRest(entry, ModelRoot.Instance.TimeContext.UtcNow) <= TimeSpan.Zero
        && (Claimed.Value.Add(entry.id) || entry.CostCase == CostOneofCase.InAppPurchase);

    private static async Task<ResultType> PayMoney(ProtoStoreEntry entry, Action<bool>? processingStatusChanged)
    {
        processingStatusChanged?.Invoke(true);
        var purchases = ModelRoot.Instance.InAppPurchaseManager;
        var payment = await purchases.PurchaseItem(entry);
        if (!payment.IsSuccessful)
        {
            var failure = payment.ErrorInfo.Error;
            ToDoList.Add(new PurchaseFailedController(failure));
            return failure == InAppPurchaseManager.PurchaseFailed.Cancelled ? ResultType.Cancelled : ResultType.Failed;
        }

        // What isn't granted yet is reported again, and comes then. Another try would cost the player twice.
        if (await purchases.Grant(payment.SuccessValue))
        {
            ToDoList.Add(new PurchaseSuccessfulController(payment.SuccessValue));
        }

        return ResultType.Success;
    }

    private static async Task<ResultType> Take(ProtoStoreEntry entry, Func<Task>? showPayment)
    {
        if (entry.Section == SectionType.Coins)
        {
            return await TakeCoins(entry, showPayment);
        }

        if (await Commit(entry, showPayment) is not { } granted)
        {
            return ResultType.Failed;
        }

        if (entry.GetLootPack() is { } pack)
        {
            await LootPackCollectionController.OpenLootPackAsync(pack, LootPackCollectionController.OpenSource.Store, isPaidPack: false);
        }
        else if (entry.Section == SectionType.LootPacks)
        {
            ToDoList.Add(new GrantResultController(granted, GameHelper.NameOf(entry.Name), null));
        }

        return ResultType.Success;
    }

    // The counter stands still until the coins have flown there.
    private static async Task<ResultType> TakeCoins(ProtoStoreEntry entry, Func<Task>? showPayment)
    {
        var board = ModelRoot.Instance.GameboardModel;
        board.FreezeWallet();
        var isShown = false;
        try
        {
            if (await Commit(entry, showPayment) is not { } granted)
            {
                return ResultType.Failed;
            }

            CollectGenericController.Show(GrantHelper.SumCurrencies(granted));
            isShown = true;
            return ResultType.Success;
        }
        finally
        {
            if (!isShown)
            {
                board.ThawWallet();
            }
        }
    }

    /// <returns>What it brought; null when it was refused.</returns>
    private static async Task<IReadOnlyCollection<ProtoGrantResult>?> Commit(ProtoStoreEntry entry, Func<Task>? showPayment)
    {
        var commit = await GameboardModel.Instance.BankThenCommitAsync(now => new PurchaseStoreEntry(now, entry.id, null));
        if (commit.TransactionResult is not PurchaseStoreEntryResult { ResultType: TransactionResultType.Success } purchase)
        {
            return null;
        }

        await (showPayment?.Invoke() ?? Task.CompletedTask);
        return purchase.GrantResults ?? [];
    }
}
