/*
 * Turns the store's answers about a purchase into events for the game and counts for trackService,
 * and sees paid purchases through to their end. OnPurchaseCompletedEvent puts the purchase into
 * transactionsPendingCompletion and starts transactionCompleteRetryer; CompleteTransaction raises
 * PurchaseCompleted for what is in that map. The game answers with FinishTransaction, whereupon
 * Finish waits for the store, tells it with retries and takes the purchase out of the map. The
 * other outcomes raise their event at once and leave the map alone. Game code runs inside these
 * events, so the map can change while they are being raised.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP.Impl;

/// <summary>
/// A purchase after the store's answer. What was paid waits here until the game has granted it. A restart forgets that, but the store
/// keeps what is not finished, and tells of it again.
/// </summary>
public sealed partial class InAppPurchaser
{
    /// <summary>
    /// Keyed by transaction id, with an empty string for a missing one. The insertion order is
    /// kept, so CompleteTransaction tells the game of older purchases first.
    /// </summary>
    private readonly OrderedDictionary<string, (TransactionData Data, PassthroughData? Request)> transactionsPendingCompletion = [];

    /// <summary>The live map.</summary>
    public IReadOnlyDictionary<string, (TransactionData Data, PassthroughData? Request)> GetPendingCompletion() => transactionsPendingCompletion;

    public override void OnPurchaseWarningEvent(TransactionData? transactionData, PassthroughData? passthroughData, string message)
    {
        TraceEntry(nameof(OnPurchaseWarningEvent), transactionData, passthroughData);
        // Without data there is no product to name, so nothing is raised or counted. A missing
        // request is accepted and reaches the game as null.
        if (transactionData is not null)
        {
            Raise(PurchaseWarningOccurred, new PurchaseWarningEventArgs(transactionData.ProductId, passthroughData?.ToPurchaseRequestInfo()));
            CountOutcome("warning", transactionData, passthroughData, message);
        }
    }

    public override void OnPurchaseCompletedEvent(TransactionData? transactionData, PassthroughData? passthroughData)
    {
        TraceEntry(nameof(OnPurchaseCompletedEvent), transactionData, passthroughData);
        // GetPurchase gives null for null data as well, so transactionData is surely set below
        // this test.
        if (GetPurchase(transactionData, "PurchaseCompletedEvent") is not { } purchase)
        {
            return;
        }

        // CompleteTransaction finds purchases through the map, so the entry has to be there before
        // the retryer starts. A second report of the same id replaces the data and keeps its place
        // instead of adding an entry.
        transactionsPendingCompletion[purchase.TransactionId ?? ""] = (transactionData!, passthroughData);
        // Not awaited: a failure ends in the log, and the entry stays in the map.
        transactionCompleteRetryer.RunTask().Callback(ended =>
        {
            if (!ended.IsCompletedSuccessfully || !ended.Result.IsSuccessful)
            {
                Log<InAppPurchaser>.Error(
                    ended.Exception?.InnerException,
                    "Complete transaction failed, result={0} code=completetransaction_failed",
                    ended.IsFaulted ? "Faulted" : Describe(ended));
            }
        });
        CountOutcome("complete_queued", transactionData!, passthroughData, SessionId, purchase.TransactionId);
    }

    public override void OnPurchaseFailedEvent(TransactionData? transactionData, PassthroughData? passthroughData)
    {
        TraceEntry(nameof(OnPurchaseFailedEvent), transactionData, passthroughData);
        if (transactionData is null)
        {
            return;
        }

        if (transactionData.Failed is not { } failed)
        {
            Log<InAppPurchaser>.Error(
                "Unable to raise PurchaseFailedEvent because the data was not a Failed Transaction. data={0}", transactionData.ForLog);
            return;
        }

        var (error, message, transactionId) = (failed.Error, failed.ErrorMessage, transactionData.Purchase?.TransactionId ?? "");
        Raise(PurchaseFailed, new PurchaseFailedEventArgs(
            transactionData.ProductId, passthroughData?.ToPurchaseRequestInfo(), failed.EventArgErrorType(), message));
        // The report to the service is not awaited, and the game has been told by now. A fault
        // here is logged and changes nothing for the game.
        inAppPurchaseService.FailedTransaction(transactionData, passthroughData).Callback(ended =>
        {
            if (ended.IsFaulted)
            {
                Log<InAppPurchaser>.Error(
                    ended.Exception.InnerException,
                    "An error occurred at when logging failed transaction. transaction_id={0} code=purchase_failed_service_exception",
                    transactionId);
            }
        });
        // Error and message take the places that hold the session and the transaction id for
        // pending and completed purchases.
        CountOutcome("failed", transactionData, passthroughData, error.ToString(), message);
        Log<InAppPurchaser>.WarnParams(
            "Purchase failed, product_id={0}, request_id={1} transaction_error={2} error_message={3} transaction_id={4} code=purchase_failed",
            [transactionData.ProductId, passthroughData?.PurchaseRequestId ?? "", error, message, transactionId]);
    }

    public override void OnPurchaseCancelledEvent(TransactionData? transactionData, PassthroughData? passthroughData)
    {
        TraceEntry(nameof(OnPurchaseCancelledEvent), transactionData, passthroughData);
        // Unlike a warning or a failure, a cancellation is raised even without data, with a null
        // product id.
        Raise(PurchaseCancelled, new PurchaseCanceledEventArgs(transactionData?.ProductId, passthroughData?.ToPurchaseRequestInfo()));
        // A cancelled request is over, so its stored passthrough data goes. The lookup first means
        // that a request no longer stored is left alone.
        if (passthroughData is not null && passthroughDataRepository.FindByPurchaseRequestId(passthroughData.PurchaseRequestId) is not null)
        {
            passthroughDataRepository.Remove(passthroughData.PurchaseRequestId!);
        }

        CountOutcome("cancelled", transactionData, passthroughData);
    }

    public override void OnPurchasePendingEvent(TransactionData? transactionData, PassthroughData? passthroughData, bool willComplete)
    {
        TraceEntry(nameof(OnPurchasePendingEvent), transactionData, passthroughData);
        // Nothing enters transactionsPendingCompletion here, so FinishTransaction refuses the id
        // until a completed event brings it. willComplete goes to the game as given.
        if (GetPurchase(transactionData, "PurchasePendingEvent") is { } purchase)
        {
            Raise(PurchasePending, new PurchasePendingEventArgs(
                transactionData!.ProductId,
                passthroughData?.ToPurchaseRequestInfo(),
                purchase.TransactionId,
                purchase.ReceiptData,
                purchase.Date,
                purchase.GooglePlay?.Signature,
                willComplete));
            CountOutcome("pending", transactionData, passthroughData, SessionId, purchase.TransactionId);
        }
    }

    public override void OnPurchasePendingApprovalEvent(TransactionData? transactionData, PassthroughData? passthroughData)
    {
        TraceEntry(nameof(OnPurchasePendingApprovalEvent), transactionData, passthroughData);
        if (GetPurchase(transactionData, "PurchasePendingApprovalEvent") is { } purchase)
        {
            Raise(PurchasePendingApprovalOccurred, new PurchasePendingApprovalEventArgs(
                transactionData!.ProductId,
                passthroughData?.ToPurchaseRequestInfo(),
                purchase.TransactionId,
                purchase.ReceiptData,
                purchase.Date,
                purchase.GooglePlay?.Signature));
            CountOutcome("pending_approval", transactionData, passthroughData, SessionId, purchase.TransactionId);
        }
    }

    public override void OnPurchaseRestoredEvent(bool status)
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.OnPurchaseRestoredEvent() status = {0}", status);
        // An exception from a subscriber is logged, so the restore is still counted below.
        try
        {
            PurchaseRestored?.Invoke(this, new PurchaseRestoredEventArgs(status));
        }
        catch (Exception exception)
        {
            Log<InAppPurchaser>.Error(exception, "An error occurred at onPurchaseRestore callback. code=purchase_restored_event_exception");
        }

        trackService.CountPurchase(new Taxonomy("purchase", "restored", status.ToString()), null);
    }

    public override void FinishTransaction(string transactionId)
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.FinishTransaction() TransactionId = {0}", transactionId);
        // The id must not be null, as the lookup would throw. Finish runs on after this method has
        // returned, and its errors go to the log.
        if (transactionsPendingCompletion.TryGetValue(transactionId, out var pending))
        {
            Finish(transactionId, pending.Data, pending.Request).LogIfAnyErrors(Log<InAppPurchaser>.Instance, nameof(FinishTransaction));
            return;
        }

        Log<InAppPurchaser>.Error("Unable to FinishTransaction because it is not valid. TransactionId={0}", transactionId);
        // Counts a start and a failure, as Finish does for a known purchase that fails. Product
        // and request are left empty because only the map could name them.
        trackService.CountPurchase(new Taxonomy("finishPurchase", "initiated", "", SessionId, transactionId), "");
        trackService.CountPurchase(new Taxonomy("finishPurchase", "failed", "", "could_not_find_transaction", transactionId), "");
    }

    /// <summary>
    /// The two returns before the store is asked leave the purchase in the map, so the game can
    /// call FinishTransaction again.
    /// </summary>
    private async Task Finish(string transactionId, TransactionData data, PassthroughData? request)
    {
        var (productId, requestId) = (data.SanitizedProductId, request?.PurchaseRequestId ?? "");
        CountFinish("initiated", SessionId, transactionId);
        var initialization = StoreInitTask.Timeout(settings.StoreInitTimeout, settings.ThreadDispatcher);
        await initialization.Callback(static _ => { });
        if (!initialization.IsCompletedSuccessfully)
        {
            Log<InAppPurchaser>.Warn(
                "Timed out after {0}s waiting for store to initialize.  Not finishing transaction for product ID {1}, transaction_id={2}. code=finish_transaction_store_init_timed_out",
                settings.StoreInitTimeout.TotalSeconds,
                productId,
                transactionId);
            CountFinish("failed", "timeout", transactionId);
            return;
        }

        // The wait can end well although the store could not start, which is why this is asked
        // separately.
        if (!IsStoreInitialized)
        {
            Log<InAppPurchaser>.Warn(
                "Store failed to initialize. Not finishing transaction for product ID {0}, transaction_id={1}. code=finish_transaction_store_init_failed",
                productId,
                transactionId);
            CountFinish("failed", "store_init_failed", null);
            return;
        }

        // As long as the store doesn't know, it doesn't sell the product again.
        await new RetryHelper<Result>(
            FinishInStore,
            settings.ConsumeInitMaxRetries,
            settings.ConsumeRetryInitialDelay,
            settings.ConsumeRetryIntervalMultiplier,
            settings.ConsumeMaxRetryDelay,
            Log<InAppPurchaser>.Instance,
            settings.ThreadDispatcher).RunTask();
        // Two calls for one id can both be waiting above. The first to get here removes the entry;
        // for the second, Remove returns false and it leaves, so the completion is counted once.
        if (isDisposed || !transactionsPendingCompletion.Remove(transactionId))
        {
            return;
        }

        if (request is not null && passthroughDataRepository.FindByPurchaseRequestId(requestId) is not null)
        {
            passthroughDataRepository.Remove(requestId);
        }

        // Without a request the explicit null takes the place of the default of 1, so no made-up
        // duration is passed on.
        CountFinish("completed", "", transactionId, request?.MillsecondsSinceStartTime);

        async Task<Result> FinishInStore()
        {
            // Asked anew at each attempt, because the purchaser may be disposed or another call
            // may remove the entry between two attempts. Success then leaves nothing to retry.
            if (isDisposed || !transactionsPendingCompletion.ContainsKey(transactionId))
            {
                return Result.Success();
            }

            var finished = await Store.FinishPurchase(data);
            if (!finished.IsSuccessful)
            {
                // Runs per attempt: three refusals by the store make three failed counts for one
                // initiated.
                CountFinish("failed", finished.ErrorInfo.Message, transactionId);
            }

            return finished;
        }

        void CountFinish(string phylum, string family, string? genus, long? value = 1) =>
            trackService.CountPurchase(new Taxonomy("finishPurchase", phylum, productId, family, genus), requestId, value);
    }

    /// <summary>Tells the game of everything that it has not finished.</summary>
    private Task<Result> CompleteTransaction()
    {
        // Without a subscriber nobody could grant the purchase. The error result tells the caller
        // so, and the entries stay.
        if (PurchaseCompleted is null)
        {
            Log<InAppPurchaser>.Info("PurchaseCompleted callback is null. Cannot complete transaction(s)");
            return Task.FromResult(Result.Error(null, "Complete Transaction task cannot complete"));
        }

        // A subscriber may finish one meanwhile.
        foreach (var (transactionId, (data, request)) in transactionsPendingCompletion.ToArray())
        {
            // OnPurchaseCompletedEvent stores only data with a purchase, so this is not null.
            var purchase = data.Purchase!;
            Raise(PurchaseCompleted, new PurchaseCompleteEventArgs(
                data.ProductId, request?.ToPurchaseRequestInfo(), transactionId, purchase.ReceiptData, purchase.Date, purchase.GooglePlay?.Signature));
            trackService.CountPurchase(
                new Taxonomy("purchase", "completed", data.SanitizedProductId, SessionId, transactionId),
                request?.PurchaseRequestId,
                request?.MillsecondsSinceStartTime);
        }

        // Success means that the events were raised, not that the game granted anything. What
        // Finish has not removed is raised again by the next run, so a subscriber must expect the
        // same id more than once.
        return Task.FromResult(Result.Success());
    }

    /// <summary>Null, and a log line, for data without a purchase.</summary>
    private static TransactionData.PurchaseData? GetPurchase(TransactionData? data, string eventName)
    {
        // The pattern matches data that is there but has no purchase; null data gives null without
        // a log line.
        if (data is { Purchase: null })
        {
            Log<InAppPurchaser>.Error("Unable to raise {0} because the data was not a Complete Transaction. data={1}", eventName, data.ForLog);
        }

        return data?.Purchase;
    }

    private static void TraceEntry(string method, TransactionData? data, PassthroughData? request) => Log<InAppPurchaser>.Trace(
        "Entered InAppPurchaser.{0}() transactionData = {1}, passthroughData = {2}", method, data?.ForLog, request);

    private void Raise<TEventArgs>(EventHandler<TEventArgs>? handler, TEventArgs eventArgs) =>
        handler.SafeInvoke(Log<InAppPurchaser>.Instance, this, eventArgs);

    private void CountOutcome(string phylum, TransactionData? data, PassthroughData? request, string? family = null, string? genus = null) =>
        trackService.CountPurchase(
            new Taxonomy("purchase", phylum, data?.SanitizedProductId, family, genus), request?.PurchaseRequestId ?? "");
}
