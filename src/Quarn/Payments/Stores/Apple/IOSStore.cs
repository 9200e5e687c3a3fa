/*
 * Connects the shared store logic to the Apple store through an adapter that is called here and
 * answers through callbacks. FetchProducts leaves a completion source in a field,
 * OnGetProductsCallback ends it with the answer text, and ReadProducts turns that text into
 * products. The list of unfinished purchases is read directly from the adapter; it answers
 * IsPurchaseInflight and decides which stored requests PruneNonInflightPassthroughData may drop. A
 * refreshed receipt comes in through OnRestorePurchaseCallback and goes to the purchase service
 * with retries.
 */
using Quarn.Core.EngineUtil;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP.Impl;

/// <summary>The Apple store. It tells which purchases are not finished.</summary>
public sealed partial class IOSStore : StoreCommon
{
    private readonly InAppPurchaseServiceBase inAppPurchaseService;
    private readonly IAppleStoreAdapter storeAdapter;
    private readonly IOSTransactionFactory transactionFactory;
    /// <summary>
    /// The latest product request, and the only one a products callback can end; null before the
    /// first fetch.
    /// </summary>
    private TaskCompletionSource<string?>? fetchProductsCompletionSource;

    public IOSStore(
        InAppPurchaserBase inAppPurchaser,
        InAppPurchaseServiceBase inAppPurchaseService,
        InAppPurchaseSettings settings,
        IPassthroughDataRepository passthroughDataRepository,
        TrackServiceBase trackService,
        IAppleStoreAdapter storeAdapter,
        IOSTransactionFactory? transactionFactory = null)
        : base(inAppPurchaser, settings, passthroughDataRepository, trackService)
    {
        (this.inAppPurchaseService, this.storeAdapter) = (inAppPurchaseService, storeAdapter);
        this.transactionFactory = transactionFactory ?? new IOSTransactionFactory(inAppPurchaser, inAppPurchaseService, trackService, settings);
    }

    public override string StorePrefix => "ios_";

    public override TransactionFactoryBase TransactionFactory => transactionFactory;

    protected override string StoreName => "ios_store";

    public override bool CanAccessInflightPurchases => true;

    /// <summary>
    /// Ends at once without waiting for the store; the initialization callback only writes a log
    /// line.
    /// </summary>
    public override Task<Result> Initialize()
    {
        storeAdapter.Initialize(PluginCallbackBridge.ObjectName, GetCallbacksInString());
        return Task.FromResult(Result.Success());
    }

    public override bool PostInitialize()
    {
        storeAdapter.PostInitialize();
        InAppPurchaser.GetSubscriptionIntroductoryPricingEligibility();
        return true;
    }

    public override void Dispose()
    {
        Log<IOSStore>.Info("Entered IOSStore.Dispose()");
        UnregisterCallbacks();
    }

    public override Task<FetchStoreProductsResult> FetchProducts(IEnumerable<string> productIds)
    {
        // Stored before the adapter is called, so that the callback finds it.
        var request = fetchProductsCompletionSource = new TaskCompletionSource<string?>();
        List<string> ids = [.. productIds];
        // With no ids the request ends at once with null, which ReadProducts reports as
        // EmptyResponse. An answer that still arrives is ignored, since the callback uses
        // TrySetResult.
        if (ids.Count == 0)
        {
            request.SetResult(null);
        }

        storeAdapter.GetProducts(string.Join(',', ids));
        var fetch = request.Task.CallbackOrLogErrors(Log<IOSStore>.Instance, nameof(FetchProducts), ended => ReadProducts(ended.Result));
        return WithTimeout(fetch, "iOS FetchProducts timeout occurred. code=ios_fetch_products_timeout");
    }

    public override void OnGetProductsCallback(PluginCallbackResult? result) =>
        fetchProductsCompletionSource?.TrySetResult(GetMergedDataErrorDictionaryAsString(result));

    /// <summary>
    /// The flag comes back in the answer as isUserInitiatedRefreshReceipt, which makes
    /// OnRestorePurchaseCallback raise the restored event.
    /// </summary>
    public override void SubscriptionManualReclaim() => storeAdapter.RefreshReceipt(isUserInitiated: true);

    public override bool IsPurchaseInflight(string? productId)
    {
        var inflight = GetInflightPurchases();
        // A failed lookup is logged and answered with false, so false does not prove that the
        // purchase is finished.
        if (!inflight.IsSuccessful)
        {
            Log<IOSStore>.Error(inflight.ErrorInfo.Message);
            return false;
        }

        return productId is not null && inflight.SuccessValue.Contains(productId);
    }

    public override void PruneNonInflightPassthroughData()
    {
        // With an empty list the store may just not have told yet.
        if (GetInflightPurchases() is not { IsSuccessful: true, SuccessValue: { Count: > 0 } inflight })
        {
            return;
        }

        // Only requests without a transaction are dropped. With "a" in flight, a stored request
        // for "b" goes if it has no transaction and stays if it has one.
        List<PassthroughData> forgotten =
            [.. PassthroughDataRepository.SelectMany((data, transaction) => transaction is null && !inflight.Contains(data.ProductId!))];
        // The callback logs and counts each removed request, so that a dropped purchase can be
        // traced.
        PassthroughDataRepository.Remove(forgotten, data =>
        {
            Log<IOSStore>.Info("Deleting passthrough data because it is not in the native queue {0}", data);
            TrackService.CountPurchase(
                new Taxonomy("synchronize_purchase_requests", "delete", Transaction.GetSanitizedProductId(data.ProductId)), data.PurchaseRequestId);
        });
    }

