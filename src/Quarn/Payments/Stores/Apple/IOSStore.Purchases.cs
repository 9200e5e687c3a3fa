/*
 * Starts and finishes Apple purchases and turns the store's answers into transactions. Purchase
 * files a task and calls the adapter; HandlePurchase later reads the answer, finds the matching
 * request, has CreateTransaction choose the outcome by state, saves it and ends the task.
 * FinishPurchase works differently: it returns at once, and OnFinishPurchaseCallback only logs and
 * counts what went wrong.
 */
using Quarn.Core.EngineUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Buying, and what is left to do after it.</summary>
public sealed partial class IOSStore
{
    private const string SKErrorDomain = "SKErrorDomain";
    /// <summary>
    /// Means a cancellation only together with SKErrorDomain, since other domains number their
    /// errors on their own.
    /// </summary>
    private const int SKErrorPaymentCancelled = 2;

    /// <summary>
    /// An answer carries the state as a number that is cast to this enum, so the values must stay
    /// equal to StoreKit's.
    /// </summary>
    private enum SKPaymentTransactionState
    {
        Purchasing = 0,
        Purchased = 1,
        Failed = 2,
        Restored = 3,
        Deferred = 4,
    }

    public override Task<Result> Purchase(PurchaseRequest request, AdditionalPurchaseParams? prePurchaseParams)
    {
        // The task must exist before the adapter is called, since HandlePurchase ends it when the
        // answer comes.
        CreateOrGetPurchaseTaskForProductId(request.ProductId!, out var purchase);
        storeAdapter.Purchase(request.ProductId, prePurchaseParams?.UserHash);
        return purchase.Task;
    }

    /// <summary>
    /// Success means only that the request was handed to the adapter. A failure reported later does
    /// not reach the caller.
    /// </summary>
    public override Task<Result> FinishPurchase(TransactionData transactionData)
    {
        if (transactionData.Purchase is not { } purchase)
        {
            return Task.FromResult(Result.Error(null, "Unable to Finish Transaction. TransactionId was not available."));
        }

        storeAdapter.FinishPurchase(purchase.TransactionId);
        return Task.FromResult(Result.Success());
    }

    public override void OnFinishPurchaseCallback(PluginCallbackResult? result)
    {
        if (GetMergedDataErrorDictionary(result) is not { } answer || answer.GetBool("status"))
        {
            Log<IOSStore>.Trace("Finish purchase succeeded");
            return;
        }

        // Takes the first of the three keys that holds text. With an empty errorCode and an
        // error_code of "5" the result is "5"; the error message serves as the code only when both
        // are empty or missing.
        var code = new[] { "errorCode", "error_code", "error_message" }
            .Select(key => answer.GetString(key))
            .FirstOrDefault(static text => !string.IsNullOrEmpty(text));
        var (domain, message) = (answer.GetString("error_domain"), answer.GetString("errorMessage"));
        Log<IOSStore>.Error("Finish purchase failed with ErrorCode={0} ErrorDomain={1} Message={2}", code, domain, message);
        TrackService.CountPurchase(new Taxonomy("finishPurchase", "failed", domain, code, message), "");
    }

    protected override void HandlePurchase(IDictionary<string, object?> answer, string? text, PurchaseAnswer purchase)
    {
        var productId = purchase.ProductId = answer.GetString("product_identifier");
        var state = (SKPaymentTransactionState)answer.GetInt("transaction_state");
        // State 1 gives "1 - Purchased". A number outside the enum is printed twice, so 7 gives "7
        // - 7".
        purchase.Genus = $"{(int)state} - {state}";
        // The purchase is still under way, so nothing is saved and the purchase task stays open
        // for a later answer.
        if (state == SKPaymentTransactionState.Purchasing)
        {
            return;
        }

        var transactionId = answer.GetString("transaction_identifier");
        purchase.Request = FindPassthroughData(transactionId, productId);
        // The store can report a purchase that has no stored request. It is still turned into a
        // transaction and saved, only with a null request.
        if (purchase.Request is null)
        {
            Log<IOSStore>.InfoParams(
                "Unable to find PassthroughData for productId={0}, transaction state={1}, transactionId={2} response={3} code={4}",
                [productId, state, transactionId, text, PurchaseRequestIsNullString]);
        }

        purchase.Transaction = CreateTransaction(answer, productId, transactionId, state, text);
        // Saved before the task is ended, so that code waiting for the purchase does not run ahead
        // of the save.
        transactionFactory.Save(purchase.Transaction, purchase.Request);
        CheckAndCompletePurchaseTask(purchase.Transaction);
    }

    private TransactionData CreateTransaction(
        IDictionary<string, object?> answer, string? productId, string? transactionId, SKPaymentTransactionState state, string? text)
    {
        var (receipt, date) = (answer.GetString("transaction_receipt"), answer.GetString("transaction_date"));
        switch (state)
        {
            // A restored purchase counts as a completed one and carries a receipt in the same way.
            case SKPaymentTransactionState.Purchased or SKPaymentTransactionState.Restored:
                return transactionFactory.CreateComplete(productId, transactionId, receipt, date);
            // Deferred means that someone else has yet to approve the purchase, so it is neither
            // complete nor failed.
            case SKPaymentTransactionState.Deferred:
                return transactionFactory.CreatePendingApproval(productId, transactionId, receipt, date);
            case SKPaymentTransactionState.Failed:
                return CreateFailed(answer, productId, text);
            // Reached by numbers outside the enum; HandlePurchase has already returned for
            // Purchasing.
            default:
                Log<IOSStore>.Warn("Unrecognized iOS transactionState={0} response={1} code=ios_store_unknown_txn_state", state, text);
                return transactionFactory.CreateUnknown(productId);
        }
    }

    private TransactionData CreateFailed(IDictionary<string, object?> answer, string? productId, string? text)
    {
        var (code, domain, message) = (answer.GetInt("error_code"), answer.GetString("error_domain"), answer.GetString("error_message", "unknown"));
        // Both must match. Code 2 in SKErrorDomain is a cancellation, while code 2 in another
        // domain goes on to be logged and recorded as a failure.
        if (domain == SKErrorDomain && code == SKErrorPaymentCancelled)
        {
            return transactionFactory.CreateCancelled(productId);
        }

        Log<IOSStore>.WarnParams(
            "Purchase failed with ErrorCode={0} Message={1} Domain={2} Response={3} code={4}", [code, message, domain, text, PurchaseFailureString]);
        return transactionFactory.CreateFailed(
            productId, TransactionData.FailedData.ErrorType.PurchaseError, $"SKError={code}, Domain={domain}, Message={message}");
    }
}
