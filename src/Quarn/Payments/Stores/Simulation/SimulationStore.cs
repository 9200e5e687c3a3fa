/*
 * Plays a purchase through without a native store. Purchase asks the controller for a decision,
 * CreateTransaction turns that task into transaction data, and the transaction factory's Save
 * passes it on, so the outcome never travels in the returned Result. Products do come from
 * outside: FetchProducts asks the purchase service, and ReadProducts sorts its answer with the
 * helpers of StoreCommon. As no plug-in has anything to report, the callback overrides only log,
 * and the inherited tables of waiting tasks are not used here.
 */
using Quarn.Core.EngineUtil;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP.Impl;

/// <summary>No store: a controller decides how each purchase ends, and all that follows is as with a real one.</summary>
public sealed class SimulationStore : StoreCommon
{
    /// <summary>
    /// Names the fields that StoreProduct.FromDictionary looks up in each entry of the service's
    /// product list, so they must match the keys of that response.
    /// </summary>
    public static readonly StoreProductKeySchema SimulationStoreProductKeySchema =
        new("product_id", "name", "description", "display_price", "currency", "price_amount");

    private const string SimulatedFailure = "Simulated Failure";

    private readonly InAppPurchaseServiceBase inAppPurchaseService;
    private readonly ISimulatorStoreController controller;
    private readonly SimulationTransactionFactory transactionFactory;

    public SimulationStore(
        InAppPurchaserBase inAppPurchaser,
        InAppPurchaseServiceBase inAppPurchaseService,
        InAppPurchaseSettings settings,
        IPassthroughDataRepository passthroughDataRepository,
        TrackServiceBase trackService,
        SimulationTransactionFactory? transactionFactory = null)
        : base(inAppPurchaser, settings, passthroughDataRepository, trackService)
    {
        this.inAppPurchaseService = inAppPurchaseService;
        // Read once, so a controller put into the settings later does not reach a store that
        // already exists.
        controller = settings.SimulatorStoreController;
        this.transactionFactory = transactionFactory ?? new SimulationTransactionFactory(inAppPurchaser, inAppPurchaseService, trackService, settings);
    }

    public override string StorePrefix => "simulation_";

    public override TransactionFactoryBase TransactionFactory => transactionFactory;

    protected override string StoreName => "simulator_store";

    public override Task<Result> Initialize()
    {
        Log<SimulationStore>.Trace("Entered SimulationStore.Initialize()");
        // There is nothing to connect to, so the task is already complete when it is returned.
        return Task.FromResult(Result.Success());
    }

    public override bool PostInitialize()
    {
        Log<SimulationStore>.Trace("Entered SimulationStore.PostInitialize()");
        // Reports success without asking for unfinished purchases, as there is no store that could
        // keep any.
        return true;
    }

    public override void Dispose() => Log<SimulationStore>.Info("Dispose");

    public override Task<FetchStoreProductsResult> FetchProducts(IEnumerable<string> productIds)
    {
        Log<SimulationStore>.Trace("Entered SimulationStore.FetchProducts() productIds = {0}", productIds);
        // ReadProducts runs once the service's task has ended and makes the result that the caller
        // gets.
        return inAppPurchaseService.FetchProducts(productIds, null, null)
            .CallbackOrLogErrors(Log<SimulationStore>.Instance, nameof(FetchProducts), ended => ReadProducts(ended.Result));
    }

    public override async Task<Result> Purchase(PurchaseRequest request, AdditionalPurchaseParams? prePurchaseParams)
    {
        Preconditions.NotNull(request, nameof(request));
        Log<SimulationStore>.Trace("Entered SimulationStore.Purchase() request = {0}", request);
        CountPurchaseCallback("", "start", null, InAppPurchaser.SessionId);
        // The task is kept, not just its result, because the way it ended is part of the decision:
        // CreateTransaction reads a cancelled or faulted task as a cancelled or failed purchase.
        var decision = controller.OnPurchase(request, prePurchaseParams);
        await decision.Callback(static _ => { });

        var transaction = CreateTransaction(request.ProductId, decision);
        var passthroughData = TransactionFactoryBase.CreatePassthroughData(request);
        // Result may be read only after a successful end, since on a faulted or cancelled task it
        // throws; hence the check before DropMetadata. Dropping affects just what is saved: the
        // count below still gets the request.
        transactionFactory.Save(transaction, decision is { IsCompletedSuccessfully: true, Result.DropMetadata: true } ? null : passthroughData);
        // A delayed purchase is in state Completed too, so Count records it as complete at once,
        // not when the delay is over.
        Count(new PurchaseAnswer { ProductId = request.ProductId, Genus = InAppPurchaser.SessionId, Request = passthroughData, Transaction = transaction });
        // Success even when the purchase failed or was cancelled: it says only that the store has
        // answered.
        return Result.Success();
    }

