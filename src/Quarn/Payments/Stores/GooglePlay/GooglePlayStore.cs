/*
 * Connects to Google Play billing through a native object, and handles restored purchases and the
 * plug-in's log codes. Initialize opens the connection and returns a task that the callback, the
 * time limit or a failed call ends; PostInitialize asks for the purchases. A restore answer goes
 * from OnRestorePurchaseCallback to Reclaim, which passes the receipts to the purchase service
 * with retries and tells the purchaser the outcome. The product and purchase methods use the same
 * native object, and initializationCompletionSource is set only while an attempt is pending.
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

/// <summary>Google Play, through its billing plug-in.</summary>
public sealed partial class GooglePlayStore : StoreCommon
{
    /// <summary>
    /// These codes share the NativeMessages dictionary with the billing response codes, which run
    /// from -2 to 8, so a new code must differ from both groups.
    /// </summary>
    public const int UnexpectedException = 10000;
    public const int RemoteException = 10001;
    public const int JsonException = 10002;
    public const int InvalidSignature = 10004;
    public const int NullInAppBillingService = 10010;
    public const int BillingServiceDisconnected = 10011;
    public const int BillingServiceReconnected = 10012;
    public const int BillingServiceConnected = 10013;

    /// <summary>
    /// Passed to RetryHelper as its limit; the delays between tries come from the purchase
    /// settings.
    /// </summary>
    private const int ReclaimMaxRetries = 5;
    private const string ItemTypeSubs = "subs";
    private const string ItemTypeInApp = "inapp";
    /// <summary>
    /// Both keys are part of what the purchase service receives for each receipt, so they cannot be
    /// renamed on this side alone.
    /// </summary>
    private const string ReclaimKeyReceiptData = "receipt_data";
    private const string ReclaimKeyReceiptSignature = "receipt_signature";

    /// <summary>
    /// GetMessageForNativeLogCode reads this table. With this form of initializer a repeated key
    /// silently overwrites the earlier text, so each code must have its own value.
    /// </summary>
    private static readonly Dictionary<int, string> NativeMessages = new()
    {
        [PurchaseGoogleCallbackResponse.BillingResponseResultFeatureNotSupported] = "Billing is not supported for this device",
        [PurchaseGoogleCallbackResponse.BillingResponseResultBillingUnavailable] = "Billing unavailable",
        [PurchaseGoogleCallbackResponse.BillingResponseResultItemAlreadyOwned] = "Item already owned",
        [UnexpectedException] = "Unexpected Exception occurred in the native plugin",
        [RemoteException] = "Remote Exception occurred in the native plugin due to connection error",
        [JsonException] = "Json parse exception occurred in the native plugin",
        [InvalidSignature] = "Receipt signature validation failed. Please make sure the GooglePlayKey is valid",
        [NullInAppBillingService] = "InAppBillingService is null",
        [BillingServiceDisconnected] = "Google Billing service disconnected",
        [BillingServiceReconnected] = "Google Billing service reconnected",
        [BillingServiceConnected] = "Google Billing service connected",
    };

    private readonly InAppPurchaseServiceBase inAppPurchaseService;
    private readonly GooglePlayTransactionFactory transactionFactory;
    private readonly NativeObject billingService;
    /// <summary>
    /// Null unless an attempt is pending. It keeps a second connection from being started, and it
    /// is how the callback finds the task to end.
    /// </summary>
    private TaskCompletionSource<Result>? initializationCompletionSource;

    public GooglePlayStore(
        InAppPurchaserBase inAppPurchaser,
        InAppPurchaseServiceBase inAppPurchaseService,
        InAppPurchaseSettings settings,
        IPassthroughDataRepository passthroughDataRepository,
        TrackServiceBase trackService,
        GooglePlayTransactionFactory? transactionFactory = null)
        : base(inAppPurchaser, settings, passthroughDataRepository, trackService)
    {
        this.inAppPurchaseService = inAppPurchaseService;
        // A factory passed in by the caller is preferred; otherwise one is built from the same
        // purchaser, services and settings as the store.
        this.transactionFactory = transactionFactory ?? new GooglePlayTransactionFactory(inAppPurchaser, inAppPurchaseService, trackService, settings);
        // The plug-in is given the callback object and the callbacks at construction, so it knows
        // where to answer before the first call is made.
        billingService = new NativeObject("GooglePlayBillingBridge", PluginCallbackBridge.ObjectName, settings.GooglePublicKey, GetCallbacksInString());
    }

    public override string StorePrefix => "google_play_";

    public override TransactionFactoryBase TransactionFactory => transactionFactory;

    protected override string StoreName => "google_play_store";

    public override Task<Result> Initialize()
    {
        Log<GooglePlayStore>.Trace("Entered GooglePlayStore.Initialize()");
        // A call made during a pending attempt shares its task, so the plug-in is not asked for a
        // second connection. Once the attempt has ended the field is null, and the next call
        // starts a new one.
        if (initializationCompletionSource is { } pending)
        {
            Log<GooglePlayStore>.Warn("Called GooglePlayStore.Initialize twice before the first one finished.");
            return pending.Task;
        }

        // The field and the time limit are in place before the native call, so an answer that
        // arrives during the call already finds its task.
        var initialization = initializationCompletionSource = new TaskCompletionSource<Result>();
        LimitInitialization(
            initialization,
            "GooglePlay Initialize timeout occurred.",
            "GooglePlay Initialize timeout occurred, code=google_play_initialize_timeout.");
        try
        {
            billingService.Call("startServiceConnection");
        }
        catch (Exception exception)
        {
            // Cleared before the task ends, so that code which continues after the failure can
            // call Initialize again and get a new attempt.
            initializationCompletionSource = null;
            FinalizeTaskWithException(initialization, exception, "Exception in GooglePlayStore.Initialize: " + exception.Message);
        }

        return initialization.Task;
    }

    /// <summary>
    /// The value true says that the requests were sent, not that purchases have arrived; those come
    /// later through the callbacks.
    /// </summary>
    public override bool PostInitialize()
    {
        Log<GooglePlayStore>.Trace("Entered GooglePlayStore.PostInitialize()");
        InAppPurchaser.GetSubscriptionIntroductoryPricingEligibility();
        billingService.Call("getPurchases");
        return true;
    }

    public override void Dispose()
    {
        // Callbacks are unregistered before the native side is destroyed, so that its shutdown no
        // longer calls into this store.
        UnregisterCallbacks();
        billingService.Call("destroy");
    }

    public override void SubscriptionManualReclaim()
    {
        Log<GooglePlayStore>.Trace("GooglePlayStore.SubscriptionManualReclaim:: Entered Subscription Manual reclaim.");
        billingService.Call("reclaim");
    }

    public override void OnResume() => Log<GooglePlayStore>.Trace("Entered GooglePlayStore.OnResume()");

    public override void OnInitializationCallback(PluginCallbackResult? result)
    {
        Log<GooglePlayStore>.Trace("Entered GooglePlayStore.OnInitializationCallback() response = {0}", result);
        // An answer that arrives after the attempt has ended is ignored. One without a dictionary
        // is ignored too, which leaves the attempt to its time limit.
        if (initializationCompletionSource is not { } initialization || GetMergedDataErrorDictionary(result) is not { } answer)
        {
            return;
        }

        // Codes -2 and 3 say that billing cannot be used on this device, and become NotSupported.
        // Other failures carry only a message. The code has no effect when status is true.
        var isRefused = answer.GetInt("errorCode")
            is PurchaseGoogleCallbackResponse.BillingResponseResultFeatureNotSupported or PurchaseGoogleCallbackResponse.BillingResponseResultBillingUnavailable;
        EndInitialization(
            initialization,
            answer.GetBool("status") ? Result.Success() : Result.Error(isRefused ? StoreInitError.NotSupported : null, GetInitializationError(answer)));
    }

    public override void OnRestorePurchaseCallback(PluginCallbackResult? result)
    {
        Log<GooglePlayStore>.Trace("Entered GooglePlayStore.OnRestorePurchaseCallback() callbackData = {0}", ForLog(result));
        // Each way through ends in OnPurchaseRestoredEvent: with false at once for a missing
        // answer or a false status, or later from Reclaim with the outcome found there.
        var answer = GetMergedDataErrorDictionary(result);
        if (answer is null)
        {
            Log<GooglePlayStore>.Error("Entered GooglePlayStore.OnRestorePurchaseCallback(). restoreResponse is null.");
            InAppPurchaser.OnPurchaseRestoredEvent(false);
        }
        else if (!answer.GetBool("status"))
        {
            Log<GooglePlayStore>.Trace(
                "GooglePlayStore.OnRestorePurchaseCallback(). Status is false. ResponseCode = {0}, ErrorMessage = {1}",
                answer.GetInt("errorCode", -1),
                answer.GetString("errorMessage", ""));
            InAppPurchaser.OnPurchaseRestoredEvent(false);
        }
        else
        {
            // The receipts dictionary has the signature as key and the receipt as value. An entry
            // "sig": "data" therefore becomes receipt_data = "data" and receipt_signature = "sig".
            Reclaim([.. answer.GetDictionaryOrDefault("receipts").Select(static receipt => new Dictionary<string, object?>
            {
                [ReclaimKeyReceiptData] = receipt.Value,
                [ReclaimKeyReceiptSignature] = receipt.Key,
            })]);
        }
    }

    public override void OnNativeLogCallback(PluginCallbackResult? result)
    {
        base.OnNativeLogCallback(result);
        TrackOnNativeStateChange(result);
    }

    public override string GetMessageForNativeLogCode(int code) => NativeMessages.GetValueOrDefault(code, "Error message not found");

    private static string GetItemTypeFromItem(PurchasableItem item) => item.Subscription ? ItemTypeSubs : ItemTypeInApp;

    /// <summary>After it the next try opens a new connection.</summary>
    protected override void EndInitialization(TaskCompletionSource<Result> initialization, Result result)
    {
        // Only the current attempt is cleared: if an older one ends late, the field keeps the
        // newer source. Clearing comes before completion, so a continuation can already start the
        // next attempt.
        if (initializationCompletionSource == initialization)
        {
            initializationCompletionSource = null;
        }

        // The callback and the time limit may both try to end one attempt. The first result
        // stands, and TrySetResult drops the later one without an exception.
        initialization.TrySetResult(result);
    }

    private string GetInitializationError(IDictionary<string, object?> answer)
    {
        var (code, message) = (answer.GetInt("errorCode"), answer.GetString("errorMessage", ""));
        // For code -2 the lookup gets an empty message and the plug-in's own text follows as
        // SubMessage. For other codes that text goes into the lookup itself.
        return code == PurchaseGoogleCallbackResponse.BillingResponseResultFeatureNotSupported
            ? $"{GetNativeLogCodeMessage(code, "")}, SubMessage : {message}"
            : GetNativeLogCodeMessage(code, message);
    }

    private void Reclaim(List<Dictionary<string, object?>> receipts)
    {
        if (receipts.Count == 0)
        {
            Log<GooglePlayStore>.Debug("GooglePlayStore.OnRestorePurchaseCallback():: User has no purchases. Returning success without making a request.");
            InAppPurchaser.OnPurchaseRestoredEvent(true);
            return;
        }

        // RetryHelper gets a function and not a task, so that each try can start a new
        // SubscriptionReclaim call with the same receipts.
        var reclaim = new RetryHelper<Result>(
            () => inAppPurchaseService.SubscriptionReclaim(receipts),
            ReclaimMaxRetries,
            PurchaseSettings.TransactionRetryInitialDelay,
            PurchaseSettings.TransactionRetryIntervalMultiplier,
            PurchaseSettings.TransactionMaxRetryDelay,
            Log<GooglePlayStore>.Instance,
            PurchaseSettings.ThreadDispatcher);
        reclaim.RunTask().Callback(ended =>
        {
            // Result is read only after IsCompletedSuccessfully, because reading it from a faulted
            // or cancelled task throws. The purchaser gets true only if the task ran to its end
            // and the service also reported success.
            var isRestored = ended.IsCompletedSuccessfully && ended.Result.IsSuccessful;
            Log<GooglePlayStore>.Debug("GooglePlayStore.OnRestorePurchaseCallback():: " + (
                !ended.IsCompletedSuccessfully ? "Either Faulted or cancelled"
                : isRestored ? "Result is successful"
                : $"Result is not successful. Message = {ended.Result.ErrorInfo!.Message}."));
            InAppPurchaser.OnPurchaseRestoredEvent(isRestored);
        });
    }

    private void TrackOnNativeStateChange(PluginCallbackResult? result)
    {
        // The pattern lets through only a code that is present and not 0. A missing dictionary
        // gives null, and null and 0 both return here, so code is a plain int afterwards.
        if (!Preconditions.NotNull(result, nameof(result)) || GetMergedDataErrorDictionary(result)?.GetInt("logCode") is not (not 0 and { } code))
        {
            return;
        }

        // Both -1 and 10011 count as disconnected. A code that is not about the connection, such
        // as 10010, gives null and is logged but not tracked.
        var state = code switch
        {
            -1 or BillingServiceDisconnected => "disconnected",
            BillingServiceReconnected => "Reconnected",
            BillingServiceConnected => "Connected",
            _ => null,
        };
        if (state is null)
        {
            Log<GooglePlayStore>.Debug("TrackOnNativeStateChange:: Default switch case. Unknown log code. Log code = {0}", code);
            return;
        }

        TrackService.CountPurchase(new Taxonomy("native_plugin_android", "state_change", state), InAppPurchaser.SessionId);
    }
}
