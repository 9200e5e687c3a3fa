using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;

namespace Spirefold;

/// <summary>Paid once, granted once: the store keeps a purchase until the game server has the goods in its copy of the game.</summary>
public sealed partial class InAppPurchaseManager
{
    private static readonly TimeSpan FirstRetry = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan LongestRetry = TimeSpan.FromMinutes(5);

    /// <summary>By transaction: null while the goods are granted, then what asks the game server again.</summary>
    private readonly Dictionary<string, RetryHelper<Result>?> unfinished = [];

    /// <summary>
    /// Grants what was paid, once, however often it is called. False when the game server has not agreed yet, or never will: as long as
    /// the game runs it is asked again, and then the purchase is finished without a word.
    /// </summary>
    public async Task<bool> Grant(PaymentSuccessful payment)
    {
        // The purchaser tells of all that is unfinished whenever something is bought.
        var transactionId = payment.PurchaseInfo.PurchaseTransactionId!;
        if (unfinished.TryGetValue(transactionId, out var running))
        {
            running?.ForceRetryNow();
            return false;
        }

        unfinished[transactionId] = null;
        try
        {
            return await GrantOnce(payment);
        }
        finally
        {
            if (unfinished.GetValueOrDefault(transactionId) is null)
            {
                unfinished.Remove(transactionId);
            }
        }
    }

    private async Task<bool> GrantOnce(PaymentSuccessful payment)
    {
        var purchase = new PurchaseStoreEntry(TimeContext!.UtcNow, payment.StoreEntryId, payment.PurchaseInfo);
        var result = purchase.IsIn(Blob.PurchaseHistory)
            ? TransactionResultType.GoodsAlreadyGranted
            : (await ClientTransactionProcessor!.CommitAsync(purchase)).TransactionResult.ResultType;
        if (result is not (TransactionResultType.Success or TransactionResultType.GoodsAlreadyGranted))
        {
            Log<InAppPurchaseManager>.Error("Purchase {0} can't be granted: {1}", payment.PurchaseInfo, result);
            return false;
        }

        if (await TryFinish(payment, purchase))
        {
            return result == TransactionResultType.Success;
        }

        FinishLater(payment, purchase);
        return false;
    }

    private async Task<bool> TryFinish(PaymentSuccessful payment, PurchaseStoreEntry purchase)
    {
        var isAgreed = await IsAgreed(purchase, () => purchase.IsIn(Blob.PurchaseHistory));
        if (isAgreed)
        {
            payment.FinalizeGrant();
        }

        return isAgreed;
    }

    private void FinishLater(PaymentSuccessful payment, PurchaseStoreEntry purchase)
    {
        // What the server refuses is no longer in the saved game.
        var retrier = new RetryHelper<Result>(
            async () => !purchase.IsIn(Blob.PurchaseHistory) || await TryFinish(payment, purchase) ? Result.Success() : Result.Error("The game server does not answer."),
            int.MaxValue,
            FirstRetry,
            2,
            LongestRetry,
            Log<InAppPurchaseManager>.Instance);
        var transactionId = payment.PurchaseInfo.PurchaseTransactionId!;
        unfinished[transactionId] = retrier;
        retrier.RunTask().Callback(_ => unfinished.Remove(transactionId));
    }

    /// <summary>Nobody waits for it: it was paid in an earlier run of the game, or the receipt took its time.</summary>
    private async Task HandleUnexpectedPurchase(PaymentSuccessful payment)
    {
        if (await Grant(payment))
        {
            ToDoList.Add(new PurchaseSuccessfulController(payment));
        }
    }
}