    public override void OnResume() => Log<IOSStore>.Trace("Entered IOSStore.OnResume()");

    public override void OnInitializationCallback(PluginCallbackResult? result) =>
        Log<IOSStore>.Trace("Entered IOSStore.OnInitializationCallback() callbackData = {0}", result);

    /// <summary>The receipt was read anew, which brings back subscriptions.</summary>
    public override async void OnRestorePurchaseCallback(PluginCallbackResult? result)
    {
        if (GetMergedDataErrorDictionary(result) is not { } answer)
        {
            return;
        }

        // Evaluated from left to right, so the service is asked only after a true status and with
        // a receipt that is not empty.
        var isRestored = answer.GetBool("status")
            && answer.GetString("transaction_receipt") is { Length: > 0 } receipt
            && await Reclaim(receipt);
        // Raised on failure too, with false, so that a user who asked for the refresh gets an
        // outcome. Other refreshes raise no event.
        if (answer.GetBool("isUserInitiatedRefreshReceipt"))
        {
            InAppPurchaser.OnPurchaseRestoredEvent(isRestored);
        }
    }

    /// <summary>
    /// Sends the receipt to the service, again and again within the limits of the settings, and
    /// reduces the outcome to true or false. Faults and cancellation also become false.
    /// </summary>
    private async Task<bool> Reclaim(string receipt)
    {
        var reclaim = new RetryHelper<Result>(
            () => inAppPurchaseService.SubscriptionReclaim(receipt),
            PurchaseSettings.TransactionMaxRetries,
            PurchaseSettings.TransactionRetryInitialDelay,
            PurchaseSettings.TransactionRetryIntervalMultiplier,
            PurchaseSettings.TransactionMaxRetryDelay,
            Log<IOSStore>.Instance,
            PurchaseSettings.ThreadDispatcher).RunTask();
        // Waits without throwing. The caller is async void, so an exception let through here could
        // not be caught by whoever raised the callback.
        await reclaim.Callback(static _ => { });
        var isRestored = reclaim.IsCompletedSuccessfully && reclaim.Result.IsSuccessful;
        // The order of the cases matters: Result may be read only after the task is known to have
        // completed successfully.
        Log<IOSStore>.Debug("SubscriptionReclaimIos:: " + (
            !reclaim.IsCompletedSuccessfully ? "Either Faulted or cancelled"
            : isRestored ? "Result is successful"
            : $"Result is not successful. Message = {reclaim.Result.ErrorInfo!.Message}."));
        return isRestored;
    }

    /// <summary>The products of purchases that are not finished.</summary>
    private Result<List<string>, ErrorInfo> GetInflightPurchases()
    {
        var text = storeAdapter.GetInflightPurchases();
        Log<IOSStore>.Trace("Received _QuarnInAppPurchase_getUnfinishedProductIds with response {0}", text);
        // The nullable read tells a missing status from a false one. Text that is no JSON object
        // or has no status ends in the last failure below, and a false status in the one inside.
        if (Json.Deserialize(text) is IDictionary<string, object?> answer && answer.GetNullableBool("status") is { } status)
        {
            return status
                ? Result<List<string>, ErrorInfo>.Success(answer.GetListOrDefault<string>("product_identifiers"))
                : Failed($"GetInflightPurchases has a failure status. response_string={text}, code={GetInflightPurchasesFailureString}");
        }

        return Failed($"GetInflightPurchases response is null. response_string={text}, code={GetInflightPurchasesFailureString}");

        // Puts the message into the error info as well as the result, because IsPurchaseInflight
        // logs it from ErrorInfo.
        static Result<List<string>, ErrorInfo> Failed(string message) => Result<List<string>, ErrorInfo>.Error(new ErrorInfo(null, message), message);
    }

    /// <summary>
    /// Sorts the outcomes by how far the answer got: null text is EmptyResponse, text that is no
    /// JSON object is CouldNotReachStore, and a status that is not true is InvalidResponse. The
    /// last two keep the raw text in the message.
    /// </summary>
    private FetchStoreProductsResult ReadProducts(string? text)
    {
        if (text is null)
        {
            return new FetchStoreProductsResult(FetchStoreProductsError.EmptyResponse);
        }

        if (Json.Deserialize(text) is not IDictionary<string, object?> answer)
        {
            return new FetchStoreProductsResult(FetchStoreProductsError.CouldNotReachStore, "error response: " + text);
        }

        // A true status without a products list is read as an empty list, so SortProducts still
        // decides the result.
        return answer.GetBool("status")
            ? SortProducts(
                answer.GetObject("products") as IList<object?> ?? [],
                ReadProduct,
                "StoreProducts is not valid. ProductId={0} code={1} category=store_product_not_valid")
            : new FetchStoreProductsResult(
                FetchStoreProductsError.InvalidResponse, "invalid response from itune (no response or status = false): " + text);
    }

    /// <summary>
    /// The price is read twice, as the store's display text and as a number. A missing price_amount
    /// is read as "0".
    /// </summary>
    private static StoreProduct ReadProduct(IDictionary<string, object?> product) => new(
        product.GetString("product_identifier"),
        product.GetString("localized_name"),
        product.GetString("localized_desc"),
        product.GetString("price"),
        product.GetString("currency"),
        ReadAmount(product.GetString("price_amount", "0")));
}
