/*
 * Drives purchases through the Amazon billing plug-in, which is called by method name with JSON
 * arguments and answers through callbacks. The constructor registers the callbacks, Initialize
 * binds the service, and PostInitialize and OnResume ask for purchases. Initialize, Purchase and
 * FinishPurchase each return a task that a later callback ends, so the task is created before the
 * plug-in is called. HandlePurchase turns a purchase answer into a transaction, saves it and then
 * ends the waiting purchase task.
 */
using Quarn.Core.EngineUtil;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;
using Spirefold.Engine;

namespace Quarn.Payments.IAP.Impl;

/// <summary>The Amazon store, through its billing plug-in.</summary>
public sealed partial class AmazonStore : StoreCommon
{
    /// <summary>
    /// These codes are matched against the errorCode of an answer, so their numbers must stay equal
    /// to those the plug-in sends.
    /// </summary>
    public const int UnexpectedException = 10000;
    public const int RemoteException = 10001;
    public const int JsonException = 10002;
    public const int ProductDataResponseFailed = 10007;
    public const int PurchaseResponseFailed = 10008;
    public const int PurchaseUpdatesResponseFailed = 10009;

    /// <summary>
    /// The argument of getPurchases, the same for both callers and so serialized once.
    /// </summary>
    private static readonly string OwnedPurchases = Json.Serialize(new Dictionary<string, object?> { ["reset"] = false });

    private static readonly Dictionary<int, string> NativeMessages = new()
    {
        [UnexpectedException] = "Unexpected Exception occurred in the native plugin",
        [RemoteException] = "Remote Exception occurred in the native plugin due to connection error",
        [JsonException] = "Json parse exception occurred in the native plugin",
        [ProductDataResponseFailed] = "Amazon native product data response failed",
        [PurchaseResponseFailed] = "Amazon native purchase response failed",
        [PurchaseUpdatesResponseFailed] = "Amazon native purchase updates response failed",
    };

    // The plug-in allows one such object.
    private static readonly PerHost<NativeObject> sharedBillingService =
        new(static () => new NativeObject("AmazonBillingService", PluginCallbackBridge.ObjectName));

    private readonly AmazonTransactionFactory transactionFactory;
    /// <summary>
    /// Receipt ids that have already ended a purchase task. HandlePurchase skips them, so a receipt
    /// that is reported again is not saved twice. The set lives only as long as this object.
    /// </summary>
    private readonly HashSet<string> completedTransactions = [];
    private TaskCompletionSource<Result>? initializationCompletionSource;
    /// <summary>
    /// Set by a successful initialization answer and copied into the completed transactions created
    /// afterwards; false until then.
    /// </summary>
    private bool sandboxMode;

    public AmazonStore(
        InAppPurchaserBase inAppPurchaser,
        InAppPurchaseServiceBase inAppPurchaseService,
        InAppPurchaseSettings settings,
        IPassthroughDataRepository passthroughDataRepository,
        TrackServiceBase trackService,
        AmazonTransactionFactory? transactionFactory = null)
        : base(inAppPurchaser, settings, passthroughDataRepository, trackService)
    {
        this.transactionFactory = transactionFactory ?? new AmazonTransactionFactory(inAppPurchaser, inAppPurchaseService, trackService, settings);
        // Registered here, ahead of bindService, so that the answer to the binding finds its
        // callback.
        BillingService.Call("setCallback", GetCallbacksInString());
    }

    public override string StorePrefix => "amazon_";

    public override TransactionFactoryBase TransactionFactory => transactionFactory;

    protected override string StoreName => "amazon_store";

    private static NativeObject BillingService => sharedBillingService.Value;

    public override Task<Result> Initialize()
    {
        Log<AmazonStore>.Trace("Entered AmazonStore.Initialize()");
        // Stored in the field before the service is bound, because OnInitializationCallback ends
        // the task through it.
        var initialization = initializationCompletionSource = new TaskCompletionSource<Result>();
        // Set up before the call, so that the task also ends when the plug-in stays silent.
        LimitInitialization(
            initialization, "Amazon Initialize timeout occurred.", "Amazon Initialize timeout occurred, code=amazon_initialize_timeout.");
        try
        {
            BillingService.Call("bindService");
        }
        catch (Exception exception)
        {
            // A call that throws brings no callback, so the task is ended here and the caller gets
            // the failure through it.
            FinalizeTaskWithException(initialization, exception, "Exception in AmazonStore.Initialize: " + exception.Message);
        }

        return initialization.Task;
    }