    public override Task<Result> FinishPurchase(TransactionData transactionData)
    {
        Log<SimulationStore>.Trace("Entered SimulationStore.FinishPurchase() CompleteTransactionData = {0}", transactionData.ForLog);
        // No store keeps the purchase open, so finishing it changes nothing here and succeeds at
        // once.
        return Task.FromResult(Result.Success());
    }

    public override void OnResume() => Log<SimulationStore>.Trace("Entered SimulationStore.OnResume()");

    public override void OnInitializationCallback(PluginCallbackResult? result) =>
        Log<SimulationStore>.Trace("Entered SimulationStore.OnInitializationCallback() callbackData = {0}", result);

    public override void OnGetProductsCallback(PluginCallbackResult? result) =>
        Log<SimulationStore>.Trace("Entered SimulationStore.OnGetProductsCallback() callbackData = {0}", result);

    /// <summary>
    /// Replaces the handling in StoreCommon, so a callback arriving here is neither counted nor
    /// passed to HandlePurchase. ForLog masks the payment proof before the text is logged.
    /// </summary>
    public override void OnPurchaseCallback(PluginCallbackResult? result) =>
        Log<SimulationStore>.Trace("Entered SimulationStore.OnPurchaseCallback() callbackData = {0}", ForLog(result));

    public override void OnRestorePurchaseCallback(PluginCallbackResult? result) =>
        Log<SimulationStore>.Trace("Entered SimulationStore.OnRestorePurchaseCallback() callbackData = {0}", ForLog(result));

    public override void OnFinishPurchaseCallback(PluginCallbackResult? result) =>
        Log<SimulationStore>.Trace("Entered SimulationStore.OnFinishPurchaseCallback() callbackData = {0}", ForLog(result));

    private FetchStoreProductsResult ReadProducts(InAppPurchaseServiceResult result)
    {
        // An unsuccessful answer ends here, before its response is read.
        if (!result.IsSuccessful)
        {
            return new FetchStoreProductsResult(FetchStoreProductsError.InvalidResponse);
        }

        // A response without a list under "products" becomes InvalidResponse below, while an empty
        // list is a success with no products.
        var products = FetchProductResultToProductsList(result.Response, "products");
        return products.IsSuccessful
            ? SortProducts(
                products.SuccessValue,
                static product => StoreProduct.FromDictionary(product, SimulationStoreProductKeySchema),
                "StoreProducts is not valid. ProductId={0} code={1} category=store_product_not_valid validationMessage={2}")
            : new FetchStoreProductsResult(
                FetchStoreProductsError.InvalidResponse, "invalid response from Facebook Store Fetch Products (no products): " + result);
    }

    /// <summary>
    /// Expects a task that has ended, because reading Result on a running one would block the
    /// thread.
    /// </summary>
    private TransactionData CreateTransaction(string? productId, Task<SimulatorPurchaseConfig> decision)
    {
        var transactionId = Guid.NewGuid().ToString();
        var now = TimeUtil.CurrentDateTime();
        var date = InAppPurchaseServiceBase.FormatDateTime(now);
        // The order of the cases matters. Cancelled and faulted tasks must be caught before any
        // case that reads Result. A delay is then looked at before the status, so it decides
        // alone: with status Failed and a delay of 10 minutes at 12:00, the purchase is Completed
        // and held until 12:10. A delay of zero also takes that case, with the current time as its
        // end. The last case takes Failed and any status value without a case of its own.
        return decision switch
        {
            { IsCanceled: true } => transactionFactory.CreateCancelled(productId),
            { IsFaulted: true } => CreateFailed(productId),
            { Result.DelayDuration: { } delay } => transactionFactory.CreateSimulatorComplete(productId, transactionId, "", date, now + delay),
            { Result.Status: SimulatorPurchaseStatus.Success } => transactionFactory.CreateComplete(productId, transactionId, "", date),
            { Result.Status: SimulatorPurchaseStatus.Cancelled } => transactionFactory.CreateCancelled(productId),
            _ => CreateFailed(productId),
        };
    }

    /// <summary>
    /// Used for a faulted controller as well as a chosen failure, so the transaction carries the
    /// same error type and text for both.
    /// </summary>
    private TransactionData CreateFailed(string? productId) =>
        transactionFactory.CreateFailed(productId, TransactionData.FailedData.ErrorType.PurchaseError, SimulatedFailure);
}
