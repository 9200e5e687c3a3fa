/*
 * Starts purchases and finishes them through the billing plug-in, where a later callback completes
 * the task that was handed out. Purchase opens a task under the product id; HandlePurchase parses
 * the answer, looks for the request it belongs to, makes a completed, cancelled or failed
 * transaction, saves it and completes the task. FinishPurchase opens a task under the purchase
 * token, and OnFinishPurchaseCallback completes it by the token that the plug-in sends back.
 */
using System.Globalization;
using Quarn.Core.EngineUtil;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Buying, and what is left to do after it.</summary>
public sealed partial class GooglePlayStore
{
    public override Task<Result> Purchase(PurchaseRequest request, AdditionalPurchaseParams? prePurchaseParams)
    {
        Log<GooglePlayStore>.Trace("Entered GooglePlayStore.Purchase() purchaseRequest = {0}", request);
        // The task is registered before the native call, so that an answer arriving during the
        // call finds it.
        CreateOrGetPurchaseTaskForProductId(request.ProductId!, out var purchase);
        try
        {
            var order = new Dictionary<string, object?> { ["product_id"] = request.ProductId, ["user_hash"] = prePurchaseParams?.UserHash };
            billingService.Call("purchase", Json.Serialize(order), GetItemTypeFromItem(request.PurchasableItem!), "");
        }
        catch (Exception exception)
        {
            // An exception from the native call becomes a failed purchase here, so the caller gets
            // the task back and not the exception.
            FailPurchase(request, exception, "Exception in GooglePlayStore.Purchase: ");
        }

        return purchase.Task;
    }

    public override Task<Result> FinishPurchase(TransactionData? transactionData)
    {
        Log<GooglePlayStore>.Trace("Entered GooglePlayStore.FinishPurchase() transactionData = {0}", transactionData?.ForLog);
        // The checks go down the chain with null-conditional access, so a null transactionData
        // fails them without throwing. The caller then gets an error result, and the plug-in is
        // not called.
        var checks = new MultiPreconditions();
        checks.NotNull(transactionData, nameof(transactionData));
        checks.NotNull(transactionData?.Purchase, "purchase");
        checks.NotNull(transactionData?.Purchase?.GooglePlay, "googlePlay");
        if (!checks.IsSuccessful)
        {
            return Task.FromResult(Result.Error(null, "Unable to Finish Transaction. Preconditions were not met. " + checks.ErrorMessage));
        }

        // The token pairs this request with its answer, as the callback looks up the task by the
        // same token. The product id only serves to choose the item type.
        var token = transactionData!.Purchase!.GooglePlay!.PurchaseToken!;
        var finish = CreateOrGetFinishTaskForId(token);
        // A product id that is null or unknown to the purchaser is treated as "inapp", the type of
        // an item that is not a subscription.
        var itemType = InAppPurchaser.PurchasableItemsByProductId.GetValueOrDefault(transactionData.ProductId ?? "") is { } item
            ? GetItemTypeFromItem(item)
            : ItemTypeInApp;
        billingService.Call("consumeAsync", Json.Serialize(new Dictionary<string, object?> { ["token"] = token, ["itemType"] = itemType }));
        return finish.Task;
    }

    public override void OnFinishPurchaseCallback(PluginCallbackResult? result)
    {
        Log<GooglePlayStore>.Trace("Entered GooglePlayStore.OnFinishPurchaseCallback() callbackResult = {0}", ForLog(result));
        // Without a dictionary there is no token to tell which task to complete, so such an answer
        // is only traced.
        if (GetMergedDataErrorDictionary(result) is { } answer)
        {
            CheckAndSetFinishTaskResult(
                answer.GetString("token", ""),
                answer.GetBool("status") ? Result.Success() : Result.Error(null, "ErrorCode = " + answer.GetString("errorCode", "")));
        }
    }

    protected override void HandlePurchase(IDictionary<string, object?> answer, string? text, PurchaseAnswer purchase)
    {
        var response = PurchaseGoogleCallbackResponse.Parse(answer);
        // Genus and ProductId are set before the early return, so they are filled in even for an
        // answer that is only logged.
        purchase.Genus = response.ResultCode.ToString(CultureInfo.InvariantCulture);
        purchase.ProductId = response.ProductId;
        if (response.DoNotCreateTransaction)
        {
            LogPurchaseMessage(response, text);
            return;
        }

        purchase.Request = FindRequest(response, text);
        // An answer without a product takes the id of the request found for it. This must come
        // before CreateTransaction, which puts the id into the transaction.
        purchase.ProductId ??= purchase.Request?.ProductId;
        purchase.Transaction = CreateTransaction(response, purchase.ProductId, text);
        // Save is called before the task completes, so code that awaits the purchase continues
        // only after it.
        transactionFactory.Save(purchase.Transaction, purchase.Request);
        CheckAndCompletePurchaseTask(purchase.Transaction);
    }