    public override bool PostInitialize()
    {
        Log<AmazonStore>.Trace("Entered AmazonStore.PostInitialize()");
        BillingService.Call("getPurchases", OwnedPurchases);
        return true;
    }

    /// <summary>
    /// Unbinds the service but leaves the plug-in object itself alone, since it is shared through a
    /// static field and not owned by this store.
    /// </summary>
    public override void Dispose()
    {
        UnregisterCallbacks();
        BillingService.Call("unbindService");
    }

    public override void OnResume()
    {
        Log<AmazonStore>.Trace("Entered AmazonStore.OnResume()");
        // The same query as in PostInitialize, repeated because purchases may have changed while
        // the app was away.
        BillingService.Call("getPurchases", OwnedPurchases);
    }

    public override void OnInitializationCallback(PluginCallbackResult? result)
    {
        Log<AmazonStore>.Trace("Entered AmazonStore.OnInitializationCallback callbackData = {0}", result);
        // An answer that cannot be read leaves the task open, and the time limit set in Initialize
        // ends it.
        if (GetMergedDataErrorDictionary(result) is not { } answer)
        {
            return;
        }

        if (answer.GetBool("status"))
        {
            sandboxMode = answer.GetBool("sandbox_mode");
            Log<AmazonStore>.Info("Amazon sandbox_mode={0}", sandboxMode);
            // The time limit may have ended the task already, in which case TrySetResult changes
            // nothing. The sandbox flag is taken over even then.
            initializationCompletionSource?.TrySetResult(Result.Success());
        }
        else
        {
            initializationCompletionSource?.TrySetResult(Result.Error(null, GetError(answer)));
        }
    }

    public override void OnRestorePurchaseCallback(PluginCallbackResult? result) =>
        Log<AmazonStore>.Trace("Entered AmazonStore.OnRestorePurchaseCallback() callbackData = {0}", ForLog(result));

    public override string GetMessageForNativeLogCode(int code) => NativeMessages.GetValueOrDefault(code, "Error message not found");

    public override Task<Result> Purchase(PurchaseRequest request, AdditionalPurchaseParams? prePurchaseParams)
    {
        Log<AmazonStore>.Trace("Entered AmazonStore.Purchase() request = {0}", request);
        // Created before the plug-in is called, so that the answer finds a task to end.
        // HandlePurchase ends it later, or the catch below deals with a call that throws.
        CreateOrGetPurchaseTaskForProductId(request.ProductId!, out var purchase);
        try
        {
            BillingService.Call("purchase", Json.Serialize(new Dictionary<string, object?> { ["product_id"] = request.ProductId }));
        }
        catch (Exception exception)
        {
            FailPurchase(request, exception, "Exception in AmazonStore.Purchase: ");
        }

        return purchase.Task;
    }

    /// <summary>
    /// Tells the plug-in that the purchase was delivered. The returned task ends when
    /// OnFinishPurchaseCallback receives an answer with the same receipt id. Missing data gives an
    /// error result, not an exception.
    /// </summary>
    public override Task<Result> FinishPurchase(TransactionData? transactionData)
    {
        Log<AmazonStore>.Trace("Entered AmazonStore.FinishPurchase() transactionData = {0}", transactionData?.ForLog);
        var checks = new MultiPreconditions();
        // Both checks run before the result is looked at, so the null-conditional access is
        // needed: with null data the second check must not throw.
        checks.NotNull(transactionData, nameof(transactionData));
        checks.NotNull(transactionData?.Purchase, "purchase");
        if (!checks.IsSuccessful)
        {
            return Task.FromResult(Result.Error(null, "Unable to Finish Transaction. Preconditions were not met. " + checks.ErrorMessage));
        }

        var receiptId = transactionData!.Purchase!.TransactionId!;
        // Filed under the receipt id before the call, because the callback has only that id to
        // find the task by.
        var finish = CreateOrGetFinishTaskForId(receiptId);
        BillingService.Call(
            "consume", Json.Serialize(new Dictionary<string, object?> { ["receipt_id"] = receiptId, ["fulfillment_result"] = "FULFILLED" }));
        return finish.Task;
    }

