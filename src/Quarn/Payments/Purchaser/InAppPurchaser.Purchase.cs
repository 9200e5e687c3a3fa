/*
 * Takes one purchase request from validation to the store. Purchase asks the purchase service to
 * screen the request, reads the answer for a risk rejection and then an authorization rejection,
 * and hands on to PurchaseInternal, which waits for the store to be ready. PurchaseInStore then
 * records the request and starts the store's own purchase. A screening that faults, is cancelled
 * or comes back unsuccessful lets the purchase go on; only a failed check stops it. Refusals after
 * validation go through Fail, so the caller learns of them by event and not from the returned
 * task.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;
using static Quarn.Payments.IAP.Impl.TransactionData.FailedData;

namespace Quarn.Payments.IAP.Impl;

/// <summary>A purchase until the store takes it over.</summary>
public sealed partial class InAppPurchaser
{
    private const string UserHashingDisabled = "UserHashingDisabled";

    public override async Task Purchase(PurchaseRequest purchaseRequest)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(purchaseRequest, nameof(purchaseRequest));
        checks.NotNullOrEmpty(purchaseRequest.ProductId, "productId");
        checks.NotNullOrEmpty(purchaseRequest.RequestId, "requestId");
        checks.NotNull(inAppPurchaseService, nameof(inAppPurchaseService));
        checks.False(isDisposed, nameof(isDisposed));
        // A request that fails here ends quietly: no count and no failed event, unlike the
        // refusals further down.
        if (!checks.IsSuccessful)
        {
            return;
        }

        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.Purchase() purchaseRequest = {0}", purchaseRequest);
        // An item set by the caller is kept. Otherwise it comes from the current catalog, and
        // stays null when the catalog lacks the product.
        purchaseRequest.PurchasableItem ??= PurchasableItemsByProductId.GetValueOrDefault(purchaseRequest.ProductId!);
        var sanitizedId = Transaction.GetSanitizedProductId(purchaseRequest.ProductId);
        CountPurchase(purchaseRequest, "initiated", settings.GameVersion);
        // CountPurchase below sends the request id as the attribute. This count puts it in the
        // taxonomy and sends the session id, which ties the two ids together.
        trackService.CountPurchase(new Taxonomy("purchase", "initiated_detail", sanitizedId, purchaseRequest.RequestId), SessionId);
        Log<InAppPurchaser>.Info("purchasing productId={0} requestId={1} sessionId={2}", sanitizedId, purchaseRequest.RequestId, SessionId);

        var isMobile = settings.IsActiveStoreMobile;
        var screening = inAppPurchaseService.InitializePurchase(purchaseRequest, isMobile ? null : WebLocale, isMobile ? null : WebCurrency);
        // Waits for the end without throwing, so a faulted or cancelled screening reaches
        // ReadScreening instead of ending the purchase here.
        await screening.Callback(static _ => { });
        var result = ReadScreening(screening);
        // Risk is looked at first, so a request that fails both checks is counted and reported as
        // a risk rejection alone.
        if (IsRiskPurchaseRejected(result))
        {
            CountPurchase(purchaseRequest, "risk_rejected", "risk_rejected");
            Fail(purchaseRequest, ErrorType.RiskScreenFailed, "Risk rejected transactions");
            return;
        }

        if (IsPrePurchaseRejected(result))
        {
            CountPurchase(purchaseRequest, "risk_rejected", "pre_purchase_unauthorized");
            Fail(purchaseRequest, ErrorType.PrePurchaseAuthFailed, "Pre-Purchase Unauthorized");
            return;
        }

        if (InAppPurchaserUtil.GetProductUrl(result) is { Length: > 0 } url)
        {
            purchaseRequest.ProductUrl = url;
        }

        await PurchaseInternal(purchaseRequest, result);
    }

    /// <summary>Null when the service could not be asked. That keeps nobody from buying.</summary>
    private static InAppPurchaseServiceResult? ReadScreening(Task<InAppPurchaseServiceResult> screening)
    {
        // Call only once the task has ended: a task still running would fall through to the branch
        // for cancelled ones.
        if (screening.IsCompletedSuccessfully)
        {
            return screening.Result;
        }

        if (screening.IsFaulted)
        {
            Log<InAppPurchaser>.Warn(
                screening.Exception.InnerException, "InitializePurchase task encountered an exception. initialize_purchase_task=exception");
        }
        else
        {
            Log<InAppPurchaser>.Info("InitializePurchase task was cancelled. Moving forward with purchase. initialize_purchase_task=cancelled");
        }

        Log<InAppPurchaser>.Warn(
            "An exception occurred while handling initialize purchase result. code=initialize_purchase_handle_exception method=purchase");
        return null;
    }

    /// <summary>
    /// Rejects only when a successful response holds a screen_result that did not pass. With
    /// success false and error "x" it logs x and returns true; with no screen_result it warns and
    /// returns false.
    /// </summary>
    private static bool IsRiskPurchaseRejected(InAppPurchaseServiceResult? result)
    {
        if (result is not { IsSuccessful: true, Response: { } response })
        {
            Log<InAppPurchaser>.Info(
                "Risk Check - Initialize purchase task was unsuccessful. Moving forward with purchase. initialize_purchase_task=unsuccessful");
            return false;
        }

        // These two parts can only cause a warning; their outcome has no influence on the verdict.
        WarnIfFailed(response, "location_result", "Initialize Purchase Location - Failed msg={0}", "location result");
        WarnIfFailed(response, "custom_attributes_result", "Initialize Purchase Metadata - Failed msg={0}", "metadata result");
        if (response.GetDictionary("screen_result") is not { } screen)
        {
            Log<InAppPurchaser>.Warn("Initialize Purchase Screen - Warning msg=screen result not present in initialize purchase result");
            return false;
        }

        if (IsPassed(screen))
        {
            return false;
        }

        Log<InAppPurchaser>.Error(
            "Risk rejected transactions. code=risk_rejected_transaction method=purchase message={0}",
            screen.GetString("error", "screen error message not present in initialize purchase result"));
        return true;
    }

    /// <summary>
    /// Same rule as the risk check, read from auth_result, except that a missing auth_result passes
    /// without a warning.
    /// </summary>
    private static bool IsPrePurchaseRejected(InAppPurchaseServiceResult? result)
    {
        if (result is not { IsSuccessful: true, Response: { } response })
        {
            Log<InAppPurchaser>.Info(
                "PrePurhcase Check - Initialize purchase task was unsuccessful. Moving forward with purchase. initialize_purchase_task=unsuccessful");
            return false;
        }

        if (response.GetDictionary("auth_result") is not { } authorization || IsPassed(authorization))
        {
            return false;
        }

        Log<InAppPurchaser>.Error(
            "Unauthorized transaction. code=unauthorized_transaction method=purchase message={0}",
            authorization.GetString("error", "auth error message not present in initialize purchase result"));
        return true;
    }

    /// <summary>
    /// A check without a success entry counts as failed, as the default of bool is false.
    /// </summary>
    private static bool IsPassed(IDictionary<string, object?> check) => check.GetOrDefault<bool>("success");

    private static void WarnIfFailed(IDictionary<string, object?> response, string key, string warning, string name)
    {
        if (response.GetDictionary(key) is { } check && !IsPassed(check))
        {
            Log<InAppPurchaser>.Warn(warning, check.GetString("error", name + " not present in initialize purchase result"));
        }
    }

    private async Task PurchaseInternal(PurchaseRequest purchaseRequest, InAppPurchaseServiceResult? screening)
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.PurchaseInternal() purchaseRequest = {0}", purchaseRequest);
        // Must be set up before the retry below. A refusal completes the current storeRefusal and
        // puts a new one in its place, so reading the field after a retry that was refused at once
        // would mean waiting on the new one until the timeout.
        var answer = TaskUtil.WhenAny(StoreInitTask, storeRefusal.Task).Timeout(settings.StoreInitTimeout, settings.ThreadDispatcher);
        if (serviceClient is null || serviceClient.HasUserAuth)
        {
            storeInitRetryer.ForceRetryNow();
        }

        await answer.Callback(static _ => { });
        // Three ends are told apart: no answer in time, an answer that the store is not usable,
        // and a ready store. A refusal lands in the second, because it ends the wait while
        // StoreInitTask has no success yet.
        if (!answer.IsCompletedSuccessfully)
        {
            Log<InAppPurchaser>.Warn(
                "Timed out after {0}s waiting for store to initialize during purchase.", settings.StoreInitTimeout.TotalSeconds);
            Fail(purchaseRequest, ErrorType.NotInitialized, "Store init timed out.");
        }
        else if (!IsStoreInitialized)
        {
            Log<InAppPurchaser>.Warn("Store failed to initialize. Could not screen purchase. request_id={0}", purchaseRequest.RequestId);
            Fail(purchaseRequest, ErrorType.NotInitialized, "Store failed to initialize.");
        }
        else if (!IsInflight(purchaseRequest))
        {
            // A true IsInflight has already reported the failure, so there is no branch for it.
            await PurchaseInStore(purchaseRequest, screening);
        }
    }

    /// <summary>An earlier purchase of the product is not finished yet.</summary>
    private bool IsInflight(PurchaseRequest purchaseRequest)
    {
        if (!Store.CanAccessInflightPurchases || !Store.IsPurchaseInflight(purchaseRequest.ProductId))
        {
            return false;
        }

        Log<InAppPurchaser>.Trace("Purchase already inflight. Failing purchase attempt.");
        // Only a record of the same product that already has a transaction matches; without one
        // the count below says "unknown_purchase_request".
        var existing = passthroughDataRepository.Select(
            (data, transaction) => transaction is not null && data.ProductId == purchaseRequest.ProductId)?.PurchaseRequestId;
        if (existing is not null)
        {
            Log<InAppPurchaser>.Info(
                "Found an existing purchase request in progress for product id {0}. requestId={1}", purchaseRequest.ProductId, existing);
        }

        CountPurchase(purchaseRequest, "synchronized", existing ?? "unknown_purchase_request");
        Fail(purchaseRequest, ErrorType.PurchaseAlreadyInProgress, "Found an existing purchase request in progress.");
        return true;
    }

    private async Task PurchaseInStore(PurchaseRequest purchaseRequest, InAppPurchaseServiceResult? screening)
    {
        // Pruning has to come before Add: the new record is not in flight at the store yet and
        // would be dropped with the stale ones.
        if (Store.CanAccessInflightPurchases)
        {
            Store.PruneNonInflightPassthroughData();
        }

        // From here on the purchase outlives the program.
        passthroughDataRepository.Add(TransactionFactoryBase.CreatePassthroughData(purchaseRequest)!);
        var userHash = settings.DetectIrregularActivity ? InAppPurchaserUtil.ComputeUserHash(serviceClient) : null;
        CountPurchase(purchaseRequest, "store_purchase_started", "", settings.DetectIrregularActivity ? userHash : UserHashingDisabled);
        await Store.Purchase(
            purchaseRequest, new AdditionalPurchaseParams(userHash, screening?.Response ?? new Dictionary<string, object?>()));
    }

    /// <summary>
    /// Builds the failed transaction and the passthrough data from the request itself, so it works
    /// before anything has been stored in the repository.
    /// </summary>
    private void Fail(PurchaseRequest purchaseRequest, ErrorType error, string message) => OnPurchaseFailedEvent(
        Store.TransactionFactory.CreateFailed(purchaseRequest.ProductId, error, message), TransactionFactoryBase.CreatePassthroughData(purchaseRequest));

    private void CountPurchase(PurchaseRequest request, string phylum, string? family, string? genus = null) => trackService.CountPurchase(
        new Taxonomy("purchase", phylum, Transaction.GetSanitizedProductId(request.ProductId), family, genus), request.RequestId);
}
