/*
 * Turns the events of the in-app purchaser into outcomes for the requests that wait in
 * inflightPurchases. ExtractState finds the request and the store entry, then End hands the
 * outcome to the waiting PurchaseItem call. A completed payment that nobody waits for goes on to
 * HandleUnexpectedPurchase, while other unclaimed outcomes are only logged. Completions can arrive
 * before Initialize has run, because the constructor subscribes to them, so they are queued until
 * CheckBlobLoaded finds the saved game loaded and replays them.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Payments.IAP;

namespace Spirefold;

/// <summary>What the purchaser tells.</summary>
public sealed partial class InAppPurchaseManager
{
    /// <summary>What was paid before the saved game was there, in order.</summary>
    private readonly List<PurchaseCompleteEventArgs> preBlobLoadedPurchaseCompleteQueue = [];

    /// <summary>
    /// A waiting PurchaseItem call gets the payment and returns it to its own caller; without one,
    /// the grant starts here. The store's transaction is not finished at this point:
    /// FinishTransaction is only wrapped into the payment, and TryFinish runs it once the game
    /// server agrees.
    /// </summary>
    private void HandlePurchaseCompleted(object? sender, PurchaseCompleteEventArgs eventArgs)
    {
        // The null test must come first: Blob reads through the processor, which is null until
        // Initialize.
        if (ClientTransactionProcessor is null || Blob.LoadState.Value == BlobLoadState.NotLoaded)
        {
            Log<InAppPurchaseManager>.Info(
                "Adding to PreBlobLoadedPurchaseCompleteQueue transactionId={0} productId={1}", eventArgs.TransactionId, eventArgs.ProductId);
            preBlobLoadedPurchaseCompleteQueue.Add(eventArgs);
            return;
        }

        var (requestId, storeEntryId) = ExtractState(eventArgs);
        Log<InAppPurchaseManager>.Info("onPurchaseComplete requestId={0}", requestId);
        // A product missing from the list gives a price of 0 and does not stop the grant. The
        // price is passed on in hundredths, rounded to the nearest whole number: 4.99 becomes 499.
        var price = InAppPurchaser.PurchasableItemsByProductId.GetValueOrDefault(eventArgs.ProductId ?? "")?.PriceAmount ?? 0;
        var transactionId = eventArgs.TransactionId!;
        var payment = new PaymentSuccessful(
            storeEntryId,
            eventArgs.ProductId!,
            new PurchaseStoreEntry.InAppPurchaseInfo
            {
                RequestId = requestId,
                PurchaseTransactionId = transactionId,
                ProductCode = eventArgs.ProductId,
                Store = GetActiveStoreName(),
                PriceAmount = Convert.ToInt32(price * 100),
            },
            () => InAppPurchaser.FinishTransaction(transactionId));
        // End removes a request with its first outcome. If PendingApproval has already answered
        // it, the payment that follows finds nobody waiting and is granted from here.
        if (!End(requestId, Result<PaymentSuccessful, PurchaseFailed>.Success(payment)))
        {
            Log<InAppPurchaseManager>.Error("Unhandled HandlePurchaseCompleted with requestId={0} transactionId={1}", requestId, transactionId);
            HandleUnexpectedPurchase(payment).LogExceptions();
        }
    }

    /// <summary>The receipt is being checked. The player has paid, and need not wait for it.</summary>
    private void HandlePurchaseWarningOccurred(object? sender, PurchaseWarningEventArgs eventArgs) =>
        HandleFailure(eventArgs, PurchaseFailed.PendingApproval, "OnPurchaseWarningOccurred");

    private void HandlePurchasePending(object? sender, PurchasePendingEventArgs eventArgs) =>
        HandleFailure(eventArgs, PurchaseFailed.PendingApproval, "HandlePurchasePending");

    private void HandlePurchaseFailed(object? sender, PurchaseFailedEventArgs eventArgs) =>
        HandleFailure(eventArgs, PurchaseFailed.Failed, "HandlePurchaseFailed");

    private void HandlePurchaseCancelled(object? sender, PurchaseCanceledEventArgs eventArgs) =>
        HandleFailure(eventArgs, PurchaseFailed.Cancelled, "HandlePurchaseCancelled");

    private void HandlePurchasePendingApproval(object? sender, PurchasePendingApprovalEventArgs eventArgs) =>
        HandleFailure(eventArgs, PurchaseFailed.PendingApproval, "HandlePurchasePendingApproval");

    /// <summary>
    /// Ends the waiting request with the reason. A repeated event for the same request no longer
    /// finds it, and leaves just a line in the log.
    /// </summary>
    private void HandleFailure(PurchaseEventArgs eventArgs, PurchaseFailed reason, string handler)
    {
        var (requestId, _) = ExtractState(eventArgs);
        if (!End(requestId, Failed(reason)))
        {
            // Who waits for a receipt hears of it with every try.
            var level = reason == PurchaseFailed.PendingApproval ? LogLevel.Info : LogLevel.Error;
            Log<InAppPurchaseManager>.LogLevel(level, "Unhandled {0} with requestId={1}", [handler, requestId]);
        }
    }

    /// <summary>Which request an outcome belongs to, and what it was to buy. The saved game knows it best.</summary>
    private (string RequestId, string StoreEntryId) ExtractState(PurchaseEventArgs eventArgs)
    {
        var productId = eventArgs.ProductId ?? "";
        var requestId = eventArgs.PurchaseRequestInfo?.RequestId;
        var metadata = eventArgs.PurchaseRequestInfo?.Metadata;
        if (!string.IsNullOrEmpty(requestId))
        {
            // An intent with an empty store entry does not count as found; the metadata is tried
            // next.
            if (Blob.PurchaseIntents.LastOrDefault(i => i.RequestId.Value == requestId)?.StoreEntryId.Value is { Length: > 0 } wanted)
            {
                Log<InAppPurchaseManager>.Info("Purchase intent found productId={0} maps to requestId={1} for storeEntryId={2}", productId, requestId, wanted);
                return (requestId, wanted);
            }

            // PurchaseItem put the entry's id into the metadata, so it can still name the entry
            // when no intent does.
            if (metadata?.GetValueOrDefault(MetaDataKeyStoreEntryId) is string noted)
            {
                Log<InAppPurchaseManager>.Warn(
                    "Purchase intent not found in blob, falling back to IAP data productId={0} maps to requestId={1} for storeEntryId={2}", productId, requestId, noted);
                return (requestId, noted);
            }
        }

        // Intents and store entries are compared by product code, whereas the store's id carries
        // parts of the program's name in front of it. With several intents for one product the
        // last in the list wins, and its request id is used in place of the event's.
        var productCode = PurchaseStoreEntry.ProductIdToProductCode(productId);
        if (Blob.PurchaseIntents.LastOrDefault(i => i.ProductId.Value == productCode) is { } intent)
        {
            var (intentRequest, intentEntry) = (intent.RequestId.Value ?? "", intent.StoreEntryId.Value ?? "");
            Log<InAppPurchaseManager>.Warn(
                "Purchase metadata missing values, making best-effort recovery that productId={0} maps to requestId={1} for storeEntryId={2}",
                productId,
                intentRequest,
                intentEntry);
            return (intentRequest, intentEntry);
        }

        Log<InAppPurchaseManager>.Error(
            "Purchase metadata missing values and player blob missing intent. productId={0} metadata={1}", productId, Json.Serialize(metadata));

        // The player has paid all the same. What sells the product is what he wanted.
        return ("", Blob.ProtoDB.GetDataByType<ProtoStoreEntry>().Values.FirstOrDefault(e => e.CostIapProductCode == productCode)?.id ?? "");
    }

    /// <summary>
    /// Initialize calls it once directly, in case the saved game is already there; otherwise it
    /// runs with each change of the load state until it is.
    /// </summary>
    private void CheckBlobLoaded(object? sender, EventArgs? eventArgs)
    {
        if (Blob.LoadState.Value == BlobLoadState.NotLoaded)
        {
            return;
        }

        // Unsubscribed before the replay, so that a later change of state does not start it again.
        Blob.LoadState.Changed -= CheckBlobLoaded;
        Log<InAppPurchaseManager>.Info(
            "LocalPlayerLoaded flushing PreBlobLoadedPurchaseCompleteQueue Count={0}", preBlobLoadedPurchaseCompleteQueue.Count);
        // The load state was tested above, so HandlePurchaseCompleted does not add to the list
        // while it is being walked, which would make the loop throw. Grants are started in order
        // but not awaited.
        foreach (var completed in preBlobLoadedPurchaseCompleteQueue)
        {
            Log<InAppPurchaseManager>.Info(
                "LocalPlayerLoaded processing PreBlobLoadedPurchaseCompleteQueue transactionId={0} productId={1}", completed.TransactionId, completed.ProductId);
            try
            {
                // What is caught here comes from matching the payment to its request. A grant that
                // fails later does so in its own task, where LogExceptions reports it.
                HandlePurchaseCompleted(null, completed);
            }
            catch (Exception exception)
            {
                // Those behind it are paid, too.
                Log<InAppPurchaseManager>.Error(exception, "Purchase {0} could not be granted. It comes again with the next start.", completed.TransactionId);
            }
        }

        preBlobLoadedPurchaseCompleteQueue.Clear();
    }
}