    public override void OnFinishPurchaseCallback(PluginCallbackResult? result)
    {
        Log<AmazonStore>.Trace("Entered AmazonStore.OnFinishPurchaseCallback() callbackResult = {0}", ForLog(result));
        if (GetMergedDataErrorDictionary(result) is { } answer)
        {
            // The receipt id links the answer to the task made in FinishPurchase. A failed status
            // ends that task with an error result and does not throw.
            CheckAndSetFinishTaskResult(
                answer.GetString("receipt_id", ""), answer.GetBool("status") ? Result.Success() : Result.Error(null, GetError(answer)));
        }
    }

    private string GetError(IDictionary<string, object?> answer) => GetNativeLogCodeMessage(answer.GetInt("errorCode"), answer.GetString("errorMessage", ""));

    /// <summary>
    /// Fills in the purchase answer step by step, so an early return leaves its request and
    /// transaction unset.
    /// </summary>
    protected override void HandlePurchase(IDictionary<string, object?> answer, string? text, PurchaseAnswer purchase)
    {
        purchase.ProductId = answer.GetString("product_id");
        var receiptId = answer.GetString("receipt_id");
        if (receiptId is not null && completedTransactions.Contains(receiptId))
        {
            Log<AmazonStore>.Info("Purchase request for transactionId {0} has been completed", receiptId);
            return;
        }

        // Looked up by receipt and product id. When the answer names no product, the id is taken
        // from the request that was found.
        purchase.Request = FindPassthroughData(receiptId, purchase.ProductId);
        purchase.ProductId ??= purchase.Request?.ProductId;
        // Logged but not fatal: the transaction is still created and saved, only without a
        // request.
        if (purchase.Request is null)
        {
            Log<AmazonStore>.ErrorParams(
                "Unable to find PurchaseRequest for productId={0}, transactionId={1}, code={2} response={3}",
                [purchase.ProductId, receiptId, PurchaseRequestIsNullString, text]);
        }

        purchase.Transaction = CreateTransaction(answer, purchase.ProductId, receiptId);
        // Saved before the task is ended, so that code waiting for the purchase does not run ahead
        // of the save.
        transactionFactory.Save(purchase.Transaction, purchase.Request);
        // The receipt is remembered only if a purchase task was completed and the transaction
        // carries purchase data. Otherwise a later report of the same receipt is handled in full.
        if (CheckAndCompletePurchaseTask(purchase.Transaction) && purchase.Transaction.Purchase is not null)
        {
            completedTransactions.Add(receiptId!);
        }
    }

    /// <summary>
    /// Picks one of three outcomes: completed for a true status, canceled for error code 0 or
    /// UnexpectedException, failed for other codes. Code 10008, for example, gives a failed
    /// transaction whose message includes the native error.
    /// </summary>
    private TransactionData CreateTransaction(IDictionary<string, object?> answer, string? productId, string? receiptId)
    {
        if (answer.GetBool("status"))
        {
            return transactionFactory.CreateAmazonComplete(
                productId, receiptId, "", answer.GetString("purchase_date"), answer.GetString("user_id"), sandboxMode);
        }

        if (answer.GetInt("errorCode") is 0 or UnexpectedException)
        {
            Log<AmazonStore>.Info("Amazon transaction was unsuccessful. Native Error Message={0}", answer.GetString("errorMessage", ""));
            return transactionFactory.CreateCancelled(productId);
        }

        var message = $"OnPurchaseCallback exception occurred: {GetError(answer)}. error={PurchaseFailureString}, category=purchase_exception";
        Log<AmazonStore>.Error(message);
        return transactionFactory.CreateFailed(productId, TransactionData.FailedData.ErrorType.PurchaseError, message);
    }
}
