using Quarn.Core.EngineUtil;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>The platform's store, as the purchaser uses it. Tasks say only that the store has answered: purchases go to the transaction factory.</summary>
public abstract class StoreBase
{
    public abstract TransactionFactoryBase TransactionFactory { get; }

    /// <summary>Whether the store can tell which purchases are not finished.</summary>
    public abstract bool CanAccessInflightPurchases { get; }

    public abstract Task<Result> Initialize();

    /// <summary>Asks for what was bought and not finished. It comes like a new purchase.</summary>
    public abstract bool PostInitialize();

    public abstract void Dispose();

    public abstract Task<FetchStoreProductsResult> FetchProducts(IEnumerable<string> productIds);

    public abstract Task<Result> Purchase(PurchaseRequest request, AdditionalPurchaseParams? prePurchaseParams);

    public Task<Result> Purchase(PurchaseRequest request) => Purchase(request, null);

    /// <summary>The product may be sold again.</summary>
    public abstract Task<Result> FinishPurchase(TransactionData transactionData);

    public abstract void SubscriptionManualReclaim();

    public abstract bool IsPurchaseInflight(string? productId);

    /// <summary>Forgets requests that the store knows nothing of.</summary>
    public abstract void PruneNonInflightPassthroughData();

    public abstract void OnResume();

    public abstract void OnInitializationCallback(PluginCallbackResult? result);

    public abstract void OnGetProductsCallback(PluginCallbackResult? result);

    public abstract void OnPurchaseCallback(PluginCallbackResult? result);

    public abstract void OnRestorePurchaseCallback(PluginCallbackResult? result);

    public abstract void OnFinishPurchaseCallback(PluginCallbackResult? result);

    public abstract void OnNativeLogCallback(PluginCallbackResult? result);
}