    /// <summary>An answer that names no product, such as a cancellation, belongs to the newest request of any.</summary>
    private PassthroughData? FindRequest(PurchaseGoogleCallbackResponse response, string? text)
    {
        var request = FindPassthroughData(response.OrderId, response.ProductId);
        if (request is null && response.ProductId is null)
        {
            // Only requests that have no transaction yet are compared. Of requests begun at 10:00,
            // 10:05 and 10:10, where the last already has its transaction, the one from 10:05 is
            // taken. An answer that does name a product skips this step, so it is not tied to a
            // request for something else.
            request = PassthroughDataRepository.SelectMany(static (_, transaction) => transaction is null).MaxBy(static data => data.StartTime);
        }

        if (request is null)
        {
            Log<GooglePlayStore>.InfoParams(
                "Unable to find PurchaseRequest for productId={0}, transactionId={1}, response={2}, code={3}",
                [response.ProductId, response.OrderId, text, PurchaseRequestIsNullString]);
        }

        return request;
    }

    /// <summary>
    /// The three cases exclude each other, since they need the response codes 0, 1 and 7. Whatever
    /// is left becomes a failure that carries the logged message.
    /// </summary>
    private TransactionData CreateTransaction(PurchaseGoogleCallbackResponse response, string? productId, string? text)
    {
        if (response.IsSuccess)
        {
            return CreateComplete(response, productId);
        }

        if (response.IsCancelled)
        {
            return transactionFactory.CreateCancelled(productId);
        }

        if (response.IsAlreadyOwned)
        {
            // An earlier purchase was never finished. It comes again, and its goods with it.
            billingService.Call("getPurchases");
            return transactionFactory.CreateFailed(productId, TransactionData.FailedData.ErrorType.PurchaseError, "Item already owned");
        }

        return transactionFactory.CreateFailed(productId, TransactionData.FailedData.ErrorType.PurchaseError, LogPurchaseMessage(response, text));
    }

    private TransactionData CreateComplete(PurchaseGoogleCallbackResponse response, string? productId)
    {
        var transactionId = response.OrderId;
        // PurchaseGoogleCallbackResponse has already replaced an empty order id by a hash of the
        // purchase token, so this branch is reached only when the token is empty too. The new Guid
        // keeps such ids apart from one another.
        if (string.IsNullOrEmpty(transactionId))
        {
            Log<GooglePlayStore>.Info(
                "Order id is empty. Assumed this is a Google promotion order, code=google_play_order_id_missing, category=assuming_google_promo");
            transactionId = "Google_Promo_" + Guid.NewGuid();
        }

        // The purchase time goes in twice: as formatted text for the general purchase data and as
        // raw milliseconds for the Google part.
        return transactionFactory.CreateGooglePlayComplete(
            productId,
            transactionId,
            response.PurchaseData,
            ISO8601_PurchaseTime(response.PurchaseTime),
            response.Signature,
            response.PackageName,
            response.PurchaseTime,
            response.PurchaseToken);
    }

    /// <summary>
    /// Whole seconds are kept and the rest is cut off: 5999 becomes 5 seconds after the start of
    /// 1970. A value outside the range of DateTimeOffset is logged and gives an empty string, so it
    /// does not stop the transaction from being created.
    /// </summary>
    private static string ISO8601_PurchaseTime(long milliseconds)
    {
        try
        {
            return InAppPurchaseServiceBase.FormatDateTime(DateTimeOffset.FromUnixTimeSeconds(milliseconds / 1000).UtcDateTime);
        }
        catch (ArgumentOutOfRangeException)
        {
            Log<GooglePlayStore>.Error("Could not convert {0} to ISO8601 format", milliseconds);
            return "";
        }
    }

    /// <summary>
    /// Logs the message and also returns it, so that CreateTransaction can store the same text in
    /// the failed transaction. HandlePurchase calls it for the log alone.
    /// </summary>
    private string LogPurchaseMessage(PurchaseGoogleCallbackResponse response, string? text)
    {
        var (resultCode, responseCode) = (response.ResultCode, response.ResponseCode);
        // A result code other than -1 or 0 is reported as invalid, with the whole response.
        // Otherwise a response code below 2 is explained through the plug-in's errorCode, and one
        // from 2 upwards through the error message and the code itself: result 0 and response 4
        // without a message give "GooglePlay reported an error. ResponseCode=4".
        var message = resultCode is not (PurchaseGoogleCallbackResponse.ResultOk or PurchaseGoogleCallbackResponse.ResultCancelled)
            ? $"Purchase failed due to invalid result code. ResultCode={resultCode}, response={text}"
            : responseCode < PurchaseGoogleCallbackResponse.BillingResponseResultServiceUnavailable
                ? GetNativeLogCodeMessage(response.ErrorCode, response.ErrorMessage)
                : $"{(string.IsNullOrEmpty(response.ErrorMessage) ? "GooglePlay reported an error." : response.ErrorMessage)} ResponseCode={responseCode}";
        Log<GooglePlayStore>.Warn("{0}. request_id={1}, code={2}", message, "null", PurchaseFailureString);
        return message;
    }
}
